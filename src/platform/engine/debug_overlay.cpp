/*
 * Runs Dear ImGui on top of the painter's picture. Feed hands window events to ImGui, BeginFrame
 * opens a frame, and Draw closes it and sends its triangles straight to the SDL renderer. ImGui
 * works in 1080 x 1920 screen coordinates throughout: pointer positions are converted on the way
 * in, vertices and clip rectangles on the way out. Each overlay has its own ImGui context, which
 * every call makes current first.
 */
#include "platform/engine/debug_overlay.h"

#include <SDL.h>
#include <imgui.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>
#include <vector>

#include "platform/engine/painter.h"
#include "platform/engine/painter_texture.h"
#include "platform/engine/painter_view.h"
#include "platform/engine/sdl_window.h"

namespace {

using Kind = WindowEvent::Kind;

constexpr float kSizeFactor = 2;  // made for fingers on a screen of 1080 pixels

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
  explicit ImGuiOverlay(Painter& painter)
      : painter_(painter), context_(ImGui::CreateContext()), life_(LifeOf(painter)) {
    ImGui::SetCurrentContext(context_);
    ImGuiIO& io = ImGui::GetIO();
    // Without a file name ImGui neither loads nor saves the places of its windows.
    io.IniFilename = nullptr;
    // Promises that DrawList honours VtxOffset, which lets ImGui put more vertices into one list
    // than a 16-bit index can reach.
    io.BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;
    // ImGui looks its own keys up through this table, so Feed can index KeysDown with our Key
    // numbers as they are.
    for (const auto& [theirs, ours] : kOverlayKeys) io.KeyMap[theirs] = static_cast<int>(ours);
    ImGui::GetStyle().ScaleAllSizes(kSizeFactor);
    LoadFont(io);
  }

  ~ImGuiOverlay() override { ImGui::DestroyContext(context_); }

