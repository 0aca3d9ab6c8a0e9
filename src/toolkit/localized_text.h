#pragma once

#include <fmt/core.h>

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/event.h"

class ILocalizationProvider;

// Puts values into the places {0}, {1} … of a text; "{{" and "}}" stand for braces. None when the
// text has a broken place, or one for which there is no value.
std::optional<std::string> FillPlaces(std::string_view text,
                                      const std::vector<std::string>& values);

// Empty when nobody has translated the term. For those that settings name: they may be newer than
// the game.
std::string FindTranslation(const ILocalizationProvider& texts, std::string_view term);
// The same, and an empty text is logged.
std::string ValidateAndGetTranslation(const ILocalizationProvider& texts, std::string_view term);

// The text of one term with values filled in. A translation with a wrong place is shown as it
// stands, and logged once.
class FormattedText {
 public:
  virtual ~FormattedText() = default;

  const std::string& Term() const { return term_; }
  virtual const std::string& Value() const = 0;
  operator const std::string&() const { return Value(); }  // NOLINT: meant to convert
  const std::string& ToString() const { return Value(); }

  template <class... A>
  std::string Format(const A&... values) const {
    return Fill({ToText(values)...});
  }

 protected:
  explicit FormattedText(std::string term) : term_(std::move(term)) {}

 private:
  template <class V>
  static std::string ToText(const V& value) {
    if constexpr (std::convertible_to<const V&, std::string_view>) {
      return std::string(std::string_view(value));
    } else if constexpr (std::convertible_to<const V&, std::string>) {
      return value;
    } else if constexpr (requires { value.ToString(); }) {
      return std::string(value.ToString());
    } else {
      return fmt::format("{}", value);
    }
  }
  std::string Fill(const std::vector<std::string>& values) const;

  std::string term_;
  mutable bool isReported_ = false;
};

// Keeps the language in which it was first read: screens are built anew when the player chooses
// another one.
class LocalizedText : public FormattedText {
 public:
  LocalizedText(const ILocalizationProvider& texts, std::string term)
      : FormattedText(std::move(term)), texts_(texts) {}
  const std::string& Value() const override;

 private:
  const ILocalizationProvider& texts_;
  mutable std::optional<std::string> value_;
};

// Follows the language; for texts that outlive the screens.
class StaticLocalizedText : public FormattedText {
 public:
  StaticLocalizedText(const ILocalizationProvider& texts, std::string term);
  StaticLocalizedText(const StaticLocalizedText&) = delete;  // its subscription knows its place
  const std::string& Value() const override;
  void Dispose() { localized_ = {}; }  // from now on it keeps its text

 private:
  const ILocalizationProvider& texts_;
  mutable std::optional<std::string> value_;
  Subscription localized_;
};
