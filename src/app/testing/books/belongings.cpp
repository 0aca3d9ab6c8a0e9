/*
 * Takes a snapshot of what a player holds in the running game and tells where two snapshots
 * disagree. Of gathers it with the helpers at the top, which read partly the live models and
 * partly the saved data and fill one Belongings between them. Count melts it down to a sum for
 * each good, while DifferencesFrom compares two moments piece by piece. That comparison forgives
 * what the clock, a purchase or the end of an event accounts for, and returns the rest as readable
 * lines.
 */
#include "app/testing/books/belongings.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>

#include "app/testing/test_game.h"
#include "board/active_board.h"
#include "board/cells/board_grid.h"
#include "board/event_boards/resource_manager_model.h"
#include "board/reward_box/reward_inventory_data.h"
#include "board/reward_box/reward_inventory_model.h"
#include "catalog/board_item_settings_provider.h"
#include "config/settings.h"
#include "economy/energy/energy.h"
#include "economy/energy/energy_settings.h"
#include "economy/level/level.h"
#include "economy/wallets/wallets.h"
#include "events/dash/dash_event_model.h"
#include "items/accelerators/source_accelerator_item_model.h"
#include "items/event_boards/alternative_source.h"
#include "items/obstacles/obstacle_item_model.h"
#include "items/storage/storage_inventory_model.h"
#include "items/tools/backpack_item_model.h"
#include "liveops/kinds/board_event/board_event_interaction.h"
#include "liveops/kinds/collection/card_collection_progression.h"
#include "liveops/live_ops_manager_model.h"
#include "orders/kinds/rigged_order_settings.h"
#include "orders/order_manager_model.h"
#include "orders/timed/timed_order_data.h"
#include "persistence/game_context_data.h"
#include "progress/quest_progress.h"
#include "shop/products/iap_settings.h"
#include "shop/purchases/user_iap_data.h"
#include "story/acts/act_manager_model.h"
#include "tutorial/tutorial_manager_data.h"
#include "tutorial/tutorial_manager_model.h"

