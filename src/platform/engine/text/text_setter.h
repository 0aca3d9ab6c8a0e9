#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/geometry.h"

enum class TextAlign { Left, Center, Right };

// How a text looks. Styles have names and stand in assets/Styles/texts.xml.
struct TextStyle {
  float size = 40;
  int weight = 700;
  Color color = {0.353f, 0.227f, 0.133f, 1};
  Color outline = {};  // drawn when outlineWidth > 0
  float outlineWidth = 0;
  Color shadow = {};
  Vec2 shadowOffset = {};
  TextAlign align = TextAlign::Left;
  float lineSpacing = 1;
  bool shrinks = false;  // where it has a width, it becomes smaller there instead of wrapping
  bool isEven = false;   // wrapped lines become alike, and no word stands alone in the last one

  bool operator==(const TextStyle&) const = default;
};

// A text that has been broken into lines and measured. It lives without a window too.
class SetText {
 public:
  struct InlineSprite {
    std::string name;
    Rect place;
    int glyph = 0;  // shown together with this glyph
  };

  virtual ~SetText() = default;
  virtual Vec2 Size() const = 0;
  virtual int LineCount() const = 0;
  virtual int GlyphCount() const = 0;                // visible ones, tags not counted
  virtual std::string LinkAt(Vec2 point) const = 0;  // empty: no link there
  virtual const std::vector<InlineSprite>& Sprites() const = 0;
};

// Understands UTF-8 with the tags <b> <i> <size=24> <size=80%> <color=#RRGGBB> <nobr>
// <sprite name="gem"> <link="id">; what is no known tag is shown as it stands.
class TextSetter {
 public:
  virtual ~TextSetter() = default;

  // Width 0: no wrapping. Equal requests give the same object again at no cost.
  virtual std::shared_ptr<const SetText> Set(std::string_view text, const TextStyle& style,
                                             float width) = 0;
  virtual const TextStyle& Style(std::string_view name) const = 0;  // unknown: logged once, default

  // Fonts to try in this order where the main one has no glyph.
  virtual void SetFallbackFonts(std::vector<std::string> families) = 0;
  // The font of a language with letters of its own: numbers look like the words around them. Only
  // texts with Latin letters stay in the main one. Empty: none.
  virtual void SetLanguageFont(std::string family) = 0;
};
