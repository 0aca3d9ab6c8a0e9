/*
 * Declares the introduction's overlay and the controller that decides when it appears. The view
 * knows only how to animate in and out and to report taps on its button. The controller listens to
 * the board, waits for its turn in the queue and runs the showing, while the event model remembers
 * that it was opened.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "liveops/view/rows.h"
#include "platform/engine/input/button.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"
#include "ui/priority_trigger.h"

class IBoardModel;
class ICloseableUIManager;
class ILocalizationProvider;
class IPriorityTriggerManager;
class ISoundEffectsModel;
class LiveOpsEnergyManiaInteractionModel;
class PersistentUIView;
class TimeFormatter;

// The laid table, over everything. It takes a tap once it has opened.
class LiveOpsEnergyManiaIntroductionUIView : public View {
 public:
  using View::View;

  const Event<>& OnOverlayButtonClicked() const { return overlayButton_->OnClick; }
  // Both routines are static and take a Ref, so each keeps its own handle to the view in its frame
  // instead of relying on a hidden this.
  static Routine OpenRoutine(Ref<LiveOpsEnergyManiaIntroductionUIView> self);
  static Routine CloseRoutine(Ref<LiveOpsEnergyManiaIntroductionUIView> self);

  Part<Text> titleText{*this, "titleText"};
  Part<Text> timerText{*this, "timerText"};

 private:
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
  Part<Button> overlayButton_{*this, "overlayButton"};
};

// Shows it once, when the board is open and nobody else wants the screen.
class LiveOpsEnergyManiaIntroductionUIController {
 public:
  // `title` is a term.
  LiveOpsEnergyManiaIntroductionUIController(
      LiveOpsEnergyManiaInteractionModel& event, const std::string& title, const IBoardModel& board,
      const PersistentUIView& ui, IPriorityTriggerManager& queue, ISoundEffectsModel& sounds,
      const ILocalizationProvider& texts, const TimeFormatter& times, ICoroutineRunner& runner);
  ~LiveOpsEnergyManiaIntroductionUIController();

  void Initialize();  // again and again

 private:
  void TryRegisteringPriorityTrigger();
  void ShowTime();
  static Routine Show(LiveOpsEnergyManiaIntroductionUIController& self, PriorityTurn turn);

  LiveOpsEnergyManiaInteractionModel& event_;
  // Kept by reference, so the caller's string must outlive the controller.
  const std::string& title_;
  const IBoardModel& board_;
  IPriorityTriggerManager& queue_;
  ISoundEffectsModel& sounds_;
  const ILocalizationProvider& texts_;
  const TimeFormatter& times_;
  OwnScreen<LiveOpsEnergyManiaIntroductionUIView> view_;
  PriorityTrigger trigger_{PriorityTriggerType::IntroductionOverlay};
  // Declared after the view, so it is destroyed before the view that its routine works on.
  UniqueCoroutine show_;
  bool isInitialized_ = false;
  // Declared last and therefore destroyed first, before the trigger, the routine and the view that
  // its callbacks use.
  Subscriptions subscriptions_;
};
