#pragma once

#include <string>
#include <string_view>

// Gives texts in the player's language. A term, "Main/map_title", that nobody has translated is
// its own text.
class ILocalizationProvider {
 public:
  virtual ~ILocalizationProvider() = default;
  virtual std::string GetTranslation(std::string_view term) const = 0;
};
