/*
 * Declares a progression that is only a clock: its settings give a length in seconds, its saved
 * data the end that was worked out from it. Setup picks the end, a coroutine watches it, and both
 * running out and a forced completion go through the same ending. The end is shared by the
 * interaction and the button, which ask for the time left.
 */
#pragma once

#include "liveops/live_op.h"

struct LiveOpsTimerProgressionSettings : BaseLiveOpsProgressionSettings {
  float maxTimeToEnd = {};  // seconds

  bool operator==(const LiveOpsTimerProgressionSettings&) const = default;
  static constexpr auto fields =
      Fields(BaseLiveOpsProgressionSettings::fields,
             Field{"maxTimeToEnd", &LiveOpsTimerProgressionSettings::maxTimeToEnd, AtLeast(1)});
};

struct LiveOpsTimerProgressionData : ILiveOpsProgressionData {
  // Saved with the event, so time goes on running while the game is closed.
  DateTime timedEndDate = {};  // chosen once

  bool operator==(const LiveOpsTimerProgressionData&) const = default;
  static constexpr auto fields =
      Fields(ILiveOpsProgressionData::fields,
             Field{"timedEndDate", &LiveOpsTimerProgressionData::timedEndDate});
};

// Pays nothing: it gives the event a time of its own, which begins when the player first meets it
// and ends it whether he has joined or not.
class LiveOpsTimerProgressionModel : public BaseLiveOpsProgressionModel {
 public:
  LiveOpsTimerProgressionModel(const LiveOpsTimerProgressionSettings& settings,
                               LiveOpsTimerProgressionData& data, const LiveOpsData& event,
                               const LiveOpsScheduleModel& schedule, ICoroutineRunner& runner)
      : BaseLiveOpsProgressionModel(data),
        settings_(settings),
        data_(data),
        event_(event),
        schedule_(schedule),
        timer_(runner) {}

  DateTime FeatureEndDate() const;  // never after the event's own
  // Negative once the end has passed, which is what the watch waits for.
  TimeSpan FeatureTimeToEnd() const { return FeatureEndDate() - schedule_.CurrentTime(); }

  void Start() override { WatchTheTime(); }
  void Stop() override { timer_.Stop(); }
  // Ends it at once, but it counts as completed only if the player has participated.
  void ForceComplete() override { End(); }

 protected:
  void OnSetup() override;

 private:
  void WatchTheTime();
  bool CheckTimerRunOut();
  void End();
  // The coroutine works on a plain reference, so it must not run on after the model is gone.
  static Routine Watch(LiveOpsTimerProgressionModel& self);

  const LiveOpsTimerProgressionSettings& settings_;
  LiveOpsTimerProgressionData& data_;
  const LiveOpsData& event_;
  const LiveOpsScheduleModel& schedule_;
  UniqueCoroutine timer_;
};
