/*
 * Turns a measured text into a block of pixels with Pango and Cairo. Paint finds the pixel
 * rectangle that the ink, outline and shadow need, lays a Cairo canvas over the pixel buffer and
 * has PaintLetters draw in layers: shadow, outline, then the letters themselves. Each layer is one
 * walk through ForEachRun, which builds the path of a run and hands it to a callback that strokes
 * or fills it. Positions come from the Pango layout, corrected by left_ and the shift of each
 * line.
 */
#include <pango/pangocairo.h>

#include <cmath>
#include <functional>

#include "platform/engine/text/text_layout.h"

namespace {

// Begins with the colour of the style and lets the run's attributes replace parts of it. Pango
// keeps alpha in an attribute of its own, so a run with only a foreground colour keeps the alpha
// of the style. Channels have 16 bits: 65535 becomes 1.
Color InkOf(const PangoLayoutRun& run, Color usual) {
  for (const GSList* link = run.item->analysis.extra_attrs; link; link = link->next) {
    auto* attribute = static_cast<PangoAttribute*>(link->data);
    if (const auto* color = pango_attribute_as_color(attribute)) {
      // Background and underline colours are colour attributes too, and must not tint the letters.
      if (attribute->klass->type != PANGO_ATTR_FOREGROUND) continue;
      usual.r = static_cast<float>(color->color.red) / 65535;
      usual.g = static_cast<float>(color->color.green) / 65535;
      usual.b = static_cast<float>(color->color.blue) / 65535;
    } else if (attribute->klass->type == PANGO_ATTR_FOREGROUND_ALPHA) {
      usual.a = static_cast<float>(pango_attribute_as_int(attribute)->value) / 65535;
    }
  }
  return usual;
}

// Letters are drawn as paths: Cairo would move each to a whole pixel, which tears words apart.
void ForEachRun(cairo_t* canvas, PangoLayout* layout, const std::vector<float>& shifts,
                const std::function<void(const PangoLayoutRun&)>& paint) {
  PangoLayoutIter* place = pango_layout_get_iter(layout);
  std::size_t line = 0;
  const PangoLayoutLine* before = pango_layout_iter_get_line_readonly(place);
  do {
    const PangoLayoutLine* now = pango_layout_iter_get_line_readonly(place);
    // Counted before the check for an empty run, so that a line without letters also moves the
    // index into shifts. The `continue` below still advances the iterator, as it jumps to the
    // loop's condition.
    if (now != before) ++line;
    before = now;
    PangoLayoutRun* run = pango_layout_iter_get_run_readonly(place);
    if (!run) continue;  // the end of a line
    PangoRectangle box;
    pango_layout_iter_get_run_extents(place, nullptr, &box);
    cairo_new_path(canvas);
    const double baseline = pango_units_to_double(pango_layout_iter_get_baseline(place));
    // Pango starts the glyph path at the current point, which has to be the left end of the
    // baseline. Where shifts is not empty it needs an entry for each line, or at() throws.
    cairo_move_to(canvas, pango_units_to_double(box.x),
                  baseline + (shifts.empty() ? 0 : shifts.at(line)));
    pango_cairo_glyph_string_path(canvas, run->item->analysis.font, run->glyphs);
    paint(*run);
  } while (pango_layout_iter_next_run(place));
  pango_layout_iter_free(place);
}

void SetInk(cairo_t* canvas, Color color) {
  cairo_set_source_rgba(canvas, color.r, color.g, color.b, color.a);
}

void PaintLetters(cairo_t* canvas, PangoLayout* layout, const std::vector<float>& shifts,
                  const TextStyle& style) {
  cairo_set_line_join(canvas, CAIRO_LINE_JOIN_ROUND);
  // A stroke lies half on each side of the path: an outline of 3 takes a line of 6, and the inner
  // 3 are covered when the letters are filled last.
  cairo_set_line_width(canvas, 2 * style.outlineWidth);
  if (style.shadow.a > 0) {
    cairo_save(canvas);
    cairo_translate(canvas, style.shadowOffset.x, style.shadowOffset.y);
    SetInk(canvas, style.shadow);
    cairo_set_antialias(canvas, CAIRO_ANTIALIAS_FAST);
    ForEachRun(canvas, layout, shifts, [&](const PangoLayoutRun&) {
      // A plain stroke would use up the path and leave nothing for the fill.
      if (style.outlineWidth > 0) cairo_stroke_preserve(canvas);
      cairo_fill(canvas);
    });
    cairo_restore(canvas);
  }
  if (style.outlineWidth > 0) {
    SetInk(canvas, style.outline);
    // A fifth of the time, and no eye sees the difference under the letters.
    cairo_set_antialias(canvas, CAIRO_ANTIALIAS_FAST);
    ForEachRun(canvas, layout, shifts, [&](const PangoLayoutRun&) { cairo_stroke(canvas); });
  }
  cairo_set_antialias(canvas, CAIRO_ANTIALIAS_DEFAULT);
  ForEachRun(canvas, layout, shifts, [&](const PangoLayoutRun& run) {
    SetInk(canvas, InkOf(run, style.color));
    cairo_fill(canvas);
  });
}

}  // namespace

