/*
 * Declares the screens of the half hour events. One view base holds the countdown and the button,
 * and a controller template drives it for each concrete view, which adds only the path of its
 * template. One kind also owns the controller of its introduction, set up when its screen is first
 * enabled. The start screen is separate and takes only its time from the interaction, so every
 * countdown here follows the event's own timer.
 */
#pragma once

#include "liveops/kinds/half_hours/half_hour_interactions.h"
#include "liveops/kinds/half_hours/view/energy_mania_introduction.h"
#include "liveops/view/kind_rows.h"

class OpenBoardModel;

// The time that is left, and the way to the board.
class LiveOpsHalfHourUIView : public BaseLiveOpsUIState {
 public:
  using BaseLiveOpsUIState::BaseLiveOpsUIState;

  const Event<>& OnConfirmButtonClick() const { return confirmButton_->OnClick; }

  Part<Text> timerText{*this, "timerText"};

 private:
  Part<ColoredButtonUI> confirmButton_{*this, "confirmButton"};
};

class LiveOpsChestRushInteractionUIView : public LiveOpsHalfHourUIView {
 public:
  static constexpr char kTemplate[] = "LiveOps/LiveOpsChestRushInteractionUIState";
  using LiveOpsHalfHourUIView::LiveOpsHalfHourUIView;
};

class LiveOpsEnergyManiaInteractionUIView : public LiveOpsHalfHourUIView {
 public:
  static constexpr char kTemplate[] = "LiveOps/LiveOpsEnergyManiaInteractionUIState";
  using LiveOpsHalfHourUIView::LiveOpsHalfHourUIView;
};

// Works for a view that has a timer text and a confirm button. OnEnable and SyncView are defined
// in the source file, so a further view type needs its own explicit instantiation there.
template <class TView>
class LiveOpsHalfHourController : public LiveOpsInteractionControllerWith<TView> {
 public:
  LiveOpsHalfHourController(LiveOpsHalfHourInteractionModel& event, OpenBoardModel& board,
                            const TimeFormatter& times)
      : event_(event), board_(board), times_(times) {}

  void SyncView() override;

 protected:
  void OnEnable() override;
  // Matches OnEnable, which subscribes anew each time; without this, every reopening would add
  // another set of listeners.
  void OnDisable() override { listeners_.Cancel(); }

 private:
  LiveOpsHalfHourInteractionModel& event_;
  OpenBoardModel& board_;
  const TimeFormatter& times_;
  Subscriptions listeners_;
};

class LiveOpsChestRushInteractionController
    : public LiveOpsHalfHourController<LiveOpsChestRushInteractionUIView> {
 public:
  LiveOpsChestRushInteractionController(LiveOpsChestRushInteractionModel& event,
                                        OpenBoardModel& board, const TimeFormatter& times)
      : LiveOpsHalfHourController(event, board, times) {}
};

// Takes two boards with separate tasks: boardButton is what the confirm button opens, while board
// is the one the introduction watches to know whether it may appear.
class LiveOpsEnergyManiaInteractionController
    : public LiveOpsHalfHourController<LiveOpsEnergyManiaInteractionUIView> {
 public:
  LiveOpsEnergyManiaInteractionController(LiveOpsEnergyManiaInteractionModel& event,
                                          const LiveOpsModel& liveOp, OpenBoardModel& boardButton,
                                          const IBoardModel& board, const PersistentUIView& ui,
                                          IPriorityTriggerManager& queue,
                                          ISoundEffectsModel& sounds,
                                          const ILocalizationProvider& texts,
                                          const TimeFormatter& times, ICoroutineRunner& runner)
      : LiveOpsHalfHourController(event, boardButton, times),
        introduction_(event, liveOp.GeneralSettings().title, board, ui, queue, sounds, texts, times,
                      runner) {}

 protected:
  // Runs at each enabling, which the introduction allows for by doing its setup only once.
  void OnEnable() override;

 private:
  // A member of the controller and not of the view. OnDisable cancels only the screen's listeners,
  // so the introduction can still wait for the board after the screen was closed.
  LiveOpsEnergyManiaIntroductionUIController introduction_;
};

// Invites for as long as the half hour lasts.
class LiveOpsHalfHourStartUIController : public LiveOpsStartUIController {
 public:
  LiveOpsHalfHourStartUIController(LiveOpsModel& event, const ILocalizationProvider& texts,
                                   const TimeFormatter& times);

 protected:
  // Replaces the base's time with the timer's, which may end well before the schedule does.
  TimeSpan TimeToEnd() const override { return interaction_.TimeToEnd(); }

 private:
  // Belongs to the event given to the constructor, which must outlive this controller.
  const LiveOpsHalfHourInteractionModel& interaction_;
};
