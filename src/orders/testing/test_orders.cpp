/*
 * Sets up a board with the real order models for tests, on the built-in settings and a test purse.
 * The constructor maps everything onto the given save; StartBoard() then makes the board usable,
 * and Start() also starts the order manager. What should shape the first orders, such as
 * SkipScript(), items or quests, comes before Start(). The play writes into board.save, so a
 * closed board can be opened again from it.
 */
#include "orders/testing/test_orders.h"

#include "base/starts.h"
#include "catalog/characters/character_reactions_database.h"
#include "catalog/characters/characters_database.h"
#include "economy/smart_rewards/reward_resolver.h"
#include "economy/smart_rewards/smart_connector_model.h"
#include "items/extra_points.h"
#include "items/families/family_info_manager.h"
#include "items/storage/storage_inventory_data.h"
#include "items/storage/storage_inventory_model.h"
#include "items/storage/storage_settings.h"
#include "orders/choice/order_difficulty_scaler_settings.h"
#include "orders/choice/order_item_selection_rule.h"
#include "orders/choice/order_item_selector_settings.h"
#include "orders/kinds/convenient_order_settings.h"
#include "orders/kinds/order_portrait_view_settings.h"
#include "orders/kinds/order_price_settings.h"
#include "orders/kinds/rigged_order_settings.h"
#include "orders/special/special_order_settings.h"
#include "orders/supply/order_config_settings.h"
#include "quests/completed_quest_tracker.h"
#include "ui/hud_button_model.h"

Feature OrdersDoor();
Feature RemovalDoor();

TestOrders::TestOrders(BoardSave from) : board(std::move(from)) {
  AddSettings();
  AddNeighbours();
  // The IOrderNeeds that is already mapped has to go before the order models are mapped.
  board.map.Remove<IOrderNeeds>();
  OrdersDoor().mapModels(board.map);
  // Completed quests are kept twice, in the tracker and in the purse. A save brings back the
  // tracker's count alone, so the purse is brought level here.
  board.purse.quests.CompleteUpTo(Get<CompletedQuestTracker>().CompletedQuestCount());
}

void TestOrders::SkipScript() {
  for (const auto& group : board.Settings<RiggedOrderCollectionSettings>().Value()->groups) {
    for (const OrderSettings& order : group.orders) {
      OrderData delivered;
      // Id and type are enough to mark a script order as delivered; items and price stay unset.
      delivered.id = order.id;
      delivered.orderType = OrderType::RiggedOrder;
      Saved().completedOrders[OrderType::RiggedOrder].emplace_back(delivered);
    }
  }
}

void TestOrders::StartBoard() {
  // A second call does nothing, so a test can start the board, put items on it and then call
  // Start().
  if (!std::exchange(isBoardStarted_, true)) board.Start();
}

void TestOrders::Start() {
  StartBoard();
  // Asked for only so that it exists before the order manager starts; the result is not needed.
  Get<IBoardItemFamilyInfoManager>();
  (*Get<Starts>().Find(KeyOf<IOrderManagerModel>()))(board.map);
}

std::vector<int> TestOrders::ShownIds() {
  std::vector<int> ids;
  for (const OrderPtr& order : Shown()) ids.push_back(order->Id());
  return ids;
}

Vec2Int TestOrders::Give(int itemId) {
  for (const BoardEntryModel& cell : Get<BoardGrid>()) {
    // Takes the first free cell in the grid's order, so an item is never replaced.
    if (cell.HasItem()) continue;
    board.Put(cell.Position(), itemId);
    return cell.Position();
  }
  throw InvalidOperationError("the board is full");
}

void TestOrders::GiveWhatIsMissing(const IOrderModel& order) {
  for (const auto& [itemId, count] : order.MissingItems()) {
    for (int i = 0; i < count; ++i) Give(itemId);
  }
}

bool TestOrders::Deliver(const IOrderModel& order) {
  // The items stay on the board if the order is then refused.
  GiveWhatIsMissing(order);
  return Manager().CompleteOrder(order);
}

