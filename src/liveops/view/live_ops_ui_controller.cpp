/*
 * Drives the window and badges of one event from the event's status. Initialize either starts
 * showing or terminates an event that is already over; later status changes come through
 * HandleStatusChanged. Both a badge tap and a turn in the queue lead to Open, which builds the
 * window on first use, lets ShowState pick the state controller and FinishChange apply its wishes
 * about closing. Many of these calls can re-enter through the event, so isOver_ and state_ are
 * checked again after each step that may change them. Leave ends it all.
 */
#include "liveops/view/live_ops_ui_controller.h"

#include "liveops/live_ops_priority_trigger_manager.h"
#include "liveops/view/end_state.h"
#include "liveops/view/instructions_screen.h"
#include "liveops/view/preview_state.h"
#include "liveops/visuals.h"
#include "sound/sound_effects_model.h"
#include "toolkit/localized_text.h"

LiveOpsUIController::LiveOpsUIController(
    LiveOpsModel& event, const ILazy<Ref<LiveOpsUIView>>& window,
    LiveOpsPreviewUIController& preview, const LiveOpsScreen& kind, LiveOpsEndUIController& end,
    const LiveOpsBadgeControllers& badges, LiveOpsInstructionsUIController& instructions,
    ILiveOpsRewardContainer& rewards, LiveOpsPriorityTriggerManager& queue,
    const LiveOpsVisualsDatabase& looks, const ILocalizationProvider& texts,
    ISoundEffectsModel& sounds, ICoroutineRunner& runner)
    : event_(event),
      window_(window),
      preview_(preview),
      kind_(kind),
      end_(end),
      badges_(badges),
      instructions_(instructions),
      rewards_(rewards),
      queue_(queue),
      looks_(looks),
      texts_(texts),
      sounds_(sounds),
      endOfTurn_(runner) {}

void LiveOpsUIController::Initialize() {
  subscriptions_ +=
      event_.OnStatusChanged.Subscribe([this](LiveOpsInstanceStatus) { HandleStatusChanged(); });
  // An event without a window yet may get one later, so the status subscription above stays in
  // either case.
  if (CanShowWindow()) return StartShowing();
  EndIfOver();
}

// Says whether the present status has anything to show. While playing and after the end, the
// interaction itself decides.
bool LiveOpsUIController::CanShowWindow() const {
  switch (event_.Status()) {
    case LiveOpsInstanceStatus::Preview:
    case LiveOpsInstanceStatus::ReadyToStart:
      return true;
    case LiveOpsInstanceStatus::InProgress:
      return event_.Interaction().ShowInteractionScreen();
    case LiveOpsInstanceStatus::Ended:
      return event_.Interaction().ShowEndScreen();
    case LiveOpsInstanceStatus::Invalid:
      return false;
  }
  return false;
}

void LiveOpsUIController::StartShowing() {
  isShowing_ = true;
  subscriptions_ += event_.OnBadgeClicked.Subscribe([this] { Open(); });
  subscriptions_ += trigger_.OnTriggered.Subscribe([this](PriorityTurn turn) {
    turn_ = std::move(turn);
    Open();
    // If Open did not bring up the window, no closing will follow to give the turn back, so it is
    // dropped here. Otherwise it is kept until HandleClosed.
    if (!window_.IsValueCreated() || !window_.Value()->IsOpen()) turn_ = {};
  });
  if (event_.Interaction().ShowInstructions()) instructions_.Initialize();
  for (auto* badge : badges_.All()) badge->Initialize();
  queue_.RegisterTrigger(event_.Uid(), trigger_);
  // An event that joins the player by itself, and that he has not engaged with, opens at once
  // without waiting for a turn.
  if (event_.AutoParticipate() && !event_.Data().hasEngaged) Open();
}

void LiveOpsUIController::HandleStatusChanged() {
  if (!CanShowWindow()) {
    // A state is set only after Build, so the window exists here. Closing is allowed first, as the
    // state may have forbidden it.
    if (state_) {
      window_.Value()->SetCanClose(true);
      window_.Value()->Close();
    }
    return EndIfOver();
  }
  // The event had nothing to show until now, so badges, trigger and instructions are set up at
  // this point.
  if (!isShowing_) return StartShowing();
  const bool hasEnded = event_.Status() == LiveOpsInstanceStatus::Ended;
  if (hasEnded && event_.Interaction().AnnouncesEnd()) {
    // The end waits for its turn in the queue; until Open is called, an open window keeps the
    // state it had.
    return queue_.RegisterTrigger(event_.Uid(), trigger_);
  }
  // It was announced before. Where no badge leads to it, it invites him itself.
  const bool hasBegun = event_.Status() == LiveOpsInstanceStatus::ReadyToStart;
  if (hasBegun && !badges_.map) queue_.RegisterTrigger(event_.Uid(), trigger_);
  if (!state_) return;  // it is shown as it is then

  // Noted before ShowState replaces state_. Going from ReadyToStart to InProgress, the start state
  // gives way to the interaction and the window is opened for it; other changes only refresh what
  // is there.
  const bool isJoining = state_ == kind_.start.get();
  ShowState();
  if (isOver_ || FinishChange() || !isJoining || state_ != kind_.interaction.get()) return;
  if (window_.Value()->IsOpen()) sounds_.LiveOpsPlayPopup();  // else it has its own
  window_.Value()->Open();
}

// Nobody will see its end.
void LiveOpsUIController::EndIfOver() {
  const LiveOpsInstanceStatus status = event_.Status();
  const bool isOver =
      status == LiveOpsInstanceStatus::Ended || status == LiveOpsInstanceStatus::Invalid;
  // After Leave the flag is set, so an event that has already gone is not terminated a second
  // time.
  if (isOver && !isOver_) event_.Terminate();
}