namespace {

using Thing = Belongings::Thing;

// A clover becomes an empty Thing, so that it is neither counted nor missed. Music and event
// points stay at their defaults here; LookAtTheBoards adds them for what lies on a board.
Thing ThingOf(const PersistentBoardItemData& item) {
  if (IsClover(item.id)) return {};
  Thing thing = {
      .id = item.id,
      .isBubble = item.bubbleItemData.IsThere(),
      .isInCobweb = item.lockedItemData.isLocked,
      .isUnlockedLuggage = item.currentChestState > ChestState::Closed,
      .sweeps = item.obstacleItemData.IsThere() ? item.obstacleItemData->currentStageIndex : 0};
  for (const PersistentBoardItemData& inside : ContentsOf(item)) {
    thing.contents.push_back(inside.id);
  }
  return thing;
}

// The main board lies there also while he is on that of an event.
void LookAtTheBoards(TestGame& game, Belongings& has) {
  const auto& catalog = game.Get<IBoardItemSettingsProvider>();
  for (const auto& [id, record] : game.Get<GameContextData>().indexedBoardContextDatas) {
    Belongings::Board& board = has.boards[id];
    if (record.rewardInventoryData.IsThere()) {
      for (const auto& [source, queue] : record.rewardInventoryData->queues) {
        if (source == RewardSource::CardPacks) continue;
        board.inRewardBox.insert(board.inRewardBox.end(), queue.begin(), queue.end());
      }
    }
    std::erase_if(board.inRewardBox, IsClover);
    // Event points are looked up for the main board alone. The map goes by item id, so two of a
    // kind share one entry, and PointsNotTaken walks the box itself to count both.
    for (const int waiting : board.inRewardBox) {
      const ItemRecord* item = catalog.GetItemsFromBoardId(0).Find(waiting);
      if (id != 0 || !item || !(*item)->liveOpsCollectible) continue;
      has.eventItems[waiting] = (*item)->liveOpsCollectible->pointsAmount;
    }
    if (!record.boardData.IsThere() || !record.boardData->entries) continue;
    for (const auto& row : *record.boardData->entries) {
      for (const BoardEntryData& cell : row) {
        // An empty cell gets a Thing too. The place in the list must stay row times columns plus
        // column, for DifferencesFrom and the bookkeeper find a cell by that number.
        board.cells.push_back(cell.item ? ThingOf(*cell.item) : Thing());
        if (id != 0 || !cell.item) continue;
        const ItemRecord* item = catalog.GetItemsFromBoardId(0).Find(cell.item->id);
        if (item && (*item)->liveOpsCollectible) {
          board.cells.back().eventPoints = (*item)->liveOpsCollectible->pointsAmount;
        }
        if (!item || !(*item)->autoSource) continue;
        for (const auto& egg : (*item)->autoSource->droppableItems) has.eggs.insert(egg.dropId);
      }
    }
  }
  // Whether music plays is asked of the live grid, which holds just the board being shown. This
  // must come after the loop above has filled the cells, and the grid must run in the same order;
  // at() throws if it has more cells than were saved.
  Belongings::Board& shown = has.boards[game.Get<ActiveBoardChangeNotifier>().ActiveBoard()];
  size_t cell = 0;
  for (const BoardEntryModel& entry : game.Get<BoardGrid>()) {
    shown.cells.at(cell++).isPlayingMusic = entry.Item() && IsActiveAccelerator(*entry.Item());
  }
}

void LookAtEventPurses(TestGame& game, Belongings& has) {
  for (LiveOpsModel* event : game.Get<LiveOpsManagerModel>().RunningLiveOps()) {
    const auto* upstairs =
        dynamic_cast<const LiveOpsBoardEventInteractionModel*>(&event->Interaction());
    if (!upstairs) continue;
    const int board = upstairs->VisualsId();
    const auto* dusters = game.Get<ResourceManagerModel>().RequestInterface(board);
    const auto* ladder = game.Get<AlternativeSourceManagerModel>().RequestAlternativeSource(board);
    if (!dusters || !ladder) continue;  // it is over, or has not begun
    // The order is that of the fields in EventPurse: trips, sweeps, points, level. Trips are the
    // charges of the ladder, sweeps those of the dusters.
    has.eventPurses[board] = {ladder->Charges(), dusters->Charges(), event->CurrentPoints(),
                              ladder->Level()};
  }
}

void LookIntoThePurse(TestGame& game, Belongings& has) {
  auto& wallets = game.Get<IWalletsProvider>();
  has.coins = wallets.GetActiveSoftCurrencyWallet().Current();
  has.gems = wallets.CurrentHC();
  // Either sign of an unfinished step is enough, the live one or the saved one. DifferencesFrom
  // then leaves the gems out, whichever of the two snapshots carries the mark.
  has.mayHoldLentGems = game.Get<TutorialManagerModel>().CurrentSubStep() ||
                        game.Get<TutorialManagerData>().subStep > 0;
  const auto& energy = game.Get<IEnergyModel>();
  has.energy = energy.CurrentEnergy();
  has.mostEnergy = energy.MaxEnergy();
  has.secondsPerEnergy = energy.Settings()->maxRechargeTimer;
  // Kept as a moment and not as a remaining span, so that a later snapshot can count from it. This
  // needs has.time, which Of sets before it calls this.
  has.nextEnergy = has.time + energy.RechargeTimeLeft();
}

// Adds up the hard currency among the payouts: 50 and 20 give 70. A product that is not in the
// catalog, or pays none, gives 0.
int GemsIn(TestGame& game, const std::string& productId) {
  int gems = 0;
  const auto catalog = game.Get<ISettings<ProductCatalogSettings>>().Value();
  for (const ProductSettings& product : catalog->iaps) {
    if (product.id != productId) continue;
    for (const GenericRewardSettings& reward : product.payouts) {
      const auto& money = reward.currencyReward;
      if (money && money->currencyType == CurrencyType::Hard) gems += money->currencyAmount;
    }
  }
  return gems;
}

std::map<std::string, int> StandingIn(TestGame& game) {
  std::map<std::string, int> standing = {
      {"level", game.Get<ILevelModel>().Level()},
      {"experience", game.Get<ILevelModel>().Experience()},
      {"quests", game.Get<IQuestProgress>().CompletedQuestCount()},
      {"orders", game.Get<IOrderManagerModel>().CompletedOrderCount()},
      {"slots", game.Get<IStorageInventoryModel>().EnabledSlotsAmount()}};
  const auto& acts = game.Get<IActManagerModel>();
  // An act that is newly listed brings a new key. As the maps are compared whole, that is a
  // difference just as a changed value is.
  for (const ActId act : acts.ActsWithRestorationOption()) {
    standing[fmt::format("look {}", ToInt(act))] = acts.GetSelectedRestorationOption(act).value();
  }
  return standing;
}

// Without the fillers of the first day, which each start draws anew.
std::set<std::string> OpenOrdersIn(TestGame& game) {
  const auto script = game.Get<ISettings<RiggedOrderCollectionSettings>>().Value();
  std::set<std::string> open;
  for (const OrderPtr& order : game.Get<IOrderManagerModel>().ActiveOrders()) {
    const bool isFiller =
        order->Type() == OrderType::RiggedOrder && !script->FindGroupOfOrder(order->Id());
    if (!order->IsDelivered() && !isFiller) open.insert(NameOfOrder(order->Data()));
  }
  return open;
}

// Bubbles burst, music ends and hens lay, also while the game is closed.
bool IsTheWorkOfTime(const Thing& was, const Thing& is, const std::set<int>& eggs) {
  if (was.isBubble) return true;
  // An empty cell may stay empty or get an egg, and one with music may lose its thing and then get
  // an egg. Another id there is a difference. DifferencesFrom passes the eggs of the later
  // snapshot.
  const bool mayBeEmpty = was.id == 0 || was.isPlayingMusic;
  return mayBeEmpty && (is.id == 0 || eggs.contains(is.id));
}

bool HasEnergyJustComeBack(const Belongings& earlier, const Belongings& now) {
  if (now.energy <= earlier.energy) return now.energy == earlier.energy;
  // The first unit is due at nextEnergy itself, hence the one on top. With 120 seconds for each
  // and 240 seconds gone since then, periods is 2 and up to 3 units pass. Sixty seconds too early
  // it is -0.5, and a gain of 1 exceeds the 0.5 allowed.
  const double periods = (now.time - earlier.nextEnergy).TotalSeconds() / now.secondsPerEnergy;
  return now.energy <= now.mostEnergy && now.energy - earlier.energy <= periods + 1;
}

}  // namespace

