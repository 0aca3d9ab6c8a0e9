#include "app/testing/books/belongings.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>

#include "app/testing/test_game.h"
#include "board/cells/board_grid.h"
#include "board/reward_box/reward_inventory_model.h"
#include "catalog/board_item_settings.h"
#include "config/settings.h"
#include "economy/energy/energy.h"
#include "economy/energy/energy_settings.h"
#include "economy/level/level.h"
#include "economy/wallets/wallets.h"
#include "items/accelerators/source_accelerator_item_model.h"
#include "items/storage/storage_inventory_model.h"
#include "items/tools/backpack_item_model.h"
#include "liveops/collection/card_collection_progression.h"
#include "liveops/live_ops_manager_model.h"
#include "orders/kinds/rigged_order_settings.h"
#include "orders/order_manager_model.h"
#include "progress/quest_progress.h"
#include "story/acts/act_manager_model.h"
#include "tutorial/tutorial_manager_data.h"
#include "tutorial/tutorial_manager_model.h"

namespace {

using Thing = Belongings::Thing;

Thing ThingOf(const PersistentBoardItemData& item) {
  Thing thing = {.id = item.id,
                 .isBubble = item.bubbleItemData.IsThere(),
                 .isInCobweb = item.lockedItemData.isLocked,
                 .isUnlockedLuggage = item.currentChestState > ChestState::Closed};
  for (const PersistentBoardItemData& inside : ContentsOf(item)) {
    thing.contents.push_back(inside.id);
  }
  return thing;
}

void LookAtTheBoard(TestGame& game, Belongings& has) {
  for (const BoardEntryModel& cell : game.Get<BoardGrid>()) {
    const BoardItemModel* item = cell.Item();
    has.cells.push_back(item ? ThingOf(item->PersistentData()) : Thing());
    if (!item) continue;
    has.cells.back().isPlayingMusic = IsActiveAccelerator(*item);
    if (!item->IsAutoSource()) continue;
    for (const auto& egg : item->Settings().autoSource->droppableItems) has.eggs.insert(egg.dropId);
  }
}

void LookIntoThePurse(TestGame& game, Belongings& has) {
  auto& wallets = game.Get<IWalletsProvider>();
  has.coins = wallets.GetActiveSoftCurrencyWallet().Current();
  has.gems = wallets.CurrentHC();
  has.mayHoldLentGems = game.Get<TutorialManagerModel>().CurrentSubStep() ||
                        game.Get<TutorialManagerData>().subStep > 0;
  const auto& energy = game.Get<IEnergyModel>();
  has.energy = energy.CurrentEnergy();
  has.mostEnergy = energy.MaxEnergy();
  has.secondsPerEnergy = energy.Settings()->maxRechargeTimer;
  has.nextEnergy = has.time + energy.RechargeTimeLeft();
}

std::map<std::string, int> StandingIn(TestGame& game) {
  std::map<std::string, int> standing = {
      {"level", game.Get<ILevelModel>().Level()},
      {"experience", game.Get<ILevelModel>().Experience()},
      {"quests", game.Get<IQuestProgress>().CompletedQuestCount()},
      {"orders", game.Get<IOrderManagerModel>().CompletedOrderCount()},
      {"slots", game.Get<IStorageInventoryModel>().EnabledSlotsAmount()}};
  const auto& acts = game.Get<IActManagerModel>();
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
  const bool mayBeEmpty = was.id == 0 || was.isPlayingMusic;
  return mayBeEmpty && (is.id == 0 || eggs.contains(is.id));
}

bool HasEnergyJustComeBack(const Belongings& earlier, const Belongings& now) {
  if (now.energy <= earlier.energy) return now.energy == earlier.energy;
  const double periods = (now.time - earlier.nextEnergy).TotalSeconds() / now.secondsPerEnergy;
  return now.energy <= now.mostEnergy && now.energy - earlier.energy <= periods + 1;
}

}  // namespace

