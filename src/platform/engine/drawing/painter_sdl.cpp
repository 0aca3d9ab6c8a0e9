/*
 * Paints frames through an SDL renderer, on a graphics card or in software, into a window or a
 * hidden surface. Positions come in units of a 1080 by 1920 screen, which the view fits into the
 * window; the drawing calls turn them into strokes in pixels, add the clip and hand them to a
 * canvas. A frame runs from BeginFrame to EndFrame, and it is the canvas that knows which areas
 * have to be shown. A separate picture has its own canvas and, from BeginPicture to EndPicture,
 * takes the place of the window for all drawing.
 */
#include "platform/engine/drawing/painter_sdl.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <optional>
#include <set>
#include <typeinfo>
#include <utility>

#include "base/error.h"
#include "base/log.h"
#include "platform/engine/drawing/painter_canvas.h"
#include "platform/engine/drawing/painter_panels.h"
#include "platform/engine/drawing/painter_pieces.h"
#include "platform/engine/drawing/painter_shade.h"
#include "platform/engine/drawing/painter_strips.h"
#include "platform/engine/drawing/painter_texture.h"
#include "platform/engine/drawing/painter_view.h"
#include "platform/engine/drawing/sprites.h"
#include "platform/engine/shell/allocators.h"
#include "platform/engine/shell/sdl_window.h"
#include "platform/engine/text/text_picture.h"

namespace {

constexpr Vec2 kScreen{1080, 1920};
constexpr Rect kEverything{-1e6f, -1e6f, 2e6f, 2e6f};

// Merely asking OpenGL loads its whole compiler, 60 MB that never leave again.
bool MayHaveGraphicsCard() {
  std::error_code unknown;
  return std::ranges::any_of(
      std::array{"/dev/dri", "/dev/nvidiactl", "/dev/dxg"},
      [&](const char* device) { return std::filesystem::exists(device, unknown); });
}

// Null without a graphics card. OpenGL that is computed by the processor takes many times what the
// software renderer takes.
SDL_Renderer* CreateFastRenderer(SDL_Window* window, bool isAnyFastEnough) {
  // With `isAnyFastEnough` neither the devices nor the name are looked at, so OpenGL by the
  // processor is accepted too.
  if (!isAnyFastEnough && !MayHaveGraphicsCard()) return nullptr;
  SDL_Renderer* renderer =
      SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
  if (!renderer || isAnyFastEnough) return renderer;
  using GetString = const unsigned char* (*)(unsigned);
  constexpr unsigned kRendererName = 0x1F01;
  const auto getString = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
  // Without a current context there is no OpenGL to ask. The name then stays empty and the
  // renderer is kept.
  const auto* text = SDL_GL_GetCurrentContext() && getString ? getString(kRendererName) : nullptr;
  const std::string_view name = text ? reinterpret_cast<const char*>(text) : "";
  if (!name.starts_with("llvmpipe") && !name.starts_with("softpipe")) return renderer;
  // A window has room for one renderer, so this one has to go before the caller makes the software
  // one.
  SDL_DestroyRenderer(renderer);
  return nullptr;
}

// Painted like the screen: only where it has changed.
struct OwnPicture : DrawnPicture {
  OwnPicture(const std::shared_ptr<RendererLife>& life, Vec2Int size)
      : size(size), texture(std::make_shared<Texture>(life, size)), canvas(life) {
    // Source, place and size are the same rectangle, so one unit of the picture is one of its
    // pixels. `shown` shares the texture that is painted on, and shows later changes without being
    // made anew.
    const Rect whole{0, 0, static_cast<float>(size.x), static_cast<float>(size.y)};
    shown = std::make_shared<TexturePicture>(texture, whole, whole, whole.Size());
  }
  std::shared_ptr<const Picture> Shown() const override { return shown; }

