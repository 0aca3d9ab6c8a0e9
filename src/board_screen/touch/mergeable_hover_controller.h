#pragma once

#include "base/coroutine_runner.h"
#include "board/cells/board_entry_model.h"
#include "board_screen/board_presenter.h"

class BoardInputManagerModel;
class BoardView;
class BottomBarView;
class InputModel;
class ItemDragModel;
class MergeEffectUIView;
class MergeValidator;
class Object;

// Lights up what lies under a dragged item, if dropping it there would do something: a partner to
// merge with, or the storage button.
class MergeableHoverController : public BoardPresenter {
 public:
  MergeableHoverController(const BoardInputManagerModel& input, const InputModel& pointer,
                           const ItemDragModel& drags, const MergeValidator& validator,
                           BoardView& view, const BottomBarView& bottomBar,
                           ICoroutineRunner& runner);
  ~MergeableHoverController() override;

  void Enable() override;
  void Disable() override;

 private:
  Routine Follow(EntryRef dragged);
  Object* HoveredPivot(const BoardEntryModel& dragged) const;
  void Light(Object* pivot);

  const BoardInputManagerModel& input_;
  const InputModel& pointer_;
  const ItemDragModel& drags_;
  const MergeValidator& validator_;
  BoardView& view_;
  Ref<Object> storageSlot_;

  Ref<MergeEffectUIView> glow_;  // made at the first hover
  Ref<Object> lit_;
  UniqueCoroutine following_;
  Subscription dragStart_;
};
