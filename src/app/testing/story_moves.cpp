/*
 * Gets a story to its end by tapping what the screen offers, either skipping or reading.
 * PlayUntilFree repeats one kind of tap until both act schedules are empty, and turns to popups
 * when that tap found nothing.
 */
#include "app/testing/story_moves.h"

#include "app/testing/greetings.h"
#include "app/testing/test_game.h"
#include "platform/engine/input/button.h"
#include "story/acts/act_data.h"

namespace {

constexpr double kLongestStorySeconds = 300;

}  // namespace

bool StoryMoves::IsBusy() const {
  const ActManagerData& acts = game_.Get<ActManagerData>();
  return !acts.schedule.empty() || !acts.tutorialSchedule.empty();
}

void StoryMoves::SkipActs() { PlayUntilFree(&StoryMoves::Skip, 0.2); }

void StoryMoves::ReadActs() { PlayUntilFree(&StoryMoves::GoOn, 2); }

bool StoryMoves::Skip() { return TryPress("skip") || TryPress("goOn") || ChooseLook(); }

bool StoryMoves::GoOn() {
  return TryPress("getUp") || TryPress("goOn") || TryPress("nextLine") || TryPress("nextPicture") ||
         TryPress("nextBubble") || ChooseLook();
}

bool StoryMoves::TryPress(const std::string& button) {
  if (!game_.journey.IsShown(button)) return false;
  const Object& object = game_.journey.Find(button);
  // Aims at the middle of the part that can be seen. If a button spans 0 to 200 and the view ends
  // at 100, the tap goes to 50.
  const Rect seen = Intersection(object.WorldRect(), object.GetStage().Seen());
  const Input& input = game_.Engine().input;
  // The button itself must be what lies under that point; otherwise the tap would land on whatever
  // covers it.
  if (input.ObjectAt(seen.Center()) != &object || input.IsEcho(seen.Center())) return false;
  game_.journey.Tap(seen.Center());
  return true;
}

// A new level or generator has its turn before the act.
bool StoryMoves::AnswerPopup() { return TryPress("takeRewards") || TryPress("newGenerator/ok"); }

bool StoryMoves::ChooseLook() {
  if (!game_.journey.IsShown("optionsGroup")) return false;
  const Button* first = game_.journey.Find("optionsGroup/options").InChildren<Button>(false);
  // Confirm comes first, so one call picks the look and a later one confirms it.
  return TryPress("confirm") || TryPress(first->Name());
}

void StoryMoves::PlayUntilFree(bool (StoryMoves::*tap)(), double secondsBetweenTaps) {
  const double end = game_.Engine().clock.Time() + kLongestStorySeconds;
  // This wait is also the pause between taps, and ends early when the story does.
  while (!game_.journey.WaitUntil([this] { return !IsBusy(); }, secondsBetweenTaps)) {
    if (game_.Engine().clock.Time() > end) throw Error("the story does not come to an end");
    if (!(this->*tap)()) AnswerPopup();
  }
  TakeGreetings(game_);  // they have waited for the end
}