// Gives an empty result where there is no ink, as with spaces alone, and where a side would exceed
// kLargest pixels.
PaintableText::Painted TextLayout::Paint(float scale) const {
  PangoRectangle ink;
  pango_layout_get_extents(layout_, &ink, nullptr);
  if (ink.width <= 0 || ink.height <= 0) return {};
  const double reach = Reach() + 1;
  const double inkLeft = pango_units_to_double(ink.x) - left_;
  // Edges go outwards to whole pixels. With inkLeft 2, reach 1, ink width 10 and scale 1.5, left
  // is floor(1.5) = 1 and right is ceil(19.5) = 20: 19 pixels, placed at 1 / 1.5 units.
  const double left = std::floor((inkLeft - reach) * scale);
  double inkTop = pango_units_to_double(ink.y);
  double inkBottom = pango_units_to_double(ink.y + ink.height);
  // Pango's extents know nothing of the shifts, so the full height stands in for them.
  if (!shifts_.empty()) {  // no letter reaches beyond a line's height
    inkTop = 0;
    inkBottom = size_.y;
  }
  const double top = std::floor((inkTop - reach) * scale);
  const double right = std::ceil((inkLeft + pango_units_to_double(ink.width) + reach) * scale);
  const double bottom = std::ceil((inkBottom + reach) * scale);
  constexpr double kLargest = 8192;
  if (right - left > kLargest || bottom - top > kLargest) return {};

  Painted painted;
  Pixels& pixels = painted.pixels;
  pixels.width = static_cast<int>(right - left);
  pixels.height = static_cast<int>(bottom - top);
  pixels.data.resize(static_cast<std::size_t>(pixels.width) * pixels.height);
  painted.place = {static_cast<float>(left / scale), static_cast<float>(top / scale),
                   static_cast<float>(pixels.width) / scale,
                   static_cast<float>(pixels.height) / scale};
  cairo_surface_t* surface = cairo_image_surface_create_for_data(
      reinterpret_cast<unsigned char*>(pixels.data.data()), CAIRO_FORMAT_ARGB32, pixels.width,
      pixels.height, pixels.width * 4);
  cairo_t* canvas = cairo_create(surface);
  // Cairo applies the last transformation first: a point loses left_, is scaled, then moves by
  // whole pixels so that the corner of the rectangle lands on 0, 0.
  cairo_translate(canvas, -left, -top);
  cairo_scale(canvas, scale, scale);
  cairo_translate(canvas, -left_, 0);
  PaintLetters(canvas, layout_, shifts_, request_.style);
  cairo_destroy(canvas);
  // Finishing completes any pending drawing into the buffer, so it comes before the pixels are
  // changed. Cairo's ARGB32 holds colours multiplied by their alpha.
  cairo_surface_finish(surface);
  cairo_surface_destroy(surface);
  DivideByAlpha(pixels);
  return painted;
}