  const Vec2Int size;
  const std::shared_ptr<Texture> texture;
  std::shared_ptr<const Picture> shown;
  Canvas canvas;
};

// What is blended with the screen leaves any alpha there, for nobody looks through it.
void MakeOpaque(const PixelView& pixels, const PixelArea& area) {
  if (pixels.IsEmpty()) return;
  for (int y = area.top; y < area.bottom; ++y) {
    for (int x = area.left; x < area.right; ++x) pixels.Row(y)[x] |= 0xFF000000;
  }
}

// `view_`, `screen_` and `clips_` describe the target being painted now, be it the window or a
// picture. The drawing methods go by these and end in Put, so BeginPicture can redirect them by
// swapping the three and setting `picture_`.
class SdlPainter : public Painter {
 public:
  explicit SdlPainter(const PainterSettings& settings);
  ~SdlPainter() override;

  std::shared_ptr<const Picture> Sprite(std::string_view name) override;
  std::shared_ptr<const Picture> Skin(std::string_view name, Vec2 size) override;

  void BeginFrame(Color backdrop) override;
  void Draw(const Picture& picture, const Pose& pose, Vec2 size, const DrawStyle& style) override;
  void Draw(const SetText& text, const Pose& pose, int glyphs, const DrawStyle& style) override;
  void Fill(const Rect& area, const Pose& pose, Color color) override;
  void Dim(Color color, const std::vector<Rect>& holes, float holeRadius) override;
  void PushClip(const Rect& area) override;
  void PopClip() override;
  void EndFrame() override;
  std::unique_ptr<DrawnPicture> NewPicture(Vec2Int size) override;
  void BeginPicture(DrawnPicture& picture, Color ground) override;
  void EndPicture() override;
  // Asks the window itself and not `view_`, which belongs to a picture while one is drawn.
  Vec2 ToScreen(Vec2 windowPixel) const override { return WindowView().ToScreen(windowPixel); }
  float SeenBeyond() const override { return WindowView().SeenBeyond(); }
  bool SaveScreenshot(const std::string& path) override;

  PainterView WindowView() const;
  void SetSides(ScreenSides sides) { sides_ = std::move(sides); }
  void Settle() { canvas_.Settle(); }
  const std::vector<Stroke>& Strokes() const { return canvas_.Strokes(); }
  const std::shared_ptr<RendererLife>& Life() const { return life_; }

 private:
  SDL_Renderer* Renderer() const { return life_->renderer; }
  void CreateRenderer(const PainterSettings& settings);
  PixelView ScreenPixels() const;
  void Present();
  static int WatchWindow(void* painter, SDL_Event* event);
  void NameMissing(std::string_view kind, std::string_view name);
  void Put(Stroke stroke, const std::shared_ptr<Texture>& texture);
  // Each clip is already cut to those around it, so the last one is enough. No value means no
  // limit.
  std::optional<Rect> Clip() const { return clips_.empty() ? screen_ : clips_.back(); }
  bool IsHidden() const;
  void DrawSides();
  // `shown` is the area of the drawn picture that is to be seen.
  void DrawArea(const TexturePicture& picture, const Pose& pose, Vec2 size, const Rect& shown,
                const DrawStyle& style);
  std::shared_ptr<const Picture> Painted(const PaintableText& text);
  Pixels ReadPixels() const;

