/*
 * Lets a simulated stranger play through his lessons while the game is killed or closed under his
 * hands, and gathers what a test needs to judge the outcome. Play hooks into the stranger's
 * events: before a touch it may kill the game, after a touch it may close it, and after a start
 * AwaitLesson measures how soon a lesson is running. WhatIsStillHeld and Outcome read the state of
 * the game as it is when they are called.
 */
#include "app/testing/lesson_moves.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>
#include <utility>

#include "app/testing/greetings.h"
#include "app/testing/test_game.h"
#include "base/json.h"
#include "board/cells/board_grid.h"
#include "board/cells/board_item_model.h"
#include "economy/energy/energy.h"
#include "economy/wallets/wallets.h"
#include "hud/bottom_bar_model.h"
#include "hud/view/top_bar_view.h"
#include "items/chests/chest_speed_up_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/generators/source_refresh_model.h"
#include "items/storage/storage_inventory_model.h"
#include "progress/act_state.h"
#include "story/dialogs/dialog_manager_model.h"
#include "tutorial/tutorial_manager_data.h"
#include "tutorial/view/tutorial_view.h"
#include "ui/closeable_ui_manager.h"

bool LessonMoves::Play(const std::function<bool()>& goal, Interruption interruption,
                       const std::string& film) {
  constexpr double kLongestPlay = 600;
  // Acts and sub-steps that were interrupted already. A killed game may come back to the same
  // sub-step; without this set it would be killed there again and the play would not get on.
  std::set<std::pair<int, int>> interrupted;
  int touches = 0;
  bool closes = false;
  // The handlers refer to the locals above, so their subscriptions are declared after them and end
  // before them.
  Subscriptions watching;
  watching += stranger.OnTouching.Subscribe([&](const Habit*) {
    if (!film.empty()) game_.Shot(fmt::format("{}-{:03}", film, touches++));
    const std::pair place(game_.Get<IActState>().CurrentActId(),
                          game_.Get<TutorialManagerData>().subStep);
    if (!stranger.SubStep() || !interrupted.insert(place).second) return;
    // Closing has to wait for the touch, so this handler leaves a note that the next one takes
    // back when it acts.
    closes = interruption == Interruption::CloseAfterTouch;
    if (interruption != Interruption::KillBeforeTouch) return;
    // Saved first, so that the kill costs the touch and not the progress before it.
    game_.SaveNow();
    game_.Kill();
  });
  watching += stranger.OnTouched.Subscribe([&](const Habit*) {
    if (!std::exchange(closes, false)) return;
    game_.journey.Frames();
    game_.Close();
  });
  watching += stranger.OnStarted.Subscribe([this] { AwaitLesson(); });
  const bool isDone = stranger.PlayUntil(goal, kLongestPlay);
  TakeGreetings(game_);  // they have waited for the end
  return isDone;
}

void LessonMoves::AwaitLesson() {
  ++restarts;
  const double start = game_.Engine().clock.Time();
  // A lesson that isn't there within 2 seconds leaves longestResume as it is, since this start may
  // have had none to resume. The start is counted in restarts all the same.
  if (game_.journey.WaitUntil([this] { return stranger.SubStep() != nullptr; }, 2)) {
    longestResume = std::max(longestResume, game_.Engine().clock.Time() - start);
  }
}

std::vector<std::string> LessonMoves::WhatIsStillHeld() {
  std::vector<std::string> held;
  const auto note = [&](bool isHeld, const char* what) {
    if (isHeld) held.emplace_back(what);
  };
  const TutorialView& view = game_.Get<TutorialView>();
  note(std::ranges::count(game_.Engine().input.blockers.Reasons(), "a lesson") > 0, "fingers");
  note(game_.Get<ICloseableUIManager>().IsBackButtonHeld(), "the back key");
  note(view.overlay->IsShown() || view.highlightOverlay->IsShown() ||
           view.blackoutOverlay->IsShown(),
       "a dimmer");
  note(game_.journey.IsShown("lessonHand"), "the hand");
  note(game_.Get<DialogManagerModel>().CurrentSettings().has_value(), "a line");
  note(game_.Get<IEnergyModel>().RechargeCostOverride().has_value(), "the price of energy");
  note(game_.Get<ISourceRefreshModel>().RechargeCostOverride().has_value(), "the price of refills");
  note(game_.Get<IChestSpeedUpModel>().speedupCostOverride.has_value(), "the price of luggage");
  note(game_.Get<IStorageInventoryModel>().overrideBlockOpenInventory, "the storage");
  for (const BoardEntryModel& entry : game_.Get<BoardGrid>()) {
    // Noted once for each such cell, so the list may name the same thing many times.
    note(!entry.IsInteractable(), "a cell");
    const bool isFree = entry.HasItem() && entry.Item()->IsFree() && !entry.Item()->IsChest();
    const auto* source = isFree ? entry.Item()->Part<ManualSourceItemModel>() : nullptr;
    note(source && (source->IsBlocked() || source->EnableFakeCooldown()), "a generator");
  }
  // Counts as lifted what is shown exactly one layer above the tutorial's view.
  const int front = view.GetObject().Layer().value() + 1;
  for (const Shown& shown : game_.Engine().stage.CollectShown()) {
    note(shown.layer == front, "something lifted");
  }
  return held;
}

std::string LessonMoves::Outcome() {
  IWalletsProvider& wallets = game_.Get<IWalletsProvider>();
  const IBottomBarModel& bar = game_.Get<IBottomBarModel>();
  return fmt::format(
      "{} gems, {} coins, refill for {}, {} slots; energy {}, storage {}, board {}, quests {}; {}",
      wallets.CurrentHC(), wallets.GetActiveSoftCurrencyWallet().Current(),
      game_.Get<IEnergyModel>().RechargeCost().Value(),
      game_.Get<IStorageInventoryModel>().EnabledSlotsAmount(),
      game_.Get<TopBarView>().Energy().IsInteractable(),
      bar.OpenStorageInventory().IsInteractable(), bar.OpenBoard().IsInteractable(),
      bar.OpenQuests().IsInteractable(), ToJson(game_.Get<TutorialManagerData>()));
}
