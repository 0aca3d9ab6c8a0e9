/*
 * Lays out one tagged text with Pango and answers where its parts stand. The constructor does the
 * work in a fixed order: read the tags, choose the font, wrap, even out the lines, move them to
 * the heights of the main font, place the sprites. The runs of the tags carry byte positions in
 * the plain text, and these tie together the attributes, sprites, glyphs and links. Glyph places
 * are worked out at the first request and kept, so the layout must not change after that.
 */
#include "platform/engine/text/text_layout.h"

#include <pango/pangocairo.h>

#include <algorithm>
#include <cmath>

#include "platform/engine/text/text_words.h"

namespace {

constexpr int kBoldWeight = 800;
// Inline sprites stand a little higher than the letters, in the middle of the capitals.
constexpr float kSpriteSide = 1.1f;
constexpr float kSpriteMiddle = 0.31f;

// Pango counts in whole units, 1024 to one of ours.
float FromPango(int units) { return static_cast<float>(units) / PANGO_SCALE; }
int ToPango(float units) { return static_cast<int>(std::lround(units * PANGO_SCALE)); }
// Limited first, as a part above 1 would overflow the 16 bits.
guint16 ToPangoColor(float part) {
  return static_cast<guint16>(std::lround(std::clamp(part, 0.f, 1.f) * 65535));
}

PangoAlignment ToPango(TextAlign align) {
  switch (align) {
    case TextAlign::Left:
      return PANGO_ALIGN_LEFT;
    case TextAlign::Center:
      return PANGO_ALIGN_CENTER;
    case TextAlign::Right:
      return PANGO_ALIGN_RIGHT;
  }
  return PANGO_ALIGN_LEFT;
}

// Pango needs valid UTF-8. Broken bytes are replaced before the tags are read, so that the
// positions of the runs fit the text that is laid out.
std::string ValidUtf8(std::string_view text) {
  if (g_utf8_validate_len(text.data(), text.size(), nullptr)) return std::string(text);
  char* valid = g_utf8_make_valid(text.data(), static_cast<gssize>(text.size()));
  std::string result = valid;
  g_free(valid);
  return result;
}

// Keeps room for a sprite in the line. Heights count from the baseline, upwards negative: at size
// 20 the side is 22 and the box reaches from -17.2 to 4.8.
PangoAttribute* ShapeOf(const TaggedText::Run& sprite) {
  const float side = sprite.size * kSpriteSide;
  const PangoRectangle box{0, ToPango(-sprite.size * kSpriteMiddle - side / 2), ToPango(side),
                           ToPango(side)};
  return pango_attr_shape_new(&box, &box);
}

bool HasLatinLetters(std::string_view text) {
  return std::ranges::any_of(text, [](char c) { return g_ascii_isalpha(c); });
}

// Asks about letters alone; a digit or sign that the font lacks does not count.
bool HasLetters(PangoFont* font, const std::string& text) {
  for (const char* at = text.c_str(); *at; at = g_utf8_next_char(at)) {
    const gunichar letter = g_utf8_get_char(at);
    if (g_unichar_isalpha(letter) && !pango_font_has_char(font, letter)) return false;
  }
  return true;
}

// Moves the box so that the text starts at 0. One at 50 with width -10 becomes one at 40 with
// width 10.
Rect ToRect(const PangoRectangle& box, float left) {
  Rect rect{FromPango(box.x) - left, FromPango(box.y), FromPango(box.width), FromPango(box.height)};
  if (rect.width < 0) {  // right-to-left letters run backwards
    rect.x += rect.width;
    rect.width = -rect.width;
  }
  return rect;
}

}  // namespace