void LiveOpsUIController::Open() {
  // A tap or a turn can come when the status no longer has a window.
  if (!CanShowWindow()) return EndIfOver();
  if (!state_) Build();
  ShowState();
  if (isOver_) return;
  state_->Enable();
  if (!FinishChange()) window_.Value()->Open();
}

// Runs once, because state_ is set by the ShowState that follows and is never cleared. That keeps
// the window's two subscriptions from being doubled.
void LiveOpsUIController::Build() {
  const LiveOpsVisualsDatabaseEntry& look = looks_.GetById(event_.GeneralSettings().visualsId);
  LiveOpsUIView& window = *window_.Value();
  kind_.interaction->SetViewParent(window.InteractionContainer());
  views_.Setup(window.GetObject());
  preview_.SetupView(look, &views_.GetState<LiveOpsPreviewUIState>());
  kind_.start->SetupView(look, &views_.GetState<LiveOpsStartUIState>());
  end_.SetupView(look, &views_.GetState<LiveOpsEndUIState>());
  // The interaction gets no state view from the window; it was given a container as its parent
  // above instead.
  kind_.interaction->SetupView(look, nullptr);
  window.SetLook(look);
  window.SetTitleText(ValidateAndGetTranslation(texts_, event_.GeneralSettings().title));

  subscriptions_ += window.OnClose.Subscribe([this] { HandleClosed(); });
  subscriptions_ +=
      window.OnOpenAnimationFinished.Subscribe([this] { state_->HandleOpenAnimationFinished(); });
}

BaseLiveOpsStateUIController& LiveOpsUIController::StateFor(LiveOpsInstanceStatus status) const {
  switch (status) {
    case LiveOpsInstanceStatus::Preview:
      return preview_;
    case LiveOpsInstanceStatus::ReadyToStart:
      return *kind_.start;
    case LiveOpsInstanceStatus::InProgress:
      return *kind_.interaction;
    case LiveOpsInstanceStatus::Ended:
    case LiveOpsInstanceStatus::Invalid:
      break;
  }
  return end_;
}

// A state may change the event's status while it is shown. Then this is called again within itself,
// and the inner call has the last word.
void LiveOpsUIController::ShowState() {
  // The old state must not close the window in the middle of the change; FinishChange listens
  // again.
  stateEvents_.Drop();
  BaseLiveOpsStateUIController& next = StateFor(event_.Status());
  if (state_ != &next) {
    if (state_) state_->DisableState();
    // Set before EnableState, so that a nested call sees the right current state. If enabling the
    // preview moves the status to ReadyToStart, the inner call puts the start state here, and the
    // outer one finds a different state_ and returns.
    state_ = &next;
    next.EnableState();
  }
  if (isOver_ || state_ != &next) return;
  views_.ChangeState(next.GetViewType());
  next.SyncView();
  if (isOver_) return;
  window_.Value()->SyncLook(looks_.GetById(event_.GeneralSettings().visualsId),
                            event_.Status() == LiveOpsInstanceStatus::InProgress);
}

// True: the state does not want to be seen, or not any more.
bool LiveOpsUIController::FinishChange() {
  // A nested status change may have subscribed already; without this drop each request would be
  // handled twice.
  stateEvents_.Drop();
  stateEvents_ += state_->OnClose.Subscribe([this] { CloseIfAsked(); });
  stateEvents_ += state_->OnCanCloseUIChanged.Subscribe([this] { ShowCloseRule(); });
  ShowCloseRule();
  return CloseIfAsked();
}

bool LiveOpsUIController::CloseIfAsked() {
  if (!state_->TakeCloseRequest()) return false;
  if (window_.Value()->IsOpen()) {
    window_.Value()->Close();
  } else {
    // There is no open window to close, so the closing steps are run directly and the state still
    // gets its HandleClose.
    HandleClosed();
  }
  return true;
}

void LiveOpsUIController::ShowCloseRule() {
  window_.Value()->SetCanClose(state_->CanCloseUI());
  window_.Value()->SetCloseButtonActive(state_->CanCloseUI());
}

void LiveOpsUIController::HandleClosed() {
  if (window_.Value()->GetObject().IsDestroyed()) return;  // leaving the game is no answer
  rewards_.Disable();
  state_->HandleClose();
  // HandleClose can change the status, and HandleStatusChanged then opens the window again for the
  // interaction. In that case the state must stay enabled and the turn must be kept.
  if (isOver_ || window_.Value()->IsOpen()) return;  // he has joined: now it shows what to do
  state_->Disable();
  if (turn_) endOfTurn_.Start(EndTurn());
}

// Who has just joined reads how it goes, before anything else greets him.
Routine LiveOpsUIController::EndTurn() {
  co_await EndOfFrame();
  while (instructions_.IsOpen()) co_await NextFrame();
  turn_ = {};
}

void LiveOpsUIController::Leave() {
  // Set first, so that calls further up the stack, such as Open or ShowState, stop when they get
  // control back.
  isOver_ = true;
  endOfTurn_.Stop();
  // Dropped before the window is closed below, so HandleClosed does not run and the state does not
  // take this for the player's answer.
  subscriptions_.Drop();
  stateEvents_.Drop();
  if (state_) {
    state_->DisableState();
    window_.Value()->SetCanClose(true);
    window_.Value()->Close();
  }
  for (auto* badge : badges_.All()) badge->Leave();
  instructions_.Leave();
  rewards_.Disable();
  turn_ = {};
  trigger_.RaiseOnFinished();
}