  // Stands before the members that are built from it, since members are initialised in this order.
  // It is shared, so whoever still holds it finds its renderer null once the painter is gone.
  std::shared_ptr<RendererLife> life_ = std::make_shared<RendererLife>();
  SDL_Surface* hidden_ = nullptr;  // the picture that stands for a window
  bool drawing_ = false;
  // Taken at BeginFrame and kept until the next, so a window that is resized meanwhile does not
  // shift half a frame.
  PainterView view_;
  std::optional<Rect> screen_;  // in pixels, where the window has room beside it
  std::vector<Rect> clips_;     // in pixels, each within the one before
  struct Window {
    PainterView view;
    std::optional<Rect> screen;
    std::vector<Rect> clips;
  };
  Window window_;  // while a picture is drawn
  // Decides in Put which canvas gets the strokes; null means the window's.
  OwnPicture* picture_ = nullptr;
  ScreenSides sides_;
  Canvas canvas_{life_};
  std::vector<SDL_Rect> painted_;
  Sprites sprites_;
  Panels panels_;
  ShadeWithHoles shade_;
  std::optional<TexturePicture> white_;  // one pixel, for areas that are turned
  std::set<std::string> missing_;        // what has been named in the log
};

SdlPainter::SdlPainter(const PainterSettings& settings)
    : sprites_(life_, settings.assetFolders, settings.pictureMemory),
      panels_(life_, settings.assetFolders) {
  CreateRenderer(settings);
  view_ = WindowView();
  sprites_.FitTo(view_.scale);
  // Comes last: CreateRenderer may throw, and then no destructor would take the watch away again.
  // A hidden picture has no window to watch.
  if (!hidden_) SDL_AddEventWatch(WatchWindow, this);
}

// The order matters: no event may reach the painter any more, and the sprites have to be waited
// for, before the renderer goes. The hidden surface is freed last, as the software renderer paints
// into it.
SdlPainter::~SdlPainter() {
  if (!hidden_) SDL_DelEventWatch(WatchWindow, this);
  sprites_.Wait();
  SDL_DestroyRenderer(life_->renderer);  // and all its textures
  life_->renderer = nullptr;
  SDL_FreeSurface(hidden_);
}

void SdlPainter::CreateRenderer(const PainterSettings& settings) {
  SDL_Renderer*& renderer = life_->renderer;
  if (!settings.window) {
    hidden_ = SDL_CreateRGBSurfaceWithFormat(0, settings.hiddenSize.x, settings.hiddenSize.y, 32,
                                             SDL_PIXELFORMAT_RGB888);
    if (hidden_) renderer = SDL_CreateSoftwareRenderer(hidden_);
  } else {
    SDL_Window* window = settings.window->Native();
    if (!settings.software) renderer = CreateFastRenderer(window, settings.anyCard);
    if (!renderer) renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_SOFTWARE);
  }
  if (!renderer) {
    // Freed here, for the destructor does not run when the constructor throws.
    SDL_FreeSurface(hidden_);
    throw Error(fmt::format("Nothing to draw with: {}", SDL_GetError()));
  }
  SDL_RendererInfo info;
  SDL_GetRendererInfo(renderer, &info);
  life_->isSoftware = (info.flags & SDL_RENDERER_SOFTWARE) != 0;
  if (!life_->isSoftware) FitAllocatorsToGraphicsCard();
}

PainterView SdlPainter::WindowView() const {
  int width = 0, height = 0;
  if (hidden_) {
    width = hidden_->w;
    height = hidden_->h;
  } else {
    SDL_GetWindowSizeInPixels(SDL_RenderGetWindow(life_->renderer), &width, &height);
  }
  // At least 1, so that the scale is never 0 and can be divided by.
  const Vec2 size{static_cast<float>(std::max(width, 1)), static_cast<float>(std::max(height, 1))};
  const float scale = std::min(size.x / kScreen.x, size.y / kScreen.y);
  const Vec2 rest = size - kScreen * scale;
  // A window of 1920 by 1080 gives a scale of 0.5625: the screen is 607.5 pixels wide, 1312.5 are
  // left over, and the offset is 656, rounded down to a whole pixel.
  return {scale, {std::floor(rest.x / 2), std::floor(rest.y / 2)}, size};
}

std::shared_ptr<const Picture> SdlPainter::Sprite(std::string_view name) {
  auto picture = sprites_.Find(name);
  if (!picture) NameMissing("picture", name);
  return picture;
}

std::shared_ptr<const Picture> SdlPainter::Skin(std::string_view name, Vec2 size) {
  auto panel = panels_.Find(name, size, WindowView().scale);
  const bool isEmpty = size.x < 1 || size.y < 1;  // as the fill of a bar at 0
  if (!panel && !isEmpty) NameMissing("skin", name);
  return panel;
}

