/*
 * Checks and grants what a purchase contains, and prepares the cards that show it. CanPay goes
 * through PurchasedRewards, where all rewards must pass before any is given. Pay grants them first
 * and returns a function for the cards, so showing them comes after the payment. Products of
 * currency and of items differ in their pictures, in the type and source they report, and in the
 * stricter check for currency.
 */
#include "shop/products/reward_payouts.h"

#include <algorithm>

#include "base/log.h"
#include "catalog/board_item_database.h"
#include "catalog/board_item_settings_provider.h"
#include "economy/rewards/currency_sprite_database.h"
#include "economy/rewards/existing_rewards.h"
#include "economy/rewards/reward_manager.h"
#include "hud/item_earned.h"
#include "values/reward_kind.h"

// Stops at the first reward that fails and logs its place, counted from 1. An empty list is
// refused too, as a purchase must pay something.
bool PurchasedRewards::CanGrant(const std::vector<GenericRewardSettings>& rewards,
                                const std::string& productId) const {
  if (rewards.empty()) LogError("{} pays nothing", productId);
  int place = 0;
  for (const GenericRewardSettings& reward : rewards) {
    ++place;
    // The colons are needed: inside the class the plain name would find the member, which hides
    // the free function.
    if (::CanGrant(reward, items_)) continue;
    LogError("Reward {} of {} cannot be granted", place, productId);
    return false;
  }
  return !rewards.empty();
}

bool CanGrant(const GenericRewardSettings& reward, const IBoardItemSettingsProvider& items) {
  // The kind tells which optional member is filled, so each case reads only its own.
  switch (KindOf(reward)) {
    case RewardKind::Currency:
      return CanBeGiven(*reward.currencyReward) && reward.currencyReward->currencyAmount > 0;
    case RewardKind::Item: {
      const ItemRewardSettings& item = *reward.itemReward;
      // A reward that names no board is looked up on board 0. The item must exist there, as a
      // positive amount alone is not enough.
      return item.amount > 0 &&
             items.GetItemsFromBoardId(reward.boardId.value_or(0)).Contains(item.id);
    }
    case RewardKind::Energy:
      return reward.energyReward->amount > 0;
    case RewardKind::Experience:
      return reward.experienceReward->amount > 0;
    case RewardKind::LiveOps:
      // Of the rewards for events, only packs of cards can be paid for a purchase.
      return KindOf(*reward.genericLiveOpsReward) == LiveOpsRewardKind::CardPack;
    case RewardKind::IAP:  // only its own kind of product knows what that is
    case RewardKind::Nothing:
      return false;
  }
  return false;
}

void PurchasedRewards::Grant(const std::vector<GenericRewardSettings>& rewards, RewardType type,
                             RewardSource source) {
  for (const GenericRewardSettings& reward : rewards) {
    // Each reward has a try of its own: when one throws, it is logged and the rest of the purchase
    // is still granted.
    try {
      rewards_.GrantReward(reward, true, type, source);
    } catch (...) {
      LogException(std::current_exception(), "a reward that was paid for");
    }
  }
}

ProductPicture CurrencyFulfillment::Picture(const BoughtProduct& bought) const {
  // The picture is looked up by the id of the product, not by its currency.
  return {ProductPicture::Kind::Currency, pictures_.GetById(bought.settings.id)};
}

bool CurrencyFulfillment::CanPay(const BoughtProduct& bought) const {
  const auto& payouts = bought.settings.payouts;
  const auto isCurrency = [](const GenericRewardSettings& payout) {
    return KindOf(payout) == RewardKind::Currency;
  };
  // Pay's cards read currencyReward of each payout without asking, so one of another kind must be
  // refused here. An empty list passes this test and is refused by CanGrant below.
  if (!std::ranges::all_of(payouts, isCurrency)) {
    LogError("Reward does not contain currencyReward! Id: {}", bought.settings.id);
    return false;
  }
  return rewards_.CanGrant(payouts, bought.settings.id);
}

ProductCards CurrencyFulfillment::Pay(const BoughtProduct& bought) {
  rewards_.Grant(bought.settings.payouts, RewardType::Other, RewardSource::Shop);
  // Holds a copy of the settings, as the cards may be shown after the purchase is gone.
  return [settings = bought.settings](IItemEarnedModel& cards) {
    for (const GenericRewardSettings& payout : settings.payouts) {
      const CurrencyRewardSettings& amount = *payout.currencyReward;
      cards.ShowCurrencyItem({amount.currencyAmount, amount.currencyType, amount.mapId},
                             settings.id);
    }
  };
}

ProductPicture ItemFulfillment::Picture(const BoughtProduct& bought) const {
  // The first payout gives the picture and must be an item. A product that was found by its number
  // alone has exactly one.
  const int itemId = bought.settings.payouts.at(0).itemReward->id;
  return {ProductPicture::Kind::Item, pictures_.GetLargeById(itemId)};
}

bool ItemFulfillment::CanPay(const BoughtProduct& bought) const {
  return rewards_.CanGrant(bought.settings.payouts, bought.settings.id);
}

ProductCards ItemFulfillment::Pay(const BoughtProduct& bought) {
  rewards_.Grant(bought.settings.payouts, RewardType::IAP, RewardSource::Shop);
  // ShowReward takes a payout of whatever kind, so no check for items is needed as there is for
  // currency.
  return [payouts = bought.settings.payouts](IItemEarnedModel& cards) {
    for (const GenericRewardSettings& payout : payouts) cards.ShowReward(payout);
  };
}
