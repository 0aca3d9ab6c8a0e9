/*
 * Chooses the mergeable pair to hint at and raises the event that starts its animation. Board and
 * order events mark the suggestions as outdated, and the next query searches again through CatchUp
 * and picks a pair. AnimateAtIntervals steps through the pairs on a timer, while a priority pair
 * takes the place of them all.
 */
#include "hints/mergeable_helper_model.h"

#include <algorithm>
#include <utility>

#include "board/changes/board_actions.h"
#include "progress/order_needs.h"

MergeableHelperModel::MergeableHelperModel(const MergeSuggestions& suggestions,
                                           const HelperConditionTracker& conditions,
                                           const ISettings<MergeHelperSettings>& settings,
                                           const IBoardChangeNotifierModel& changes,
                                           const BoardActions& actions, const IOrderNeeds& orders,
                                           ICoroutineRunner& runner)
    : suggestions_(suggestions), conditions_(conditions), settings_(settings), animations_(runner) {
  const auto outdate = [this](const auto&...) { isOutdated_ = true; };
  subscriptions_ += orders.OnOrdersUpdated.Subscribe(outdate);
  subscriptions_ += orders.OnOrderProgress.Subscribe(outdate);
  subscriptions_ += changes.OnEntriesChanged.Subscribe(
      [this](const EntryChanges& batch) { HandleChanges(batch); });
  subscriptions_ += actions.OnEntriesMerged.Subscribe([this](const EntryWay& way) {
    if (priorityPair_ == MergeablePair{way.origin, way.destination}) priorityPair_.reset();
  });
}

void MergeableHelperModel::Initialize() {
  animations_.Stop();
  priorityPair_.reset();  // its cells are gone
  isOutdated_ = true;
}

const MergeablePair& MergeableHelperModel::ActivePair() {
  CatchUp();
  return activePair_;
}

std::vector<MergeablePair> MergeableHelperModel::AvailableMerges() {
  CatchUp();
  std::vector<MergeablePair> all = merges_.frequent;
  all.insert(all.end(), merges_.occasional.begin(), merges_.occasional.end());
  return all;
}

void MergeableHelperModel::RaiseNewHelperAnimation() {
  CatchUp();
  // This moves one further than CatchUp did. After a fresh search of A, B and C, CatchUp takes A
  // and this call B, so the round starts at the second pair; without cycling both take A.
  SelectNewPair();
  if (activePair_.IsValid()) OnHelperAnimationStart.Raise(activePair_);
}

bool MergeableHelperModel::Applies(FeatureStateSettings HelperIndicatorSettings::*window) {
  // ActivePair comes last because it may search the whole board; a silenced hint or a closed
  // window spares that.
  return !isTutorialOverride_ && conditions_.IsHelperEnabled(window) && ActivePair().IsValid();
}

void MergeableHelperModel::HandleChanges(const EntryChanges& changes) {
  isOutdated_ = true;
  if (!priorityPair_) return;
  const bool isTouched = std::ranges::any_of(changes, [this](const EntryChangeData& change) {
    return priorityPair_->ContainsEntry(change.entry.Get());
  });
  // Only a new search can tell whether a touched pair still counts, so this asks at once instead
  // of waiting for the next query.
  if (!isTouched || std::ranges::count(AvailableMerges(), *priorityPair_) > 0) return;
  priorityPair_.reset();
  // The search above has cleared the flag and made the dropped pair active again. Unless it is set
  // once more, ActivePair would go on returning that pair.
  isOutdated_ = true;
}

void MergeableHelperModel::CatchUp() {
  if (!std::exchange(isOutdated_, false)) return;
  merges_ = suggestions_.Find();
  nextIndex_ = 0;
  SelectNewPair();
}

void MergeableHelperModel::SelectNewPair() {
  const auto& pairs = merges_.frequent.empty() ? merges_.occasional : merges_.frequent;
  if (priorityPair_) {
    activePair_ = *priorityPair_;
  } else if (pairs.empty()) {
    activePair_ = {};
  } else {
    // The index grows until the next search resets it, and the remainder wraps it: with three
    // pairs, index 3 gives pair 0 again.
    activePair_ = pairs[cycles_ ? nextIndex_++ % pairs.size() : 0];
  }
}

Routine MergeableHelperModel::AnimateAtIntervals() {
  while (isFeatureEnabled_ && Evaluate()) {
    const float interval = merges_.frequent.empty() ? settings_->occasionalMergeHelperInterval
                                                    : settings_->frequentMergeHelperInterval;
    // Zero or less switches the timed hints off; going on would raise them without a pause.
    if (interval <= 0) co_return;
    co_await Seconds(interval);
    // Both flags may have changed during the wait. Once ended, the routine needs a new
    // StartHelperAnimationRoutine.
    if (!isFeatureEnabled_ || isTutorialOverride_) co_return;
    RaiseNewHelperAnimation();
  }
}
