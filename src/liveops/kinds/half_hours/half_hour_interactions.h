/*
 * Ties short events to a timer progression: the interaction models and the button beside the board
 * take their remaining time from the end which that progression works out, not from the schedule
 * directly. The two event kinds share this behaviour through a common base, and one of them also
 * remembers whether its introduction was opened. Both the interaction and the button only read the
 * timer; ending the event is left to the progression.
 */
#pragma once

#include "liveops/badges.h"
#include "liveops/kinds/half_hours/timer_progression.h"

// Short events with a clock of their own. What they bring comes from their participation, mostly
// on orders.
class LiveOpsHalfHourInteractionModel : public BaseLiveOpsInteractionModel {
 public:
  using Partners = LiveOpsPartners<LiveOpsTimerProgressionModel>;

  LiveOpsHalfHourInteractionModel(const LiveOpsScheduleModel& schedule,
                                  LiveOpsTimerProgressionModel& timer, ICoroutineRunner& runner)
      : BaseLiveOpsInteractionModel(schedule, timer, runner), timer_(timer) {}

  // Runs to the earlier of the half hour's end and the schedule's, and is negative once that has
  // passed.
  TimeSpan TimeToEnd() const override { return timer_.FeatureTimeToEnd(); }
  bool ShowEndScreen() const override { return false; }
  bool ShowInstructions() const override { return false; }

 private:
  const LiveOpsTimerProgressionModel& timer_;
};

struct LiveOpsChestRushInteractionSettings : BaseLiveOpsInteractionSettings {
  bool operator==(const LiveOpsChestRushInteractionSettings&) const = default;
};

// Orders bring chests.
class LiveOpsChestRushInteractionModel : public LiveOpsHalfHourInteractionModel {
 public:
  using LiveOpsHalfHourInteractionModel::LiveOpsHalfHourInteractionModel;
};

struct LiveOpsEnergyManiaInteractionSettings : BaseLiveOpsInteractionSettings {
  bool operator==(const LiveOpsEnergyManiaInteractionSettings&) const = default;
};

// Orders bring energy. It is introduced over the board, once in each start of the game.
class LiveOpsEnergyManiaInteractionModel : public LiveOpsHalfHourInteractionModel {
 public:
  using LiveOpsHalfHourInteractionModel::LiveOpsHalfHourInteractionModel;

  bool HasOpenedIntroductionOnce() const { return hasOpenedIntroductionOnce_; }
  void OpenIntroduction() { hasOpenedIntroductionOnce_ = true; }

 private:
  // A plain member outside any saved data, so a newly built model begins at false.
  bool hasOpenedIntroductionOnce_ = false;
};

// Beside the board, only while the event is played.
class LiveOpsButtonModel : public ILiveOpsButtonModel {
 public:
  LiveOpsButtonModel(const LiveOpsScheduleModel& schedule, const LiveOpsDateNotifierModel& dates,
                     const LiveOpsTimerProgressionModel& timer)
      : ILiveOpsButtonModel(schedule, dates), timer_(timer) {}

  TimeSpan TimeLeft() const override {
    // The progression notices its end only at a check once a second, so the time can already be
    // below zero while the status is still InProgress: -0.4 seconds is given as zero.
    return HasTimerIn(Status()) ? std::max(TimeSpan(), timer_.FeatureTimeToEnd()) : TimeSpan();
  }

 protected:
  bool HasTimerIn(LiveOpsInstanceStatus status) const override {
    return status == LiveOpsInstanceStatus::InProgress;
  }
  void SetActive(bool isActive) override {
    // A request to show the button is passed on only in InProgress; a request to hide it goes
    // through in any status.
    ILiveOpsButtonModel::SetActive(isActive && HasTimerIn(Status()));
  }

 private:
  const LiveOpsTimerProgressionModel& timer_;
};
