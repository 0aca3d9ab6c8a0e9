/*
 * Builds the short text for a collected item by testing what it gives in a fixed order: time skip,
 * dash event points, infinite energy, then the general reward. Event points come out as a bare
 * number with a plus, experience has a localized line of its own, and the other amounts go with a
 * picture name through one shared localized format.
 */
#include "hud/view/toasts/collectible_toast_text.h"

#include <fmt/core.h>

#include "base/error.h"
#include "catalog/board_item_settings.h"
#include "catalog/characters/emoji.h"
#include "items/collectibles/event_collectibles.h"
#include "items/collectibles/infinite_energy.h"
#include "items/view/collectible_durations.h"
#include "toolkit/localized_text.h"
#include "values/currency_info.h"
#include "values/reward_kind.h"

namespace {

std::string EventPointsText(int points) { return fmt::format("+{}", points); }

std::string LiveOpsRewardText(const GenericLiveOpsRewardsSettings& reward) {
  switch (KindOf(reward)) {
    case LiveOpsRewardKind::EventPoints:
      return EventPointsText(reward.eventPointsReward->amount);
    case LiveOpsRewardKind::EventLevelUpgrade:
      return EventPointsText(reward.eventLevelUpgradeReward->amount);
    case LiveOpsRewardKind::EventProgression:
      return EventPointsText(reward.eventProgressionReward->amount);
    // These have no points to show. The empty text makes the toast controller show nothing.
    case LiveOpsRewardKind::CardPack:
    case LiveOpsRewardKind::Smart:
    case LiveOpsRewardKind::Nothing:
      return "";
  }
}

}  // namespace

std::string CollectibleToastText::Of(const BoardItemSettings& item) const {
  if (!item.collectible) return "";
  const CollectibleItemSettings& gives = *item.collectible;
  if (gives.timeSkip) {
    return WithPicture(FormatTimeSkip(times_, *gives.timeSkip),
                       EmojiInfo::GetEmojiName(EmojiType::Clock));
  }
  // The first match wins, so an item that also has a general reward shows only its points.
  if (gives.dashEventCollectible) return EventPointsText(event_.GetDashPoints(item.level));
  if (gives.infiniteEnergy) {
    return WithPicture(FormatTeaTime(times_, tea_.GetDurationById(item.id)), "Energy");
  }
  // A missing reward becomes a default one, so that KindOf alone decides what happens with it.
  return OfReward(gives.reward.value_or(GenericRewardSettings()), item.id);
}

std::string CollectibleToastText::OfReward(const GenericRewardSettings& reward, int itemId) const {
  switch (KindOf(reward)) {
    case RewardKind::Currency: {
      // KindOf has chosen the case, so here and in the cases below the matching member is read
      // without a check.
      const CurrencyRewardSettings& currency = *reward.currencyReward;
      return WithPicture(std::to_string(currency.currencyAmount),
                         CurrencyInfo::GetEmojiName(MapId::Map0, currency.currencyType));
    }
    case RewardKind::Energy:
      return WithPicture(std::to_string(reward.energyReward->amount), "Energy");
    case RewardKind::Experience:
      return LocalizedText(texts_, "Main/reward_description_xp")
          .Format(reward.experienceReward->amount);
    case RewardKind::LiveOps:
      return LiveOpsRewardText(*reward.genericLiveOpsReward);
    // Kinds that have no text here leave the switch and reach the throw, which names the item by
    // its id.
    case RewardKind::Item:
    case RewardKind::IAP:
    case RewardKind::Nothing:
      break;
  }
  throw InvalidOperationError(fmt::format("Invalid collectible item. Id:{}", itemId));
}

std::string CollectibleToastText::WithPicture(const std::string& amount,
                                              std::string_view picture) const {
  return LocalizedText(texts_, "Main/collect_currency_feedback").Format(amount, picture);
}
