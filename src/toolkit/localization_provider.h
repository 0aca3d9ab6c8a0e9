#pragma once

#include <string>
#include <string_view>

#include "base/event.h"

// Gives texts in the player's language. A term, "Main/map_title", that nobody has translated is
// its own text.
class ILocalizationProvider {
 public:
  virtual ~ILocalizationProvider() = default;
  virtual std::string GetTranslation(std::string_view term) const = 0;
  // In another language than the player's; who knows only one answers in that.
  virtual std::string GetTranslationIn(std::string_view language, std::string_view term) const {
    return GetTranslation(term);
  }

  Event<> OnLocalize;  // after each change of the language
};

class DummyLocalizationProvider : public ILocalizationProvider {
 public:
  std::string GetTranslation(std::string_view term) const override { return std::string(term); }
};
