/*
 * Gives the screens access to a race contest and raises a notification while a finished race
 * waits. The evaluator listens to the contest's events and on each one asks the interaction model
 * afresh, so the notification follows the present state and not the kind of event.
 */
#pragma once

#include "liveops/badges.h"
#include "liveops/kinds/race/race_progression.h"

// A race for the player's coins, or whatever else its participation counts.
class LiveOpsZidezadeClashInteractionModel : public BaseLiveOpsInteractionModel {
 public:
  using Partners = LiveOpsPartners<LiveOpsContestProgressionModel>;

  LiveOpsZidezadeClashInteractionModel(const LiveOpsZidezadeClashInteractionSettings& settings,
                                       const LiveOpsGeneralSettings& event,
                                       const LiveOpsScheduleModel& schedule,
                                       LiveOpsContestProgressionModel& contest,
                                       ICoroutineRunner& runner)
      : BaseLiveOpsInteractionModel(schedule, contest, runner),
        settings_(settings),
        event_(event),
        contest_(contest) {}

  const LiveOpsZidezadeClashInteractionSettings& Texts() const { return settings_; }
  const std::string& Title() const { return event_.title; }
  int VisualsId() const { return event_.visualsId; }
  LiveOpsContestProgressionModel& Contest() const { return contest_; }
  // Without a race in play the answer is false, and the null check has to come first.
  bool IsRoundComplete() const { return contest_.Race() && contest_.Race()->IsCompleted(); }

 private:
  const LiveOpsZidezadeClashInteractionSettings& settings_;
  const LiveOpsGeneralSettings& event_;
  LiveOpsContestProgressionModel& contest_;
};

// A race is decided, and the player has not seen it.
class LiveOpsZidezadeClashNotificationEvaluator : public ILiveOpsNotificationEvaluator {
 public:
  explicit LiveOpsZidezadeClashNotificationEvaluator(LiveOpsZidezadeClashInteractionModel& event)
      : event_(event) {}

  void Enable() override {
    const auto evaluate = [this] { SetNotificationActive(event_.IsRoundComplete()); };
    // Dropping the old subscriptions first means that enabling twice does not evaluate twice for
    // each event.
    subscriptions_.Drop();
    subscriptions_ += event_.Contest().OnRoundCompleted.Subscribe(evaluate);
    // After an advance the finished race may have made way for a new one, which turns the
    // notification off again.
    subscriptions_ += event_.Contest().OnAdvanceRound.Subscribe(evaluate);
    subscriptions_ += event_.Contest().OnContestEnded.Subscribe(evaluate);
    // The race may have been decided before anyone subscribed, so the state is also read once at
    // the start.
    evaluate();
  }
  void Disable() override { subscriptions_.Drop(); }

 private:
  LiveOpsZidezadeClashInteractionModel& event_;
  Subscriptions subscriptions_;
};
