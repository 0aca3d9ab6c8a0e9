/*
 * Watches a simulated player and gathers in one Pace how fast his game moves on. Quests, orders,
 * taps, merges and sales are noted as the game's models report them, and these subscriptions are
 * renewed at each start. The board and the gems are looked at after each touch, errors before each
 * touch and on leaving, and unspent energy on leaving. The longest waits are not kept while he
 * plays but worked out from the noted days when somebody asks.
 */
#include "app/testing/player/pace.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "app/testing/player/simulated_player.h"
#include "board/cells/board_grid.h"
#include "board/moves/mergeable_item_manager_model.h"
#include "board/sale/item_sale_manager_model.h"
#include "catalog/board_item_settings.h"
#include "economy/energy/energy.h"
#include "economy/level/level.h"
#include "economy/wallets/wallets.h"
#include "items/generators/manual_source_item_model.h"
#include "orders/kinds/order_pool_factory.h"
#include "orders/order_manager_model.h"
#include "quests/quest_manager.h"

namespace {

constexpr int kFirstSittings = 4;

bool IsGeneratorForGood(const BoardItemModel& item) {
  return (item.IsManualSource() || item.IsAutoSource()) && !item.IsChest();
}

// Everything that works ends in one: generators and helpers, not what they make, and no currency.
bool IsAnimal(const BoardItemModel& item) {
  // A collectible without a reward is a helper, one with a reward is currency. The level must be
  // above 1 too, since an item with a single level is at its highest from the start.
  const auto& gift = item.Settings().collectible;
  const bool isHelper =
      item.IsChest() || item.ItemType() == BoardItemType::UtilityItem || (gift && !gift->reward);
  return item.IsMaxLevel() && item.Level() > 1 && (IsGeneratorForGood(item) || isHelper);
}

}  // namespace

int Pace::LongestStoryDay() const {
  int longest = 0;
  int start = 0;
  for (const auto& [storyDay, end] : endOfStoryDay) {
    // The exchange hands over the previous end and keeps this one. Ends on days 2, 5 and 6 give 2,
    // 3 and 1, so the longest is 3. The first story day is counted from 0, which makes an end on
    // day 1 one day long.
    longest = std::max(longest, end - std::exchange(start, end));
  }
  return longest;
}

int Pace::LongestWaitForAnAnimal() const {
  int longest = 0;
  int last = 1;
  for (const Animal& animal : animals) {
    // Animals are stored as he meets them, so the days never go down. Animals on days 3 and 4 with
    // the last quest on day 9 give waits of 2, 1 and 5. Without a quest the last stretch is left
    // out.
    longest = std::max(longest, animal.day - std::exchange(last, animal.day));
  }
  return quests.empty() ? longest : std::max(longest, quests.back().day - last);
}

int Pace::QuestsOfTheFirstSitting() const {
  return static_cast<int>(std::ranges::count(quests, 1, &Moment::sitting));
}

PaceWatcher::PaceWatcher(SimulatedPlayer& player) : player_(player) {
  subscriptions_ += player.OnStarted.Subscribe([this] { ListenToGame(); });
  subscriptions_ += player.OnTouching.Subscribe([this](const Habit*) { NoteErrors(); });
  // The board and the gems are read after the touch, because they have to show what it has
  // changed.
  subscriptions_ += player.OnTouched.Subscribe([this](const Habit*) {
    NoteBoard();
    NoteGems();
  });
  subscriptions_ += player.OnLeaving.Subscribe([this] {
    NoteErrors();
    NoteLeftovers();
  });
}

void PaceWatcher::ListenToGame() {
  TestGame& game = player_.game;
  whileRunning_.Drop();
  whileRunning_ +=
      game.Get<IQuestManagerModel>().OnQuestRewarded.Subscribe([this](int) { NoteQuest(); });
  whileRunning_ += game.Get<IOrderManagerModel>().OnOrderRewarded.Subscribe(
      [this](const OrderPtr& order, const auto&) { NoteOrder(order->Data()); });
  whileRunning_ += game.Get<IEnergyModel>().OnEnergyConsumed.Subscribe([this] { ++pace_.taps; });
  whileRunning_ += game.Get<MergeableItemManagerModel>().OnMergeSuccessful.Subscribe(
      [this](const auto&...) { ++pace_.merges; });
  whileRunning_ += game.Get<ItemSaleManagerModel>().OnItemSold.Subscribe(
      [this](const auto&...) { ++pace_.sales; });
}