void TestOrders::CompleteQuests(int count) {
  auto& completed = Get<CompletedQuestTracker>();
  while (completed.CompletedQuestCount() < count) {
    // Quests are numbered from 1 without gaps: with 24 done, a count of 25 completes quest 25
    // alone. A count already reached completes none.
    completed.CompleteQuest(completed.CompletedQuestCount() + 1);
  }
  board.purse.quests.CompleteUpTo(count);
}

void TestOrders::OfferQuest(int coins) {
  const QuestSettings quest = {.objectives = {{CurrencyType::Soft, coins}}};
  quests_.active = std::make_shared<QuestModel>(quest, board.purse.wallets);
}

void TestOrders::AddSettings() {
  // Built-in values, not made-up ones: the prices, periods and slots that the tests expect change
  // with them. A test that needs others uses Edit().
  board.AddBuiltInSettings<OrderConfigSettings>("order-config-settings");
  board.AddBuiltInSettings<RiggedOrderCollectionSettings>("rigged-order-settings");
  board.AddBuiltInSettings<SpecialOrderCollectionSettings>("special-order-settings");
  board.AddBuiltInSettings<ConvenientOrderCollectionSettings>("convenient-order-settings");
  board.AddBuiltInSettings<OrderItemSelectorSettings>("order-item-selector-settings");
  board.AddBuiltInSettings<OrderDifficultyScalerSettings>("order-difficulty-scaler-settings");
  board.AddBuiltInSettings<OrderItemPriceSettings>("order-item-price-settings");
  board.AddBuiltInSettings<OrderItemPriceReduceSettings>("order-item-price-reduce-settings");
  board.AddBuiltInSettings<OrderPortraitViewSettings>("order-portrait-view-settings");
  board.AddBuiltInSettings<InventoryEntryPurchaseCatalogSettings>(
      "inventory-entry-purchase-catalog-settings");
  board.AddBuiltInSettings<SortingInventorySettings>("sorting-inventory-settings");
  board.AddBuiltInSettings<LiveOpsSmartRewardConsumerSettings>(
      "live-ops-smart-reward-consumer-settings");
}

void TestOrders::AddNeighbours() {
  Scope& map = board.map;
  TestPurse& purse = board.purse;
  map.AddMadeBy<Resources>([] { return std::make_unique<Resources>(Resources({"assets"})); });
  AddDatabase<OrderItemSelectionRuleTransformationCurveDatabase>(map);
  AddDatabase<CharactersDatabase::Table>(map);
  AddDatabase<CharacterReactionsDatabase::Table>(map);
  map.Add<CharactersDatabase>();
  map.Add<CharacterReactionsDatabase>();

  // The purse's own objects, not copies, so a test sees the coins that the orders pay.
  map.AddExisting<ISettings<EnergySettings>>(purse.energySettings);
  map.AddExisting<ILevelModel>(purse.level);
  map.AddExisting<IFeatureSegmenterModel>(purse.segmenter);
  map.AddExisting<IAnalytics>(purse.counters);
  map.AddExisting<IPlaytimeAnalyticsModel>(purse.playtime);
  map.AddExisting<IAdEventTracker>(purse.ads);
  map.AddExisting<ICurrencySpentAnalytics>(purse.spending);

  map.AddExisting<IQuestManagerModel>(quests_);
  // OrNew() creates the part in the save if it has none. The tracker works on it directly, so its
  // progress is in the save when the board closes.
  map.Add<CompletedQuestTracker>().WithExisting(board.save.questData.OrNew());

  map.Add<LiveOpsRewardTrackSmartConnectorModel>();
  map.Add<LiveOpsRewardResolver>();
  map.Add<ExtraPointCallbackProvider>();
  map.Add<OpenStorageInventoryModel>();
  map.Add<StorageInventoryModel>().As<IStorageInventoryModel>().WithExisting(
      board.save.storageInventoryData.OrNew());
  map.Add<BoardItemFamilyInfoManager>().As<IBoardItemFamilyInfoManager>();
  RemovalDoor().mapModels(map);
}
