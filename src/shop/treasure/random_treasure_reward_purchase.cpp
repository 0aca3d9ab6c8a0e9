/*
 * Sells one of the treasures that the trigger now holds, for its currency price or for an ad. Both
 * ways look the item up with Find, copy it and end in Grant, which pays it, tells the listeners
 * and the trigger, and reports it to analytics. The copy matters because the trigger empties its
 * list during Grant, and may have done so before an ad is over.
 */
#include "shop/treasure/random_treasure_reward_purchase.h"

#include <algorithm>

#include "ads/ad_manager.h"
#include "ads/ad_source.h"
#include "analytics/treasure_events.h"
#include "economy/collect_announcer.h"
#include "economy/rewards/existing_rewards.h"
#include "economy/rewards/reward_manager.h"
#include "economy/wallets/absolute_currency.h"
#include "economy/wallets/currency_spent_analytics.h"
#include "shop/treasure/random_treasure_trigger_model.h"

// Refused without a grant when the item is not on offer, has no price in currency or the spending
// fails.
bool RandomTreasureRewardPurchase::PurchaseByCurrency(int itemId, Vec3 position) {
  const TreasureReward* offer = Find(itemId);
  if (!offer || !offer->price) return false;
  const TreasureReward treasure = *offer;
  const AbsoluteCurrency price(counter_.wallets, *treasure.price);
  if (!counter_.spending.SpendOn(CurrencySpentSource::TreasureChance, price)) return false;
  Grant(treasure, position);
  return true;
}

// What an ad was watched for comes, also if the treasure has gone by then.
void RandomTreasureRewardPurchase::PurchaseByAds(int itemId, Vec3 position) {
  const TreasureReward* offer = Find(itemId);
  if (!offer || offer->data.costType != DynamicCostType::Ad) return;
  // The callback keeps its own copy of the treasure and a Ref to this object, as the ad may
  // outlast either; if the object is gone, nothing is granted.
  counter_.ads.ShowRewardedAd(AdType::Rewarded, AdSource::kTreasureChance,
                              [self = Ref(this), treasure = *offer, position] {
                                if (self) self->Grant(treasure, position);
                              });
}

// What the game has lost since the treasure came is not for sale.
const TreasureReward* RandomTreasureRewardPurchase::Find(int itemId) const {
  const auto& offers = trigger_.Treasures();
  const auto offer = std::ranges::find_if(
      offers, [&](const TreasureReward& each) { return each.data.id == itemId; });
  if (offer == offers.end()) return nullptr;
  // The pointer leads into the trigger's list and is good just until that changes.
  return IsExistingReward(offer->settings, counter_.catalog) ? &*offer : nullptr;
}

// Pass a copy, not an element of the trigger's list: TreasureRewarded clears that list, and the
// lines after it still read the treasure.
void RandomTreasureRewardPurchase::Grant(const TreasureReward& treasure, Vec3 position) {
  constexpr int kMainBoard = 0;
  counter_.rewards.GrantReward(treasure.settings, false, RewardType::RandomTreasure,
                               RewardSource::RandomTreasure);
  OnGranted.Raise(treasure);
  trigger_.TreasureRewarded();
  announcer_.Collect(position, treasure.settings, RewardType::Other);
  switch (treasure.type) {
    case TreasureRewardType::HC:
      return TreasureEvents::RandomTreasureHCAwarded(counter_.analytics, kMainBoard);
    case TreasureRewardType::OrderItem:
      return TreasureEvents::RandomTreasureOrderItemAwarded(counter_.analytics, treasure.data.id,
                                                            treasure.data.costType,
                                                            treasure.data.currencyType, kMainBoard);
    case TreasureRewardType::SourceItem:
      return TreasureEvents::RandomTreasureSourceItemAwarded(counter_.analytics, kMainBoard);
  }
}
