/*
 * Declares the merging steps of a tutorial: a guided merge of one pair, free play until the item
 * is made, and two steps that switch a kept highlight. Each runs as a coroutine through Execute.
 * Settings and models are held by reference, so they must outlive the step and its running
 * coroutine. The highlight steps also override FastForward, and their Execute calls it to do the
 * work.
 */
#pragma once

#include "board/changes/board_actions.h"
#include "tutorial/view/sub_steps/base_tutorial_sub_step.h"

class ISourceItemManagerModel;
class ItemDragModel;
class MergeableItemManagerModel;
class MergeValidator;

// Only the pair that is shown can be merged.
class TutorialMergeSubStep final : public BoardSubStep {
 public:
  TutorialMergeSubStep(const TutorialMergeSubStepSettings& settings, const SubStepTools& tools,
                       const MergeValidator& validator, const MergeableItemManagerModel& merges,
                       const ItemDragModel& drags)
      : BoardSubStep(settings, tools),
        settings_(settings),
        validator_(validator),
        merges_(merges),
        drags_(drags) {}

  Routine Execute() override;

 private:
  // Both cells of the returned pair have passed the null, merge and id checks.
  EntryWay FindPair() const;

  const TutorialMergeSubStepSettings& settings_;
  const MergeValidator& validator_;
  const MergeableItemManagerModel& merges_;
  const ItemDragModel& drags_;
};

// Free play on the board, with a limit on taps, until a merge has made the item.
class TutorialExpectMergeSubStep final : public BaseTutorialSubStep {
 public:
  TutorialExpectMergeSubStep(const TutorialExpectMergeSubStepSettings& settings,
                             const SubStepTools& tools, const MergeableItemManagerModel& merges,
                             const ISourceItemManagerModel& sources)
      : BaseTutorialSubStep(settings, tools),
        settings_(settings),
        merges_(merges),
        sources_(sources) {}

  Routine Execute() override;

 private:
  // The returned subscription writes to the caller's flag, so the flag has to live longer than the
  // subscription.
  Subscription LimitTaps(bool& isLimited) const;

  const TutorialExpectMergeSubStepSettings& settings_;
  const MergeableItemManagerModel& merges_;
  const ISourceItemManagerModel& sources_;
};

// The light stays on for the sub-steps that follow.
class TutorialEnableMergeHighlightSubStep final : public BaseTutorialSubStep {
 public:
  TutorialEnableMergeHighlightSubStep(const TutorialEnableMergeHighlightSubStepSettings& settings,
                                      const SubStepTools& tools)
      : BaseTutorialSubStep(settings, tools), settings_(settings) {}

  Routine Execute() override;
  void FastForward() override;

 private:
  const TutorialEnableMergeHighlightSubStepSettings& settings_;
};

// Needs no settings of its own, hence the inherited constructors: it hides what was kept,
// whichever step asked for it.
class TutorialDisableHighlightSubStep final : public BaseTutorialSubStep {
 public:
  using BaseTutorialSubStep::BaseTutorialSubStep;

  Routine Execute() override;
  void FastForward() override { tools_.overlay.HideKeptHighlight(); }
};
