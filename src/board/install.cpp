/*
 * Registers the board's settings, session objects and map models in their scopes, and says what
 * each model has to do as the player goes from one board to another. The map installers share one
 * BoardSteps: a step names a model and a BoardStage, and its function gets that model and the
 * BoardVisit. Models that have to be started are also listed in Starts. BoardDoor hands the
 * installers out as one Feature and runs none of them itself.
 */
#include "config/add_settings.h"

#include <memory>

#include "base/feature.h"
#include "base/starts.h"
#include "board/active_board.h"
#include "board/board_change_model.h"
#include "board/board_context_data_provider.h"
#include "board/board_haptics.h"
#include "board/board_model.h"
#include "board/board_slot_analytics_manager.h"
#include "board/board_visuals.h"
#include "board/cells/board_item_generator.h"
#include "board/cells/board_loader.h"
#include "board/cells/cached_items.h"
#include "board/cells/empty_entry_finder.h"
#include "board/cells/first_board_settings.h"
#include "board/changes/board_change_notifier_model.h"
#include "board/changes/board_entry_indexer.h"
#include "board/discovery/item_discovery_model.h"
#include "board/discovery/item_progression_model.h"
#include "board/event_boards/board_event_region_model.h"
#include "board/event_boards/board_event_visuals_manager_model.h"
#include "board/event_boards/board_scrolling_manager_model.h"
#include "board/event_boards/locked_region_manager_model.h"
#include "board/event_boards/resource_manager_model.h"
#include "board/flights/board_flights.h"
#include "board/flights/board_item_move_instances_manager.h"
#include "board/flights/collectible_item_move_model.h"
#include "board/flights/screen_flights.h"
#include "board/input/board_item_click_manager.h"
#include "board/input/confirmations.h"
#include "board/input/input_model.h"
#include "board/input/item_drag_model.h"
#include "board/input/item_selection_model.h"
#include "board/moves/board_item_movement_manager_model.h"
#include "board/moves/merge_analytics_data.h"
#include "board/moves/merge_reward_manager_model.h"
#include "board/moves/merge_validator.h"
#include "board/moves/mergeable_item_manager_model.h"
#include "board/moves/soft_currency_drop_state_manager.h"
#include "board/sale/item_sale_manager_model.h"
#include "board/sale/item_sale_settings.h"
#include "board/sale/sale_rules.h"
#include "catalog/board_item_settings_provider.h"
#include "economy/unlocks/feature_unlocks.h"
#include "persistence/analytics_data.h"
#include "persistence/game_context_data.h"
#include "toolkit/ids.h"
#include "toolkit/resources_database.h"

