/*
 * Runs the quest screen from the click that opens it to the payment that closes it. Every way in
 * ends in Open, which wires the view once, fills it and starts its animation. A click on the
 * button that pays either starts Complete or first sends the player through a pending choice,
 * after which HandleDecisionFlowFinished goes on with the payment. Whether the screen may be
 * closed is switched along the way: barred while it opens and while a quest is paid, allowed again
 * before it is closed from code.
 */
#include "quests/view/screen/quest_details_controller.h"

#include <utility>

#include "board/flights/screen_flights.h"
#include "quests/quest_manager.h"
#include "quests/view/quest_camera.h"
#include "quests/view/screen/day_quest_track.h"
#include "quests/view/screen/quest_details_content.h"
#include "quests/view/screen/quest_details_view.h"
#include "sound/sound_effects_model.h"
#include "ui/hud_button_model.h"
#include "ui/view/fullscreen_raycast_blocker.h"

static constexpr double kPaymentSeconds = 1.5;  // however long the coins fly

QuestDetailsUIController::QuestDetailsUIController(
    const ILazy<Ref<QuestDetailsUIView>>& view, QuestDetailsContent& content,
    DayQuestTrackUIController& track, IQuestManagerModel& quests, IChoicesManagerModel& choices,
    const OpenQuestsModel& questsButton, OpenBoardModel& boardButton,
    OpenQuestsCameraController& camera, QuestDetailsItemMoveModel& flights,
    FullscreenRaycastBlocker& blocker, ISoundEffectsModel& sounds, ICoroutineRunner& runner)
    : view_(view),
      content_(content),
      track_(track),
      quests_(quests),
      choices_(choices),
      questsButton_(questsButton),
      boardButton_(boardButton),
      camera_(camera),
      flights_(flights),
      blocker_(blocker),
      sounds_(sounds),
      cameraAnimation_(runner),
      completion_(runner) {
  subscriptions_ += questsButton.OnOpenInteraction.Subscribe([this] { HandleInteraction(); });
  subscriptions_ += questsButton.OnToggleInteraction.Subscribe([this] { HandleInteraction(); });
  subscriptions_ +=
      track.OnQuestSelected.Subscribe([this](const QuestPtr& quest) { ChangeActiveQuest(quest); });
}

// The first test keeps a mere question from creating the lazy view.
bool QuestDetailsUIController::IsOpen() const {
  return view_.IsValueCreated() && Screen().IsOpen();
}

Object& QuestDetailsUIController::CompleteButtonPivot() const {
  return Screen().ObjectivesView().CompleteButton().GetObject();
}

void QuestDetailsUIController::Open(QuestPtr quest) {
  if (IsOpen()) return;
  // The exchange returns the old value, so the view is wired on the first opening only. Wired
  // twice, each click would be handled twice.
  if (!std::exchange(isWired_, true)) WireView();
  // Filled before it opens, so that the animation does not show the quest of last time.
  ChangeActiveQuest(std::move(quest));
  Screen().Open();
  sounds_.PlayOpenQuestDetails();
  Screen().SetCanClose(false);
  OnOpen.Raise();
}

void QuestDetailsUIController::WireView() {
  QuestDetailsUIView& screen = Screen();
  content_.SetView(screen);
  track_.SetView(screen.QuestDaysContainer());
  subscriptions_ += screen.OnClose.Subscribe([this] { HandleClosed(); });
  // A payment can start while the screen still opens; the end of the animation must not allow
  // closing in the middle of it.
  subscriptions_ += screen.OnOpenAnimationFinished.Subscribe(
      [this] { Screen().SetCanClose(!completion_.IsRunning()); });
  subscriptions_ +=
      screen.ObjectivesView().CompleteButton().OnClick.Subscribe([this] { HandleCompleteClick(); });
  subscriptions_ += screen.ObjectivesView().BackToBoardButton().OnClick.Subscribe([this] {
    Screen().SetCanClose(true);  // also while it still opens
    Screen().Close();
    boardButton_.Open();
  });
}

