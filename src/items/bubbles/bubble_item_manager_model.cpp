/*
 * Sells or bursts the bubbles on the board. A purchase, paid or by ad, looks its bubble up by
 * unique id and ends in OpenBubble; a bubble that has run out ends in Burst, which BurstExpired
 * calls in a sweep of the board and ForceExpireBubble for one cell. isOneWaiting_ ties this to the
 * selection: it is set when a run-out bubble has been passed over or its cell has just changed,
 * and makes the next selection sweep again. A bubble has to go through Watch, or its expiry starts
 * no sweep.
 */
#include "items/bubbles/bubble_item_manager_model.h"

#include <optional>

#include "ads/ad_manager.h"
#include "ads/ad_source.h"
#include "analytics/item_events.h"
#include "base/log.h"
#include "board/cells/board_item_generator.h"
#include "board/changes/board_actions.h"
#include "board/input/item_selection_model.h"
#include "economy/shop/shop_state_provider.h"
#include "economy/wallets/currency_spent_analytics.h"
#include "items/bubbles/bubble_settings.h"
#include "items/extra_points.h"
#include "items/item_parts.h"

BubbleItemManagerModel::BubbleItemManagerModel(
    BoardGrid& grid, BoardItemGenerator& generator, BoardActions& actions,
    ItemSelectionModel& selection, const IBoardChangeNotifierModel& changes,
    const ISettings<BubbleSettings>& settings, const ISettings<BubbleDeleteSettings>& deleting,
    const ShopStateProvider& shop, IAdManager& ads, IAnalyticsManager& analytics,
    ICurrencySpentAnalytics& spending, ExtraPointCallbackProvider& extraPoints)
    : grid_(grid),
      generator_(generator),
      actions_(actions),
      selection_(selection),
      settings_(settings),
      deleting_(deleting),
      ads_(ads),
      analytics_(analytics),
      spending_(spending),
      extraPoints_(extraPoints) {
  subscriptions_ += selection.OnEntrySelected.Subscribe([this](const EntryRef&) {
    if (isOneWaiting_) BurstExpired(false);
  });
  // A bubble that is laid on a cell when its time is already up raises no OnBubbleExpired, so it
  // is noted here and left for the next sweep.
  subscriptions_ += changes.OnEntriesChanged.Subscribe([this](const EntryChanges& changed) {
    for (const auto& [entry, changeType] : changed) {
      const auto* moved = entry ? PartOn<BubbleItemModel>(*entry) : nullptr;
      if (moved && moved->IsExpired()) isOneWaiting_ = true;
    }
  });
  subscriptions_ += shop.OnOpened.Subscribe([this](const auto&) {
    for (const auto& bubble : PartsOn<BubbleItemModel>(grid_)) bubble->FreezeTimer();
  });
  subscriptions_ += shop.OnClosed.Subscribe([this] {
    for (const auto& bubble : PartsOn<BubbleItemModel>(grid_)) bubble->UnfreezeTimer();
  });
}

void BubbleItemManagerModel::Watch(BubbleItemModel& bubble) {
  bubble.Keep(bubble.OnBubbleTimerValueChanged.Subscribe(
      [this, &bubble](TimeSpan left) { OnBubbleTimerValueChanged.Raise(bubble, left); }));
  // One expiry sweeps the whole board, so bubbles that run out together can burst at the first
  // event.
  bubble.Keep(bubble.OnBubbleExpired.Subscribe([this] { BurstExpired(false); }));
}

bool BubbleItemManagerModel::PurchaseByCurrency(BoardItemModel& item) {
  const EntryRef entry = FindBubble(item.UniqueId());
  if (!entry) return false;
  const BubbleItemModel& bubble = *item.Part<BubbleItemModel>();
  if (bubble.CostType() == DynamicCostType::Ad) {
    throw InvalidOperationError("Trying to open bubble with currency but cost type is Ad.");
  }
  const bool isFree = bubble.CostType() == DynamicCostType::Free;
  // A free bubble never reaches SpendOn. A refused payment returns before OpenBubble, so the item
  // stays in its bubble.
  if (!isFree && !spending_.SpendOn(CurrencySpentSource::Bubble, bubble.Cost())) return false;
  OpenBubble(entry);
  return true;
}

