#include "app/testing/player/simulated_player.h"

#include <fmt/format.h>

#include <optional>

#include "app/testing/hud_moves.h"
#include "app/testing/player/board_habits.h"
#include "app/testing/player/board_sight.h"

namespace {

constexpr TimeSpan kSittingTimes[] = {TimeSpan(), TimeSpan::FromHours(5), TimeSpan::FromHours(10)};

// In seconds.
constexpr double kLongestSitting = 15 * 60;
constexpr double kLastLook = 30;      // at the town, when his time is up
constexpr double kPatience = 5;       // with a board on which there is nothing to do
constexpr double kLongestScene = 90;  // without anything to touch
constexpr double kGlance = 0.25;

constexpr int kMostRepeats = 200;  // of one habit in a row

bool IsPlay(const Habit& habit) { return habit.onBoard && habit.onBoard != habits::CloseBoard; }

}  // namespace

SimulatedPlayer::SimulatedPlayer(TestGame& game, const PlayerKind& kind, uint64_t seed)
    : game(game),
      kind(kind),
      whim_(seed),
      finger_(game.journey, this->kind, [this] { EndFrame(); }),
      mind_(game, this->kind, finger_, whim_) {}

// His game may give way to the one in the cloud.
void SimulatedPlayer::EndFrame() {
  if (!game.IsPlaying()) throw PlayerFinger::GameHasEnded();
  OnFrame.Raise();
}

void SimulatedPlayer::PlayDay() {
  const DateTime morning = game.clock.UtcNow();
  for (const TimeSpan time : kSittingTimes) {
    game.clock.Advance(morning + time - game.clock.UtcNow());
    PlaySitting();
  }
  game.clock.Advance(morning + TimeSpan::FromDays(1) - game.clock.UtcNow());
  ++days_;
}

void SimulatedPlayer::PlaySitting() {
  sittingBegan_ = game.clock.UtcNow();
  game.journey.IsRunning() ? game.journey.GetShell().SetPaused(false) : Start();
  timesInSitting_.clear();
  const double end = SecondsPlayed() + kLongestSitting;
  double lastBusy = SecondsPlayed();
  while (SecondsPlayed() < end + kLastLook) {
    for (const Habit& habit : PlayerHabits()) {
      // His time is up: he has had enough of the board, and looks at the town once more.
      if (SecondsPlayed() >= end && IsPlay(habit)) timesInSitting_[&habit] = habit.mostInASitting;
    }
    if (Step()) lastBusy = SecondsPlayed();
    const double idle = SecondsPlayed() - lastBusy;
    if (idle > kPatience && mind_.IsBoardHis() && !SubStep()) break;
    if (idle > kLongestScene) GiveUp("finds nothing to touch");
  }
  OnLeaving.Raise();
  closesTheGame ? Close() : game.journey.GetShell().SetPaused(true);
  ++sittings_;
}

// On a full disk the game asks whether he means it.
void SimulatedPlayer::Close() {
  if (game.fullDisk.IsFull() && game.journey.Close()) return;
  game.Close();
}

bool SimulatedPlayer::PlayUntil(const std::function<bool()>& goal, double seconds) {
  const double end = SecondsPlayed() + seconds;
  while (!goal()) {
    if (SecondsPlayed() > end) return false;
    Step();
  }
  return true;
}

bool SimulatedPlayer::FinishLessons(double seconds) {
  return PlayUntil([this] { return !mind_.IsStoryOn(); }, seconds);
}

bool SimulatedPlayer::Step() {
  try {
    const bool isBusy = TouchSomething();
    finger_.Wait(kGlance);
    return isBusy;
  } catch (const PlayerFinger::GameHasEnded&) {
    Start();
    return true;
  }
}

void SimulatedPlayer::Start() {
  if (!game.journey.IsRunning()) {
    game.Start();
  } else if (!game.WaitUntil([this] { return game.IsPlaying(); })) {
    GiveUp("waits for another game in vain");
  }
  OnStarted.Raise();
}

// He looks again before he touches: while he made up his mind, a popup may have come.
bool SimulatedPlayer::TouchSomething() {
  std::optional<Urge> urge = FirstUrge(PlayerHabits());
  if (!urge) return false;
  if (const Habit& habit = *urge->habit; habit.seconds > 0) {
    finger_.Think(habit.seconds);
    urge = FirstUrge({&habit, 1});
  }
  if (urge) Touch(*urge);
  return true;
}

std::optional<SimulatedPlayer::Urge> SimulatedPlayer::FirstUrge(std::span<const Habit> habits) {
  // A lesson may leave the board to him and still have something to show.
  const bool looksAround = SubStep() || !mind_.IsBoardHis();
  std::optional<BoardSight> board;
  for (const Habit& habit : habits) {
    if (timesInSitting_[&habit] >= habit.mostInASitting) continue;
    if (habit.onScreen && !looksAround) continue;
    if (habit.costsMoney && kind.dollarsAMonth == 0) continue;
    if (habit.onBoard && habit.isUpstairs != mind_.IsUpstairs()) continue;
    if (habit.onBoard && !board) {
      if (looksAround && !mind_.IsBoardHis()) break;
      board.emplace(mind_);
    }
    const Intent intent = habit.onBoard ? habit.onBoard(mind_, *board) : habit.onScreen(mind_);
    if (intent) return Urge{&habit, *intent};
  }
  return {};
}

void SimulatedPlayer::Touch(const Urge& urge) {
  repeats_ = urge.habit == lastHabit_ ? repeats_ + 1 : 0;
  lastHabit_ = urge.habit;
  if (repeats_ == kMostRepeats) GiveUp("does the same again and again");

  ++steps_;
  ++timesInSitting_[urge.habit];
  OnTouching.Raise(urge.habit);
  finger_.Make(urge.gesture);
  OnTouched.Raise(urge.habit);
}

void SimulatedPlayer::GiveUp(const std::string& why) {
  game.Shot("stuck");
  throw Error(fmt::format("the {} player {}, on day {} at step {} ({}); open: {}", kind.name, why,
                          days_ + 1, steps_, lastHabit_ ? lastHabit_->name : "none yet",
                          HudMoves(game).OpenScreens()));
}
