/*
 * Puts freshly read settings in order and works out from them what an order pays. The
 * OnDeserialized methods sort the ladder levels and reward tiers, refuse doubled levels and fill
 * in scrolling times. The CreateRewardForOrder methods let ChooseTier pick a tier for the order
 * and turn it into an item or event points, or into no reward if no tier is chosen.
 */
#include "liveops/kinds/new_board/new_board_settings.h"

#include <algorithm>
#include <cmath>

#include "base/error.h"

void LiveOpsNewBoardAlternativeSourceSettings::OnDeserialized() {
  using Entry = AlternativeSourceLevelEntrySettings;
  std::ranges::sort(levels, {}, &Entry::level);
  // Comparing neighbours is enough because the list has just been sorted: 3, 1, 3 becomes 1, 3, 3,
  // and the two 3s meet.
  if (std::ranges::adjacent_find(levels, {}, &Entry::level) != levels.end()) {
    throw FormatError("a level of the alternative source stands there twice");
  }
}

const AlternativeSourceLevelEntrySettings* LiveOpsNewBoardAlternativeSourceSettings::EntryOf(
    int level) const {
  const auto entry = std::ranges::find(levels, level, &AlternativeSourceLevelEntrySettings::level);
  if (entry != levels.end()) return &*entry;
  // With levels 1, 2 and 5, asking for 3 or for 9 gives the entry of 5. The pointer leads into
  // levels and holds until that list changes.
  return levels.empty() ? nullptr : &levels.back();
}

const JsonKinds& KindsOf(const LiveOpsNewBoardBaseOrderInjectionSettings*) {
  using Base = LiveOpsNewBoardBaseOrderInjectionSettings;
  using enum LiveOpsBoardEventOrderInjectionType;
  // Static, because the table returned by reference refers to it after the call.
  static constexpr JsonKind kinds[] = {
      JsonKind::Of<Base, LiveOpsNewBoardItemInjectionSettings>(ItemReward),
      JsonKind::Of<Base, LiveOpsNewBoardCurrencyInjectionSettings>(CurrencyReward)};
  static constexpr JsonKinds table = {kinds, "subType", RefuseStepType};
  return table;
}

void LiveOpsNewBoardItemInjectionSettings::OnDeserialized() {
  std::ranges::sort(orderCompleteSettings, {},
                    &LiveOpsNewBoardOrderParticipationSettings::difficultyThreshold);
}

std::optional<GenericRewardSettings> LiveOpsNewBoardItemInjectionSettings::CreateRewardForOrder(
    const OrderData& order) const {
  const auto* chosen = ChooseTier(orderCompleteSettings,
                                  &LiveOpsNewBoardOrderParticipationSettings::difficultyThreshold,
                                  thresholdSettings, order);
  if (!chosen) return {};
  // An item id is the family times 1000 plus the level counted from zero: family 12 at level 3
  // gives 12002.
  const int itemId = rewardedFamilyId * 1000 + chosen->itemLevel - 1;
  return GenericRewardSettings::CreateItemRewardSettings(itemId, chosen->amount);
}

void LiveOpsNewBoardCurrencyInjectionSettings::OnDeserialized() {
  std::ranges::sort(orderCompleteSettings, {},
                    &LiveOpsNewBoardCurrencyInjectionEntrySettings::difficultyThreshold);
}

std::optional<GenericRewardSettings> LiveOpsNewBoardCurrencyInjectionSettings::CreateRewardForOrder(
    const OrderData& order) const {
  const auto* chosen = ChooseTier(
      orderCompleteSettings, &LiveOpsNewBoardCurrencyInjectionEntrySettings::difficultyThreshold,
      thresholdSettings, order);
  if (!chosen) return {};
  return GenericRewardSettings{.genericLiveOpsReward = GenericLiveOpsRewardsSettings{
                                   .eventPointsReward = EventPointsRewardSettings{chosen->amount}}};
}

void LiveOpsNewBoardScrollingSettings::OnDeserialized() {
  constexpr float kNextToNothing = 0.01f;
  // A delay of 0.005 becomes 1, while 0.02 stays as it is.
  if (std::abs(scrollingDelay) < kNextToNothing) scrollingDelay = 1;
  if (std::abs(scrollingDuration) < kNextToNothing) scrollingDuration = 2;
}
