/*
 * Paints a skin look into a pixel buffer. Paint sizes the buffer with a margin for the shadow,
 * lets PaintShadow compute that directly, and then has cairo fill the lines, the inside and the
 * gloss on top, working from the outside inwards with an ever smaller Outline. Both steps write
 * colours multiplied by their alpha, which are divided again at the very end.
 */
#include <cairo.h>

#include <algorithm>
#include <cmath>
#include <numbers>

#include "platform/engine/drawing/skins.h"

namespace {

// A box with round corners, or the tip of a speech bubble, in pixels.
struct Outline {
  Rect box;
  float topRadius = 0;
  float bottomRadius = 0;
  bool isTail = false;

  // A radius above half the height would grow spikes.
  float Radius(float wanted) const {
    // A box of 100 x 20 that wants a radius of 16 gets 10.
    return std::clamp(wanted, 0.f, std::min(box.width, box.height) / 2);
  }

  // Top and sides move in by `by`, the bottom by `byBottom`: 2 and 4 turn a box of 100 x 40 into
  // 96 x 34. The radii shrink by the same `by`, which keeps the rim evenly wide around the upper
  // corners. Sizes and radii stop at 0.
  Outline Inside(float by, float byBottom) const {
    Outline inner = *this;
    inner.box = {box.x + by, box.y + by, std::max(0.f, box.width - 2 * by),
                 std::max(0.f, box.height - by - byBottom)};
    inner.topRadius = std::max(0.f, Radius(topRadius) - by);
    inner.bottomRadius = std::max(0.f, Radius(bottomRadius) - by);
    if (isTail) inner.box.y = box.y;  // it grows out of its bubble without a line between them
    return inner;
  }
};

void TracePath(cairo_t* canvas, const Outline& outline) {
  constexpr double kQuarter = std::numbers::pi / 2;
  const Rect& box = outline.box;
  cairo_new_path(canvas);
  if (outline.isTail) {
    cairo_move_to(canvas, box.x, box.y);
    cairo_line_to(canvas, box.Right(), box.y);
    // The two curves mirror each other around the middle and meet in the tip at the bottom.
    cairo_curve_to(canvas, box.x + box.width * 0.65, box.y + box.height * 0.4,
                   box.x + box.width * 0.55, box.y + box.height * 0.8, box.Center().x,
                   box.Bottom());
    cairo_curve_to(canvas, box.x + box.width * 0.45, box.y + box.height * 0.8,
                   box.x + box.width * 0.35, box.y + box.height * 0.4, box.x, box.y);
    cairo_close_path(canvas);
    return;
  }
  const double top = outline.Radius(outline.topRadius);
  const double bottom = outline.Radius(outline.bottomRadius);
  // With y pointing down, angles grow clockwise from the right, so the second to third quarter is
  // the upper left corner. Cairo joins each arc to the one before with a straight line, which
  // draws the sides.
  cairo_arc(canvas, box.x + top, box.y + top, top, 2 * kQuarter, 3 * kQuarter);
  cairo_arc(canvas, box.Right() - top, box.y + top, top, 3 * kQuarter, 4 * kQuarter);
  cairo_arc(canvas, box.Right() - bottom, box.Bottom() - bottom, bottom, 0, kQuarter);
  cairo_arc(canvas, box.x + bottom, box.Bottom() - bottom, bottom, kQuarter, 2 * kQuarter);
  cairo_close_path(canvas);
}

void SetColor(cairo_t* canvas, Color color) {
  cairo_set_source_rgba(canvas, color.r, color.g, color.b, color.a);
}

void FillInside(cairo_t* canvas, const Outline& outline, const SkinLook& look) {
  TracePath(canvas, outline);
  if (look.fill.empty()) {
    // A hole has to erase the lines already painted beneath it. The operator is set back because
    // the gloss uses the same canvas afterwards.
    cairo_set_operator(canvas, CAIRO_OPERATOR_CLEAR);
    cairo_fill(canvas);
    cairo_set_operator(canvas, CAIRO_OPERATOR_OVER);
    return;
  }
  if (look.fill.size() == 1) {
    SetColor(canvas, look.fill.front());
    cairo_fill(canvas);
    return;
  }
  cairo_pattern_t* gradient =
      cairo_pattern_create_linear(0, outline.box.y, 0, outline.box.Bottom());
  // At least two colours get here, so this is never 0. Three colours stand at 0, 0.5 and 1.
  const auto last = static_cast<double>(look.fill.size() - 1);
  for (std::size_t i = 0; i < look.fill.size(); ++i) {
    const Color& color = look.fill[i];
    cairo_pattern_add_color_stop_rgba(gradient, static_cast<double>(i) / last, color.r, color.g,
                                      color.b, color.a);
  }
  cairo_set_source(canvas, gradient);
  cairo_fill(canvas);
  // The canvas holds its own reference to the gradient; this gives back ours.
  cairo_pattern_destroy(gradient);
}

void AddGloss(cairo_t* canvas, const Outline& outline, const SkinLook& look, float scale) {
  if (look.gloss <= 0) return;
  constexpr float kDistance = 4;
  Outline shine = outline.Inside(kDistance * scale, kDistance * scale);
  shine.bottomRadius = shine.topRadius;
  // The shine ends after about a third of the height: 34 of 100 pixels. TracePath fits the radii
  // to this lower box.
  shine.box.height = std::min(shine.box.height, outline.box.height * 0.34f);
  TracePath(canvas, shine);
  SetColor(canvas, {1, 1, 1, look.gloss});
  cairo_fill(canvas);
}

// How far a point lies outside a box with round corners; below 0 inside.
float Distance(const Outline& outline, float x, float y) {
  const Vec2 center = outline.box.Center();
  const float radius = outline.Radius(y < center.y ? outline.topRadius : outline.bottomRadius);
  // `dx` and `dy` count from the centre of the corner's circle. For a box of 100 x 40 with radius
  // 10, a point level with the centre and 10 beyond the right side has 20 and -10, which gives 20
  // - 10 = 10. The centre itself has -40 and -10, which gives -20, its distance to the nearest
  // side.
  const float dx = std::abs(x - center.x) - outline.box.width / 2 + radius;
  const float dy = std::abs(y - center.y) - outline.box.height / 2 + radius;
  const float outside = std::hypot(std::max(dx, 0.f), std::max(dy, 0.f));
  return outside + std::min(std::max(dx, dy), 0.f) - radius;
}

// Computed, not blurred: only the rim that can be seen costs time.
void PaintShadow(Pixels& pixels, const Outline& panel, const SkinLook::Shadow& shadow,
                 float scale) {
  Outline outline = panel;
  outline.box.y += shadow.drop * scale;
  // At least half a pixel, so that the division by `2 * blur` holds and the edge stays smooth.
  const float blur = std::max(shadow.blur * scale, 0.5f);
  // Past the corners and two more pixels, a row that crosses the panel is covered by it. With the
  // panel at 10, 100 wide and a radius of 8, the loop leaps from column 20 to 100.
  const float hidden = panel.Radius(std::max(panel.topRadius, panel.bottomRadius)) + 2;
  const int firstHidden = static_cast<int>(std::ceil(panel.box.x + hidden));
  const int lastHidden = static_cast<int>(std::floor(panel.box.Right() - hidden));
  for (int y = 0; y < pixels.height; ++y) {
    const float at = static_cast<float>(y) + 0.5f;
    const bool crossesPanel = at > panel.box.y + 1 && at < panel.box.Bottom() - 1;
    std::uint32_t* row = &pixels.data[static_cast<std::size_t>(y) * pixels.width];
    for (int x = 0; x < pixels.width; ++x) {
      if (crossesPanel && x >= firstHidden && x < lastHidden) x = lastHidden;
      const float across = static_cast<float>(x) + 0.5f;
      // The shadow still runs one pixel under the panel, where the smoothed edge of the panel lets
      // it through.
      if (Distance(panel, across, at) < -1) continue;  // or it would be seen through the panel
      const float distance = Distance(outline, across, at);
      // Depth is 0 at `blur` outside the outline, 0.5 on it and 1 at `blur` inside; the next line
      // eases both ends. With a blur of 8 and a distance of 4, depth is 0.25 and the factor about
      // 0.16.
      const float depth = std::clamp((blur - distance) / (2 * blur), 0.f, 1.f);
      const float alpha = shadow.color.a * depth * depth * (3 - 2 * depth);
      const auto part = [alpha](float value) {
        return static_cast<std::uint32_t>(std::lround(value * alpha * 255));
      };
      row[x] = part(1) << 24 | part(shadow.color.r) << 16 | part(shadow.color.g) << 8 |
               part(shadow.color.b);
    }
  }
}

}  // namespace

