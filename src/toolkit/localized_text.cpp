#include "toolkit/localized_text.h"

#include <charconv>

#include "base/log.h"
#include "toolkit/localization_provider.h"

std::optional<std::string> FillPlaces(std::string_view text,
                                      const std::vector<std::string>& values) {
  std::string filled;
  for (size_t i = 0; i < text.size(); ++i) {
    const char letter = text[i];
    if (letter != '{' && letter != '}') {
      filled += letter;
      continue;
    }
    if (i + 1 < text.size() && text[i + 1] == letter) {
      filled += letter;
      ++i;
      continue;
    }
    size_t place = 0;
    const auto [end, error] =
        std::from_chars(text.data() + i + 1, text.data() + text.size(), place);
    const size_t after = static_cast<size_t>(end - text.data());
    const bool isPlace =
        letter == '{' && error == std::errc() && after < text.size() && text[after] == '}';
    if (!isPlace || place >= values.size()) return {};
    filled += values[place];
    i = after;
  }
  return filled;
}

std::string FormattedText::Fill(const std::vector<std::string>& values) const {
  if (auto filled = FillPlaces(Value(), values)) return *filled;
  if (!std::exchange(isReported_, true)) {
    LogError("The text of {} does not take {} values: {}", term_, values.size(), Value());
  }
  return Value();
}

const std::string& LocalizedText::Value() const {
  if (!value_) value_ = texts_.GetTranslation(Term());
  return *value_;
}

StaticLocalizedText::StaticLocalizedText(const ILocalizationProvider& texts, std::string term)
    : FormattedText(std::move(term)),
      texts_(texts),
      localized_(texts.OnLocalize.Subscribe([this] { value_ = texts_.GetTranslation(Term()); })) {}

const std::string& StaticLocalizedText::Value() const {
  if (!value_) value_ = texts_.GetTranslation(Term());
  return *value_;
}
