/*
 * Runs a Dear ImGui context over the picture of the game. Feed gathers window events in the
 * library's input state, BeginFrame completes that state and opens a frame, and Draw closes the
 * frame and sends its triangles through SDL_RenderGeometry to the painter's renderer. The calls
 * must come in this order, and each makes its own context current first, since the library works
 * on a global one. The letters live in a texture that is made anew when the scale of the view
 * changes their size.
 */
#include "platform/engine/shell/debug_overlay.h"

#include <SDL.h>
#include <imgui.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>
#include <vector>

#include "platform/engine/drawing/painter.h"
#include "platform/engine/drawing/painter_texture.h"
#include "platform/engine/drawing/painter_view.h"
#include "platform/engine/shell/sdl_window.h"

namespace {

using Kind = WindowEvent::Kind;

constexpr float kLetterSize = 42;       // on the 1080 x 1920 screen
constexpr float kSmallestLetters = 20;  // in pixels of the window
constexpr float kUsualLetters = 13;     // for which the library's margins are made
// Pairs of first and last letter, both included, ended by 0. The library keeps the pointer and not
// a copy until the letters are drawn into their texture, so the array has to be static.
constexpr ImWchar kGlyphs[] = {0x20, 0x17F, 0x2010, 0x2026, 0};  // Latin letters and punctuation

constexpr std::array<std::pair<ImGuiKey_, Key>, 18> kOverlayKeys{{
    {ImGuiKey_Tab, Key::Tab},
    {ImGuiKey_LeftArrow, Key::Left},
    {ImGuiKey_RightArrow, Key::Right},
    {ImGuiKey_UpArrow, Key::Up},
    {ImGuiKey_DownArrow, Key::Down},
    {ImGuiKey_PageUp, Key::PageUp},
    {ImGuiKey_PageDown, Key::PageDown},
    {ImGuiKey_Home, Key::Home},
    {ImGuiKey_End, Key::End},
    {ImGuiKey_Delete, Key::Delete},
    {ImGuiKey_Backspace, Key::Backspace},
    {ImGuiKey_Enter, Key::Enter},
    {ImGuiKey_Escape, Key::Escape},
    {ImGuiKey_A, Key::A},
    {ImGuiKey_C, Key::C},
    {ImGuiKey_V, Key::V},
    {ImGuiKey_X, Key::X},
    {ImGuiKey_Z, Key::Z},
}};

class ImGuiOverlay : public DebugOverlay {
 public:
  // The font arrives by value and stays in fontFile_ because it is read again at each change of
  // the letter size.
  ImGuiOverlay(Painter& painter, std::string font)
      : painter_(painter),
        fontFile_(std::move(font)),
        context_(ImGui::CreateContext()),
        life_(LifeOf(painter)) {
    ImGui::SetCurrentContext(context_);
    ImGuiIO& io = ImGui::GetIO();
    // Otherwise the library writes the places of its windows to a file in the working folder.
    io.IniFilename = nullptr;
    // Promises that the renderer honours VtxOffset. With indices of 16 bits a list could not pass
    // 65536 vertices otherwise; DrawList keeps the promise.
    io.BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;
    // KeyMap tells the library at which index of KeysDown it finds its own key. Feed writes there
    // by the number of Key, so both must use the same numbers.
    for (const auto& [theirs, ours] : kOverlayKeys) io.KeyMap[theirs] = static_cast<int>(ours);
  }

  ~ImGuiOverlay() override { ImGui::DestroyContext(context_); }

  // The library works out its Want flags when a frame begins, so the answer tells what was under
  // the pointer then, not after this event.
  bool Feed(const WindowEvent& event) override {
    ImGui::SetCurrentContext(context_);
    ImGuiIO& io = ImGui::GetIO();
    switch (event.kind) {
      case Kind::PointerDown:
      case Kind::PointerMove:
      case Kind::PointerUp:
        return FeedPointer(io, event);
      case Kind::Wheel:
        // Several turns of the wheel between two frames add up; the library sets the sum back when
        // it has used it.
        io.MouseWheel += event.wheel;
        return io.WantCaptureMouse;
      case Kind::KeyDown:
      case Kind::KeyUp:
        io.KeysDown[static_cast<int>(event.key)] = event.kind == Kind::KeyDown;
        io.KeyCtrl = event.control;
        io.KeyShift = event.shift;
        return io.WantCaptureKeyboard;
      case Kind::Text:
        io.AddInputCharactersUTF8(event.text.c_str());
        return io.WantTextInput;
      default:
        return false;
    }
  }

  void BeginFrame(float seconds) override {
    ImGui::SetCurrentContext(context_);
    ImGuiIO& io = ImGui::GetIO();
    const PainterView view = ViewOf(painter_);
    // A scale of 0.5 gives letters of 21 pixels; a scale of 0.4 would give 16.8 and is raised to
    // 20. Whole sizes also spare a new texture for tiny changes of the window.
    const float size = std::round(std::max(kLetterSize * view.scale, kSmallestLetters));
    // Must come before NewFrame, which needs finished letters and locks them. letterSize_ begins
    // at 0, so the first frame makes them in any case.
    if (size != letterSize_) SetLetterSize(io, size);
    io.DisplaySize = {view.size.x, view.size.y};
    // The library demands a time above zero after its first frame, but the caller may pass 0.
    io.DeltaTime = std::max(seconds, 1e-4f);
    // If a finger went down and up since the last frame, isDown_ is false already, but wasPressed_
    // still reports the button as down. The next frame then sees it released, which makes a click.
    io.MouseDown[0] = isDown_ || wasPressed_;
    wasPressed_ = false;
    ImGui::NewFrame();
  }