Skins::Painted Skins::Paint(const SkinLook& look, Vec2 size, float scale) {
  const bool hasShadow = look.shadow.color.a > 0 && !look.isTail && !look.fill.empty();
  // All four sides get the same margin, wide enough for a drop up or down. Rounding it up keeps
  // the panel on whole pixels: blur 6 and drop 2 at scale 1.5 give 12.
  const float margin =
      hasShadow ? std::ceil((look.shadow.blur + std::abs(look.shadow.drop)) * scale) : 0;
  const Vec2 panel{std::max(1.f, std::round(size.x * scale)),
                   std::max(1.f, std::round(size.y * scale))};
  Painted painted;
  Pixels& pixels = painted.pixels;
  pixels.width = static_cast<int>(panel.x + 2 * margin);
  pixels.height = static_cast<int>(panel.y + 2 * margin);
  pixels.data.resize(static_cast<std::size_t>(pixels.width) * pixels.height);
  // Back in units of `size`: a margin of 12 pixels at scale 1.5 starts the place at -8.
  painted.place = {-margin / scale, -margin / scale, static_cast<float>(pixels.width) / scale,
                   static_cast<float>(pixels.height) / scale};

  Outline outline{{margin, margin, panel.x, panel.y},
                  look.topRadius * scale,
                  look.bottomRadius * scale,
                  look.isTail};
  // This overwrites pixels instead of blending, so it has to come before the panel, and before
  // cairo takes over the memory.
  if (hasShadow) PaintShadow(pixels, outline, look.shadow, scale);

  cairo_surface_t* surface = cairo_image_surface_create_for_data(
      reinterpret_cast<unsigned char*>(pixels.data.data()), CAIRO_FORMAT_ARGB32, pixels.width,
      pixels.height, pixels.width * 4);
  cairo_t* canvas = cairo_create(surface);
  // Each line fills its whole outline, and the next shape covers all but a rim of its width. A
  // translucent fill therefore shows the line colours beneath it.
  for (const SkinLook::Line& line : look.lines) {
    TracePath(canvas, outline);
    SetColor(canvas, line.color);
    cairo_fill(canvas);
    outline = outline.Inside(line.width * scale, line.bottomWidth * scale);
  }
  FillInside(canvas, outline, look);
  AddGloss(canvas, outline, look, scale);
  cairo_destroy(canvas);
  // Finishing makes cairo complete its drawing and let go of the pixels before they are changed
  // below.
  cairo_surface_finish(surface);
  cairo_surface_destroy(surface);
  DivideByAlpha(pixels);
  return painted;
}
