/*
 * Merges three kinds of progress, namely quests, discoveries and levels, into one event without
 * arguments.
 */
#include "orders/requirements/continuous_requirement_tracker.h"

#include "board/discovery/item_discovery_tracker.h"
#include "economy/level/level.h"
#include "quests/completed_quest_tracker.h"

// To be called once: a second call would add a second set of subscriptions and double each event.
void ContinuousRequirementTracker::Initialize() {
  const auto tell = [this](const auto&...) { OnTrackerUpdated.Raise(); };
  subscriptions_ += quests_.OnQuestCompleted.Subscribe(tell);
  subscriptions_ += discovery_.OnItemDiscovered.Subscribe(tell);
  subscriptions_ += level_.OnLevelChange.Subscribe(tell);
}
