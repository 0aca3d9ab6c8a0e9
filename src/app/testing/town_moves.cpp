/*
 * Plays quests and looks the way a player would, one tap at a time. PlayUntil repeats a tap and a
 * short wait until its goal holds; Settle uses it only to get through stories, choices and
 * rewards, PayQuest also to open and pay the quest. Taps go through TryPress, apart from story
 * skips and a fallback for choices. The game must have been started before anything but StartAfter
 * is called.
 */
#include "app/testing/town_moves.h"

#include "app/testing/greetings.h"
#include "app/testing/test_game.h"
#include "board/discovery/item_discovery_tracker.h"
#include "economy/wallets/wallets.h"
#include "items/arrivals/deliverable_source_model.h"
#include "map/looks/restoration_customization_model.h"
#include "quests/completed_quest_tracker.h"
#include "quests/quest_manager.h"
#include "ui/closeable_ui_manager.h"
#include "ui/priority_trigger_manager.h"

void TownMoves::StartAfter(int quest) {
  game_.Start();
  Settle();
  if (quest == 0) return;
  for (int id = 1; id <= quest; ++id) game_.Get<CompletedQuestTracker>().CompleteQuest(id);
  const auto generators = game_.Get<ISettings<DeliverableSourceCatalogSettings>>().Value();
  for (const DeliverableSourceSettings& group : generators->entries) {
    // After quest 5, groups whose first requirement is 6 or less are discovered, so the generators
    // for the next quest are included.
    if (group.requirements.front().value > quest + 1) continue;
    for (const int id : group.deliverableSources)
      game_.Get<IItemDiscoveryTracker>().DiscoverItem(id);
  }
  // The second start builds the map's models anew, after quests and items were noted directly in
  // those of the first.
  game_.Close();
  game_.Start();
  Settle();
}

void TownMoves::EarnCoins(int coins) {
  game_.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().EarnSilent(coins,
                                                                         CurrencyEarnSource::Hack);
}

void TownMoves::OpenQuest() {
  game_.journey.Press("openQuests");
  game_.journey.Wait(0.5);
}

void TownMoves::PayQuest() {
  const IQuestManagerModel& quests = game_.Get<IQuestManagerModel>();
  // Taken before the first tap, so that one more completed quest ends the loop.
  const int before = quests.CompletedQuestCount();
  PlayUntil([&] { return quests.CompletedQuestCount() > before; }, true);
  Settle();
}

void TownMoves::Settle() {
  PlayUntil([this] { return IsFree(); }, false);
  game_.journey.Wait(0.5);  // the bars fade in
}

void TownMoves::PlayUntil(const std::function<bool()>& isDone, bool pays) {
  // With 0.2 seconds after each tap, this gives up after about 120 seconds of waiting.
  constexpr int kMostTaps = 600;
  for (int taps = 0; !isDone(); ++taps) {
    if (taps == kMostTaps) {
      game_.Shot("stuck");
      throw Error("the player is stuck");
    }
    pays ? TapOnward() : static_cast<void>(TapThrough());
    game_.journey.Wait(0.2);
  }
}

bool TownMoves::IsFree() const {
  return !story_.IsBusy() && game_.Get<PriorityTriggerManager>().IsIdle() &&
         !game_.Get<ICloseableUIManager>().AnyCloseableOpen() &&
         !game_.Engine().input.IsOverScreenObject(kScreenSize / 2);
}

void TownMoves::TapOnward() {
  // Whatever the story or a reward asks for comes first, and a turn spends one tap at most. The
  // quest window is opened only when nothing else is going on.
  if (TapThrough() || TryPress("pay")) return;
  if (IsFree()) TryPress("openQuests");
}

bool TownMoves::TapThrough() {
  TakeGreetings(game_);  // they wait until the story is over
  if (game_.journey.IsShown("optionsGroup")) return ChooseLook();
  if (game_.journey.IsShown("choiceOverlay")) {
    if (!TryPress("decision0")) game_.journey.Tap({540, 1800});
    // True even after the tap at a fixed point, so the caller does not go on to pay while a choice
    // is open.
    return true;
  }
  return story_.Skip() || TryPress("takeRewards");
}

bool TownMoves::ChooseLook() {
  for (const int look : favouriteLooks) {
    const std::string button = "look" + std::to_string(look);
    if (!game_.journey.IsShown(button)) continue;
    if (game_.Get<RestorationCustomizationModel>().SelectedRestorationOption() != look) {
      return TryPress(button);
    }
  }
  // Reached when no favourite is left to select; purchase is tried only if confirm could not be
  // tapped.
  return TryPress("confirm") || TryPress("purchase");
}

bool TownMoves::TryPress(const std::string& name) {
  if (!game_.journey.IsShown(name)) return false;
  const Object& control = game_.journey.Find(name);
  // A control can be shown and yet be covered. It is tapped only if the object hit at its centre
  // belongs to it.
  const Object* touched = game_.Engine().input.ObjectAt(control.WorldCenter());
  if (!touched || !touched->IsBelow(control)) return false;
  if (game_.Engine().input.IsEcho(control.WorldCenter())) return false;
  game_.journey.Tap(control.WorldCenter());
  return true;
}
