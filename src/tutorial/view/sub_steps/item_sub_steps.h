/*
 * Declares the sub-steps about items on the board. All of them derive from BoardSubStep, so a
 * restart opens the board again. They look the item up when they run and not when they are made,
 * because the board may have changed in between. Models they only watch are const; the few they
 * change during a lesson are not, and those changes are undone through holds.
 */
#pragma once

#include "tutorial/view/sub_steps/base_tutorial_sub_step.h"

class BoardCells;
class BoardEntryIndexer;
class IBoardChangeNotifierModel;
class IChestManagerModel;
class ISourceRefreshModel;
class IStorageInteractionHandler;
class IStorageInventoryModel;
class MergeValidator;
class RewardInventoryModel;

// Achieved when the right cell is selected. A source or bubble is kept in its state from before
// the line appears until the sub-step ends.
class TutorialSelectItemSubStep final : public BoardSubStep {
 public:
  TutorialSelectItemSubStep(const TutorialSelectItemSubStepSettings& settings,
                            const SubStepTools& tools, ISourceRefreshModel& refills)
      : BoardSubStep(settings, tools), settings_(settings), refills_(refills) {}

  Routine Execute() override;

 private:
  // Null when the board has no such item.
  BoardEntryModel* FindEntry() const;

  const TutorialSelectItemSubStepSettings& settings_;
  // Not const, because the recharge cost is overridden while a depleted source is shown.
  ISourceRefreshModel& refills_;
};

// Achieved at the first item the source creates, even if it has more charges. The lesson ends if
// the last free cell is filled before that.
class TutorialTapSourceSubStep final : public BoardSubStep {
 public:
  TutorialTapSourceSubStep(const TutorialTapSourceSubStepSettings& settings,
                           const SubStepTools& tools, const BoardCells& cells)
      : BoardSubStep(settings, tools), settings_(settings), cells_(cells) {}

  Routine Execute() override;

 private:
  // Purely visual. The cell's controller is found through cells_, and the effect lasts as long as
  // the result is held.
  UIHold Glow(const BoardEntryModel& entry) const;

  const TutorialTapSourceSubStepSettings& settings_;
  const BoardCells& cells_;
};

// Passes at once if the chest on the board is opening already. It cannot start while another chest
// is opening.
class TutorialTapOpenChestSubStep final : public BoardSubStep {
 public:
  TutorialTapOpenChestSubStep(const TutorialSubStepSettings& settings, const SubStepTools& tools,
                              const IChestManagerModel& chests)
      : BoardSubStep(settings, tools), chests_(chests) {}

  Routine Execute() override;

 private:
  const IChestManagerModel& chests_;
};

// Free play until a cell is free.
class TutorialExpectAvailableEntrySubStep final : public BoardSubStep {
 public:
  TutorialExpectAvailableEntrySubStep(const TutorialSubStepSettings& settings,
                                      const SubStepTools& tools,
                                      const IBoardChangeNotifierModel& changes,
                                      const BoardEntryIndexer& index,
                                      const MergeValidator& validator)
      : BoardSubStep(settings, tools), changes_(changes), index_(index), validator_(validator) {}

  Routine Execute() override;

 private:
  // True if a collectible is free to take or a merge is possible. It is asked at the start and
  // after each change of the board.
  bool CanMakeRoom() const;

  const IBoardChangeNotifierModel& changes_;
  const BoardEntryIndexer& index_;
  // Decides which entries with the same id can really be merged.
  const MergeValidator& validator_;
};

// Whatever is next in the reward box is taken out.
class TutorialGetRewardItemSubStep final : public BoardSubStep {
 public:
  TutorialGetRewardItemSubStep(const TutorialSubStepSettings& settings, const SubStepTools& tools,
                               const RewardInventoryModel& rewardBox)
      : BoardSubStep(settings, tools), rewardBox_(rewardBox) {}

  Routine Execute() override;

 private:
  // Watched for its contents and its removal event; the item is taken by the player's tap on the
  // box's button.
  const RewardInventoryModel& rewardBox_;
};

// The player drags the lowest item that can be stored onto the storage button. Needs such an item
// and a storage that is not full.
class TutorialStoreItemSubStep final : public BoardSubStep {
 public:
  TutorialStoreItemSubStep(const TutorialSubStepSettings& settings, const SubStepTools& tools,
                           IStorageInventoryModel& storage,
                           const IStorageInteractionHandler& handler)
      : BoardSubStep(settings, tools), storage_(storage), handler_(handler) {}

  Routine Execute() override;
  void FastForward() override;

 private:
  // Not const: opening the storage is blocked by a flag on it during the lesson, so that touching
  // the button does not lead away from the board.
  IStorageInventoryModel& storage_;
  // Its event for an added item is what achieves the sub-step.
  const IStorageInteractionHandler& handler_;
};
