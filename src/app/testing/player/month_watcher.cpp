/*
 * Sums up a player's game in months of thirty days: what he earned, spent, bought and delivered,
 * and which windows held him up before he could play. Each start of the game renews the
 * subscriptions to its models, each touch is checked for whether he is still being greeted, and
 * each leaving reads the purses, the orders and the energy. The last entry of months_ is the
 * current one, and before_ holds the purses of those that are over. The watcher also sets the
 * player's longest frame, short during greetings and back to the usual afterwards.
 */
#include "app/testing/player/month_watcher.h"

#include <fmt/format.h>

#include <algorithm>

#include "app/testing/greetings.h"
#include "app/testing/player/simulated_player.h"
#include "economy/energy/energy.h"
#include "economy/wallets/wallets.h"
#include "offers/bundle_offer_manager_model.h"
#include "orders/order_manager_model.h"
#include "progress/quest_progress.h"
#include "shop/products/iap_product_model.h"
#include "shop/purchases/store_listener.h"
#include "toolkit/closeable.h"
#include "ui/closeable_ui_manager.h"

namespace {

constexpr int kDaysOfAMonth = 30;

// One window follows another within a few frames: long ones would show him the map in between.
constexpr double kFrameOfGreetings = 1.0 / 30;

void Look(const ICurrencyWalletModel& wallet, const MonthOfPlay::Purse& before,
          MonthOfPlay::Purse& purse) {
  // The wallet knows totals since the beginning, so the earlier months are taken off. With 500
  // earned in all, 120 left, and 300 earned and 200 spent before, this month has earned 200 and
  // spent 500 - 120 - 200 = 180.
  purse.left = wallet.Current();
  purse.earned = wallet.TotalEarned() - before.earned;
  purse.spent = wallet.TotalEarned() - wallet.Current() - before.spent;
}

void Add(const MonthOfPlay::Purse& month, MonthOfPlay::Purse& all) {
  // What is left is a state and not a sum, so it is not added.
  all.earned += month.earned;
  all.spent += month.spent;
}

// The windows of all events have one id: there the title tells them apart.
std::string NameOf(const ICloseable& window, const TestGame& game) {
  constexpr std::string_view kTitle = "LiveOpsUIView/titleText";
  const bool isOfEvent = window.UIId() == "live-ops-ui-view" && game.journey.IsShown(kTitle);
  return isOfEvent ? game.journey.Label(kTitle) : window.UIId();
}

}  // namespace

MonthWatcher::MonthWatcher(SimulatedPlayer& player)
    : player_(player), usualFrame_(player.kind.longestFrame), months_(1) {
  // The usual frame was saved in the initializer list, before it is overwritten here.
  player_.kind.longestFrame = kFrameOfGreetings;
  subscriptions_ += player.OnStarted.Subscribe([this] { ListenToGame(); });
  subscriptions_ += player.OnTouching.Subscribe([this](const Habit* habit) { NoteTouch(*habit); });
  subscriptions_ += player.OnLeaving.Subscribe([this] { NoteSitting(); });
}

void MonthWatcher::ListenToGame() {
  // After 30 days with one month in the list, a second is opened. Another start on the same day
  // compares with 60 and opens none. The old month's purses were filled when he last left.
  if (player_.Days() == std::ssize(months_) * kDaysOfAMonth) {
    Add(months_.back().coins, before_.coins);
    Add(months_.back().gems, before_.gems);
    months_.emplace_back();
  }
  // One list for each day up to today: the fifth day of a month makes five. A second start on the
  // same day changes nothing, so its windows join the same list.
  months_.back().greetings.resize(player_.Days() % kDaysOfAMonth + 1);
  // The subscriptions of the last start go first, so that nothing is counted twice.
  whileRunning_.Drop();
  whileRunning_ += player_.game.Get<IOrderManagerModel>().OnOrderRewarded.Subscribe(
      [this](const auto&...) { ++months_.back().orders; });
  whileRunning_ += player_.game.Get<IEnergyModel>().OnEnergyConsumed.Subscribe(
      [this] { ++months_.back().taps; });
  whileRunning_ += player_.game.Get<BundleOfferManagerModel>().OnOfferStarted.Subscribe(
      [this](const auto&) { ++months_.back().offers; });
  whileRunning_ += player_.game.Get<IVantorelStoreListener>().OnPurchaseComplete.Subscribe(
      [this](const CompletePurchaseData& purchase) { NotePurchase(purchase.productId); });
}

// A present takes two taps, and whoever joins an event finds its window changed: each is one
// window.
void MonthWatcher::NoteTouch(const Habit& habit) {
  // Once he has begun to play, the rest of the sitting is of no interest here.
  if (!isBeingGreeted_) return;
  isBeingGreeted_ = habit.takesGreetings || IsGreeted(player_.game);
  if (!isBeingGreeted_) {
    player_.kind.longestFrame = usualFrame_;
    // Measured on the game's clock, from the start of the sitting to his first touch that is not
    // part of a greeting.
    const TimeSpan wait = player_.game.clock.UtcNow() - player_.SittingBegan();
    months_.back().waits.emplace_back(wait.TotalSeconds(), waitsFor_);
    return;
  }
  const auto& windows = player_.game.Get<ICloseableUIManager>().Closeables();
  // The last window in the list is the one he is dealing with. The pointers serve as marks for
  // comparing and are not followed later.
  if (windows.empty() || !seen_.insert(windows.back()).second) return;
  const std::string name = NameOf(*windows.back(), player_.game);
  months_.back().greetings.back().push_back(name);
  waitsFor_ += (waitsFor_.empty() ? "" : ", ") + name;
}

void MonthWatcher::NotePurchase(const std::string& productId) {
  MonthOfPlay& month = months_.back();
  month.dollars += player_.game.Get<IIAPProductManagerModel>().Find(productId)->BaseUsdPrice();
  // Keeps what follows ".game.", which is six characters long: "a.game.b_10" is counted as "b_10".
  ++month.products[productId.substr(productId.find(".game.") + 6)];
}

void MonthWatcher::NoteSitting() {
  // Prepares the next sitting, which begins with greetings again, and so with short frames and no
  // windows seen.
  isBeingGreeted_ = true;
  player_.kind.longestFrame = kFrameOfGreetings;
  seen_.clear();
  waitsFor_.clear();
  MonthOfPlay& month = months_.back();
  auto& wallets = player_.game.Get<IWalletsProvider>();
  Look(wallets.GetActiveSoftCurrencyWallet(), before_.coins, month.coins);
  Look(wallets.GetHardCurrencyWallet(), before_.gems, month.gems);
  for (const OrderPtr& order : player_.game.Get<IOrderManagerModel>().ActiveOrders()) {
    const TimeSpan age = player_.game.clock.UtcNow() - order->Data().createdAt;
    // Pairs compare by their days first, so the text decides only between equal ages. The oldest
    // card of any sitting in the month stays, even if it is delivered later.
    month.oldestCard =
        std::max(month.oldestCard,
                 {age.TotalDays(), fmt::format("{}", fmt::join(order->ItemObjectives(), ", "))});
  }
  month.energyLeft = player_.game.Get<IEnergyModel>().CurrentEnergy();
  month.quests = player_.game.Get<IQuestProgress>().CompletedQuestCount();
}