std::string NameOfGood(int good) {
  if (good == kCoins) return "coins";
  if (good == kGems) return "gems";
  if (good == kTrips) return "trips up the ladder";
  if (good == kSweeps) return "sweeps";
  if (good == kPoints) return "points of a board event";
  return good == kEnergy ? "energy" : fmt::format("item {}", good);
}

bool IsClover(int good) {
  constexpr int kFamily = 300;
  // Currencies are negative and an empty cell is 0, so neither is asked for a category.
  return good > 0 && GetItemCategory(good) == kFamily;
}

// Two that were made in one go may ask for the same.
std::string NameOfOrder(const OrderData& order) {
  const int64_t milliseconds = order.createdAt.Ticks() / TimeSpan::kTicksPerMillisecond;
  return fmt::format("order {} of {} for {}", order.id, milliseconds, order.characterId);
}

void Belongings::Thing::CountInto(Goods& goods, int times) const {
  // The contents count even where the thing itself does not. With times at -1 the same walk
  // subtracts, which the bookkeeper uses to find what a scrolled board has gained.
  if (id != 0 && !isBubble) goods[id] += times;
  for (const int inside : contents) goods[inside] += times;
}

void Belongings::Board::CountInto(Goods& goods, int times) const {
  for (const Thing& thing : cells) thing.CountInto(goods, times);
  for (const int id : inRewardBox) goods[id] += times;
}

void Belongings::EventPurse::CountInto(Goods& goods, int times) const {
  goods[kTrips] += times * trips;
  goods[kSweeps] += times * sweeps;
  goods[kPoints] += times * points;
}

