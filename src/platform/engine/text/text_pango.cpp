/*
 * Sets texts with Pango and keeps them, so that an equal request gets the same object back. Set
 * looks in a table keyed by the hash of the text and makes a TextLayout on a miss; an estimate of
 * the memory in use decides when texts held by nobody else are dropped. Changing the fallback or
 * language fonts rebuilds the family lists and empties the table.
 */
#include "platform/engine/text/text_pango.h"

#include <pango/pangocairo.h>

#include <functional>
#include <set>
#include <string_view>
#include <unordered_map>

#include "base/log.h"
#include "platform/engine/text/fonts.h"
#include "platform/engine/text/text_layout.h"
#include "platform/engine/text/text_styles.h"

namespace {

constexpr const char* kMainFont = "Baloo 2";

std::vector<std::string> FontFolders(const std::vector<std::string>& assetFolders) {
  std::vector<std::string> folders;
  for (const std::string& folder : assetFolders) folders.push_back(folder + "/Fonts");
  return folders;
}

// An estimate, not a measurement: a text of 4 bytes that is 100 by 50 units counts as 2048 + 16 +
// 20000 = 22064.
std::size_t BytesOf(const TextLayout& text) {
  const Vec2 size = text.Size();
  return 2048 + 4 * text.Asked().text.size() + static_cast<std::size_t>(4 * size.x * size.y);
}

class PangoTextSetter : public TextSetter {
 public:
  // Members are initialized in the order of their declaration, so fonts_ has to stay declared
  // before context_, which is created from it.
  explicit PangoTextSetter(const TextSettings& settings)
      : styles_(settings.assetFolders),
        memory_(settings.memory),
        fonts_(LoadFonts(FontFolders(settings.assetFolders), settings.cacheFolder)),
        context_(pango_font_map_create_context(fonts_)),
        families_{kMainFont, kMainFont} {
    // Letters keep their shape and distance at every size.
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    pango_cairo_context_set_font_options(context_, options);
    cairo_font_options_destroy(options);
    pango_context_set_round_glyph_positions(context_, FALSE);
  }

  // Goes from user to used: the kept texts, the context, then the font map it came from.
  ~PangoTextSetter() override {
    texts_.clear();
    g_object_unref(context_);
    UnloadFonts(fonts_);
  }

  std::shared_ptr<const SetText> Set(std::string_view text, const TextStyle& style,
                                     float width) override {
    const std::size_t hash = std::hash<std::string_view>()(text);
    const auto [first, last] = texts_.equal_range(hash);
    for (auto known = first; known != last; ++known) {
      const TextLayout::Request& asked = known->second->Asked();
      // An equal hash is not enough: different texts can share one, and the same text in another
      // style or width always does. Widths are compared exactly.
      if (asked.text == text && asked.style == style && asked.width == width) return known->second;
    }
    auto set = std::make_shared<TextLayout>(context_, families_,
                                            TextLayout::Request{std::string(text), style, width});
    // Checked before the new text is counted, so the estimate may stand above memory_ until the
    // next miss.
    if (used_ > memory_) Forget();
    used_ += BytesOf(*set);
    texts_.emplace(hash, set);
    return set;
  }

  const TextStyle& Style(std::string_view name) const override {
    if (const TextStyle* style = styles_.Find(name)) return *style;
    // The set remembers names already reported; emplace succeeds only the first time, so a style
    // asked for repeatedly is logged once.
    if (missing_.emplace(name).second) LogWarning("No text style {}", name);
    // Static, because a reference to it is returned.
    static constexpr TextStyle kUsual;
    return kUsual;
  }

  void SetFallbackFonts(std::vector<std::string> families) override {
    fallbacks_ = std::move(families);
    NameFamilies();
  }

  void SetLanguageFont(std::string family) override {
    languageFont_ = std::move(family);
    NameFamilies();
  }

 private:
  // With the fallback "A" and the language font "B", latin becomes "Baloo 2,A" and others "B,Baloo
  // 2,A". Both setters store their part first, so they may be called in either order.
  void NameFamilies() {
    families_.latin = kMainFont;
    for (const std::string& family : fallbacks_) families_.latin += "," + family;
    families_.others =
        languageFont_.empty() ? families_.latin : languageFont_ + "," + families_.latin;
    // Requests do not contain the families, so a kept text would otherwise be returned in the old
    // fonts.
    texts_.clear();
    used_ = 0;
  }

  // Texts that are in use stay.
  void Forget() {
    // A count of 1 means that only this table holds the text.
    std::erase_if(texts_, [](const auto& entry) { return entry.second.use_count() == 1; });
    used_ = 0;
    for (const auto& [hash, text] : texts_) used_ += BytesOf(*text);
    // With a memory of 100000 and 150000 still held outside, used_ becomes 50000, and the next
    // sweep waits until more than another 50000 have been added.
    used_ = std::min(used_, memory_ / 2);  // or each new text would look through all of them
  }

  TextStyles styles_;
  std::size_t memory_;
  std::size_t used_ = 0;
  PangoFontMap* fonts_;
  PangoContext* context_;
  std::vector<std::string> fallbacks_;
  std::string languageFont_;
  FontFamilies families_;
  std::unordered_multimap<std::size_t, std::shared_ptr<TextLayout>> texts_;
  mutable std::set<std::string, std::less<>> missing_;
};

}  // namespace

std::unique_ptr<TextSetter> CreateTextSetter(const TextSettings& settings) {
  return std::make_unique<PangoTextSetter>(settings);
}
