/*
 * Turns announcements from the trackers into queued lesson acts, and starts and ends of acts into
 * saved progress. Initialize fills tracked_ from the catalog; each announcement then refreshes the
 * matching requirements, and steps whose requirements are all complete leave tracked_ and go to
 * the schedule. Whenever steps have left, the trackers are told which ids still matter.
 */
#include "tutorial/triggers/tutorial_trigger_model.h"

#include <algorithm>
#include <exception>
#include <set>
#include <utility>

#include "base/log.h"
#include "progress/act_state.h"
#include "story/acts/act_manager_model.h"
#include "tutorial/tutorial_manager_data.h"
#include "tutorial/tutorial_progress.h"

void TutorialTriggerModel::Initialize() {
  const auto catalog = catalog_.Value();
  for (const TutorialTriggerSettings& trigger : catalog->triggerSettings) {
    // Create throws for an unknown id, so the catch sits inside the loop: a bad trigger loses its
    // own lesson and the rest are still tracked.
    try {
      Track(trigger);
    } catch (...) {
      LogException(std::current_exception(), "the trigger of a lesson");
    }
  }
  // The ids and the handler have to be in place before AnnounceWhatWaits, or what it announces
  // would reach nobody.
  ListenForTrackedSteps();
  subscriptions_ += trackers_.OnTrackerEventTriggered.Subscribe(
      [this](TutorialTrackerEventId id) { HandleTrackerEvent(id); });
  subscriptions_ += acts_.OnActStarted.Subscribe([this] { HandleActStarted(); });
  subscriptions_ +=
      schedule_.OnActEnded.Subscribe([this](int actId, int) { HandleActEnded(actId); });
  trackers_.AnnounceWhatWaits();
  if (!lessons_.WasStepTriggered(TutorialStepId::MainTutorial)) {
    StartAct(TutorialStepId::MainTutorial);
  }
}

// The first trigger for a step wins; a later one for the same step is ignored. The step is added
// only after all its requirements exist, so a throw leaves tracked_ as it was.
void TutorialTriggerModel::Track(const TutorialTriggerSettings& trigger) {
  const TutorialStepId step = trigger.tutorialStepId;
  if (lessons_.WasStepTriggered(step) || std::ranges::count(tracked_, step, &TrackedStep::step)) {
    return;
  }
  std::vector<TutorialRequirement> requirements;
  for (const TutorialTrackerEventSettings& event : trigger.trackerEvents) {
    requirements.push_back(trackers_.Create(event));
  }
  tracked_.push_back({step, std::move(requirements)});
}

void TutorialTriggerModel::ListenForTrackedSteps() {
  std::set<TutorialTrackerEventId> ids;
  for (const TrackedStep& tracked : tracked_) {
    for (const TutorialRequirement& requirement : tracked.requirements) ids.insert(requirement.id);
  }
  trackers_.TrackOnly(ids);
}

void TutorialTriggerModel::HandleTrackerEvent(TutorialTrackerEventId id) {
  bool hasAnyCompleted = false;
  for (TrackedStep& tracked : tracked_) {
    for (TutorialRequirement& requirement : tracked.requirements) {
      if (requirement.id != id) continue;
      // Asked anew at each announcement, so a requirement that held before can lapse here.
      requirement.wasTriggered = requirement.holds();
      hasAnyCompleted |= requirement.wasTriggered;
    }
  }
  if (hasAnyCompleted) StartCompleteSteps();
}

// A step without requirements counts as complete, but is noticed only when some announced
// requirement holds.
void TutorialTriggerModel::StartCompleteSteps() {
  for (auto tracked = tracked_.begin(); tracked != tracked_.end();) {
    if (!std::ranges::all_of(tracked->requirements, &TutorialRequirement::IsComplete)) {
      ++tracked;
      continue;
    }
    const TutorialStepId step = tracked->step;
    tracked = tracked_.erase(tracked);
    if (lessons_.WasStepTriggered(step)) break;  // the others wait for the next event
    StartAct(step);
  }
  ListenForTrackedSteps();
}

void TutorialTriggerModel::StartAct(TutorialStepId step) {
  schedule_.Start(GetTutorialStepActId(step), ActType::TutorialAct);
}

void TutorialTriggerModel::HandleActStarted() {
  const std::optional<TutorialStepId> step = TutorialStepOfAct(acts_.CurrentActId());
  if (!step || acts_.CurrentActType() != ActType::TutorialAct) return;
  // The same lesson starting again keeps its subStep, which lets it resume where it stopped.
  if (*step != data_.currentTutorialStep) data_.subStep = 0;  // it was that of a lesson now gone
  data_.currentTutorialStep = *step;
}

void TutorialTriggerModel::HandleActEnded(int actId) {
  const std::optional<TutorialStepId> step = TutorialStepOfAct(actId);
  if (!step) return;
  if (!lessons_.IsStepComplete(*step)) data_.completedTutorials.push_back(*step);
  lessons_.CompleteStep(*step);
  // The start of the next act sets this again, so an end must be handled before that start, or the
  // new step would be wiped.
  data_.currentTutorialStep = TutorialStepId::Invalid;

  // One that was resumed after a restart is tracked still.
  std::erase_if(tracked_, [&](const TrackedStep& tracked) { return tracked.step == *step; });
  ListenForTrackedSteps();
}