// Relies on request_ being declared before tagged_, which is read from it.
TextLayout::TextLayout(PangoContext* context, const FontFamilies& families, Request request)
    : request_(std::move(request)),
      tagged_(ReadTags(ValidUtf8(request_.text), request_.style.size)),
      layout_(pango_layout_new(context)) {
  const TextStyle& style = request_.style;
  PangoFontDescription* font = pango_font_description_new();
  pango_font_description_set_family(font, families.latin.c_str());
  pango_font_description_set_weight(font, static_cast<PangoWeight>(style.weight));
  pango_font_description_set_absolute_size(font, ToPango(style.size));
  // Loaded before the family may change below, because PlaceLines needs the measures of the main
  // font whichever one the text uses. May be null, and then the lines stay where Pango puts them.
  PangoFont* main = pango_context_load_font(context, font);
  // One Latin letter keeps the whole text in the main font. A text without any, even a bare
  // number, goes to the other family if there is one.
  const bool isInMain = families.others == families.latin || HasLatinLetters(tagged_.plain);
  if (!isInMain) pango_font_description_set_family(font, families.others.c_str());
  pango_layout_set_font_description(layout_, font);
  pango_font_description_free(font);

  pango_layout_set_text(layout_, tagged_.plain.data(), static_cast<int>(tagged_.plain.size()));
  pango_layout_set_alignment(layout_, ToPango(style.align));
  if (style.lineSpacing != 1) pango_layout_set_line_spacing(layout_, style.lineSpacing);
  // Remembers where the runs of the tags end, so that the ones added for whole words can be cut
  // off again.
  const std::size_t written = tagged_.runs.size();
  if (request_.width > 0) {
    pango_layout_set_width(layout_, ToPango(request_.width));
    pango_layout_set_wrap(layout_, PANGO_WRAP_WORD_CHAR);
    for (const WholeWord& word : WordsToKeepWhole(tagged_.plain)) {
      tagged_.runs.push_back({.kind = TaggedText::Kind::NoBreak, .from = word.from, .to = word.to});
    }
  }
  SetAttributes();
  Measure();
  // A protected word of 260 in a width of 200 sticks out. Then the protection is dropped for all
  // words, and lines may break within a word where needed.
  if (tagged_.runs.size() > written && size_.x > request_.width) {  // one is longer than a line
    tagged_.runs.resize(written);
    SetAttributes();
    Measure();
  }
  // Evening out may move words to other lines, so it has to come before the lines are shifted; the
  // sprites need both to be done.
  if (style.isEven && LineCount() > 1) EvenOut();
  if (main && !(isInMain && HasLetters(main, tagged_.plain))) PlaceLines(main);
  g_clear_object(&main);
  PlaceSprites();
}

TextLayout::~TextLayout() { g_object_unref(layout_); }

// With a width set, Pango counts from the edge of that width: a centred text 100 wide in 300
// starts at 100. That start is kept in left_ and taken off all places later.
void TextLayout::Measure() {
  PangoRectangle box;
  pango_layout_get_extents(layout_, nullptr, &box);
  size_ = {FromPango(box.width), FromPango(box.height)};
  left_ = FromPango(box.x);
}

// Leaves the layout at the width it tried, whether it fits or not.
bool TextLayout::FitsInto(float width, int lines) {
  pango_layout_set_width(layout_, ToPango(width));
  Measure();
  return size_.x <= width && LineCount() <= lines;
}

// As narrow as it can be without breaking a word or needing another line.
void TextLayout::EvenOut() {
  constexpr int kSteps = 6;
  const int lines = LineCount();
  float width = request_.width;
  // Without breaks inside words, a word that is too long sticks out and FitsInto notices it.
  pango_layout_set_wrap(layout_, PANGO_WRAP_WORD);
  if (FitsInto(width, lines)) {
    // Halves the gap between a width that fits and one taken as too narrow. From 320 it tries 240,
    // then 200 or 280; after six steps the two are 2.5 apart.
    float tooNarrow = width / 2;
    for (int i = 0; i < kSteps; ++i) {
      const float middle = (tooNarrow + width) / 2;
      (FitsInto(middle, lines) ? width : tooNarrow) = middle;
    }
  } else {
    pango_layout_set_wrap(layout_, PANGO_WRAP_WORD_CHAR);
  }
  // The last try may have been one that failed, so the chosen width is set and measured again.
  FitsInto(width, lines);
}