Belongings Belongings::Of(TestGame& game) {
  Belongings has = {.time = game.clock.UtcNow(), .standing = StandingIn(game)};
  LookIntoThePurse(game, has);
  LookAtTheBoards(game, has);
  LookAtEventPurses(game, has);
  for (const auto& item : game.Get<IStorageInventoryModel>().Items()) {
    has.stored.push_back(ThingOf(item));
  }
  has.openOrders = OpenOrdersIn(game);
  for (const OrderPtr& order : game.Get<IOrderManagerModel>().ActiveOrders()) {
    const auto* timed = dynamic_cast<const TimedOrderData*>(&order->Data());
    // An order without an end gets no entry, and DifferencesFrom therefore does not excuse its
    // disappearance.
    if (timed && timed->endTime != DateTime()) {
      has.deadlines[NameOfOrder(*timed)] = timed->endTime;
    }
  }
  for (const LiveOpsModel* event : game.Get<LiveOpsManagerModel>().RunningLiveOps()) {
    has.eventPoints[event->Uid()] = event->CurrentPoints();
    auto* collection = dynamic_cast<LiveOpsCardCollectionProgressionModel*>(&event->Progression());
    if (collection && collection->IsCompleted()) has.eventPoints.erase(event->Uid());
    if (!collection || collection->IsCompleted()) continue;
    has.envelopes = game.Get<RewardInventoryModel>().CardPacks();
    for (const auto& page : collection->Album().Pages()) {
      // Cards are added to the event's own points: 5 points with 3 of one card and 1 of another
      // make 9.
      for (const auto* photo : page->Cards()) has.eventPoints[event->Uid()] += photo->Count();
    }
  }
  for (const CompletePurchaseData& purchase : game.Get<UserIAPData>().completePurchases) {
    if (!purchase.success || !purchase.storeTransactionId) continue;
    has.purchases[*purchase.storeTransactionId] = GemsIn(game, purchase.productId);
  }
  const auto& weekend = game.Get<DashEventModel>();
  if (weekend.IsInstanceActive()) has.eventPoints[weekend.EventId()] = weekend.PointsEarned();
  return has;
}

Goods Belongings::Count() const {
  Goods goods = {{kCoins, coins}, {kGems, gems}, {kEnergy, energy}};
  for (const auto& [id, board] : boards) board.CountInto(goods);
  for (const Thing& thing : stored) thing.CountInto(goods);
  for (const auto& [board, purse] : eventPurses) purse.CountInto(goods);
  return goods;
}

bool Belongings::IsPaidOffSince(const Belongings& earlier) const {
  // One purse that has vanished is enough. A purse that has newly appeared says nothing here.
  return std::ranges::any_of(earlier.eventPurses, [this](const auto& purse) {
    return !eventPurses.contains(purse.first);
  });
}

int Belongings::PointsNotTaken() const {
  int points = 0;
  // Duplicates add their worth one by one: two waiting items of 5 points give 10. The main board
  // must be in the snapshot, or at() throws.
  for (const int waiting : boards.at(0).inRewardBox) {
    const auto item = eventItems.find(waiting);
    if (item != eventItems.end()) points += item->second;
  }
  for (const Thing& thing : boards.at(0).cells) points += thing.eventPoints;
  return points;
}

std::map<std::string, int> Belongings::PurchasesSince(const Belongings& earlier) const {
  std::map<std::string, int> purchases = this->purchases;
  std::erase_if(purchases,
                [&](const auto& each) { return earlier.purchases.contains(each.first); });
  return purchases;
}

