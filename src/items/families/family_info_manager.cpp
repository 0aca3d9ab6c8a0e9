/*
 * Answers what families cost and are worth from two caches with different lives. The census is
 * dropped at each change of holdings or orders and taken again by the next question; the family
 * models last until the catalog changes, since they read their numbers through Census. Families
 * builds on Census, which builds on CountHoldings. Open orders are gathered from events, so only
 * those raised after construction are known.
 */
#include "items/families/family_info_manager.h"

#include <algorithm>
#include <utility>

#include "base/log.h"
#include "board/cells/board_grid.h"
#include "board/changes/board_actions.h"
#include "board/reward_box/reward_inventory_model.h"
#include "catalog/board_item_settings_provider.h"
#include "items/families/drop_family.h"
#include "items/storage/storage_inventory_model.h"
#include "items/tools/backpack_item_model.h"
#include "progress/order_needs.h"

BoardItemFamilyInfoManager::BoardItemFamilyInfoManager(const IBoardItemSettingsProvider& catalog,
                                                       const BoardGrid& grid,
                                                       const BoardActions& actions,
                                                       const IStorageInventoryModel& storage,
                                                       const RewardInventoryModel& rewardBox,
                                                       const IOrderNeeds& orders)
    : catalog_(catalog), grid_(grid), storage_(storage), rewardBox_(rewardBox) {
  // A catalog change drops the models too, as kinds and sources may differ; the other events below
  // only drop the count.
  subscriptions_ += catalog.OnUpdate.Subscribe([this] { Rebuild(); });
  subscriptions_ += catalog.OnSettingsSwitched.Subscribe([this](int) { Rebuild(); });
  for (const Event<>* change :
       {&actions.OnHoldingsChanged, &storage.OnItemsChanged, &rewardBox.OnInventoryChanged}) {
    subscriptions_ += change->Subscribe([this] { ForgetCount(); });
  }
  subscriptions_ += orders.OnOrderActivated.Subscribe([this](const std::vector<int>& order) {
    openOrders_.push_back(order);
    ForgetCount();
  });
  subscriptions_ +=
      orders.OnOrderDeactivated.Subscribe([this](const std::vector<int>& order) { Settle(order); });
}

const IDropItemFamilyInfoModel* BoardItemFamilyInfoManager::GetFamilyInfoModel(
    int categoryId) const {
  if (const auto* family = Families().Find(categoryId)) return family->get();
  // Only an id without any family is logged. A known family of another kind gives null in silence,
  // and so does one whose generators were not found, which MakeDropFamily has reported.
  if (!Census().Contains(categoryId)) {
    LogError("Could not find BoardItemFamilyInfoModel for item family with id: {}.", categoryId);
  }
  return nullptr;
}

int BoardItemFamilyInfoManager::GetAccumulatedValue(int categoryId) const {
  const ItemFamily* family = Census().Find(categoryId);
  return family ? family->collectedValue : 0;
}

std::vector<int> BoardItemFamilyInfoManager::GetAvailableItemsForOrders() const {
  std::vector<int> ids;
  // The outer loop sets the order: primary families first, then the other kinds.
  for (const auto& [familyId, family] : Families()) {
    for (const auto& [id, item] : catalog_.Items()) {
      if (item->CategoryId() == familyId && IsOrderItem(item->itemType)) ids.push_back(id);
    }
  }
  return ids;
}

static void LogRates(int familyId, const GeneratorRates& rates) {
  // The negated test also passes over a rate that is no number.
  if (!(rates.PrimaryDropAveragePotentialPerTap() > 0)) return;
  LogInfo("{}", familyId);
  LogInfo("DropAverageTimeCost: {}", rates.DropAverageTimeCost());
  LogInfo("PrimaryDropAveragePotentialPerTap: {}", rates.PrimaryDropAveragePotentialPerTap());
  if (!(rates.SecondaryDropAveragePotentialPerTap() > 0)) return;
  LogInfo("SecondaryDropAveragePotentialPerTap: {}", rates.SecondaryDropAveragePotentialPerTap());
}

