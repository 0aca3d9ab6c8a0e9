/*
 * Assembles a whole board in one scope and lets a test play it without a screen. The constructor
 * registers the ground services and the settings, then the feature doors add their models on top.
 * Start() ties pointer, cells and models together and opens the board, so the pointer exists only
 * from then on. After that the helpers change cells through the board's own models and announce
 * each change, so that listeners react as they do in play. Frames() moves the clock, and the
 * scripted pointer calls it after each of its steps.
 */
#include "board/testing/test_board.h"

#include <algorithm>
#include <utility>

#include "base/starts.h"
#include "board/board_change_model.h"
#include "board/board_visuals.h"
#include "board/input/input_model.h"
#include "board/moves/soft_currency_drop_state_manager.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board/reward_box/reward_inventory_settings.h"
#include "board/reward_box/reward_placer.h"
#include "board/sale/item_sale_settings.h"
#include "catalog/board_item_info_manager.h"
#include "economy/collect_announcer.h"
#include "ui/special_effects_config_settings.h"

Feature BoardDoor();
Feature RewardBoxDoor();

// The listener writes to errors, which is declared before it and so exists already. It is itself
// declared before map, so it outlives the models and still hears errors logged while they are torn
// down.
TestBoard::TestBoard(BoardSave from)
    : purse(std::move(from.purse)), save(std::move(from.map)), log_([this](const LogEntry& entry) {
        if (entry.level >= LogLevel::Error) errors.push_back(entry.text);
      }) {
  AddGround();
  AddSettings(BoardConfigSettings());
  // These are 63 blank entries, one for each cell of 9 rows by 7, which leave the board empty
  // until UseFirstLayout() or Put() fills it.
  AddSettings(FirstBoardCatalogSettings{std::vector<FirstItemSettings>(9 * 7)});
  AddBuiltInSettings<ItemSalePriceSettings>("item-sale-price-settings");
  AddBuiltInSettings<ItemSaleCatalogSettings>("item-sale-catalog-settings");
  AddBuiltInSettings<RewardInventorySettings>("reward-inventory-settings");
  AddBuiltInSettings<SoftCurrencyDropSettings>("soft-currency-drop-settings");
  AddBuiltInSettings<SpecialEffectsConfigSettings>("special-effects-config-settings");

  BoardDoor().session(map);
  BoardDoor().mapModels(map);
  RewardBoxDoor().mapModels(map);
}

TestBoard::~TestBoard() = default;

void TestBoard::AddGround() {
  map.Add<Starts>();
  map.AddExisting(save);
  map.AddExisting<ICoroutineRunner>(purse.runner);
  map.AddExisting<IDateTimeProvider>(purse.clock);
  map.Add<TimeProvider>().As<ITimeProvider>().WithExisting(purse.frames);
  map.AddExisting<IRandomProvider>(random);
  map.AddExisting<IAnalyticsManager>(purse.analytics);
  map.AddExisting(purse.analyticsData);
  map.AddExisting<ISoundEffectsModel>(sounds);
  map.Add<HapticsManagerModel>().As<IHapticsManagerModel>().WithExisting<IHapticsDevice>(
      hapticsDevice);

  map.AddExisting<IBoardItemSettingsProvider>(purse.catalog.provider);
  map.Add<BoardItemInfoManager>();
  map.AddMadeBy<MainBoardVisualsDatabase>([] {
    return std::make_unique<MainBoardVisualsDatabase>(
        LoadDatabase<MainBoardVisualsDatabase>(Resources({"assets"})));
  });

  map.AddExisting<IOrderNeeds>(orders);
  map.AddExisting<IQuestProgress>(purse.quests);
  map.AddExisting<ITutorialStepStateProvider>(purse.lessons);
  map.AddExisting<IWalletsProvider>(purse.wallets);
  map.AddExisting<IEnergyModel>(purse.energy);
  map.AddExisting<IFeatureUnlockModel>(purse.unlocks);
  map.AddExisting<IRewardManagerModel>(purse.rewards);
  map.AddExisting<ISuperChargeModel>(purse.superCharge);
  map.Add<CollectAnnouncer>();
}

// Replaces the value inside the settings object that the constructor has registered, so nothing is
// added to the scope twice.
void TestBoard::UseFirstLayout() {
  Settings<FirstBoardCatalogSettings>().Set(
      BuiltInSettings<FirstBoardCatalogSettings>("Remote/first-board-settings"));
}