  void Draw() override {
    ImGui::SetCurrentContext(context_);
    ImGui::Render();
    const ImDrawData& frame = *ImGui::GetDrawData();
    SettleFrameOf(painter_);
    SDL_Renderer* renderer = life_->renderer;
    for (int i = 0; i < frame.CmdListsCount; ++i) DrawList(renderer, *frame.CmdLists[i]);
    // The last clip of the overlay would otherwise cut whatever is drawn next.
    SDL_RenderSetClipRect(renderer, nullptr);
  }

 private:
  // ScaleAllSizes multiplies what is there, so the style starts afresh each time; else the factors
  // of all changes would pile up. Letters of 26 pixels double the margins.
  void SetLetterSize(ImGuiIO& io, float size) {
    letterSize_ = size;
    ImGui::GetStyle() = ImGuiStyle();
    ImGui::GetStyle().ScaleAllSizes(size / kUsualLetters);

    io.Fonts->Clear();
    ImFontConfig font;
    font.SizePixels = size;
    // The bytes belong to fontFile_. The atlas would otherwise free them itself, and the next size
    // could not be made from them.
    font.FontDataOwnedByAtlas = false;
    font.OversampleH = 1;  // letters on whole pixels stay sharp
    font.PixelSnapH = true;
    if (fontFile_.empty()) {
      io.Fonts->AddFontDefault(&font);
    } else {
      io.Fonts->AddFontFromMemoryTTF(fontFile_.data(), static_cast<int>(fontFile_.size()), size,
                                     &font, kGlyphs);
    }
    unsigned char* rgba = nullptr;
    Pixels pixels;
    io.Fonts->GetTexDataAsRGBA32(&rgba, &pixels.width, &pixels.height);
    const std::size_t count = static_cast<std::size_t>(pixels.width) * pixels.height;
    pixels.data.reserve(count);
    // The library gives bytes in the order red, green, blue, alpha; Pixels takes one number with
    // alpha on top. White at half strength, 255 255 255 128, becomes 0x80FFFFFF.
    for (std::size_t i = 0; i < count; ++i) {
      const unsigned char* p = rgba + 4 * i;
      pixels.data.push_back(static_cast<std::uint32_t>(p[3]) << 24 | p[0] << 16 | p[1] << 8 | p[2]);
    }
    font_ = std::make_unique<Texture>(life_, pixels);
  }

  bool FeedPointer(ImGuiIO& io, const WindowEvent& event) {
    // The library knows one pointer, so the first finger, or the mouse, plays it and further
    // fingers go on to the game.
    if (event.finger != 0) return false;
    io.MousePos = {event.at.x, event.at.y};
    if (event.kind == Kind::PointerDown) isDown_ = wasPressed_ = true;
    if (event.kind == Kind::PointerUp) isDown_ = false;
    return io.WantCaptureMouse;
  }

  void DrawList(SDL_Renderer* renderer, const ImDrawList& list) {
    vertices_.clear();
    for (const ImDrawVert& vertex : list.VtxBuffer) {
      const ImU32 color = vertex.col;
      vertices_.push_back({{vertex.pos.x, vertex.pos.y},
                           {static_cast<Uint8>(color >> IM_COL32_R_SHIFT),
                            static_cast<Uint8>(color >> IM_COL32_G_SHIFT),
                            static_cast<Uint8>(color >> IM_COL32_B_SHIFT),
                            static_cast<Uint8>(color >> IM_COL32_A_SHIFT)},
                           {vertex.uv.x, vertex.uv.y}});
    }
    for (const ImDrawCmd& command : list.CmdBuffer) {
      const ImVec4& area = command.ClipRect;
      // ClipRect holds two corners, SDL wants a corner and a size. From 10.5 to 20 across gives x
      // 10 and a width of 10, for the size is rounded up.
      const SDL_Rect clip{static_cast<int>(area.x), static_cast<int>(area.y),
                          static_cast<int>(std::ceil(area.z - area.x)),
                          static_cast<int>(std::ceil(area.w - area.y))};
      if (clip.w <= 0 || clip.h <= 0) continue;
      SDL_RenderSetClipRect(renderer, &clip);
      // SDL_RenderGeometry is given its indices as int, while the library's are narrower by
      // default, so they are copied and widened.
      indices_.assign(list.IdxBuffer.begin() + command.IdxOffset,
                      list.IdxBuffer.begin() + command.IdxOffset + command.ElemCount);
      // The indices count from the command's VtxOffset, so the array is handed over from there and
      // its length shrinks by as much: of 70000 vertices with an offset of 65000, 5000 remain.
      SDL_RenderGeometry(renderer, font_->Get(life_), vertices_.data() + command.VtxOffset,
                         static_cast<int>(vertices_.size() - command.VtxOffset), indices_.data(),
                         static_cast<int>(indices_.size()));
    }
  }

  Painter& painter_;
  std::string fontFile_;
  float letterSize_ = 0;
  ImGuiContext* context_;
  std::shared_ptr<RendererLife> life_;
  std::unique_ptr<Texture> font_;
  // Members only to keep their memory from list to list; DrawList fills both anew.
  std::vector<SDL_Vertex> vertices_;
  std::vector<int> indices_;
  bool isDown_ = false;
  bool wasPressed_ = false;  // a tap within one frame is seen for one frame
};

}  // namespace

std::unique_ptr<DebugOverlay> CreateDebugOverlay(Painter& painter, std::string font) {
  return std::make_unique<ImGuiOverlay>(painter, std::move(font));
}
