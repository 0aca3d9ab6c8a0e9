/*
 * Writes the amount of a reward as text, with an icon before it for energy and for hard or soft
 * currency. Without an icon the reward's own text is used, and neither the language nor the size
 * has an effect.
 */
#include "economy/rewards/reward_quantity.h"

#include "catalog/characters/emoji.h"
#include "values/generic_reward_settings.h"

// Where energy comes with a currency, the currency gives the icon.
static std::optional<EmojiType> EmojiOf(const GenericRewardSettings& reward) {
  if (reward.currencyReward) {
    if (reward.currencyReward->currencyType == CurrencyType::Hard) return EmojiType::Hard;
    if (reward.currencyReward->currencyType == CurrencyType::Soft) return EmojiType::Soft;
  }
  // Reached by currencies of other types too: such a reward gets the energy icon if it also has
  // energy, or else none.
  return reward.energyReward ? std::optional(EmojiType::Energy) : std::nullopt;
}

std::string GetQuantityString(const GenericRewardSettings& reward, std::string_view languageCode,
                              float emojiSize) {
  const std::optional<EmojiType> emoji = EmojiOf(reward);
  if (!emoji) return reward.GetQuantityString();
  return EmojiInfo::ToEmojiTag(*emoji, emojiSize) +
         GenericRewardSettings::ToFormattedString(reward.GetRewardQuantityOrDefault(),
                                                  languageCode);
}
