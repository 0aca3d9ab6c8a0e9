/*
 * Sells the selected item for coins and holds on to it so that the sale can be taken back. Sell
 * moves the item out of its cell into sold_ and notes the cell and the price; UndoSale puts that
 * same item back. UpdateUndo closes or reopens the undo when coins are spent or the catalog
 * changes, while selecting a cell with an item, or Initialize, drops the sold item for good.
 * Spending is watched only from Initialize on.
 */
#include "board/sale/item_sale_manager_model.h"

#include <utility>

#include "analytics/board_events.h"
#include "analytics/economy_events.h"
#include "board/changes/board_actions.h"
#include "board/input/item_selection_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board/sale/sale_rules.h"
#include "catalog/board_item_settings_provider.h"
#include "economy/collect_announcer.h"
#include "economy/wallets/wallets.h"
#include "sound/sound_effects_model.h"

ItemSaleManagerModel::ItemSaleManagerModel(const SaleRules& rules,
                                           const IBoardItemSettingsProvider& catalog,
                                           ItemSelectionModel& selection, BoardActions& actions,
                                           IWalletsProvider& wallets,
                                           RewardInventoryModel& rewardBox,
                                           CollectAnnouncer& announcer,
                                           IAnalyticsManager& analytics, ISoundEffectsModel& sounds)
    : rules_(rules),
      catalog_(catalog),
      selection_(selection),
      actions_(actions),
      wallets_(wallets),
      rewardBox_(rewardBox),
      announcer_(announcer),
      analytics_(analytics),
      sounds_(sounds) {
  subscriptions_ +=
      selection.OnEntrySelected.Subscribe([this](const EntryRef& entry) { HandleSelected(entry); });
  subscriptions_ += catalog.OnUpdate.Subscribe([this] { UpdateUndo(); });
}

void ItemSaleManagerModel::Initialize() {
  sold_.reset();
  spending_ = Coins().OnSpend.Subscribe([this](int, const auto&) { UpdateUndo(); });
}

bool ItemSaleManagerModel::CanSell() const {
  if (sold_) return false;  // its cell is still selected, but not what a hen has laid there since
  const BoardEntryModel* entry = selection_.SelectedEntry();
  return entry && entry->HasItem() && rules_.CanSell(*entry->Item());
}

bool ItemSaleManagerModel::Sell() {
  if (!CanSell()) return false;
  // Entry, id and price are read first, since ClearItem takes the item out of the cell.
  const EntryRef entry = selection_.SelectedEntry();
  const int id = entry->Item()->Id();
  const int price = rules_.GetSaleReward(*entry->Item());

  sold_ = entry->ClearItem();
  soldFrom_ = entry;
  price_ = price;
  isUndoOpen_ = true;
  Coins().EarnSilent(price, CurrencyEarnSource::ItemSale);

  BoardEvents::SoldItem(analytics_, id, price);
  EconomyEvents::CurrencyObtained(analytics_, CurrencyType::Soft, price, RewardSource::ItemSelling);
  // The reference is asked again before it is dereferenced; OnItemSold goes out either way, so a
  // listener can get an empty one.
  if (entry) actions_.ItemSale(*entry);
  OnItemSold.Raise(entry, price);
  sounds_.PlayItemSale();
  return true;
}

bool ItemSaleManagerModel::CanUndoSale() const {
  // The wallet is asked again because SpendSilent does not raise OnSpend and leaves the flag open.
  // After a sale for 10, a wallet of 9 refuses.
  return sold_ && soldFrom_ && isUndoOpen_ && Coins().CanSpend(price_);
}

bool ItemSaleManagerModel::UndoSale() {
  if (!CanUndoSale()) return false;
  const EntryRef entry = soldFrom_;
  const int price = price_;
  // With sold_ empty from here on, UpdateUndo returns at once and a second UndoSale is refused.
  std::unique_ptr<BoardItemModel> item = std::move(sold_);
  const int id = item->Id();

  (void)Coins().UndoSilent(price);  // was asked above
  // Whatever has come to lie here since the sale is taken out before the sold item returns, and
  // goes to the reward box afterwards.
  const std::unique_ptr<BoardItemModel> displaced = entry->ClearItem();
  entry->SetItem(std::move(item));
  if (displaced) PutIntoRewardBox(displaced->Id(), entry->WorldPosition());

  actions_.ItemSaleUndone(*entry);
  OnSaleUndone.Raise(entry, price);
  BoardEvents::UndoSaleItem(analytics_, id, price);
  return true;
}

ICurrencyWalletModel& ItemSaleManagerModel::Coins() const {
  // Fixed to one map, so that sale, undo and the watch on spending share a wallet.
  return wallets_.GetSoftCurrencyWallet(MapId::Map0);
}

void ItemSaleManagerModel::HandleSelected(const EntryRef& entry) {
  // Selecting an empty cell keeps the undo.
  if (entry && entry->HasItem()) sold_.reset();
}

void ItemSaleManagerModel::UpdateUndo() {
  if (!sold_) return;
  // sold_ is kept when this closes, so a later spend or catalog update can open it again; earning
  // coins alone does not.
  const bool isOpen = Coins().CanSpend(price_) && catalog_.Find(sold_->Id());
  const bool wasOpen = std::exchange(isUndoOpen_, isOpen);
  if (!isUndoOpen_) selection_.ClearSelection();
  if (isUndoOpen_ != wasOpen) OnSaleUndoStateChanged.Raise();
}

void ItemSaleManagerModel::PutIntoRewardBox(int itemId, Vec2 from) {
  rewardBox_.Add(itemId, false, RewardSource::Shop);
  announcer_.CollectReward(FlightToGround(from), itemId);
}