// Builds the whole list from the runs and replaces the former one, so it can be called again after
// the runs have changed.
void TextLayout::SetAttributes() {
  PangoAttrList* attributes = pango_attr_list_new();
  const auto add = [attributes](const TaggedText::Run& run, PangoAttribute* attribute) {
    attribute->start_index = static_cast<guint>(run.from);
    attribute->end_index = static_cast<guint>(run.to);
    // The list takes over the attribute, and the layout holds its own reference to the list.
    pango_attr_list_insert(attributes, attribute);
  };
  for (const TaggedText::Run& run : tagged_.runs) {
    switch (run.kind) {
      case TaggedText::Kind::Bold:
        add(run, pango_attr_weight_new(static_cast<PangoWeight>(kBoldWeight)));
        break;
      case TaggedText::Kind::Italic:
        add(run, pango_attr_style_new(PANGO_STYLE_ITALIC));
        break;
      case TaggedText::Kind::Size:
        add(run, pango_attr_size_new_absolute(ToPango(run.size)));
        break;
      case TaggedText::Kind::Color:
        add(run, pango_attr_foreground_new(ToPangoColor(run.color.r), ToPangoColor(run.color.g),
                                           ToPangoColor(run.color.b)));
        // Pango keeps the opacity apart from the colour, so one run needs two attributes.
        add(run, pango_attr_foreground_alpha_new(ToPangoColor(run.color.a)));
        break;
      case TaggedText::Kind::NoBreak:
        add(run, pango_attr_allow_breaks_new(FALSE));
        break;
      case TaggedText::Kind::Sprite:
        add(run, ShapeOf(run));
        break;
      // Changes nothing in the look; LinkAt finds it among the runs.
      case TaggedText::Kind::Link:
        break;
    }
  }
  pango_layout_set_attributes(layout_, attributes);
  pango_attr_list_unref(attributes);
}

// Pango makes a line as high as its fonts: Chinese ones would touch each other, and one with a
// number in it stands lower than one without. Here all stand as they would in the main font.
void TextLayout::PlaceLines(PangoFont* main) {
  // With ascent 30, descent 10 and spacing 1.5 the lines are 60 apart. The second baseline belongs
  // at 90; if Pango has it at 100, its shift is -10. Two lines are then 40 + 60 = 100 high.
  PangoFontMetrics* metrics = pango_font_get_metrics(main, nullptr);
  const float ascent = FromPango(pango_font_metrics_get_ascent(metrics));
  lineHeight_ = ascent + FromPango(pango_font_metrics_get_descent(metrics));
  pango_font_metrics_unref(metrics);

  const float distance = lineHeight_ * request_.style.lineSpacing;
  PangoLayoutIter* lines = pango_layout_get_iter(layout_);
  do {
    // The number of shifts so far is the number of the line, so shifts_ must be empty at the
    // start.
    const float wanted = ascent + distance * static_cast<float>(shifts_.size());
    shifts_.push_back(wanted - FromPango(pango_layout_iter_get_baseline(lines)));
  } while (pango_layout_iter_next_line(lines));
  pango_layout_iter_free(lines);
  size_.y = lineHeight_ + distance * static_cast<float>(shifts_.size() - 1);
}

// No shifts at all means that Pango's own heights hold.
float TextLayout::ShiftOf(int line) const {
  return shifts_.empty() ? 0 : shifts_.at(static_cast<std::size_t>(line));
}

void TextLayout::PlaceSprites() {
  for (const TaggedText::Run& run : tagged_.runs) {
    if (run.kind != TaggedText::Kind::Sprite) continue;
    const int index = static_cast<int>(run.from);
    int line = 0;
    // The shape in the attributes kept the room; here the sprite gets its place from the baseline
    // of its line, with the shift that Pango does not know of.
    pango_layout_index_to_line_x(layout_, index, FALSE, &line, nullptr);
    PangoLayoutIter* lines = pango_layout_get_iter(layout_);
    for (int i = 0; i < line; ++i) pango_layout_iter_next_line(lines);
    const float baseline = FromPango(pango_layout_iter_get_baseline(lines)) + ShiftOf(line);
    pango_layout_iter_free(lines);

    PangoRectangle box;
    pango_layout_index_to_pos(layout_, index, &box);
    const float side = run.size * kSpriteSide;
    const Rect place{ToRect(box, left_).x, baseline - run.size * kSpriteMiddle - side / 2, side,
                     side};
    // The place of the sprite in the order of glyphs. If no glyph starts at its byte, this is the
    // number of glyphs.
    const auto glyph = std::find_if(Glyphs().begin(), Glyphs().end(),
                                    [&](const Glyph& g) { return g.byte == run.from; });
    sprites_.push_back({run.name, place, static_cast<int>(glyph - Glyphs().begin())});
  }
}

int TextLayout::LineCount() const { return pango_layout_get_line_count(layout_); }