void TestBoard::AddEventBoard(int boardId, Vec2Int size, FirstBoardCatalogSettings layout,
                              const BoardItemsCatalogSettings& items) {
  // The size is {rows, columns}, so {2, 5} gives 10 entries and below a width of 5 and a height of
  // 2. A shorter layout is padded with blank cells, and a longer one is cut.
  layout.items.resize(size.x * size.y);
  purse.catalog.provider.SubscribeBoardSettings(boardId, items);
  Get<FirstBoardSettingsProvider>().SubscribeBoardSettings(boardId, std::move(layout));
  Get<BoardVisualsProvider>().AddEventBoard(
      boardId, {{.slotCountWidth = size.y, .slotCountHeight = size.x, .isAlternativeBoard = true}});
}

void TestBoard::Start() {
  auto& board = Get<IBoardModel>();
  Get<RewardInventoryModel>().SetPlacer(Get<RewardPlacer>());
  pointer_ = std::make_unique<ScriptedPointer>(Get<BoardGrid>(), [this] { Frames(); });
  // Subscribed before Initialize(), so that a change raised while the first board loads is not
  // missed. Each later switch of boards places the cells again.
  loads_ = Get<IBoardChangeModel>().OnBoardChanged.Subscribe([this] { PlaceCells(); });

  Get<BoardChangeModel>().Initialize();
  Get<InputModel>().SetPointer(*pointer_);
  Get<InputModel>().Initialize();
  Get<SoftCurrencyDropStateManager>().Initialize();
  board.Open();
}

// The braces are evaluated from left to right, so the purse is closed before the map's data is
// written. Going through JSON leaves the result with just what a saved text can carry, and without
// ties to this board.
BoardSave TestBoard::Close(TimeSpan away) {
  return {purse.Close(away), FromJson<GameContextData>(ToJson(save))};
}

void TestBoard::Frames(int count) {
  // The division drops the fraction, and the extra tick makes up for it, so that 60 frames never
  // fall short of a second. With 10,000,000 ticks a second a frame is 166,667 ticks, and 60 of
  // them are 10,000,020.
  constexpr TimeSpan kFrame = TimeSpan::FromTicks(TimeSpan::kTicksPerSecond / 60 + 1);
  for (int i = 0; i < count; ++i) purse.Pass(kFrame);
}

std::vector<int> TestBoard::Ids() {
  std::vector<int> ids;
  for (const BoardEntryModel& entry : Get<BoardGrid>()) ids.push_back(IdAt(entry.Position()));
  return ids;
}

// An empty cell has the id 0, so Count(0) tells how many cells are free.
int TestBoard::Count(int itemId) { return static_cast<int>(std::ranges::count(Ids(), itemId)); }

BoardItemModel& TestBoard::Put(Vec2Int cell, int itemId, LockedItemData lock) {
  BoardItemModel& item = At(cell).SetItem(Get<BoardItemGenerator>().GenerateItem(itemId, lock));
  // Announced after the item is in its cell, because listeners look at the cell to see what has
  // changed.
  Get<BoardActions>().EntryChanged(At(cell));
  return item;
}

void TestBoard::Clear(Vec2Int cell) {
  At(cell).ClearItem();
  // The cell is empty already when the listeners hear of it.
  Get<BoardActions>().BoardEntriesRemoved({&At(cell)});
}

void TestBoard::Fill(int itemId) {
  for (const BoardEntryModel& entry : Get<BoardGrid>()) {
    if (!entry.HasItem()) Put(entry.Position(), itemId);
  }
}

void TestBoard::PlaceCells() {
  for (BoardEntryModel& entry : Get<BoardGrid>()) {
    // Each cell gets a function for its place, with its position copied in because the function
    // outlives the loop. Cell {2, 3} has its middle at 3.5 * 142 = 497 across and 2.5 * 142 = 355
    // down. The pointer's Read() converts the same place back to the screen, so the two must stay
    // in step.
    entry.Initialize(
        [cell = entry.Position()] { return ScreenToFlight(ScriptedPointer::MiddleOf(cell)); });
  }
  Get<IBoardModel>().SetBoardMeasurements();
}
