/*
 * Turns the model's reports into a row of cards and takes them away when their time is up. A
 * report finds or creates its card through CardFor(), gets its picture and text, and is then shown
 * unless the semaphore holds it back. One routine, running while there are cards, counts them all
 * down, unlocks waiting ones, starts their hiding and returns them to the pool. The card's
 * remainingTime and the move its view is making together decide what a report or a tick does to
 * it.
 */
#include "hud/view/side_notifications/side_notification_controller.h"

#include <fmt/core.h>

#include <algorithm>

#include "board/board.h"
#include "catalog/board_item_database.h"
#include "hud/side_notification_semaphore.h"
#include "hud/special_task_database.h"
#include "hud/view/side_notifications/side_notification_card_ui_view.h"
#include "hud/view/side_notifications/side_notification_ui_view.h"
#include "options/game_global_settings.h"
#include "ui/view/persistent_ui_view.h"

using Times = GameGlobalSettings::SideNotification;

static constexpr const char* kCardPool = "SideNotificationCardView";

SideNotificationController::SideNotificationController(
    const SideNotificationModel& model, const SideNotificationSemaphore& semaphore,
    SideNotificationUIView& view, const PersistentUIView& ui, PoolableMapUIViewFactory& viewFactory,
    const SpecialTaskDatabase& taskPictures, const BoardItemDatabase& itemPictures,
    const IBoardModel& board, ICoroutineRunner& runner)
    : model_(model),
      semaphore_(semaphore),
      view_(view),
      ui_(ui),
      viewFactory_(viewFactory),
      taskPictures_(taskPictures),
      itemPictures_(itemPictures),
      board_(board),
      activeCardsRoutine_(runner) {}

// Call it once, before the first report: the pool must exist when CardFor() asks for a card, and a
// second call would handle each report twice.
void SideNotificationController::Initialize() {
  viewFactory_.SetupPool("Hud/SideNotificationCardView", kCardPool);
  subscriptions_ += model_.OnNotifyEventRewardIncrease.Subscribe(
      [this](const CardType& type, const NotificationRewardPoints& points,
             const std::string& icon) { HandleProgress(type, points, icon); });
  subscriptions_ += model_.OnNotifyEventRewardCompleted.Subscribe(
      [this](const CardType& type, const std::string& icon) {
        SendNotification(type, GetSprite(type, icon), {});
      });
  subscriptions_ += model_.OnNotifyEventItemRequirementCompleted.Subscribe(
      [this](const CardType& type) { SendNotification(type, itemPictures_.GetById(type.id), {}); });
  // Cards may be showing while the board opens or closes, so the row moves along with it.
  subscriptions_ += board_.OnOpened.Subscribe([this] { PlaceRow(); });
  subscriptions_ += board_.OnClosed.Subscribe([this] { PlaceRow(); });
}

std::optional<Vec2> SideNotificationController::GetActiveCardPosition(EventType event) const {
  for (const Card& card : activeCards_) {
    // Matches the event alone, whatever the task. A locked card is passed over because it is
    // hidden and nothing could be seen to fly from it.
    if (card.type.eventType == event && !card.isLocked) return card.view->PivotPosition();
  }
  return {};
}

// One progress at a time: what moves with every merge would else fill the row.
void SideNotificationController::HandleProgress(const CardType& type,
                                                const NotificationRewardPoints& points,
                                                const std::string& icon) {
  // Progress is dropped while a card with another id is unfinished, even if that card is locked.
  // Finished cards do not block it, and neither does the id's own card, which is updated.
  const bool isAnotherUnderWay = std::ranges::any_of(activeCards_, [&](const Card& card) {
    return card.type.id != type.id && !card.view->IsComplete();
  });
  if (isAnotherUnderWay) return;
  SendNotification(type, GetSprite(type, icon),
                   fmt::format("{0}/{1}", points.actualPointInReward, points.totalPointInReward));
}

void SideNotificationController::SendNotification(const CardType& type, const std::string& sprite,
                                                  const std::optional<std::string>& progress) {
  Card& card = CardFor(type);
  card.view->SetNotificationSprite(sprite, !progress);
  card.view->SetActiveCompleteState(!progress);
  if (progress) card.view->SetNotificationText(*progress);
  // A locked card still takes the new picture and text, and shows the latest of them once
  // CountDown() unlocks it.
  if (!card.isLocked) Show(card);
}

std::string SideNotificationController::GetSprite(const CardType& type,
                                                  const std::string& icon) const {
  // Without a task the event's own icon serves. A task about specific items shows the item, other
  // tasks the picture of their type.
  if (!type.taskType) return icon;
  return *type.taskType == SpecialTaskType::MergeSpecificItems ? itemPictures_.GetById(type.id)
                                                               : taskPictures_.Get(*type.taskType);
}

