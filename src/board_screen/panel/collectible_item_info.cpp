/*
 * Builds the panel content for an item that is collected. The description is chosen by collectible
 * type and then joined with the shared icon and title. Simple rewards take their amount from the
 * item's settings, while dash points, live ops rewards and infinite energy have helpers of their
 * own. An unlisted type is logged as an error and gives an empty text.
 */
#include "board_screen/panel/collectible_item_info.h"

#include "base/log.h"
#include "board/cells/board_item_model.h"
#include "catalog/board_item_settings.h"
#include "items/collectibles/event_collectibles.h"
#include "items/collectibles/infinite_energy.h"
#include "items/view/collectible_durations.h"

static constexpr char kEventPointsTerm[] = "Main/item_description_collect_dash_event";

// At the highest level the term gets a suffix: Main/item_description_infinite_energy becomes
// Main/item_description_infinite_energy_max.
static std::string TermForLevel(const BoardItemModel& item, const std::string& term) {
  return item.IsMaxLevel() ? term + "_max" : term;
}

InfoPanelContent CollectibleItemInfo::Collectible(const BoardItemModel& item) const {
  return words_.About(item, Describe(item));
}

std::string CollectibleItemInfo::Describe(const BoardItemModel& item) const {
  // Each case relies on the settings holding the part that belongs to its type, such as
  // currencyReward for coins and gems or timeSkip for a time booster.
  const std::optional<CollectibleItemSettings>& gives = item.Settings().collectible;
  switch (item.Settings().GetCollectibleType()) {
    case CollectibleType::SoftCurrency:
      return words_.Say("Main/infobox_collect_coins",
                        gives->reward->currencyReward->currencyAmount);
    case CollectibleType::HardCurrency:
      return words_.Say("Main/infobox_collect_gems", gives->reward->currencyReward->currencyAmount);
    case CollectibleType::Energy:
      return words_.Say("Main/infobox_collect_energy", gives->reward->energyReward->amount);
    case CollectibleType::Experience:
      return words_.Say("Main/infobox_collect_experience", gives->reward->experienceReward->amount);
    case CollectibleType::TimeBooster:
      return words_.Say(TermForLevel(item, "Main/item_description_collect_hourglass"),
                        FormatTimeSkip(words_.Times(), *gives->timeSkip));
    case CollectibleType::DashEvent:
      return DescribeDashPoints(item);
    case CollectibleType::LiveOps:
      return DescribeLiveOps(item);
    case CollectibleType::InfiniteEnergy:
      return DescribeTea(item);
    default:
      LogError("Invalid collectible type. Id {}", item.Id());
      return {};
  }
}

std::string CollectibleItemInfo::DescribeDashPoints(const BoardItemModel& item) const {
  // The number of points comes from the event and the item's level, so without a running event
  // there is nothing to name and the text stays empty.
  if (events_.IsDashInProgress()) {
    return words_.Say(kEventPointsTerm, events_.GetDashPoints(item.Level()));
  }
  LogWarning("Item being displayed even when event is not available! Item id: {}", item.Id());
  return {};
}

std::string CollectibleItemInfo::DescribeLiveOps(const BoardItemModel& item) const {
  const BoardItemSettings& settings = item.Settings();
  // The first source of points that is set wins: the item's own live ops settings, then the
  // reward's event points, then its level upgrade. With none of them the text is empty. The
  // generic reward has to be there once the item's own settings are not.
  if (const auto& points = settings.liveOpsCollectible) {
    return words_.Say(kEventPointsTerm, points->pointsAmount);
  }
  const GenericLiveOpsRewardsSettings& reward = *settings.collectible->reward->genericLiveOpsReward;
  if (const auto& points = reward.eventPointsReward) {
    return words_.Say(kEventPointsTerm, points->amount);
  }
  const auto& upgrade = reward.eventLevelUpgradeReward;
  return upgrade ? words_.Say(kEventPointsTerm, upgrade->amount) : "";
}

std::string CollectibleItemInfo::DescribeTea(const BoardItemModel& item) const {
  // The duration is looked up by item id, not read from the item's settings.
  return words_.Say(TermForLevel(item, "Main/item_description_infinite_energy"),
                    FormatTeaTime(words_.Times(), tea_.GetDurationById(item.Id())));
}
