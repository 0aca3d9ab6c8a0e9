#pragma once

#include "board/cells/board_entry_model.h"
#include "config/settings.h"
#include "items/bubbles/bubble_item_model.h"

class BoardActions;
class BoardGrid;
class BoardItemGenerator;
class ExtraPointCallbackProvider;
class IAdManager;
class IAnalyticsManager;
class IBoardChangeNotifierModel;
class ICurrencySpentAnalytics;
class ItemSelectionModel;
class ShopStateProvider;
struct BubbleDeleteSettings;
struct BubbleSettings;

// Sells what is in a bubble, or lets it burst. One that runs out while it is selected can still be
// bought until something else is selected. Their clocks stand while the shop is open.
class IBubbleItemManagerModel : public Referable {
 public:
  virtual ~IBubbleItemManagerModel() = default;

  // Both throw when the bubble's cost type rules them out.
  // False: refused, nothing changed.
  [[nodiscard]] virtual bool PurchaseByCurrency(BoardItemModel& item) = 0;
  virtual void PurchaseByAds(BoardItemModel& item) = 0;

  virtual bool CanDelete() const = 0;
  virtual void ForceExpireBubble(BoardItemModel& item) = 0;

  Event<EntryRef> OnBubblePurchased;
  Event<EntryRef, bool> OnBubbleExpired;  // and whether it did while nobody looked
  Event<Ref<BubbleItemModel>, TimeSpan> OnBubbleTimerValueChanged;
};

class BubbleItemManagerModel final : public IBubbleItemManagerModel {
 public:
  BubbleItemManagerModel(BoardGrid& grid, BoardItemGenerator& generator, BoardActions& actions,
                         ItemSelectionModel& selection, const IBoardChangeNotifierModel& changes,
                         const ISettings<BubbleSettings>& settings,
                         const ISettings<BubbleDeleteSettings>& deleting,
                         const ShopStateProvider& shop, IAdManager& ads,
                         IAnalyticsManager& analytics, ICurrencySpentAnalytics& spending,
                         ExtraPointCallbackProvider& extraPoints);

  void Watch(BubbleItemModel& bubble);
  void LoadBoard() { BurstExpired(true); }

  [[nodiscard]] bool PurchaseByCurrency(BoardItemModel& item) override;
  void PurchaseByAds(BoardItemModel& item) override;
  bool CanDelete() const override;
  void ForceExpireBubble(BoardItemModel& item) override;

 private:
  BoardEntryModel* FindBubble(ItemUniqueId uniqueId) const;
  void OpenForAd(ItemUniqueId uniqueId);
  void OpenBubble(const EntryRef& entry);
  void BurstExpired(bool silent);
  void Burst(const EntryRef& entry, bool silent);

  BoardGrid& grid_;
  BoardItemGenerator& generator_;
  BoardActions& actions_;
  ItemSelectionModel& selection_;
  const ISettings<BubbleSettings>& settings_;
  const ISettings<BubbleDeleteSettings>& deleting_;
  IAdManager& ads_;
  IAnalyticsManager& analytics_;
  ICurrencySpentAnalytics& spending_;
  ExtraPointCallbackProvider& extraPoints_;
  bool isOneWaiting_ = false;  // has run out while it was selected
  Subscriptions subscriptions_;
};