void SdlPainter::NameMissing(std::string_view kind, std::string_view name) {
  if (!missing_.insert(fmt::format("{} {}", kind, name)).second) return;
  LogWarning("There is no {} {}", kind, name);
}

void SdlPainter::BeginFrame(Color backdrop) {
  clips_.clear();
  view_ = WindowView();
  sprites_.FitTo(view_.scale);
  const Vec2 size = view_.size;
  screen_.reset();
  // Needs the new `view_`, because ScreenPixels gives nothing when the surface has another size.
  canvas_.Begin({static_cast<int>(size.x), static_cast<int>(size.y)}, backdrop, ScreenPixels());
  drawing_ = true;
  // Drawn while `screen_` is still empty, for the sides lie outside it and would be cut away.
  DrawSides();
  // What stands half outside must not reach over the backdrop beside it.
  const Vec2 beyond = {0, view_.SeenBeyond()};
  const Vec2 corner = view_.FromScreen(beyond * -1);
  const Vec2 extent = (kScreen + beyond * 2) * view_.scale;
  // With less than a pixel of room the clip is left out. A window of 1920 by 1080 has 1312.5
  // pixels beside the screen, one of 540 by 960 has none.
  if (size.x - extent.x >= 1 || size.y - extent.y >= 1) {
    screen_ = OnWholePixels({corner.x, corner.y, extent.x, extent.y});
  }
}

void SdlPainter::DrawSides() {
  const float room = view_.offset.x / view_.scale;
  if (room < 1 || sides_.sprite.empty()) return;
  const auto picture = Sprite(sides_.sprite);
  if (!picture) return;
  const Rect& place = sides_.place;
  DrawStyle style{.tint = sides_.tint};
  // With 1166 units of room and a place 1080 wide, the copies at 1080 and 2160 are painted on both
  // sides; the next would begin 2160 out, past the room. Mirroring changes with each step, so that
  // equal edges meet.
  for (float reach = place.width; reach - place.width < room; reach += place.width) {
    style.mirrored = !style.mirrored;
    for (const float left : {place.x - reach, place.x + reach}) {
      Draw(*picture, Pose{{left, place.y}}, place.Size(), style);
    }
  }
}

// Empty with a graphics card, and on the rare display whose pixels have another form than ours.
PixelView SdlPainter::ScreenPixels() const {
  if (!life_->isSoftware) return {};
  const SDL_Surface* surface =
      hidden_ ? hidden_ : SDL_GetWindowSurface(SDL_RenderGetWindow(Renderer()));
  if (!surface || surface->format->format != SDL_PIXELFORMAT_RGB888) return {};
  if (Vec2{static_cast<float>(surface->w), static_cast<float>(surface->h)} != view_.size) return {};
  return {static_cast<std::uint32_t*>(surface->pixels), surface->w, surface->h, surface->pitch / 4};
}

void SdlPainter::EndFrame() {
  canvas_.End();
  Present();
  drawing_ = false;
  sprites_.EndFrame();
}

std::unique_ptr<DrawnPicture> SdlPainter::NewPicture(Vec2Int size) {
  auto picture = std::make_unique<OwnPicture>(life_, size);
  return picture->texture->Get(life_) ? std::move(picture) : nullptr;
}

void SdlPainter::BeginPicture(DrawnPicture& picture, Color ground) {
  // There is one place to set the window's state aside, so pictures can't be nested.
  if (picture_) throw InvalidOperationError("Another picture is being drawn");
  picture_ = &static_cast<OwnPicture&>(picture);
  const Vec2 size = picture_->shown->Size();
  // The clips go aside with the view, or those of the window would cut the picture.
  window_ = {std::exchange(view_, {.size = size}), std::exchange(screen_, {}),
             std::exchange(clips_, {})};
  picture_->canvas.Begin(picture_->size, ground, picture_->texture->View());
}

