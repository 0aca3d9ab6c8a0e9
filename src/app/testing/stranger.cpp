/*
 * Plays the game by what is on the screen, one move at a time: a lesson comes first, then popups,
 * and then either the story or free play on the board. PlayUntil repeats Move until a goal is met
 * or the time is up. Touches are made only where the target can be reached, and beforeTouch is
 * called ahead of them.
 */
#include "app/testing/stranger.h"

#include "app/testing/test_game.h"
#include "board/board_model.h"
#include "board/cells/board_item_model.h"
#include "board/changes/board_entry_indexer.h"
#include "board/moves/merge_validator.h"
#include "board_screen/cells/board_entry_view.h"
#include "items/generators/source_item_model.h"
#include "orders/order_manager_model.h"
#include "orders/view/order_manager_view.h"
#include "orders/view/order_view.h"
#include "progress/order_needs.h"
#include "quests/quest_manager_model.h"
#include "quests/view/buttons/open_quests_button.h"
#include "tutorial/sub_step_settings.h"
#include "tutorial/tutorial_manager_model.h"
#include "tutorial/view/tutorial_view.h"

bool Stranger::PlayUntil(const std::function<bool()>& goal, double seconds) {
  const double end = game_.Engine().clock.Time() + seconds;
  while (!goal()) {
    // The time is checked between moves, so the last move may run past the end.
    if (game_.Engine().clock.Time() > end) return false;
    Move();
  }
  return true;
}

bool Stranger::FinishLessons(double seconds) {
  return PlayUntil([this] { return !story_.IsBusy(); }, seconds);
}

void Stranger::Move() {
  // The state is taken before anything is touched, because following the lesson may end this very
  // step.
  const TutorialSubStepSettings* subStep = SubStep();
  const bool isInLesson = subStep != nullptr;
  const bool isFree = subStep ? subStep->enableHelpers : !story_.IsBusy();
  // ClosePopup is tried only if the lesson wanted no touch. If either reports true, free play and
  // story wait for the next move.
  const bool hasTouched = FollowLesson() || ClosePopup();
  if (!hasTouched && isFree) PlayFreely();
  if (!hasTouched && !isFree && !isInLesson) ReadStory();
  game_.journey.Frames(framesBetweenTouches);
}

const TutorialSubStepSettings* Stranger::SubStep() const {
  return game_.Get<TutorialManagerModel>().CurrentSubStep();
}

void Stranger::ReadStory() {
  // He reads for a while, but stops without a tap if a lesson begins or the story ends.
  if (game_.journey.WaitUntil([this] { return SubStep() || !story_.IsBusy(); }, readingSeconds))
    return;
  // GoOn taps without passing through Touch, so the hook has to be called here.
  if (beforeTouch) beforeTouch();
  story_.GoOn();
}

bool Stranger::FollowLesson() {
  Journey& journey = game_.journey;
  if (!SubStep() || journey.Find("lesson").opacity == 0) return false;
  const bool hasLine = journey.IsShown("speechText");
  const std::string line = hasLine ? journey.Label("speechText") : "";
  // The line is remembered in any case, so an unchanged one is not waited for twice.
  if (line != std::exchange(lastRead_, line) && hasLine) journey.Wait(readingSeconds);

  if (const std::optional<Gesture> gesture = WatchHand()) {
    Touch(*gesture);
    return true;
  }
  if (!hasLine || !game_.Get<TutorialView>().overlay->IsShown()) return false;
  // The words went away while he read or watched. True without a touch keeps Move from doing
  // anything else under the overlay.
  if (!journey.IsShown("speechText")) return true;
  const Vec2 words = journey.Find("speechText").WorldCenter();
  Touch({words, words});
  return true;
}

// A hand that stays where it is taps. One that drags is seen again at its start after a pause.
std::optional<Stranger::Gesture> Stranger::WatchHand() {
  constexpr int kFramesOfATap = 66;
  constexpr int kLongestWatch = 400;
  std::optional<Vec2> start;
  std::optional<Vec2> last = Fingertip();
  int stillFrames = 0;
  for (int frame = 0; frame < kLongestWatch && game_.journey.IsShown("lessonHand"); ++frame) {
    game_.journey.Frames();
    const std::optional<Vec2> now = Fingertip();
    // A start counts only if the pointer was seen to appear, so a drag that was already under way
    // at the first look is left out.
    if (now && !last) start = now;
    // Short drags are returned as they are; Touch turns them into taps.
    if (!now && last && start) return Gesture{*start, *last};
    stillFrames = now && last && Length(*now - *last) < 2 ? stillFrames + 1 : 0;
    if (stillFrames == kFramesOfATap) return Gesture{*now, *now};
    last = now;
  }
  return {};
}

