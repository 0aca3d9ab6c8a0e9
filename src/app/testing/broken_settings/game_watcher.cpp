/*
 * Listens to a simulated player and the log, and builds up one record of his game. Before a touch
 * his purse is noted, and after it the difference is credited to the habit that made it. The shop
 * is read on frames while it is open. Purse and orders are looked at when the owner asks, once at
 * the start and once at the end. Exceptions may come from other threads, so their list has a lock.
 */
#include "app/testing/broken_settings/game_watcher.h"

#include <algorithm>

#include "app/testing/hud_moves.h"
#include "app/testing/player/simulated_player.h"
#include "board/active_board.h"
#include "economy/energy/energy.h"
#include "economy/level/level.h"
#include "economy/wallets/wallets.h"
#include "orders/order_manager_model.h"
#include "orders/view/order_manager_view.h"
#include "platform/engine/text/text.h"
#include "quests/quest_manager.h"

namespace {

constexpr int kFramesUntilShelvesAreFull = 4;
constexpr size_t kMostExceptions = 20;

SeenPurse PurseIn(TestGame& game) {
  auto& wallets = game.Get<IWalletsProvider>();
  return {wallets.GetActiveSoftCurrencyWallet().Current(), wallets.CurrentHC(),
          game.Get<IEnergyModel>().CurrentEnergy(), game.Get<ILevelModel>().Level(),
          game.Get<IQuestManagerModel>().CompletedQuestCount()};
}

}  // namespace

GameWatcher::GameWatcher(SimulatedPlayer& player)
    : player_(player),
      game_(player.game),
      log_([this](const LogEntry& entry) { NoteException(entry); }) {
  subscriptions_ += player.OnTouching.Subscribe([this](const Habit*) {
    // While no game is being played there is no purse to read, and the deed will be skipped.
    if (game_.IsPlaying()) before_ = PurseIn(game_);
  });
  subscriptions_ +=
      player.OnTouched.Subscribe([this](const Habit* habit) { NoteDeed(habit->name); });
  subscriptions_ += player.OnFrame.Subscribe([this] { LookAtShop(); });
}

void GameWatcher::LookAtStart() {
  seen_.start = PurseIn(game_);
  NoteOrders();
}

void GameWatcher::LookAtEnd() {
  seen_.purse = PurseIn(game_);
  NoteOrders();
  const std::string screens = HudMoves(game_).OpenScreens();
  // The orders' cards can be compared with the orders only on the main board, with nothing live
  // open.
  seen_.hasBar = screens.find("board") != screens.npos && screens.find("live") == screens.npos &&
                 !game_.Get<ActiveBoardChangeNotifier>().IsAlt();
  seen_.cards = static_cast<int>(game_.Get<OrderManagerView>().GetActiveOrderViews().size());
  seen_.steps = player_.Steps();
}

PlayedGame GameWatcher::Seen() const {
  // The copy includes the exceptions, which a worker could be adding to.
  const std::scoped_lock lock(exceptionsMutex_);
  return seen_;
}

void GameWatcher::NoteDeed(const std::string& name) {
  if (!before_ || !game_.IsPlaying()) return;
  const SeenPurse now = PurseIn(game_);
  SeenDeed& deed = seen_.deeds[name];
  ++deed.times;
  // Keeps the most that a single deed brought, not the sum: 20, 50 and 30 coins leave 50.
  deed.most.coins = std::max(deed.most.coins, now.coins - before_->coins);
  deed.most.gems = std::max(deed.most.gems, now.gems - before_->gems);
  deed.most.energy = std::max(deed.most.energy, now.energy - before_->energy);
  // A tap from 100 to 99 energy gives 1 here. A gain is negative and leaves the number as it was.
  deed.energySpent = std::max(deed.energySpent, before_->energy - now.energy);
  // A purse serves one deed; the next needs its own OnTouching.
  before_.reset();
}

void GameWatcher::NoteOrders() {
  // The orders at the end replace those from the start, which remain if the game breaks off
  // before.
  seen_.orders.clear();
  for (const OrderPtr& order : game_.Get<IOrderManagerModel>().ActiveOrders()) {
    SeenOrder& seen = seen_.orders.emplace_back();
    for (const int item : order->ItemObjectives()) seen.items.push_back(item);
    for (const GenericRewardSettings& reward : order->Payout()) {
      seen.pay.push_back(reward.GetRewardQuantityOrDefault());
    }
  }
}

void GameWatcher::LookAtShop() {
  // Counts frames in a row and begins again when the shop closes. The shelves are read in the
  // fourth frame alone; if no price was found, the next visit tries again.
  shopFrames_ = game_.journey.IsShown("ShopView") ? shopFrames_ + 1 : 0;
  if (shopFrames_ != kFramesUntilShelvesAreFull || !seen_.prices.empty()) return;
  for (const Text* text : game_.journey.Find("ShopView").Collect<Text>()) {
    const std::string& price = text->GetText();
    if (price.starts_with('+')) continue;  // what a thing brings
    const bool isPrice =
        price.find("sprite name") != price.npos || price.find('$') != price.npos || price == "Free";
    if (isPrice) seen_.prices.push_back(price);
  }
}

void GameWatcher::NoteException(const LogEntry& entry) {
  if (entry.level != LogLevel::Exception) return;
  const std::scoped_lock lock(exceptionsMutex_);
  auto& known = seen_.exceptions;
  // Each text is kept once, and after 20 different ones the rest is dropped, so an error in every
  // frame cannot swell the record.
  if (known.size() == kMostExceptions || std::ranges::count(known, entry.text) > 0) return;
  known.push_back(entry.text);
}