static void LogRods(const ItemFamily& rods, const ItemFamily* boats) {
  if (!rods.firstGenerator || !boats) return;
  const SourceItemSettings& rod = *GeneratorPartOf(*rods.firstGenerator);
  LogInfo("{}", rods.Id());
  // Asks for a single tap on a rod; one charge left on a rod in hand brings the missing taps to 0.
  LogInfo("ExpectedUnavailableTimeCost: {}",
          TapsForGenerators(rods, boats->rates, 1) * boats->rates.DropAverageTimeCost());
  LogInfo("PrimaryDropAveragePotentialPerTap: {}", DropPotential(rod, rod.primaryDropCategoryId));
  LogInfo("AccumulatedCharges: {}", rods.firstGeneratorCharges);
}

void BoardItemFamilyInfoManager::LogAllItems() const {
  using enum BoardItemType;
  for (const auto& [id, family] : Census()) {
    if (family.Type() == Source || family.Type() == SpecialSource) LogRates(id, family.rates);
    if (family.Type() == IntermediateSource) {
      LogRods(family, Census().Find(family.top->mainSourceCategoryId));
    }
  }
}

void BoardItemFamilyInfoManager::Rebuild() {
  // Pointers handed out by GetFamilyInfoModel end here.
  families_.reset();
  openOrders_.clear();
  ForgetCount();
}

// An order from before the last rebuild was never owed.
void BoardItemFamilyInfoManager::Settle(const std::vector<int>& order) {
  // Finds a list with the same ids in the same order and removes one only, so of two equal orders
  // one stays owed.
  const auto open = std::ranges::find(openOrders_, order);
  if (open != openOrders_.end()) openOrders_.erase(open);
  ForgetCount();
}

const FamilyCensus& BoardItemFamilyInfoManager::Census() const {
  // The reference holds until the next ForgetCount, so it is not to be kept across a change.
  if (!census_) census_ = TakeCensus(catalog_.Items(), CountHoldings());
  return *census_;
}

// Behind a cobweb a drop counts, for one merge frees it; a generator does not.
static bool CountsForItsFamily(const BoardItemModel& item) {
  return !item.IsHidden() && !item.IsBubble() && (!item.IsLocked() || IsDropType(item.ItemType()));
}

static void CountWithContents(const PersistentBoardItemData& item, Holdings& holdings) {
  // A negative charge counts as none, so it cannot eat up the charges of other rods.
  holdings.items.push_back({item.id, std::max(item.manualSource.currentItemCharges, 0)});
  // The container counts first, then each item inside it, however deep.
  for (const PersistentBoardItemData& inside : ContentsOf(item))
    CountWithContents(inside, holdings);
}

Holdings BoardItemFamilyInfoManager::CountHoldings() const {
  Holdings holdings{.inRewardBox = rewardBox_.Items()};
  for (const BoardEntryModel& entry : grid_) {
    const BoardItemModel* item = entry.Item();
    if (item && CountsForItsFamily(*item)) CountWithContents(item->PersistentData(), holdings);
  }
  for (const PersistentBoardItemData& item : storage_.Items()) CountWithContents(item, holdings);
  // Debts are rebuilt from the open orders for each count, so settling an order needs no
  // subtraction.
  for (const std::vector<int>& order : openOrders_) {
    holdings.owed.insert(holdings.owed.end(), order.begin(), order.end());
  }
  return holdings;
}

const BoardItemFamilyInfoManager::DropFamilies& BoardItemFamilyInfoManager::Families() const {
  if (families_) return *families_;
  families_.emplace();
  const CensusSource census = [this]() -> const FamilyCensus& { return Census(); };
  using enum BoardItemType;
  for (const auto kind : {PrimaryDrop, SecondaryDrop, AutoDrop, IntermediateDrop, SpecialDrop}) {
    // MakeDropFamily asks for the census while this loop walks it; it gets the same one, as
    // nothing here drops the count.
    for (const auto& [id, family] : Census()) {
      if (family.Type() != kind) continue;
      if (auto model = MakeDropFamily(id, census)) families_->Add(id, std::move(model));
    }
  }
  return *families_;
}
