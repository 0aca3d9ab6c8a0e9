#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/coroutine_runner.h"
#include "board/cells/board_entry_model.h"
#include "board_screen/cells/cell_look.h"
#include "items/view/quest_item_color.h"

class BoardEntryView;
class ItemKindController;
struct CellServices;

// Decides how a cell's item is shown: its picture, its cover, what its kinds add, and its marks.
class BoardEntryVisualController : public Referable {
 public:
  BoardEntryVisualController(BoardEntryModel& model, BoardEntryView& view,
                             const CellServices& services);
  virtual ~BoardEntryVisualController();

  BoardEntryModel* Model() const { return model_.Get(); }  // null once another board is loaded
  BoardEntryView& View() const { return *view_; }
  const CellServices& Services() const { return services_; }
  int ShownItemId() const { return isShown_ ? look_.itemId : -1; }

  void ShowItem();  // as its model has it; what has not changed goes on undisturbed
  // The item that has just left, as it last looked, for a clip of farewell.
  void ShowFormerItem(int itemId);
  int FormerItemId() const { return formerLook_.itemId; }
  virtual void ClearItem();
  void ClearTemporaryEffects();

  void PlayBounceAnimation();
  void PlayTimeBoostAnimation();
  void PlayIlluminateBoardCellAnimation();
  void PlayMergeShowEffectAnimation(bool isSource);
  void SetGodrayEffectActive(bool isActive);

  // For the hint that two items can merge. The places are in units, as the cells tell them.
  void SetMergeHelperAnimationActive(bool isActive, double time = 0);  // one that runs, finishes
  void PlayMoveTowardsEffect(Vec2 origin, Vec2 destination);
  Event<> OnMoveTowardsAnimationFinished;

 protected:
  virtual void ShowOrderMark(QuestItemColor mark);
  BoardItemModel* Item() const { return model_ ? model_->Item() : nullptr; }
  bool HasScreen() const;  // its view is there and shown

 private:
  void Clear();
  void ShowPictures(const CellLook& look);
  void ShowActiveAccelerator(const std::string& picture);
  void PlayChange(const CellLook& from, const CellLook& to);
  void ShowKinds(BoardItemModel& item);
  void UpdateOrderMark();
  QuestItemColor OrderMark() const;
  Routine MoveTowards(Vec2 from, Vec2 to);

  EntryRef model_;
  Ref<BoardEntryView> view_;
  const CellServices& services_;

  CellLook look_;        // of the model, when it was last shown
  CellLook formerLook_;  // the one before that
  bool isShown_ = false;
  QuestItemColor orderMark_ = QuestItemColor::None;
  std::vector<std::unique_ptr<ItemKindController>> kinds_;
  UniqueCoroutine moveTowards_;
};

// Draws an item into a flying view.
class ItemDragBoardEntryController : public BoardEntryVisualController {
 public:
  using BoardEntryVisualController::BoardEntryVisualController;

 protected:
  void ShowOrderMark(QuestItemColor mark) override;
};