void BubbleItemManagerModel::PurchaseByAds(BoardItemModel& item) {
  if (!FindBubble(item.UniqueId())) return;
  if (item.Part<BubbleItemModel>()->CostType() == DynamicCostType::Currency) {
    throw InvalidOperationError("Trying to open bubble with ads but cost type is Currency.");
  }
  // The ad ends at some later time, so the callback holds the id and not the item: the bubble may
  // have moved, burst or been bought by then, and OpenForAd looks again.
  ads_.ShowRewardedAd(AdType::Rewarded, AdSource::kOpenBubble,
                      [self = Ref(this), uniqueId = item.UniqueId()] {
                        if (self) self->OpenForAd(uniqueId);
                      });
}

bool BubbleItemManagerModel::CanDelete() const { return deleting_->canDelete; }

void BubbleItemManagerModel::ForceExpireBubble(BoardItemModel& item) {
  const EntryRef entry = FindBubble(item.UniqueId());
  if (!entry) return;
  // Called directly, since the sweep would spare a bubble that is selected.
  Burst(entry, false);
  selection_.ClearSelection();
}

BoardEntryModel* BubbleItemManagerModel::FindBubble(ItemUniqueId uniqueId) const {
  BoardEntryModel* entry = grid_.FindItem(uniqueId);
  // An item that has left its bubble keeps its id, so being on the board is not enough.
  return entry && entry->Item()->IsBubble() ? entry : nullptr;
}

void BubbleItemManagerModel::OpenForAd(ItemUniqueId uniqueId) {
  if (const EntryRef entry = FindBubble(uniqueId)) return OpenBubble(entry);
  LogWarning("The bubble for which an ad was watched is gone.");
}

void BubbleItemManagerModel::OpenBubble(const EntryRef& entry) {
  BoardItemModel& item = *entry->Item();
  // The price is read while the item is still a bubble.
  const AbsoluteCurrency price = item.Part<BubbleItemModel>()->Cost();
  ItemEvents::BubblePurchase(analytics_, item.Id(), price.Type(), price.Value());
  item.OpenBubble();
  extraPoints_.ProcessBubblePop(*entry, item);
  // The cell may be gone after a call out, so the reference is tested again before each use.
  if (entry) actions_.BubblePurchased(*entry);
  if (entry) OnBubblePurchased.Raise(entry);
}

void BubbleItemManagerModel::BurstExpired(bool silent) {
  // Cleared first, so that it ends up set if the selected bubble is among those that have run out.
  isOneWaiting_ = false;
  for (const Ref<BubbleItemModel>& bubble : PartsOn<BubbleItemModel>(grid_)) {
    if (!bubble || !bubble->IsExpired()) continue;
    BoardEntryModel* entry = grid_.FindItem(bubble->Item().UniqueId());
    if (entry == selection_.SelectedEntry()) {
      isOneWaiting_ = true;
    } else {
      Burst(entry, silent);
    }
  }
}

void BubbleItemManagerModel::Burst(const EntryRef& entry, bool silent) {
  // Read before ClearItem takes the bubble and its price off the cell.
  const AbsoluteCurrency price = PartOn<BubbleItemModel>(*entry)->Cost();
  ItemEvents::BubbleExpired(analytics_, entry->Item()->Id(), price.Type(), price.Value());
  entry->ClearItem();
  const std::optional<int> consolation = settings_->general.expireItem;
  // With no consolation set, or one the generator cannot make, the cell stays empty. The new item
  // is laid before BubbleExpired, so that the announced cell shows what is left.
  if (consolation && generator_.CanGenerateItem(*consolation)) {
    entry->SetItem(generator_.GenerateItem(*consolation));
  }
  actions_.BubbleExpired(*entry);
  if (entry) OnBubbleExpired.Raise(entry, silent);
}