SideNotificationController::Card& SideNotificationController::CardFor(const CardType& type) {
  // The whole type is compared, so two kinds of report about one item get two cards.
  const auto active = std::ranges::find(activeCards_, type, &Card::type);
  if (active != activeCards_.end()) return *active;

  auto& view = viewFactory_.GetView<SideNotificationCardUIView>(view_.CardSpawn(), kCardPool);
  const bool isLocked = !semaphore_.Free();
  view.GetObject().SetActive(!isLocked);
  // Growing the vector can move its cards, so a Card& from here must not be kept beyond the next
  // new card.
  activeCards_.push_back({.type = type, .view = view, .isLocked = isLocked});
  // Started after the card is in the list, because the routine ends as soon as it finds the list
  // empty.
  if (!activeCardsRoutine_.IsRunning()) activeCardsRoutine_.Start(CardAnimation(*this));
  return activeCards_.back();
}

void SideNotificationController::Show(Card& card) {
  // A card on its way out turns round and gets its full time again.
  if (card.view->IsHiding()) {
    card.remainingTime = Times::CARD_ACTIVE_INITIAL_TIME;
    card.view->BackToAppear(view_.BackToAppearAnimationCardCurve());
  } else if (card.remainingTime > 0) {
    // With an initial time of 3.5 and an addition of 1, a card with 1.5 left gets 2.5, and one
    // with 3 left gets 3.5.
    card.remainingTime = std::min(card.remainingTime + Times::CARD_ACTIVE_ADDITION_TIME,
                                  Times::CARD_ACTIVE_INITIAL_TIME);
  } else {
    // Reached by a new card, a card just unlocked, and one that has finished hiding but is not yet
    // despawned.
    SlideIn(card);
  }
  card.view->TryPlayingCheckAnimation();
}

// Several at once come one after another, each a little quicker.
void SideNotificationController::SlideIn(Card& card) {
  // This card is not sliding yet, so the count covers the others. With a delay of 0.08 s and a
  // slide of 0.3 s that loses 0.03 s per card, the third of three waits 0.16 s and slides for 0.24
  // s.
  const auto slidingIn = static_cast<float>(std::ranges::count_if(
      activeCards_, [](const Card& other) { return other.view->IsAppearing(); }));
  card.remainingTime = Times::CARD_ACTIVE_INITIAL_TIME;
  // The row is placed before Appear(), which derives the starting point from where the card
  // stands.
  PlaceRow();
  card.view->GetObject().SetSiblingIndex(0);  // the row's end: it slides in behind the others
  card.view->ResetCard();
  card.view->Appear(
      std::min(slidingIn * Times::CASCADE_DELAY, Times::MAX_CASCADE_DELAY),
      std::max(Times::CARD_ANIMATION_TIME - slidingIn * Times::APPEAR_CASCADE_REDUCE_TIME,
               Times::MIN_ANIMATION_TIME));
}

Routine SideNotificationController::CardAnimation(SideNotificationController& self) {
  while (!self.activeCards_.empty()) {
    co_await Seconds(Times::WAIT_TIME);
    for (Card& card : self.activeCards_) self.CountDown(card);
    // CountDown() marks a finished card by clearing its view. Erasing it there would break the
    // loop over the list.
    std::erase_if(self.activeCards_, [](const Card& card) { return !card.view; });
  }
}

void SideNotificationController::CountDown(Card& card) {
  // Time stands still during a move, so a card is neither counted down while it slides in nor
  // despawned before it has hidden.
  if (card.view->IsAnimating()) return;
  if (card.isLocked) {
    // Only waiting cards ask the semaphore. One that is already showing stays when something
    // begins to interfere.
    card.isLocked = !semaphore_.Free();
    card.view->GetObject().SetActive(!card.isLocked);
    if (!card.isLocked) Show(card);
  } else if (card.remainingTime <= 0) {
    // Its time ran out on an earlier tick and the hiding has ended since.
    card.view->Despawn();
    card.view = nullptr;
  } else {
    card.remainingTime -= Times::WAIT_TIME;
    if (card.remainingTime <= 0) {
      card.view->Hide(Times::CARD_ANIMATION_TIME, view_.HideAnimationCardCurve());
    }
  }
}

void SideNotificationController::PlaceRow() {
  if (board_.IsOpen()) {
    view_.StandOnBoard(ui_.AnimationContainer().GetObject());
  } else {
    view_.StandBelow(ui_.LeftBadgesContainer());
  }
}