void PaceWatcher::NoteQuest() {
  // Days() counts those that are over, while a Pace counts from 1. The same holds for sittings.
  const int day = player_.Days() + 1;
  pace_.quests.push_back({day, player_.Sittings() + 1, player_.SecondsPlayed()});
  const auto& quests = player_.game.Get<IQuestManagerModel>();
  // Relies on the completed quest being known by the time its reward is reported.
  if (quests.IsQuestLastOfDay(*quests.LastCompletedQuestId())) {
    pace_.endOfStoryDay[storyDay_++] = day;
  }
}

void PaceWatcher::NoteOrder(const OrderData& order) {
  // An order counts for its section and for the total. One without a price adds no coins but still
  // counts as an order, and so lowers the average.
  for (Pace::Pay* pay : {&pace_.pay[order.Section()], &pace_.allPay}) {
    ++pay->orders;
    pay->coins += order.price.value_or(0);
  }
}

void PaceWatcher::NoteBoard() {
  TestGame& game = player_.game;
  int emptyCells = 0;
  for (const BoardEntryModel& cell : game.Get<BoardGrid>()) {
    const BoardItemModel* item = cell.Item();
    if (!item) ++emptyCells;
    // What is not free yet does not count as met, though its cell is not empty either.
    if (!item || !item->IsFree() || !IsAnimal(*item)) continue;
    // The whole board is gone through after each touch, so an animal that is already noted has to
    // be skipped.
    if (std::ranges::count(pace_.animals, item->Id(), &Pace::Animal::itemId) > 0) continue;
    pace_.animals.push_back({item->Id(), player_.Days() + 1, IsGeneratorForGood(*item)});
  }
  if (storyDay_ > 1) pace_.fewestEmptyCells = std::min(pace_.fewestEmptyCells, emptyCells);
  if (game.Get<OrderPoolFactory>().CanGenerateOrders()) {
    const auto cards = static_cast<int>(game.Get<IOrderManagerModel>().ActiveOrders().size());
    pace_.fewestCards = std::min(pace_.fewestCards, cards);
  }
  pace_.level = game.Get<ILevelModel>().Level();
}

// Lessons lend what they make him spend.
void PaceWatcher::NoteGems() {
  // gems_ stays as it was before the lesson. The next look after it compares with that, so gems
  // that were lent and spent in between cancel out.
  if (player_.SubStep()) return;
  const int gems = player_.game.Get<IWalletsProvider>().CurrentHC();
  // A fall is spending and a rise counts as nothing: from 50 to 30 adds 20, from 30 to 45 adds 0.
  // At the first look gems_ is 0, so his first gems are no spending.
  pace_.gemsSpent += std::max(0, std::exchange(gems_, gems) - gems);
}

void PaceWatcher::NoteErrors() {
  const std::vector<std::string> errors = player_.game.Errors();
  // Errors() gives the whole list again, and the number of faults tells how much of it is noted:
  // with two faults and three errors, only errors[2] is added. Nothing else may be put into faults
  // here, or errors would be skipped.
  while (pace_.faults.size() < errors.size()) {
    pace_.faults.push_back(fmt::format("day {}, step {}: {}", player_.Days() + 1, player_.Steps(),
                                       errors[pace_.faults.size()]));
  }
}

void PaceWatcher::NoteLeftovers() {
  // Sittings() counts those that are over, so 0 to 3 pass: the first four.
  if (player_.Sittings() >= kFirstSittings) return;
  for (const BoardEntryModel& cell : player_.game.Get<BoardGrid>()) {
    const BoardItemModel* item = cell.Item();
    if (!item || !item->IsFree() || !IsGeneratorForGood(*item)) continue;
    const auto* generator = item->Part<ManualSourceItemModel>();
    // A generator with charges could still have taken his energy, so what is left in this sitting
    // says nothing.
    if (generator && generator->CurrentItemCharges() > 0) return;
  }
  const int energy = player_.game.Get<IEnergyModel>().CurrentEnergy();
  pace_.mostEnergyLeft = std::max(pace_.mostEnergyLeft, energy);
}
