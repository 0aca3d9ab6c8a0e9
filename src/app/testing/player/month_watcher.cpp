#include "app/testing/player/month_watcher.h"

#include <utility>

#include "app/testing/hud_moves.h"
#include "app/testing/player/simulated_player.h"
#include "economy/energy/energy.h"
#include "economy/wallets/wallets.h"
#include "orders/order_manager_model.h"
#include "progress/quest_progress.h"

namespace {

constexpr int kDaysOfAMonth = 30;

void Look(const ICurrencyWalletModel& wallet, const MonthOfPlay::Purse& before,
          MonthOfPlay::Purse& purse) {
  purse.left = wallet.Current();
  purse.earned = wallet.TotalEarned() - before.earned;
  purse.spent = wallet.TotalEarned() - wallet.Current() - before.spent;
}

void Add(const MonthOfPlay::Purse& month, MonthOfPlay::Purse& all) {
  all.earned += month.earned;
  all.spent += month.spent;
}

}  // namespace

MonthWatcher::MonthWatcher(SimulatedPlayer& player) : player_(player), months_(1) {
  subscriptions_ += player.OnStarted.Subscribe([this] { ListenToGame(); });
  subscriptions_ += player.OnTouching.Subscribe([this](const Habit* habit) { NoteTouch(*habit); });
  subscriptions_ += player.OnLeaving.Subscribe([this] { NoteSitting(); });
}

void MonthWatcher::ListenToGame() {
  if (player_.Days() == std::ssize(months_) * kDaysOfAMonth) {
    Add(months_.back().coins, before_.coins);
    Add(months_.back().gems, before_.gems);
    months_.emplace_back();
  }
  months_.back().greetings.resize(player_.Days() % kDaysOfAMonth + 1);
  whileRunning_.Drop();
  whileRunning_ += player_.game.Get<IOrderManagerModel>().OnOrderRewarded.Subscribe(
      [this](const auto&...) { ++months_.back().orders; });
  whileRunning_ += player_.game.Get<IEnergyModel>().OnEnergyConsumed.Subscribe(
      [this] { ++months_.back().taps; });
}

// A present takes two taps, and is one window.
void MonthWatcher::NoteTouch(const Habit& habit) {
  isBeingGreeted_ = isBeingGreeted_ && habit.takesGreetings;
  if (!isBeingGreeted_) return;
  const std::string screen = HudMoves(player_.game).OpenScreens();
  if (std::exchange(lastGreeting_, screen) == screen) return;
  ++months_.back().greetings.back();
  ++months_.back().greeters[screen];
}

void MonthWatcher::NoteSitting() {
  isBeingGreeted_ = true;
  lastGreeting_.clear();
  MonthOfPlay& month = months_.back();
  auto& wallets = player_.game.Get<IWalletsProvider>();
  Look(wallets.GetActiveSoftCurrencyWallet(), before_.coins, month.coins);
  Look(wallets.GetHardCurrencyWallet(), before_.gems, month.gems);
  month.energyLeft = player_.game.Get<IEnergyModel>().CurrentEnergy();
  month.quests = player_.game.Get<IQuestProgress>().CompletedQuestCount();
}
