/*
 * Frees a cobwebbed item for currency or for a rewarded ad, as far as the settings list it. Both
 * ways look the cobweb up by the item's unique id and end in Unlock, which frees the item, reports
 * it, and then tells the board, the discovery tracker and the listeners. Currency is settled
 * within the call, while an ad answers later, so that way searches the board a second time.
 */
#include "items/cobwebs/cobweb_unlock_model.h"

#include "ads/ad_manager.h"
#include "ads/ad_source.h"
#include "analytics/item_events.h"
#include "base/log.h"
#include "board/cells/board_grid.h"
#include "board/changes/board_actions.h"
#include "board/discovery/item_discovery_tracker.h"
#include "economy/unlocks/feature_unlocks.h"
#include "economy/wallets/absolute_currency.h"
#include "economy/wallets/currency_spent_analytics.h"

CobwebUnlockModel::CobwebUnlockModel(const ISettings<CobwebUnlockCatalogSettings>& settings,
                                     const IFeatureUnlockModel& unlocks, BoardGrid& grid,
                                     BoardActions& actions, IItemDiscoveryTracker& discovery,
                                     IWalletsProvider& wallets, IAdManager& ads,
                                     IAnalyticsManager& analytics,
                                     ICurrencySpentAnalytics& spending)
    : settings_(settings),
      unlocks_(unlocks),
      grid_(grid),
      actions_(actions),
      discovery_(discovery),
      wallets_(wallets),
      ads_(ads),
      analytics_(analytics),
      spending_(spending) {}

CobwebCostType CobwebUnlockModel::GetUnlockCostType(const BoardItemModel& item) const {
  // None stands both for an item that is not listed and for a feature that is still locked. The
  // feature is asked about here; the unlocking methods go by the table alone.
  const auto offer = settings_->Find(item.Id());
  return offer && unlocks_.IsCobwebUnlockEnabled() ? offer->cobwebCostType : CobwebCostType::None;
}

CurrencyInfo CobwebUnlockModel::GetUnlockCost(const BoardItemModel& item) const {
  const auto offer = settings_->Find(item.Id());
  // An item offered for an ad alone has no currency price either, and gets an empty one.
  if (!offer || !TakesCurrency(offer->cobwebCostType)) return {};
  const CurrencyRewardSettings& price = offer->cobwebCostAmount;
  return {price.currencyAmount, price.currencyType, MapId::Map0};
}

bool CobwebUnlockModel::UnlockByCurrency(BoardItemModel& item, CurrencyInfo price) {
  // Asking for a way that is not offered is a caller's error and throws; a missing cobweb or a
  // refused payment is an ordinary false.
  if (!TakesCurrency(ListedCostType(item))) {
    throw InvalidOperationError(
        fmt::format("Cannot unlock cobweb item with Currency. Item Id: {}", item.Id()));
  }
  const EntryRef entry = FindCobweb(item.UniqueId());
  // The order matters: the payment is tried once the cobweb has been found, so a second call for
  // the same item spends nothing.
  if (!entry || !spending_.SpendOn(CurrencySpentSource::CobwebUnlock, {wallets_, price})) {
    return false;
  }
  Unlock(*entry, price.type, price.value);
  return true;
}

void CobwebUnlockModel::UnlockByAd(BoardItemModel& item) {
  if (!TakesAd(ListedCostType(item))) {
    throw InvalidOperationError(
        fmt::format("Cannot unlock cobweb item with Ad. Item Id: {}", item.Id()));
  }
  // Nobody is made to watch an ad for a cobweb that is already gone.
  if (!FindCobweb(item.UniqueId())) return;
  ads_.ShowRewardedAd(AdType::Rewarded, AdSource::kCobwebUnlock,
                      [self = Ref(this), uniqueId = item.UniqueId()] {
                        if (self) self->UnlockForAd(uniqueId);
                      });
}

CobwebCostType CobwebUnlockModel::ListedCostType(const BoardItemModel& item) const {
  if (const auto offer = settings_->Find(item.Id())) return offer->cobwebCostType;
  throw InvalidOperationError(
      fmt::format("Item does not exist in settings. Item Id: {}", item.Id()));
}

BoardEntryModel* CobwebUnlockModel::FindCobweb(ItemUniqueId uniqueId) const {
  BoardEntryModel* entry = grid_.FindItem(uniqueId);
  // A cobweb is an item that is locked but visible. A hidden item cannot be bought free, even when
  // its id is listed.
  return entry && entry->Item()->IsLocked() && !entry->Item()->IsHidden() ? entry : nullptr;
}

void CobwebUnlockModel::UnlockForAd(ItemUniqueId uniqueId) {
  // Finds the item in whatever cell it is now. The amount is 0, since no currency was paid.
  if (BoardEntryModel* entry = FindCobweb(uniqueId)) return Unlock(*entry, CurrencyType::Ad, 0);
  LogWarning("The cobweb for which an ad was watched is gone.");
}

void CobwebUnlockModel::Unlock(BoardEntryModel& entry, CurrencyType paidWith, int amount) {
  // Read first, so that the reports below do not depend on the item still being in this cell once
  // the board has reacted.
  const int itemId = entry.Item()->Id();
  // Comes before the reports, so that whoever hears of them finds the item already free.
  entry.Item()->UnlockItem();
  ItemEvents::CobwebItemUnlock(analytics_, itemId, paidWith, amount);
  actions_.CobwebUnlock(entry);
  discovery_.DiscoverItem(itemId);
  discovery_.UnlockItem(itemId);
  OnItemUnlockedByCurrency.Raise(itemId);
}
