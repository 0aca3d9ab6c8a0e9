/*
 * Clears away what greets the player, by playing the habits that take greetings until IsGreeted
 * says no. TakeOne makes one touch at most, and after it the screen is looked at afresh, as one
 * popup may follow another. When time runs out, a picture is taken and WhyItStays puts the reason
 * into the error. AddGreeting is the other side: it installs a popup that has to be taken.
 */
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

// The habit that knows how; null: none does.
const Habit* TakeOne(PlayerMind& he, PlayerFinger& finger) {
  for (const Habit& habit : PlayerHabits()) {
    if (!habit.takesGreetings || !habit.onScreen(he)) continue;
    finger.Think(habit.seconds);
    // Thinking takes time in which the screen may change, so the habit is asked again and its
    // second answer is the one that is touched.
    if (const Intent touch = habit.onScreen(he)) {
      finger.Make(*touch);
      return &habit;
    }
  }
  return nullptr;
}

std::string WhyItStays(TestGame& game, const Habit* tried) {
  const auto turn = game.Get<PriorityTriggerManager>().First();
  // The queue may be empty when IsGreeted said yes because of the event's instructions, so LiveOps
  // stands in.
  const std::string_view name = NameOf(turn.value_or(PriorityTriggerType::LiveOps));
  const std::string screens = HudMoves(game).OpenScreens();
  if (screens.empty() || screens == "board") {
    return fmt::format("{} keeps its turn in the popup queue, but no popup is open", name);
  }
  return fmt::format("the greeting {} ({}) stays open: ", name, screens) +
         (tried ? fmt::format("\"{}\" doesn't close it", tried->name)
                : "it needs a row in habits.cpp");
}

class Greeter {
 public:
  Greeter(IPriorityTriggerManager& queue, IPopupManager& popups)
      : turns_(trigger_.OnTriggered.Subscribe([&popups](PriorityTurn turn) {
          // The dialog's callback shares the turn and so keeps it beyond this handler, until it
          // puts an empty one in its place.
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
    // If AddGreeting was called twice, two of these functions run; the second finds the Greeter
    // there.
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
    const Habit* tried = TakeOne(he, finger);
    finger.Wait(kGlance);
    if (finger.SecondsPassed() < kPatience) continue;
    game.Shot("greeting");
    throw Error(WhyItStays(game, tried));
  }
}
