#pragma once

#include <memory>

#include "base/event.h"
#include "board/cells/board_entry_model.h"

class BoardActions;
class CollectAnnouncer;
class IAnalyticsManager;
class IBoardItemSettingsProvider;
class ICurrencyWalletModel;
class RewardInventoryModel;
class ISoundEffectsModel;
class IWalletsProvider;
class ItemSelectionModel;
class SaleRules;

// Sells the selected item, and takes the last sale back until another item is selected.
class ItemSaleManagerModel {
 public:
  ItemSaleManagerModel(const SaleRules& rules, const IBoardItemSettingsProvider& catalog,
                       ItemSelectionModel& selection, BoardActions& actions,
                       IWalletsProvider& wallets, RewardInventoryModel& rewardBox,
                       CollectAnnouncer& announcer, IAnalyticsManager& analytics,
                       ISoundEffectsModel& sounds);

  void Initialize();  // at every load

  bool CanSell() const;
  [[nodiscard]] bool Sell();  // false: refused, nothing changed
  bool CanUndoSale() const;
  [[nodiscard]] bool UndoSale();

  // The last sale, while it has not been undone and nothing else was selected.
  const BoardItemModel* CurrentSoldItem() const { return sold_.get(); }
  int SaleReward() const { return price_; }

  Event<EntryRef, int> OnItemSold;    // with the coins
  Event<EntryRef, int> OnSaleUndone;  // with the coins
  Event<> OnSaleUndoStateChanged;     // the coins have been spent, or its event has ended

 private:
  ICurrencyWalletModel& Coins() const;
  void HandleSelected(const EntryRef& entry);
  void UpdateUndo();
  void PutIntoRewardBox(int itemId, Vec2 from);

  const SaleRules& rules_;
  const IBoardItemSettingsProvider& catalog_;
  ItemSelectionModel& selection_;
  BoardActions& actions_;
  IWalletsProvider& wallets_;
  RewardInventoryModel& rewardBox_;
  CollectAnnouncer& announcer_;
  IAnalyticsManager& analytics_;
  ISoundEffectsModel& sounds_;
  std::unique_ptr<BoardItemModel> sold_;
  EntryRef soldFrom_;
  int price_ = 0;
  bool isUndoOpen_ = false;
  Subscription spending_;
  Subscriptions subscriptions_;
};
