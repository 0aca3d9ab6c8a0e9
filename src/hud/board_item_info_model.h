#pragma once

#include <utility>

#include "base/event.h"
#include "base/ref.h"

class BaseSourceItemModel;
class BoardEntryModel;
class BoardItemModel;
class IBoardModel;
class ItemSaleManagerModel;
class ItemSelectionModel;

// The item of which the panel under the board speaks; one for each map.
class IBoardItemInfoModel {
 public:
  virtual ~IBoardItemInfoModel() = default;

  virtual BoardItemModel* SelectedItem() const = 0;  // null: none. A sold one stays selected
  virtual bool IsDarkCellSelected() const = 0;       // its item is still hidden, and counts as none

  Event<> OnSelectedItemChanged;  // look again; also when it is the same
};

class BoardItemInfoModel : public IBoardItemInfoModel {
 public:
  BoardItemInfoModel(const IBoardModel& board, const ItemSelectionModel& selection,
                     const ItemSaleManagerModel& sales)
      : board_(board), selection_(selection), sales_(sales) {}

  void Initialize();
  BoardItemModel* SelectedItem() const override;
  bool IsDarkCellSelected() const override;

  void UpdateSelection() { OnSelectedItemChanged.Raise(); }
  void ClearSelection() { Select(nullptr); }
  void HandleCollected(const BoardEntryModel* entry);
  void HandleChargeCountChanged(const BaseSourceItemModel* source);
  void Keep(Subscription subscription) { subscriptions_ += std::move(subscription); }

 private:
  void Select(const BoardEntryModel* entry);

  const IBoardModel& board_;
  const ItemSelectionModel& selection_;
  const ItemSaleManagerModel& sales_;
  Ref<BoardItemModel> selected_;
  Subscriptions subscriptions_;
};