void SdlPainter::EndPicture() {
  Texture& texture = *picture_->texture;
  // With a graphics card the canvas paints through the renderer, which has to point at the texture
  // meanwhile. In software the target stays as it is, for BeginPicture gave the canvas the
  // texture's own pixels.
  if (!life_->isSoftware) SDL_SetRenderTarget(Renderer(), texture.Get(life_));
  picture_->canvas.End();
  if (!life_->isSoftware) SDL_SetRenderTarget(Renderer(), nullptr);
  for (const PixelArea& area : picture_->canvas.Painted()) {
    // Strokes carry this number, and scaled copies are looked up by it, so those of the old
    // content are no longer found. If nothing was painted it stays, and so do the copies.
    ++texture.version;
    MakeOpaque(texture.View(), area);
  }
  picture_ = nullptr;
  view_ = window_.view;
  screen_ = window_.screen;
  clips_ = std::move(window_.clips);
}

void SdlPainter::Present() {
  if (canvas_.Painted().empty()) return;
  if (hidden_ || !life_->isSoftware) return SDL_RenderPresent(Renderer());
  // Commands still queued have to reach the surface before parts of it are sent to the window.
  SDL_RenderFlush(Renderer());
  painted_.clear();
  for (const PixelArea& area : canvas_.Painted()) {
    painted_.push_back({area.left, area.top, area.right - area.left, area.bottom - area.top});
  }
  SDL_UpdateWindowSurfaceRects(SDL_RenderGetWindow(Renderer()), painted_.data(),
                               static_cast<int>(painted_.size()));
}

// A window that was covered or has changed needs all of its picture again.
int SdlPainter::WatchWindow(void* painter, SDL_Event* event) {
  if (event->type == SDL_WINDOWEVENT) static_cast<SdlPainter*>(painter)->canvas_.Forget();
  return 0;
}

void SdlPainter::Draw(const Picture& picture, const Pose& pose, Vec2 size, const DrawStyle& style) {
  // Exactly this class is asked for, which makes the cast below valid. Any other picture is left
  // out without a word.
  if (typeid(picture) != typeid(TexturePicture)) return;
  // Shadows beyond the picture belong to the part that touches them.
  Rect shown = kEverything;
  if (style.part.x > 0) shown.x = style.part.x * size.x;
  if (style.part.y > 0) shown.y = style.part.y * size.y;
  // Width and height come after left and top, as they are counted from them. The right half of a
  // picture 200 wide starts at 100 and stays open to the right.
  if (style.part.Right() < 1) shown.width = style.part.Right() * size.x - shown.x;
  if (style.part.Bottom() < 1) shown.height = style.part.Bottom() * size.y - shown.y;
  DrawArea(static_cast<const TexturePicture&>(picture), pose, size, shown, style);
}

void SdlPainter::DrawArea(const TexturePicture& picture, const Pose& pose, Vec2 size,
                          const Rect& shown, const DrawStyle& style) {
  const float opacity = style.opacity * style.tint.a;
  if (opacity <= 0 || size.x <= 0 || size.y <= 0 || IsHidden()) return;
  SDL_Texture* texture = picture.texture->Get(life_);
  if (!texture) return;

  const Rect& source = picture.source;
  const Rect& place = picture.place;
  // Each axis is cut on its own, and each crossing of a row with a column can become one stroke.
  const Strips columns = CutStrips({source.x, source.width, place.x, place.width, picture.size.x,
                                    size.x, style.border, shown.x, shown.Right()});
  const Strips rows = CutStrips({source.y, source.height, place.y, place.height, picture.size.y,
                                 size.y, style.border, shown.y, shown.Bottom()});
  Stroke stroke;
  stroke.texture = texture;
  stroke.version = picture.texture->version;
  const auto drawAll = [&] {
    for (const Strip& row : rows) {
      for (const Strip& column : columns) {
        const PicturePiece piece{column, row, size.x, style.mirrored, life_->isSoftware};
        if (PlacePiece(view_, piece, pose, stroke)) Put(stroke, picture.texture);
      }
    }
  };

  // Overwriting is right only where the picture hides all that is under it. A turned one has edges
  // that run across pixels and need blending.
  const bool covers = opacity >= 1 && picture.texture->IsOpaque() && pose.angle == 0;
  stroke.blend = covers ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND;
  SetColor(stroke, {style.tint.r, style.tint.g, style.tint.b, opacity});
  drawAll();
  if (style.flash <= 0) return;
  // A second pass adds the picture on top of itself. Opacity 0.8 and flash 0.5 add it at 0.4 of
  // its strength.
  stroke.blend = SDL_BLENDMODE_ADD;
  stroke.color[3] = ToByte(opacity * style.flash);
  drawAll();
}

