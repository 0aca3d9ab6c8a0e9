/*
 * Turns an amount of currency into the texts a player reads. The picture goes from its name
 * through a text tag to ToEmojiString, which sets it before the grouped number. Names and reward
 * texts come from the translations, and exist for coins and gems alone.
 */
#include "values/currency_info.h"

#include <fmt/core.h>

#include "toolkit/localization_provider.h"
#include "toolkit/localized_text.h"
#include "toolkit/number_formatter.h"
#include "toolkit/rich_text.h"

std::string CurrencyInfo::GetEmojiName(MapId map, CurrencyType type) {
  // Coins differ by map, so the number of the map joins the name: Map2 gives "Soft2". Other types
  // ignore the map.
  if (type == CurrencyType::Soft) return fmt::format("Soft{}", static_cast<int>(map));
  return std::string(NameOf(type));
}

std::string CurrencyInfo::GetEmoji(MapId map, CurrencyType type) {
  return ToEmojiTag(GetEmojiName(map, type));
}

std::string CurrencyInfo::GetLocalizedName(CurrencyType type, const ILocalizationProvider& texts) {
  if (type == CurrencyType::Soft) return texts.GetTranslation("Generic/generic_coins");
  if (type == CurrencyType::Hard) return texts.GetTranslation("Generic/generic_gems");
  return {};
}

std::string CurrencyInfo::ToFormattedString(std::string_view languageCode) const {
  return ToLocalizedThousandString(value, languageCode);
}

std::string CurrencyInfo::ToEmojiString(std::string_view languageCode, float size) const {
  const std::string amount = ToFormattedString(languageCode);
  if (size == 1) return Emoji() + amount;
  // Six significant digits keep float noise out of the tag: 0.8f gives "80%". The closing tag
  // stands before the amount, which keeps its size.
  return fmt::format("<size={:g}%>{}</size>{}", size * 100, Emoji(), amount);
}

std::string CurrencyInfo::ToRewardString(const ILocalizationProvider& texts) const {
  if (type != CurrencyType::Soft && type != CurrencyType::Hard) return {};
  const char* term =
      type == CurrencyType::Soft ? "Main/reward_description_soft" : "Main/reward_description_hard";
  // The bare number goes in, without grouping: 1500, not 1,500.
  return ::LocalizedText(texts, term).Format(value);
}
