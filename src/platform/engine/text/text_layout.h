#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/engine/text/text_picture.h"
#include "platform/engine/text/text_tags.h"

typedef struct _PangoContext PangoContext;
typedef struct _PangoFont PangoFont;
typedef struct _PangoLayout PangoLayout;

// For texts with Latin letters, and for all others. The first of them has the height of all lines.
struct FontFamilies {
  std::string latin;
  std::string others;
};

// A text set with Pango.
class TextLayout : public PaintableText {
 public:
  struct Request {
    std::string text;
    TextStyle style;
    float width = 0;
  };

  TextLayout(PangoContext* context, const FontFamilies& families, Request request);
  ~TextLayout() override;
  TextLayout(const TextLayout&) = delete;
  TextLayout& operator=(const TextLayout&) = delete;

  Vec2 Size() const override { return size_; }
  int LineCount() const override;
  int GlyphCount() const override { return static_cast<int>(Glyphs().size()); }
  std::string LinkAt(Vec2 point) const override;
  const std::vector<InlineSprite>& Sprites() const override { return sprites_; }

  Painted Paint(float scale) const override;
  std::vector<Rect> PlacesOf(int glyphs) const override;

  const Request& Asked() const { return request_; }

 private:
  struct Glyph {
    std::size_t byte = 0;  // where it stands in the text
    Rect place;            // as high as its line
  };

  void SetAttributes();
  void Measure();
  bool FitsInto(float width, int lines);
  void EvenOut();
  void PlaceLines(PangoFont* main);
  float ShiftOf(int line) const;
  void PlaceSprites();
  const std::vector<Glyph>& Glyphs() const;
  float Reach() const;  // how far outline and shadow go beyond the letters

  Request request_;
  TaggedText tagged_;
  PangoLayout* layout_ = nullptr;
  Vec2 size_;
  float left_ = 0;             // of the longest line, in the width asked for
  float lineHeight_ = 0;       // in the main font
  std::vector<float> shifts_;  // down from where Pango has put each line; none if it may stay
  std::vector<InlineSprite> sprites_;
  mutable std::optional<std::vector<Glyph>> glyphs_;  // found when first asked for
};