namespace {

// These go into the services scope, apart from the session and the map, whose installers add none.
void InstallBoardSettings(Scope& services) {
  AddSettings<RemoteBoardConfigSettings>(services);
  AddSettings<RemoteFirstBoardCatalogSettings>(services);
  AddSettings<RemoteItemSalePriceSettings>(services);
  AddSettings<RemoteSalePriceCatalogSettings>(services);
  AddSettings<RemoteSoftCurrencyDropSettings>(services);
}

void InstallBoardSession(Scope& session) {
  session.Add<ActiveBoardChangeNotifier>();
  session.Add<BoardVisualsProvider>();
  session.Add<FirstBoardSettingsProvider>();
  // Registers the notifier's Dispose with Starts, through Ended. The notifier is looked up in the
  // scope that is handed in, so nothing is captured here.
  session.Get<Starts>().Add<Ended<ActiveBoardChangeNotifier>>(
      [](Scope& scope) { scope.Get<ActiveBoardChangeNotifier>().Dispose(); });
}

// Adds what the cells are made of and the steps that bring them from one board to the next. The
// steps read visit.data at Load, so the visit must carry its data, and the boardData in it, by
// then.
void InstallBoardCells(Scope& map, BoardSteps& steps) {
  map.Add<BoardContextDataProvider>();
  map.Add<BoardGrid>();
  map.Add<BoardItemGenerator>();
  map.Add<BoardLoader>();
  map.Add<CachedItems>();
  map.Add<EmptyEntryFinder>();
  map.Add<ItemKinds>();
  map.Add<ItemRules>();
  map.Add<BoardActions>();
  map.Add<BoardChangeNotifierModel>().As<IBoardChangeNotifierModel>();
  map.Add<BoardEntryIndexer>();

  // Generic, because the two providers below need no common base: a SwitchSettings that takes the
  // board id is enough.
  const auto switchSettings = [](auto& provider, const BoardVisit& visit) {
    provider.SwitchSettings(visit.boardId);
  };
  steps.Add<IBoardItemSettingsProvider>(BoardStage::Choose, switchSettings);
  // This provider lives in the session scope, so the same object is switched at each visit and not
  // made anew with the map.
  steps.Add<FirstBoardSettingsProvider>(BoardStage::Choose, switchSettings);
  // The features follow the board: the main one gets kMainBoardFeatures, and any other id
  // kAlternateBoardFeatures.
  steps.Add<IFeatureUnlockModel>(BoardStage::Choose, [](auto& unlocks, const BoardVisit& visit) {
    unlocks.UpdateBoardConfig(IsMainBoard(visit.boardId) ? kMainBoardFeatures
                                                         : kAlternateBoardFeatures);
  });
  steps.Add<BoardChangeNotifierModel>(BoardStage::Leave,
                                      [](auto& changes, auto&) { changes.Clear(); });
  steps.Add<BoardActions>(BoardStage::Load,
                          [](auto& actions, auto&) { actions.HoldingsChanged(); });
  // Both pointers are followed without a check, so a visit without boardData must not reach this
  // stage.
  steps.Add<CachedItems>(BoardStage::Load, [](auto& cached, const BoardVisit& visit) {
    cached.HandOver(*visit.data->boardData);
  });
}

// Adds the models between the pointer and the board. Drags and the selection refer to cells, so
// both get steps that let go of them when the board changes.
void InstallBoardInput(Scope& map, BoardSteps& steps) {
  map.Add<BoardHaptics>();
  map.Add<BoardInputManagerModel>();
  map.Add<BoardItemClickManager>();
  map.Add<HourglassConfirmationModel>();
  map.Add<InputModel>();
  map.Add<ItemDragModel>();
  map.Add<ItemSelectionModel>();
  map.Add<MirrorConfirmationModel>();
  // Adding InputModel to the scope does not list it here; without this line Starts would not know
  // of it.
  map.Get<Starts>().Add<InputModel>();

  // FinishAll and not FinishDragInstance, since items that are still landing have to end as well.
  // With no drags left it does nothing, so running it at both stages does no harm.
  for (const BoardStage stage : {BoardStage::Leave, BoardStage::Close}) {
    steps.Add<ItemDragModel>(stage, [](auto& drag, auto&) { drag.FinishAll(); });
  }
  // Raises OnEntrySelected with no cell, even when nothing was selected, so listeners hear of each
  // load.
  steps.Add<ItemSelectionModel>(BoardStage::Load,
                                [](auto& selection, auto&) { selection.ClearSelection(); });
}

// Takes no BoardSteps: none of these models is given a step for a change of board here.
void InstallBoardMoves(Scope& map) {
  // Called for its effect alone; the result is not used here.
  map.Get<AnalyticsData>().mergeAnalyticsData.OrNew();
  map.Add<BoardItemMovementManagerModel>();
  map.Add<MergeableItemManagerModel>();
  map.Add<MergeRewardManagerModel>();
  map.Add<MergeValidator>();
  map.Add<SoftCurrencyDropStateManager>();
  map.Get<Starts>().Add<SoftCurrencyDropStateManager>();
}

void InstallBoardFlights(Scope& map, BoardSteps& steps) {
  map.Add<BoardEventItemMoveModel>();
  map.Add<BoardFlights>();
  map.Add<BoardItemMoveInstancesManager>();
  map.Add<CollectibleItemMoveModel>();
  map.Add<QuestDetailsItemMoveModel>();
  map.Add<RestorationItemMoveModel>();
  map.Add<ZidezadePassMedalItemMoveModel>();

  // Takes the base class, so one function serves both flight models below.
  const auto clear = [](ItemMoveModel& flights, auto&) { flights.ClearActiveInstances(); };
  steps.Add<BoardFlights>(BoardStage::Leave, clear);
  steps.Add<BoardEventItemMoveModel>(BoardStage::Leave, clear);
  // Flights are switched on at Open and off at Close, so these two steps have to stay a pair.
  steps.Add<BoardFlights>(BoardStage::Open, [](auto& flights, auto&) { flights.SetEnabled(true); });
  steps.Add<BoardFlights>(BoardStage::Close,
                          [](auto& flights, auto&) { flights.SetEnabled(false); });
}

// Adds the sale of items. Its step at Close reaches into the selection as well, which ties it to
// InstallBoardInput, where ItemSelectionModel is added.
void InstallItemSale(Scope& map, BoardSteps& steps) {
  map.Add<ItemSaleManagerModel>();
  map.Add<SaleRules>();

  steps.Add<ItemSaleManagerModel>(BoardStage::Load, [](auto& sale, auto&) { sale.Initialize(); });
  // The selection is dropped only while a sale can still be undone; otherwise it is left to the
  // step at Load. The map is captured by reference and asked when the step runs, so it must
  // outlive the steps.
  steps.Add<ItemSaleManagerModel>(BoardStage::Close, [&map](auto& sale, auto&) {
    if (sale.CanUndoSale()) map.Get<ItemSelectionModel>().ClearSelection();
  });
}

void InstallItemDiscovery(Scope& map, BoardSteps& steps) {
  // Others ask for IItemDiscoveryTracker, while the steps below need the concrete type for
  // UpdateData and InitializeBoard.
  map.Add<ItemDiscoveryModel>().As<IItemDiscoveryTracker>();
  map.Add<ItemProgressionModel>();

  // Points the model at the discovery data of the visited board. InitializeBoard has its own step
  // at Enter, apart from this one.
  steps.Add<ItemDiscoveryModel>(BoardStage::Attach, [](auto& discovery, const BoardVisit& visit) {
    discovery.UpdateData(visit.data->itemDiscoveryData.OrNew());
  });
  steps.Add<ItemDiscoveryModel>(BoardStage::Enter,
                                [](auto& discovery, auto&) { discovery.InitializeBoard(); });
}

void InstallEventBoards(Scope& map, BoardSteps& steps) {
  map.Add<BoardEventRegionModel>();
  map.Add<BoardEventVisualsManagerModel>();
  map.Add<LiveOpsBoardScrollingManagerModel>();
  map.Add<LockedRegionManagerModel>();
  map.Add<ResourceManagerModel>();

  // Shared by the two managers below, which both take the board id through ChangeBoard. The
  // visuals call it Initialize and so need a step of their own.
  const auto changeBoard = [](auto& manager, const BoardVisit& visit) {
    manager.ChangeBoard(visit.boardId);
  };
  steps.Add<BoardEventVisualsManagerModel>(
      BoardStage::Load,
      [](auto& visuals, const BoardVisit& visit) { visuals.Initialize(visit.boardId); });
  steps.Add<ResourceManagerModel>(BoardStage::Load, changeBoard);
  steps.Add<LiveOpsBoardScrollingManagerModel>(BoardStage::Load, changeBoard);
}

void InstallBoardModels(Scope& map) {
  // Made by a function, because BoardSteps gets the scope itself, from which its steps take their
  // models.
  map.AddMadeBy<BoardSteps>([](Scope& scope) { return std::make_unique<BoardSteps>(scope); });
  map.Add<BoardModel>().As<IBoardModel>();
  map.Add<BoardChangeModel>().As<IBoardChangeModel>();
  map.Add<BoardSlotAnalyticsManager>();
  map.Get<Starts>().Add<BoardChangeModel>();
  map.Get<Starts>().Add<BoardSlotAnalyticsManager>();

  // Has to follow the AddMadeBy above. The installers below all add to this one object, so it is
  // fetched once and passed on.
  BoardSteps& steps = map.Get<BoardSteps>();
  InstallBoardCells(map, steps);
  InstallBoardInput(map, steps);
  InstallBoardMoves(map);
  InstallBoardFlights(map, steps);
  InstallItemSale(map, steps);
  InstallItemDiscovery(map, steps);
  InstallEventBoards(map, steps);
}

}  // namespace

// The only way to the installers, which are hidden in the unnamed namespace. The fields are
// pointers to functions, so nothing is registered until the owner of a scope calls them.
Feature BoardDoor() {
  return {.application = AddDatabase<MainBoardVisualsDatabase>,
          .services = InstallBoardSettings,
          .session = InstallBoardSession,
          .mapModels = InstallBoardModels};
}