void SdlPainter::Draw(const SetText& text, const Pose& pose, int glyphs, const DrawStyle& style) {
  const auto* paintable = dynamic_cast<const PaintableText*>(&text);
  if (!paintable || glyphs == 0) return;
  const bool all = glyphs < 0 || glyphs >= text.GlyphCount();
  if (const auto picture = Painted(*paintable)) {
    const auto& drawn = static_cast<const TexturePicture&>(*picture);
    if (all) {
      DrawArea(drawn, pose, drawn.size, kEverything, style);
    } else {
      for (const Rect& place : paintable->PlacesOf(glyphs)) {
        DrawArea(drawn, pose, drawn.size, place, style);
      }
    }
  }
  for (const SetText::InlineSprite& sprite : text.Sprites()) {
    if (!all && sprite.glyph >= glyphs) continue;
    const auto picture = Sprite(sprite.name);
    if (!picture) continue;
    const Vec2 room = sprite.place.Size() / picture->Size();
    // The smaller ratio keeps the sprite's shape: 100 by 50 in a room of 40 by 40 becomes 40 by
    // 20, centred.
    const Vec2 size = picture->Size() * std::min(room.x, room.y);
    const Vec2 corner = sprite.place.Center() - size / 2;
    Draw(*picture, pose * Pose{corner}, size, style);
  }
}

std::shared_ptr<const Picture> SdlPainter::Painted(const PaintableText& text) {
  const float scale = view_.scale;
  PaintableText::Kept& kept = text.kept;
  // The text keeps one picture, for one painter and one scale. Drawn at two scales in turn, it is
  // painted anew each time.
  if (kept.painter == life_.get() && kept.scale == scale) return kept.picture;

  const PaintableText::Painted painted = text.Paint(scale);
  // Set before the test for emptiness, so that a text with nothing to paint is remembered as well.
  kept = {nullptr, life_.get(), scale};
  if (painted.pixels.IsEmpty()) return nullptr;
  const Rect source{0, 0, static_cast<float>(painted.pixels.width),
                    static_cast<float>(painted.pixels.height)};
  // The size is at least 1 each way, as DrawArea paints nothing for a size of 0.
  kept.picture = std::make_shared<TexturePicture>(
      std::make_shared<Texture>(life_, painted.pixels), source, painted.place,
      Vec2{std::max(text.Size().x, 1.f), std::max(text.Size().y, 1.f)});
  return kept.picture;
}

void SdlPainter::Fill(const Rect& area, const Pose& pose, Color color) {
  if (color.a <= 0 || IsHidden()) return;
  // A turned area is painted as a picture: one white pixel, made at first need, stretched to the
  // size and tinted.
  if (pose.angle != 0) {
    constexpr Rect kPixel{0, 0, 1, 1};
    if (!white_) {
      white_.emplace(std::make_shared<Texture>(life_, Pixels{1, 1, {0xFFFFFFFF}}), kPixel, kPixel,
                     kPixel.Size());
    }
    return Draw(*white_, pose * Pose{area.Corner()}, area.Size(), {.tint = color});
  }
  Stroke stroke;
  SetColor(stroke, color);
  if (PlaceArea(view_, area, pose, stroke)) Put(stroke, nullptr);
}

