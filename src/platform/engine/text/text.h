#pragma once

#include <memory>
#include <string>

#include "base/geometry.h"
#include "platform/engine/scene/component.h"

class SetText;

// Shows a text: <Text style="counter" at="148 39">50</Text> or text="50". With a width in `size` it
// wraps there; `align` and `valign` (top, center, bottom) place it within the size.
class Text : public Component {
 public:
  using Component::Component;

  void SetText(std::string_view text);
  const std::string& GetText() const { return text_; }
  void SetStyle(std::string_view name);
  void SetColor(Color tint) { tint_ = tint; }
  void SetVisibleGlyphs(int count) { visibleGlyphs_ = count; }  // -1: all
  int GlyphCount() const;

  Vec2 PreferredSize() const;                  // of the text as it stands
  std::string LinkAt(Vec2 screenPoint) const;  // empty: none

  void Read(const Attributes& attributes) override;
  void Draw(Painter& painter, const Shown& shown) override;

 private:
  const ::SetText* Measured() const;
  Vec2 Offset(Vec2 textSize, Vec2 size) const;

  std::string text_;
  std::string style_ = "body";
  Color tint_ = kWhite;
  int visibleGlyphs_ = -1;
  Vec2 align_ = {0.5f, 0.5f};
  mutable std::shared_ptr<const ::SetText> measured_;
  mutable float measuredWidth_ = -1;
};