void QuestDetailsUIController::ChangeActiveQuest(QuestPtr quest) {
  quest_ = std::move(quest);
  SyncView();
}

void QuestDetailsUIController::SyncView() {
  content_.Show(quest_.get());
  track_.Enable();
}

// Who can pay is taken from the board to the place, so that he sees it change.
void QuestDetailsUIController::HandleInteraction() {
  const bool isFromBoard = questsButton_.CurrentLocation() == OpenQuestsButtonLocation::Board;
  if (!isFromBoard || !quests_.IsCurrentQuestRewardAvailable()) return Open(quests_.ActiveQuest());
  // A second click while the camera flies is ignored, or the flight would start over.
  if (!cameraAnimation_.IsRunning()) cameraAnimation_.Start(FlyThenOpen());
}

Routine QuestDetailsUIController::FlyThenOpen() {
  co_await camera_.AnimateCameraToActiveQuest();
  // Asked again after the flight, so the screen shows the quest that is active on arrival.
  Open(quests_.ActiveQuest());
}

void QuestDetailsUIController::HandleCompleteClick() {
  // Further clicks during a payment end here, so one quest is not paid twice.
  if (completion_.IsRunning() || !quest_->IsRewardAvailable()) return;
  // A choice that is disabled or already made does not hold up the payment; only a pending one is
  // asked first.
  if (choices_.GetChoiceStatus(quest_->Id()) != ChoiceStatus::Pending) {
    return completion_.Start(Complete());
  }
  // Subscribed before the question opens, so that an answer given at once is not missed.
  decisionFlow_ =
      choices_.OnDecisionFlowFinished.Subscribe([this] { HandleDecisionFlowFinished(); });
  // The screen turns invisible but stays open, so HandleClosed does not run and the shown quest
  // stays in place.
  Screen().StepAside(true);
  choices_.OnOpenChoiceInteract(quest_->Id());
}

void QuestDetailsUIController::HandleDecisionFlowFinished() {
  decisionFlow_.Cancel();
  Screen().StepAside(false);
  // An open screen only needs its choice status redrawn; one that was closed meanwhile opens again
  // with the same quest.
  IsOpen() ? SyncView() : Open(quest_);
  // The player has already clicked to pay, so the payment goes on without a second click.
  if (quest_->IsRewardAvailable()) completion_.Start(Complete());
}

// Nothing is paid before its end: a game that is closed meanwhile has lost nothing.
Routine QuestDetailsUIController::Complete() {
  Screen().SetCanClose(false);
  // The hold and the subscription below are locals of the coroutine: they last through the wait
  // and end with the routine, also when it is stopped early.
  const UIHold block = blocker_.Enable(true, "a quest is paid");
  const Subscription landing = flights_.OnAnimationFinished.Subscribe([this] {
    Screen().CallQuestCompleteAnimations();
    track_.ShowCurrentAsPaid();
    content_.ShowPaid();
  });
  sounds_.PlayItemPurchase();
  const CurrencyQuestTracker& cost = quest_->Cost();
  flights_.MovePayment(ToInt(quest_->GetSemanticId()), cost.GetCurrencyType(), 0);
  // The purse on this screen shows soft currency only, so a price in another currency leaves it
  // alone.
  if (cost.GetCurrencyType() == CurrencyType::Soft) content_.ShowBalanceWithout(cost.Goal());
  // The wait has a fixed length and does not depend on the landing: without that event the marks
  // of a paid quest are missing, but the quest is still completed.
  co_await Seconds(kPaymentSeconds);

  // The bar set at the start of the routine has to be lifted before Close.
  Screen().SetCanClose(true);
  quests_.CompleteActiveQuest();
  Screen().Close();
}

void QuestDetailsUIController::HandleClosed() {
  quests_.RaiseQuestListClosed();
  track_.Disable();
  sounds_.PlayCloseQuestDetails();
  OnClose.Raise();
}