std::vector<std::string> Belongings::DifferencesFrom(const Belongings& earlier) const {
  std::vector<std::string> differences;
  const auto note = [&](const std::string& what, const auto& was, const auto& is) {
    differences.push_back(fmt::format("{} was {}, is {}", what, was, is));
  };
  const bool mayBeMore = IsPaidOffSince(earlier);
  const auto compare = [&](const std::string& what, int was, int is) {
    // After a payoff just a loss is noted, for how much came in is not known here. Coins going
    // from 100 to 120 then pass in silence, from 100 to 90 they do not.
    if (mayBeMore ? is < was : is != was) note(what, was, is);
  };
  compare("coins", earlier.coins, coins);
  int bought = 0;
  for (const auto& [transaction, amount] : PurchasesSince(earlier)) bought += amount;
  // What the store brought belongs to the expected sum: 20 gems before and 50 bought must now be
  // 70.
  if (!mayHoldLentGems && !earlier.mayHoldLentGems) compare("gems", earlier.gems + bought, gems);
  for (const auto& [transaction, amount] : earlier.purchases) {
    if (!purchases.contains(transaction)) note("purchase " + transaction, "there", "gone");
  }
  if (!mayBeMore && !HasEnergyJustComeBack(earlier, *this)) note("energy", earlier.energy, energy);
  if (standing != earlier.standing) note("his standing", earlier.standing, standing);
  if (envelopes && earlier.envelopes && *envelopes != *earlier.envelopes) {
    note("the envelopes", *earlier.envelopes, *envelopes);
  }
  // Flown points have left both the board and the reward box. Had 12 been waiting and are 5 left,
  // then 7 have flown, and an event that stood at 30 must now stand at 37 or more for the things
  // to be excused.
  const int flown = earlier.PointsNotTaken() - PointsNotTaken();
  // What is left at an event's end counts as if it had been merged.
  const bool isFlownPaid =
      flown > 0 && std::ranges::any_of(eventPoints, [&](const auto& event) {
        const auto was = earlier.eventPoints.find(event.first);
        return was != earlier.eventPoints.end() && event.second >= was->second + flown;
      });
  // The lists are compared whole but only their sizes are told, so the note can show the same
  // number twice when a thing has changed in its slot.
  if (stored != earlier.stored) note("the storage", earlier.stored.size(), stored.size());
  for (const auto& [id, was] : earlier.boards) {
    const auto found = boards.find(id);
    if (found != boards.end()) {
      const Board& is = found->second;
      std::vector<int> box = was.inRewardBox;
      // Paid event items are taken out of the old box first. What remains must still match in its
      // order, unless an event has paid off, when the size alone is compared.
      if (isFlownPaid) {
        std::erase_if(box, [&](int item) { return earlier.eventItems.contains(item); });
      }
      if (mayBeMore ? is.inRewardBox.size() < box.size() : is.inRewardBox != box) {
        note(fmt::format("the reward box of board {}", id), box, is.inRewardBox);
      }
      for (size_t cell = 0; cell < was.cells.size(); ++cell) {
        const Thing& now = is.cells.at(cell);
        // A paid thing is treated as if its cell had been empty before. An egg may lie there by
        // now, but another thing is still noted.
        const bool isFlown = isFlownPaid && was.cells[cell].eventPoints > 0;
        const Thing before = isFlown ? Thing() : was.cells[cell];
        if (now == before || IsTheWorkOfTime(before, now, eggs)) continue;
        note(fmt::format("cell {} of board {}", cell, id), before.id, now.id);
      }
    } else if (!mayBeMore) {
      note(fmt::format("board {}", id), "there", "gone");
    }
  }
  for (const auto& [board, purse] : eventPurses) {
    const auto was = earlier.eventPurses.find(board);
    if (was == earlier.eventPurses.end() || was->second == purse) continue;
    const auto tell = [](const EventPurse& each) {
      return fmt::format("{} trips, {} sweeps, {} points, level {}", each.trips, each.sweeps,
                         each.points, each.ladder);
    };
    note(fmt::format("the purse of board {}", board), tell(was->second), tell(purse));
  }
  for (const auto& [uid, points] : eventPoints) {
    const auto was = earlier.eventPoints.find(uid);
    if (was == earlier.eventPoints.end()) continue;
    // A gain at least as big as the flown points is accepted. Without flown points the number must
    // not have moved, unless a board event has paid off.
    const bool isPaid = isFlownPaid && was->second + flown <= points;
    if (was->second != points && !mayBeMore && !isPaid) {
      note(fmt::format("the points of event {}", uid), was->second, points);
    }
  }
  for (const std::string& order : earlier.openOrders) {
    const auto deadline = earlier.deadlines.find(order);
    // New orders are not noted; one that has gone needs a deadline at or before the time of this
    // snapshot.
    const bool hasRunOut = deadline != earlier.deadlines.end() && deadline->second <= time;
    if (!openOrders.contains(order) && !hasRunOut) note(order, "open", "gone");
  }
  return differences;
}
