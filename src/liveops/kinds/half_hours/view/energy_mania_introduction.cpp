/*
 * Shows the introduction of an event over the board and waits for a tap to close it. Opening the
 * board registers a trigger in a priority queue; when its turn comes, a coroutine checks the
 * conditions again, fills the view, plays it in, waits and plays it out. The model's flag, set as
 * soon as the showing begins, keeps it from being repeated.
 */
#include "liveops/kinds/half_hours/view/energy_mania_introduction.h"

#include "board/board.h"
#include "liveops/kinds/half_hours/half_hour_interactions.h"
#include "platform/engine/input/input.h"
#include "sound/sound_effects_model.h"
#include "toolkit/localized_text.h"
#include "toolkit/time_formatter.h"
#include "ui/priority_trigger_manager.h"
#include "ui/view/persistent_ui_view.h"

using Controller = LiveOpsEnergyManiaIntroductionUIController;
using IntroductionView = LiveOpsEnergyManiaIntroductionUIView;

Routine IntroductionView::OpenRoutine(Ref<IntroductionView> self) {
  self->GetObject().SetActive(true);
  // No tap may count before the animation is over: Show already listens by then, and an early tap
  // would close the view as soon as it had opened.
  self->overlayButton_->SetInteractable(false);
  co_await self->animation_->Play("Show");
  self->overlayButton_->SetInteractable(true);
  self->Service<Input>().MarkNew();
}

Routine IntroductionView::CloseRoutine(Ref<IntroductionView> self) {
  self->overlayButton_->SetInteractable(false);
  co_await self->animation_->Play("Hide");
  self->GetObject().SetActive(false);
  self->Service<Input>().MarkNew();
}

Controller::LiveOpsEnergyManiaIntroductionUIController(
    LiveOpsEnergyManiaInteractionModel& event, const std::string& title, const IBoardModel& board,
    const PersistentUIView& ui, IPriorityTriggerManager& queue, ISoundEffectsModel& sounds,
    const ILocalizationProvider& texts, const TimeFormatter& times, ICoroutineRunner& runner)
    : event_(event),
      title_(title),
      board_(board),
      queue_(queue),
      sounds_(sounds),
      texts_(texts),
      times_(times),
      view_("LiveOps/LiveOpsEnergyManiaIntroductionUIView", ui.FullScreenOverlayUIContainer()),
      show_(runner) {}

Controller::~LiveOpsEnergyManiaIntroductionUIController() {
  // A showing that is cut short never reaches the closing sound in Show, so it is played here.
  if (show_.IsRunning()) sounds_.PlayPopupClose();
}

void Controller::Initialize() {
  // Later calls must not subscribe a second time.
  if (std::exchange(isInitialized_, true)) return;
  subscriptions_ += event_.OnTimerUpdated.Subscribe([this] { ShowTime(); });
  subscriptions_ += board_.OnOpened.Subscribe([this] { TryRegisteringPriorityTrigger(); });
  // The turn is moved into the routine and lives as long as its frame does, through the tap and
  // the closing animation.
  subscriptions_ += trigger_.OnTriggered.Subscribe(
      [this](PriorityTurn turn) { show_.Start(Show(*this, std::move(turn))); });
  // A board that is already open will not report its opening, so this case is handled directly.
  if (board_.IsOpen()) TryRegisteringPriorityTrigger();
}

void Controller::TryRegisteringPriorityTrigger() {
  if (!event_.HasOpenedIntroductionOnce()) queue_.RegisterTrigger(trigger_);
}

void Controller::ShowTime() {
  // Ticks may come before Show has made the view; they are dropped, and Show sets the time itself.
  if (!view_.IsMade()) return;
  view_.Get().timerText->SetText(times_.FormatLeft(event_.TimeToEnd()));
}

// The board may have been closed while others had the screen: it opens again.
Routine Controller::Show(Controller& self, PriorityTurn turn) {
  if (!self.board_.IsOpen() || self.event_.HasOpenedIntroductionOnce()) co_return;
  // Set before the first wait, so another turn that arrives during the showing finds it done.
  self.event_.OpenIntroduction();
  const Ref<IntroductionView> view = &self.view_.Get();
  view->titleText->SetText(ValidateAndGetTranslation(self.texts_, self.title_));
  self.ShowTime();

  bool isTapped = false;
  // The flag lives in the coroutine's frame and so outlasts the waits; the subscription is
  // declared after it and is destroyed first.
  const Subscription tap =
      view->OnOverlayButtonClicked().Subscribe([&isTapped] { isTapped = true; });
  co_await IntroductionView::OpenRoutine(view);
  co_await Until([&isTapped] { return isTapped; });
  self.sounds_.PlayPopupClose();
  co_await IntroductionView::CloseRoutine(view);
}
