#include "app/testing/greetings.h"

#include <algorithm>
#include <memory>

#include "app/testing/hud_moves.h"
#include "app/testing/player/habits.h"
#include "toolkit/random.h"
#include "ui/popup_manager.h"
#include "ui/priority_trigger_manager.h"

namespace {

constexpr double kGlance = 0.25;
constexpr double kPatience = 30;

// These follow from what he has done.
constexpr PriorityTriggerType kOwnDoings[] = {
    PriorityTriggerType::Act, PriorityTriggerType::RewardsFeedback, PriorityTriggerType::LevelUp,
    PriorityTriggerType::Tutorial, PriorityTriggerType::SuperCharge};

void TakeOne(PlayerMind& he, PlayerFinger& finger) {
  for (const Habit& habit : PlayerHabits()) {
    if (!habit.takesGreetings || !habit.onScreen(he)) continue;
    finger.Think(habit.seconds);
    if (const Intent touch = habit.onScreen(he)) return finger.Make(*touch);
  }
}

class Greeter {
 public:
  Greeter(IPriorityTriggerManager& queue, IPopupManager& popups)
      : turns_(trigger_.OnTriggered.Subscribe([&popups](PriorityTurn turn) {
          const auto kept = std::make_shared<PriorityTurn>(std::move(turn));
          popups.DisplayDialog("Good morning!", "The kettle is on.", 5, [kept] { *kept = {}; });
        })) {
    queue.RegisterTrigger(trigger_);
  }

 private:
  PriorityTrigger trigger_{PriorityTriggerType::DailyRewards};
  Subscription turns_;
};

}  // namespace

void AddGreeting(Installers& installers) {
  installers.map.uiControllers.push_back([](Scope& map) {
    if (!map.Has<Greeter>()) map.Add<Greeter>();
    map.Get<Greeter>();
  });
}

bool IsGreeted(TestGame& game) {
  if (game.journey.IsShown("LiveOpsInstructionsUIView")) return true;
  const auto first = game.Get<PriorityTriggerManager>().First();
  return first && std::ranges::count(kOwnDoings, *first) == 0;
}

void TakeGreetings(TestGame& game) {
  if (game.wantsGreetings || !IsGreeted(game)) return;
  PlayerFinger finger(game.journey, kCarefulPlayer, [] {});
  RandomProvider whim(1);
  PlayerMind he(game, kCarefulPlayer, finger, whim);
  while (IsGreeted(game)) {
    TakeOne(he, finger);
    finger.Wait(kGlance);
    if (finger.SecondsPassed() < kPatience) continue;
    game.Shot("greeting");
    throw Error(fmt::format("nobody takes the greeting {} ({}): it needs a row in habits.cpp",
                            NameOf(*game.Get<PriorityTriggerManager>().First()),
                            HudMoves(game).OpenScreens()));
  }
}