std::string NameOfGood(int good) {
  if (good == kCoins) return "coins";
  if (good == kGems) return "gems";
  return good == kEnergy ? "energy" : fmt::format("item {}", good);
}

std::string NameOfOrder(const OrderData& order) {
  const int64_t milliseconds = order.createdAt.Ticks() / TimeSpan::kTicksPerMillisecond;
  return fmt::format("order {} of {}", order.id, milliseconds);
}

void Belongings::Thing::CountInto(Goods& goods, int times) const {
  if (id != 0 && !isBubble) goods[id] += times;
  for (const int inside : contents) goods[inside] += times;
}

Belongings Belongings::Of(TestGame& game) {
  Belongings has = {.time = game.clock.UtcNow(),
                    .standing = StandingIn(game),
                    .inRewardBox = game.Get<RewardInventoryModel>().Items()};
  LookIntoThePurse(game, has);
  LookAtTheBoard(game, has);
  for (const auto& item : game.Get<IStorageInventoryModel>().Items()) {
    has.stored.push_back(ThingOf(item));
  }
  has.openOrders = OpenOrdersIn(game);
  for (const LiveOpsModel* event : game.Get<LiveOpsManagerModel>().RunningLiveOps()) {
    has.eventPoints[event->Uid()] = event->CurrentPoints();
    auto* collection = dynamic_cast<LiveOpsCardCollectionProgressionModel*>(&event->Progression());
    if (!collection || collection->IsCompleted()) continue;
    has.envelopes = game.Get<RewardInventoryModel>().CardPacks();
    for (const auto& page : collection->Album().Pages()) {
      for (const auto* photo : page->Cards()) has.eventPoints[event->Uid()] += photo->Count();
    }
  }
  return has;
}

Goods Belongings::Count() const {
  Goods goods = {{kCoins, coins}, {kGems, gems}, {kEnergy, energy}};
  for (const Thing& thing : cells) thing.CountInto(goods);
  for (const Thing& thing : stored) thing.CountInto(goods);
  for (const int id : inRewardBox) ++goods[id];
  return goods;
}

std::vector<std::string> Belongings::DifferencesFrom(const Belongings& earlier) const {
  std::vector<std::string> differences;
  const auto note = [&](const std::string& what, const auto& was, const auto& is) {
    differences.push_back(fmt::format("{} was {}, is {}", what, was, is));
  };
  if (coins != earlier.coins) note("coins", earlier.coins, coins);
  const bool areGemsHis = !mayHoldLentGems && !earlier.mayHoldLentGems;
  if (areGemsHis && gems != earlier.gems) note("gems", earlier.gems, gems);
  if (!HasEnergyJustComeBack(earlier, *this)) note("energy", earlier.energy, energy);
  if (standing != earlier.standing) note("his standing", earlier.standing, standing);
  if (inRewardBox != earlier.inRewardBox) note("the reward box", earlier.inRewardBox, inRewardBox);
  if (envelopes && earlier.envelopes && *envelopes != *earlier.envelopes) {
    note("the envelopes", *earlier.envelopes, *envelopes);
  }
  if (stored != earlier.stored) note("the storage", earlier.stored.size(), stored.size());
  for (size_t cell = 0; cell < cells.size(); ++cell) {
    const Thing &was = earlier.cells.at(cell), &is = cells[cell];
    if (is == was || IsTheWorkOfTime(was, is, eggs)) continue;
    note(fmt::format("cell {}", cell), was.id, is.id);
  }
  for (const auto& [uid, points] : eventPoints) {
    const auto was = earlier.eventPoints.find(uid);
    if (was != earlier.eventPoints.end() && was->second != points) {
      note(fmt::format("the points of event {}", uid), was->second, points);
    }
  }
  for (const std::string& order : earlier.openOrders) {
    if (!openOrders.contains(order)) note(order, "open", "gone");
  }
  return differences;
}