std::optional<Vec2> Stranger::Fingertip() const {
  if (!game_.journey.IsShown("lessonHand/pointer")) return {};
  return game_.journey.Find("lessonHand/pointer").WorldCenter();
}

bool Stranger::ClosePopup() {
  const bool waitsForHand = SubStep() && game_.Get<TutorialView>().overlay->IsShown() &&
                            game_.journey.Find("lesson").opacity > 0;
  if (waitsForHand) return false;
  // While the pay button is shown, its result is final: the close button is not tried, even if
  // paying fails.
  if (game_.journey.IsShown("objectives/pay")) return TryPress("objectives/pay");
  return TryPress("newGenerator/ok") || TryPress("takeRewards") || TryPress("closeButton");
}

void Stranger::PlayFreely() {
  if (!game_.Get<IBoardModel>().IsOpen()) {
    TryPress("openBoard");
    return;
  }
  const bool canPay = game_.Get<IQuestManagerModel>().IsCurrentQuestRewardAvailable();
  // If the button is covered, he goes on with the board.
  if (canPay && TryTap(game_.Get<OrderManagerView>().QuestsButton().GetObject())) return;
  // The chain stops at the first thing that works, so generators are tapped only when there is
  // nothing to deliver, merge or take from the box.
  if (!DeliverOrder() && !MergeSomething() && !TryPress("rewardBox")) TapGenerator();
}

bool Stranger::DeliverOrder() {
  for (const OrderView* card : game_.Get<OrderManagerView>().GetActiveOrderViews()) {
    if (card->CompleteButton().IsActive() && TryTap(card->CompleteButton())) return true;
  }
  return false;
}

// Not what somebody has asked for.
bool Stranger::MergeSomething() {
  for (const auto& [itemId, entries] : game_.Get<BoardEntryIndexer>().IdIndexedEntries()) {
    // Two free items that an order still needs are kept. With three, a merge of two leaves one
    // over.
    if (game_.Get<IOrderNeeds>().IsPartialOrderItem(itemId) &&
        board_.FreeCellsWith(itemId).size() < 3)
      continue;
    for (MergeablePair pair : game_.Get<MergeValidator>().AvailableMerges(entries)) {
      // The pair is a copy, so swapping its ends is harmless to the index. The drag then starts
      // from the item that is not locked, if there is one.
      if (pair.origin->Item()->IsLocked()) std::swap(pair.origin, pair.destination);
      if (!pair.origin->IsInteractable() || !pair.destination->IsInteractable()) continue;
      Touch(
          {board_.PixelOf(pair.origin->Position()), board_.PixelOf(pair.destination->Position())});
      // One merge a move: it changes the board, so the lists are looked up afresh next time.
      return true;
    }
  }
  return false;
}

bool Stranger::TapGenerator() {
  for (const BoardEntryModel* entry : game_.Get<BoardEntryIndexer>().ManualSourceEntries()) {
    if (!entry->Item()->IsFree() || !SourceOf(*entry->Item())->HasChargesAvailable()) continue;
    // Only the first free generator with charges is tried; if it is covered, the move ends without
    // a tap.
    return TryTap(board_.ViewAt(entry->Position()).GetObject());
  }
  return false;
}

bool Stranger::TryPress(const std::string& name) {
  return game_.journey.IsShown(name) && TryTap(game_.journey.Find(name));
}

bool Stranger::TryTap(const Object& object) {
  const Vec2 place = object.WorldCenter();
  const Object* touched = game_.Engine().input.ObjectAt(place);
  // The hit may be a part of the object, such as a child on a button, but not something else in
  // front of it.
  if (!touched || !touched->IsBelow(object)) return false;
  Touch({place, place});
  return true;
}

void Stranger::Touch(const Gesture& gesture) {
  constexpr float kShortestDrag = 60;
  constexpr double kDragSeconds = 0.5;
  if (beforeTouch) beforeTouch();
  // From (100, 100) to (130, 140) is 50, less than 60, so it becomes a tap at (130, 140). A
  // gesture with equal ends is a tap for the same reason.
  if (Length(gesture.to - gesture.from) < kShortestDrag) return game_.journey.Tap(gesture.to);
  game_.journey.Drag(gesture.from, gesture.to, kDragSeconds);
}
