/*
 * Keeps a text, its style and its place within the object, and has it set when it is first needed.
 * Measured is the centre: size, glyph count, links and drawing all go through it, and it keeps the
 * result until the text, the style or the width changes. Without a text setter on the stage the
 * text has no size and is not drawn.
 */
#include "platform/engine/text/text.h"

#include <algorithm>

#include "platform/engine/drawing/painter.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "platform/engine/text/text_setter.h"

void Text::SetText(std::string_view text) {
  // The same text again costs no new layout, so callers may set it each frame.
  if (text_ == text) return;
  text_ = text;
  measured_ = nullptr;
  GetObject().RequestLayout();
}

void Text::SetStyle(std::string_view name) {
  if (style_ == name) return;
  style_ = name;
  measured_ = nullptr;
  GetObject().RequestLayout();
}

// A style that shrinks stays unwrapped and gets smaller instead: 200 wide in a width of 100 gives
// a share of 0.5, and size 40 becomes 20. The lower limit of 1 avoids a division by zero for an
// empty text.
static std::shared_ptr<const SetText> SetWithin(TextSetter& setter, std::string_view text,
                                                TextStyle style, float width) {
  if (!style.shrinks || width <= 0) return setter.Set(text, style, width);
  const auto asWritten = setter.Set(text, style, 0);
  const float share = width / std::max(asWritten->Size().x, 1.0f);
  if (share >= 1) return asWritten;
  style.size *= share;
  style.outlineWidth *= share;
  return setter.Set(text, style, 0);
}

// The pointer is sure to hold only until the next change of text, style or width.
const ::SetText* Text::Measured() const {
  TextSetter* setter = GetStage().texts;
  if (!setter) return nullptr;
  const float width = GetObject().Size().x;
  if (!measured_ || measuredWidth_ != width) {
    TextStyle style = setter->Style(style_);
    // Exact comparison works because Read sets nothing but 0, 0.5 and 1.
    style.align = align_.x == 0   ? TextAlign::Left
                  : align_.x == 1 ? TextAlign::Right
                                  : TextAlign::Center;
    measured_ = SetWithin(*setter, text_, style, width);
    measuredWidth_ = width;
  }
  return measured_.get();
}

int Text::GlyphCount() const {
  const ::SetText* text = Measured();
  return text ? text->GlyphCount() : 0;
}

Vec2 Text::PreferredSize() const {
  const ::SetText* text = Measured();
  return text ? text->Size() : Vec2();
}

// Shares out the room that is left: a text 60 wide in a size of 100 starts at 0, 20 or 40.
Vec2 Text::Offset(Vec2 textSize, Vec2 size) const { return (size - textSize) * align_; }

std::string Text::LinkAt(Vec2 screenPoint) const {
  const ::SetText* text = Measured();
  if (!text) return "";
  // From the screen into the object, then from the object into the text, which starts at its
  // offset.
  const Vec2 local = GetObject().World().Inverse(screenPoint);
  return text->LinkAt(local - Offset(text->Size(), GetObject().Size()));
}

void Text::Read(const Attributes& attributes) {
  SetStyle(attributes.Text("style", "body"));
  SetText(attributes.Text("text"));
  tint_ = attributes.GetColor("tint");
  const auto share = [](std::string_view word) {
    return word == "left" || word == "top"       ? 0.0f
           : word == "right" || word == "bottom" ? 1.0f
                                                 : 0.5f;
  };
  align_ = {share(attributes.Text("align")), share(attributes.Text("valign"))};
}

void Text::Draw(Painter& painter, const Shown& shown) {
  if (text_.empty()) return;
  const ::SetText* text = Measured();
  if (!text) return;
  DrawStyle style;
  style.opacity = shown.opacity;
  style.tint = tint_;
  painter.Draw(*text, shown.pose * Pose{Offset(text->Size(), shown.size)}, visibleGlyphs_, style);
}