  bool Feed(const WindowEvent& event) override {
    // The current context is global to ImGui, and another overlay may have been the last to set
    // it.
    ImGui::SetCurrentContext(context_);
    ImGuiIO& io = ImGui::GetIO();
    switch (event.kind) {
      case Kind::PointerDown:
      case Kind::PointerMove:
      case Kind::PointerUp:
        return FeedPointer(io, event);
      case Kind::Wheel:
        io.MouseWheel += event.wheel;
        // ImGui works out its Want flags in NewFrame, so the answer rests on the windows of the
        // latest frame.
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
    io.DisplaySize = {1080, 1920};
    // ImGui demands a time above zero, but two frames can carry the same time stamp.
    io.DeltaTime = std::max(seconds, 1e-4f);
    // If press and release both arrive before this call, isDown_ is already false, but wasPressed_
    // still shows the button down for this frame. The next frame shows it released, and ImGui sees
    // a whole click.
    io.MouseDown[0] = isDown_ || wasPressed_;
    wasPressed_ = false;
    ImGui::NewFrame();
  }

  void Draw() override {
    ImGui::SetCurrentContext(context_);
    ImGui::Render();
    const ImDrawData& frame = *ImGui::GetDrawData();
    // Must come before the SDL calls below, which go past the painter.
    SettleFrameOf(painter_);
    SDL_Renderer* renderer = life_->renderer;
    for (int i = 0; i < frame.CmdListsCount; ++i) DrawList(renderer, *frame.CmdLists[i]);
    // The clip rectangle of the last command would otherwise cut off whatever is drawn next.
    SDL_RenderSetClipRect(renderer, nullptr);
  }

 private:
  // Rasterizes the built-in font at 13 * 2 = 26 pixels and makes a texture of the atlas. The atlas
  // also contains the white spot that ImGui uses for plain shapes, so DrawList can bind this one
  // texture for each command.
  void LoadFont(ImGuiIO& io) {
    ImFontConfig font;
    font.SizePixels = 13 * kSizeFactor;
    io.Fonts->AddFontDefault(&font);
    unsigned char* rgba = nullptr;
    Pixels pixels;
    io.Fonts->GetTexDataAsRGBA32(&rgba, &pixels.width, &pixels.height);
    const std::size_t count = static_cast<std::size_t>(pixels.width) * pixels.height;
    pixels.data.reserve(count);
    for (std::size_t i = 0; i < count; ++i) {
      const unsigned char* p = rgba + 4 * i;
      // Four bytes in the order red, green, blue, alpha become one number with alpha on top: 10 20
      // 30 FF in hex gives FF102030.
      pixels.data.push_back(static_cast<std::uint32_t>(p[3]) << 24 | p[0] << 16 | p[1] << 8 | p[2]);
    }
    font_ = std::make_unique<Texture>(life_, pixels);
  }

  bool FeedPointer(ImGuiIO& io, const WindowEvent& event) {
    // ImGui knows one pointer, so further fingers go on to the game.
    if (event.finger != 0) return false;
    const Vec2 at = painter_.ToScreen(event.at);
    io.MousePos = {at.x, at.y};
    // Only BeginFrame clears wasPressed_, so a release that follows at once does not lose the tap.
    if (event.kind == Kind::PointerDown) isDown_ = wasPressed_ = true;
    if (event.kind == Kind::PointerUp) isDown_ = false;
    return io.WantCaptureMouse;
  }

  // Converts all vertices of the list once, then draws command by command, since each has its own
  // clip rectangle and its own range of indices.
  void DrawList(SDL_Renderer* renderer, const ImDrawList& list) {
    const PainterView view = ViewOf(painter_);
    vertices_.clear();
    for (const ImDrawVert& vertex : list.VtxBuffer) {
      const Vec2 at = view.FromScreen({vertex.pos.x, vertex.pos.y});
      const ImU32 color = vertex.col;
      vertices_.push_back({{at.x, at.y},
                           {static_cast<Uint8>(color >> IM_COL32_R_SHIFT),
                            static_cast<Uint8>(color >> IM_COL32_G_SHIFT),
                            static_cast<Uint8>(color >> IM_COL32_B_SHIFT),
                            static_cast<Uint8>(color >> IM_COL32_A_SHIFT)},
                           {vertex.uv.x, vertex.uv.y}});
    }
    for (const ImDrawCmd& command : list.CmdBuffer) {
      const Vec2 from = view.FromScreen({command.ClipRect.x, command.ClipRect.y});
      const Vec2 to = view.FromScreen({command.ClipRect.z, command.ClipRect.w});
      // The corner is cut to whole pixels and the size rounded up: from 10.5 to 20 gives a start
      // of 10 and a width of 10.
      const SDL_Rect clip{static_cast<int>(from.x), static_cast<int>(from.y),
                          static_cast<int>(std::ceil(to.x - from.x)),
                          static_cast<int>(std::ceil(to.y - from.y))};
      if (clip.w <= 0 || clip.h <= 0) continue;
      SDL_RenderSetClipRect(renderer, &clip);
      // Copied because SDL is given int indices here, while ImGui stores them in a type of its
      // own.
      indices_.assign(list.IdxBuffer.begin() + command.IdxOffset,
                      list.IdxBuffer.begin() + command.IdxOffset + command.ElemCount);
      // The indices of a command count from its VtxOffset, so the vertex pointer moves by that
      // much and the vertex count shrinks by it.
      SDL_RenderGeometry(renderer, font_->Get(life_), vertices_.data() + command.VtxOffset,
                         static_cast<int>(vertices_.size() - command.VtxOffset), indices_.data(),
                         static_cast<int>(indices_.size()));
    }
  }

  Painter& painter_;
  ImGuiContext* context_;
  std::shared_ptr<RendererLife> life_;
  std::unique_ptr<Texture> font_;
  // This and indices_ are members so that their memory is reused from list to list.
  std::vector<SDL_Vertex> vertices_;
  std::vector<int> indices_;
  bool isDown_ = false;
  bool wasPressed_ = false;  // a tap within one frame is seen for one frame
};

}  // namespace

std::unique_ptr<DebugOverlay> CreateDebugOverlay(Painter& painter) {
  return std::make_unique<ImGuiOverlay>(painter);
}