const std::vector<TextLayout::Glyph>& TextLayout::Glyphs() const {
  if (glyphs_) return *glyphs_;
  glyphs_.emplace();
  int count = 0;
  const PangoLogAttr* letters = pango_layout_get_log_attrs_readonly(layout_, &count);
  const char* text = tagged_.plain.c_str();
  const char* at = text;
  // Pango gives one entry more than there are characters, for the end of the text, which is left
  // out.
  for (int i = 0; i + 1 < count; ++i, at = g_utf8_next_char(at)) {
    // A mark that joins the letter before it is no glyph of its own, and line breaks are none
    // either.
    if (!letters[i].is_cursor_position || *at == '\n' || *at == '\r') continue;
    PangoRectangle box;
    pango_layout_index_to_pos(layout_, static_cast<int>(at - text), &box);
    Rect place = ToRect(box, left_);
    // On shifted lines each glyph gets the top and height of its line instead of its font's, which
    // lets PlacesOf tell lines apart by comparing tops.
    if (!shifts_.empty()) {
      int line = 0;
      pango_layout_index_to_line_x(layout_, static_cast<int>(at - text), FALSE, &line, nullptr);
      place.y = lineHeight_ * request_.style.lineSpacing * static_cast<float>(line);
      place.height = lineHeight_;
    }
    glyphs_->push_back({static_cast<std::size_t>(at - text), place});
  }
  return *glyphs_;
}

std::string TextLayout::LinkAt(Vec2 point) const {
  const bool hasLinks = std::any_of(tagged_.runs.begin(), tagged_.runs.end(), [](const auto& run) {
    return run.kind == TaggedText::Kind::Link;
  });
  // Spares texts without links the work on their glyphs.
  if (!hasLinks) return {};
  for (const Glyph& glyph : Glyphs()) {
    if (!glyph.place.Contains(point)) continue;
    // The innermost link holds.
    for (auto run = tagged_.runs.rbegin(); run != tagged_.runs.rend(); ++run) {
      const bool holds = run->from <= glyph.byte && glyph.byte < run->to;
      if (run->kind == TaggedText::Kind::Link && holds) return run->name;
    }
  }
  return {};
}

// Covers the first so many glyphs with as few boxes as their order allows, about one a line. A
// count of zero or less gives none, one that is too high gives all.
std::vector<Rect> TextLayout::PlacesOf(int glyphs) const {
  const float reach = Reach();
  const auto last = std::min(Glyphs().size(), static_cast<std::size_t>(std::max(glyphs, 0)));
  std::vector<Rect> places;
  for (std::size_t i = 0; i < last; ++i) {
    const Rect& next = Glyphs()[i].place;
    const bool startsLine = places.empty() || places.back().y != next.y;
    if (!startsLine) {
      Rect& line = places.back();
      const float left = std::min(line.x, next.x);
      const float right = std::max(line.Right(), next.Right());
      // Joined when the common box is hardly wider than both together: 0 to 50 and 50 to 60 make
      // 60, which is within 61. With 80 to 90 it would be 90, so the gap, as in text of mixed
      // direction, starts a new box.
      const bool touches = right - left <= line.width + next.width + 1;
      if (touches) {
        line = {left, line.y, right - left, line.height};
        continue;
      }
    }
    places.push_back(next);
  }
  for (Rect& place : places) {
    // Outlines at the ends of a line reach beyond its letters.
    const auto atStart = [&](const Glyph& g) {
      return g.place.y == place.y && g.place.x < place.x - 0.5f;
    };
    // Looks at all glyphs, also those beyond the count, so that a box in the middle of a line is
    // not widened over a neighbour that is not covered. The half unit forgives rounding.
    if (std::none_of(Glyphs().begin(), Glyphs().end(), atStart)) {
      place.x -= reach;
      place.width += reach;
    }
  }
  return places;
}

// How far the ink may go beyond the letters: an outline of 3 with a shadow moved by 2 and -4 gives
// 7. A shadow that is fully transparent does not count.
float TextLayout::Reach() const {
  const TextStyle& style = request_.style;
  const float shadow =
      style.shadow.a > 0 ? std::max(std::abs(style.shadowOffset.x), std::abs(style.shadowOffset.y))
                         : 0;
  return std::max(style.outlineWidth, 0.f) + shadow;
}
