#pragma once

#include <optional>

#include "base/coroutine_runner.h"
#include "base/event.h"
#include "board/board_change_notifier.h"
#include "hints/helper_condition_tracker.h"
#include "hints/helper_model.h"
#include "hints/merge_suggestions.h"

class BoardActions;

// The hint that two items can merge: a hand that drags one to the other, or both leaning towards
// each other. It looks for pairs only when it is asked after a change, so a merge costs it nothing.
class MergeableHelperModel final : public IHelperModel {
 public:
  MergeableHelperModel(const MergeSuggestions& suggestions,
                       const HelperConditionTracker& conditions,
                       const ISettings<MergeHelperSettings>& settings,
                       const IBoardChangeNotifierModel& changes, const BoardActions& actions,
                       const IOrderNeeds& orders, ICoroutineRunner& runner);

  void Initialize();                                                         // at every load
  void SetFeatureEnabled(bool isEnabled) { isFeatureEnabled_ = isEnabled; }  // the board is open
  bool IsFeatureEnabled() const { return isFeatureEnabled_; }

  std::optional<Hint> Evaluate() override { return HintIf(ActiveHand() || ActiveBounce()); }
  bool ActiveHand() { return Applies(&HelperIndicatorSettings::handMerge); }
  bool ActiveBounce() { return Applies(&HelperIndicatorSettings::bounceMerge); }
  const MergeablePair& ActivePair();  // invalid: there is none
  std::vector<MergeablePair> AvailableMerges();

  void SetMergeCycling(bool cycles) { cycles_ = cycles; }  // else it is the best pair every time
  void StartHelperAnimationRoutine() { animations_.Start(AnimateAtIntervals()); }
  void RaiseNewHelperAnimation();

  // For lessons. Their pair is hinted until it is merged, or can be no longer.
  const std::optional<MergeablePair>& PriorityPair() const { return priorityPair_; }
  void SetPriorityPair(MergeablePair pair) { priorityPair_ = pair; }
  void SetTutorialOverride(bool isSilenced) { isTutorialOverride_ = isSilenced; }

  Event<MergeablePair> OnHelperAnimationStart;

 private:
  bool Applies(FeatureStateSettings HelperIndicatorSettings::*window);
  void HandleChanges(const EntryChanges& changes);
  void CatchUp();
  void SelectNewPair();
  Routine AnimateAtIntervals();

  const MergeSuggestions& suggestions_;
  const HelperConditionTracker& conditions_;
  const ISettings<MergeHelperSettings>& settings_;

  SuggestedMerges merges_;
  MergeablePair activePair_;
  std::optional<MergeablePair> priorityPair_;
  size_t nextIndex_ = 0;
  bool isOutdated_ = true;
  bool isFeatureEnabled_ = true;
  bool isTutorialOverride_ = false;
  bool cycles_ = true;
  UniqueCoroutine animations_;
  Subscriptions subscriptions_;
};
