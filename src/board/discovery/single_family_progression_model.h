/*
 * Holds the items of one family beside those unlocked so far, and tells listeners as the second
 * list grows to the size of the first. Both lists are empty until StartTrackingFamily fills them
 * and subscribes to the tracker.
 */
#pragma once

#include <vector>

#include "base/event.h"
#include "base/ref.h"

class IBoardItemSettingsProvider;
class IItemDiscoveryTracker;

// Follows how one family is unlocked, for a reward track of an event board.
class SingleFamilyProgressionModel : public Referable {
 public:
  SingleFamilyProgressionModel(const IBoardItemSettingsProvider& catalog,
                               const IItemDiscoveryTracker& discovery)
      : catalog_(catalog), discovery_(discovery) {}

  void StartTrackingFamily(int familyId);
  // Drops only the subscription; both lists stay readable.
  void StopTracking() { unlocks_ = {}; }
  void NotifyFeedbackComplete() { OnFeedbackComplete.Raise(); }

  const std::vector<int>& FamilyItems() const { return familyItems_; }
  const std::vector<int>& UnlockedItems() const { return unlockedItems_; }
  // Compares counts alone, so no id may be listed twice. Three of four give false; an empty family
  // is complete at once.
  bool IsComplete() const { return unlockedItems_.size() >= familyItems_.size(); }

  Event<int> OnFamilyProgress;  // the item
  Event<> OnFamilyComplete;
  Event<> OnFeedbackComplete;

 private:
  bool IsTracked(int itemId) const;
  void HandleUnlocked(int itemId);

  const IBoardItemSettingsProvider& catalog_;
  const IItemDiscoveryTracker& discovery_;
  int familyId_ = 0;
  std::vector<int> familyItems_;
  std::vector<int> unlockedItems_;
  Subscription unlocks_;
};
