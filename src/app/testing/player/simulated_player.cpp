#include "app/testing/player/simulated_player.h"

#include "app/testing/player/habits.h"
#include "app/testing/test_game.h"

static constexpr TimeSpan kLongestSitting = TimeSpan::FromMinutes(15);
static constexpr TimeSpan kSittingTimes[] = {TimeSpan(), TimeSpan::FromHours(5),
                                             TimeSpan::FromHours(10)};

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
  game.Start();
  afterStart();
  const DateTime end = game.clock.UtcNow() + kLongestSitting;
  while (game.clock.UtcNow() < end && Step()) afterStep();
  game.SaveNow();
  game.Kill();
}

bool SimulatedPlayer::Step() {
  for (const Habit& habit : PlayerHabits()) {
    const DateTime start = game.clock.UtcNow();
    if (!habit.tryIt(*this)) continue;
    ++times_[habit.name];
    const TimeSpan rest = start + TimeSpan::FromSeconds(habit.seconds) - game.clock.UtcNow();
    if (rest > TimeSpan()) game.clock.Advance(rest);
    return true;
  }
  return false;
}

int SimulatedPlayer::TimesOf(const std::string& habit) const {
  const auto times = times_.find(habit);
  return times == times_.end() ? 0 : times->second;
}