void SdlPainter::Dim(Color color, const std::vector<Rect>& holes, float holeRadius) {
  if (color.a <= 0 || IsHidden()) return;
  std::vector<Rect> pixels;
  for (const Rect& hole : holes) {
    const Vec2 corner = view_.FromScreen(hole.Corner());
    pixels.push_back(
        OnWholePixels({corner.x, corner.y, hole.width * view_.scale, hole.height * view_.scale}));
  }
  // The shade comes back as strokes through Put, so clips hold for it and it can lie on a separate
  // picture as well.
  shade_.Draw(life_, view_.size, color, pixels, holeRadius * view_.scale,
              [this](const Stroke& stroke, const auto& texture) { Put(stroke, texture); });
}

void SdlPainter::PushClip(const Rect& area) {
  const Vec2 corner = view_.FromScreen(area.Corner());
  Rect clip{corner.x, corner.y, area.width * view_.scale, area.height * view_.scale};
  // Cut to the one around it, so that an inner clip can't reveal more than the outer one allows.
  if (const auto outer = Clip()) clip = Intersection(clip, *outer);
  clips_.push_back(OnWholePixels(clip));
}

void SdlPainter::PopClip() {
  // `screen_` is not in the list, so it can't be popped and goes on limiting what follows.
  if (clips_.empty()) throw InvalidOperationError("No clip to pop");
  clips_.pop_back();
}

// Takes the stroke by value, so the clip set here does not stay in the one that DrawArea goes on
// using.
void SdlPainter::Put(Stroke stroke, const std::shared_ptr<Texture>& texture) {
  if (const auto clip = Clip()) {
    stroke.clip = {static_cast<int>(clip->x), static_cast<int>(clip->y),
                   static_cast<int>(clip->width), static_cast<int>(clip->height)};
  }
  (picture_ ? picture_->canvas : canvas_).Draw(stroke, texture);
}

bool SdlPainter::IsHidden() const {
  const auto clip = Clip();
  return clip && (clip->width <= 0 || clip->height <= 0);
}

Pixels SdlPainter::ReadPixels() const {
  const Vec2 size = view_.size;
  Pixels pixels{static_cast<int>(size.x), static_cast<int>(size.y), {}};
  pixels.data.resize(static_cast<std::size_t>(pixels.width) * pixels.height);
  const SDL_Rect all{0, 0, pixels.width, pixels.height};
  if (SDL_RenderReadPixels(Renderer(), &all, SDL_PIXELFORMAT_ARGB8888, pixels.data.data(),
                           pixels.width * 4) != 0) {
    LogError("The picture can't be read back: {}", SDL_GetError());
    return {};
  }
  return pixels;
}

bool SdlPainter::SaveScreenshot(const std::string& path) {
  // With a graphics card the content is undefined once it has been presented, while a software
  // surface keeps it.
  if (!drawing_ && !life_->isSoftware) {
    LogWarning("A screenshot is taken before the frame is shown, not after");
    return false;
  }
  canvas_.Settle();
  Pixels pixels = ReadPixels();
  return WritePng(pixels, path);
}

}  // namespace

std::unique_ptr<Painter> CreatePainter(const PainterSettings& settings) {
  return std::make_unique<SdlPainter>(settings);
}

void SetSides(Painter& painter, ScreenSides sides) {
  // The cast is unchecked: this and the functions below expect a painter that came from
  // CreatePainter.
  static_cast<SdlPainter&>(painter).SetSides(std::move(sides));
}

PainterView ViewOf(const Painter& painter) {
  return static_cast<const SdlPainter&>(painter).WindowView();
}

const std::vector<Stroke>& StrokesOf(const Painter& painter) {
  return static_cast<const SdlPainter&>(painter).Strokes();
}

void SettleFrameOf(Painter& painter) { static_cast<SdlPainter&>(painter).Settle(); }

const std::shared_ptr<RendererLife>& LifeOf(const Painter& painter) {
  return static_cast<const SdlPainter&>(painter).Life();
}
