#pragma once

#include <optional>

#include "values/generic_reward_settings.h"

// What a choice in the story costs the player.
struct GenericSetbackSettings {
  std::optional<CurrencyRewardSettings> currencySetback = {};
  std::optional<ItemRewardSettings> itemSetback = {};  // shown as lost, never taken
  std::optional<int> boardId = {};

  // The item that it is, or that stands for it; 0: none.
  int GetRewardId() const {
    return currencySetback ? GetCurrencyItemIdOrDefault() : GetSetbackIconItemIdOrDefault();
  }
  int GetCurrencyItemIdOrDefault() const {
    const bool isSoft = currencySetback && currencySetback->currencyType == CurrencyType::Soft;
    return isSoft ? kSoftCurrencyItemId : kHardCurrencyItemId;
  }
  int GetSetbackIconItemIdOrDefault() const { return itemSetback ? itemSetback->id : 0; }

  bool operator==(const GenericSetbackSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"currencyReward", &GenericSetbackSettings::currencySetback},
             Field{"itemReward", &GenericSetbackSettings::itemSetback},
             Field{"boardId", &GenericSetbackSettings::boardId});
};

// What a decision brings or takes. Where both are there, the reward wins.
struct OutcomeSettings {
  std::optional<GenericRewardSettings> reward = {};
  std::optional<GenericSetbackSettings> setback = {};

  bool operator==(const OutcomeSettings&) const = default;
  static constexpr auto fields = Fields(Field{"reward", &OutcomeSettings::reward},
                                        Field{"setback", &OutcomeSettings::setback});
};
