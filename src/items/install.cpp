/*
 * Registers what the items need: settings in the services scope, then models, their saved records
 * and their board steps in the map scope. ItemsDoor hands out one installer for each scope.
 * InstallItemModels reads the save once, goes through the models theme by theme, and ends by
 * telling the board how special items are made and who answers a tap or a drop. Models with
 * lasting progress get their record through WithExisting; those that must act on a board's load or
 * at the start are entered in BoardSteps or Starts.
 */
#include "config/add_settings.h"

#include "base/feature.h"
#include "base/starts.h"
#include "board/board_steps.h"
#include "config/remote_facade.h"
#include "items/accelerators/source_accelerator_item_manager_model.h"
#include "items/accelerators/source_accelerator_settings.h"
#include "items/arrivals/deliverable_source_model.h"
#include "items/arrivals/source_reward_model.h"
#include "items/bubbles/bubble_item_manager_model.h"
#include "items/bubbles/bubble_spawner.h"
#include "items/chests/chest_manager_model.h"
#include "items/chests/chest_speed_up_model.h"
#include "items/cobwebs/cobweb_unlock_model.h"
#include "items/collectibles/collectible_item_manager_model.h"
#include "items/collectibles/infinite_energy.h"
#include "items/collectibles/time_booster_model.h"
#include "items/event_boards/alternative_source.h"
#include "items/event_boards/trading.h"
#include "items/extra_points.h"
#include "items/families/family_info_manager.h"
#include "items/generators/rigged_drops.h"
#include "items/generators/source_item_analytics.h"
#include "items/generators/source_item_drop_injector.h"
#include "items/generators/source_item_manager_model.h"
#include "items/generators/source_item_model.h"
#include "items/generators/source_refresh_model.h"
#include "items/generators/source_refresh_prompt_model.h"
#include "items/item_dropper.h"
#include "items/item_rows.h"
#include "items/obstacles/obstacle_item_manager_model.h"
#include "items/storage/storage_interaction_handler.h"
#include "items/storage/storage_inventory_data.h"
#include "items/storage/storage_inventory_model.h"
#include "items/surprise_box/surprise_box_manager_model.h"
#include "items/surprise_box/surprise_box_settings.h"
#include "items/tools/backpack_item_manager_model.h"
#include "items/tools/backpack_item_model.h"
#include "items/tools/mirror_item_manager_model.h"
#include "items/tools/mirror_item_model.h"
#include "items/tools/scissor_item_manager_model.h"
#include "items/tools/scissor_item_model.h"
#include "items/view/install_views.h"
#include "persistence/analytics_data.h"
#include "persistence/game_context_data.h"
#include "persistence/game_session_data.h"

namespace {

// The text beside a type is a name of its own and need not match it: CobwebUnlockCatalogSettings
// goes by cobwebPriceSettings, and SourceRewardManagerSettings by sourceRewardPopupSettings.
// Renaming a type must therefore leave its text as it is.
void InstallItemSettings(Scope& services) {
  AddSettings<RemoteFacade<BackpackSettings, "backpackSettings">>(services);
  AddSettings<RemoteFacade<BubbleDeleteSettings, "bubbleDeleteSettings">>(services);
  AddSettings<RemoteFacade<BubbleSettings, "bubbleSettings">>(services);
  AddSettings<RemoteFacade<CobwebUnlockCatalogSettings, "cobwebPriceSettings">>(services);
  AddSettings<RemoteFacade<DeliverableSourceCatalogSettings, "deliverableSourceSettings">>(
      services);
  AddSettings<RemoteFacade<InfiniteEnergySettings, "infiniteEnergySettings">>(services);
  AddSettings<
      RemoteFacade<InventoryEntryPurchaseCatalogSettings, "inventoryEntryPurchaseCatalogSettings">>(
      services);
  AddSettings<RemoteFacade<MirrorSettings, "mirrorSettings">>(services);
  AddSettings<RemoteFacade<RiggedItemsCatalogSettings, "riggedItemSettings">>(services);
  AddSettings<RemoteFacade<ScissorSettings, "scissorSettings">>(services);
  AddSettings<RemoteFacade<SortingInventorySettings, "sortingInventorySettings">>(services);
  AddSettings<RemoteFacade<SourceAcceleratorSettings, "sourceAcceleratorSettings">>(services);
  AddSettings<RemoteFacade<SourceRefreshSettings, "sourceRefreshSettings">>(services);
  AddSettings<RemoteFacade<SourceRewardManagerSettings, "sourceRewardPopupSettings">>(services);
  AddSettings<RemoteFacade<SurpriseBoxSettings, "surpriseBoxSettings">>(services);
}

// For managers whose LoadBoard takes no argument; the visit is dropped. One that needs the board's
// id gets its own step, as in InstallItemsOfEvents.
template <class Manager>
void LoadsWithTheBoard(Scope& map) {
  map.Get<BoardSteps>().Add<Manager>(
      BoardStage::Load, [](Manager& manager, const BoardVisit&) { manager.LoadBoard(); });
}

void InstallGenerators(Scope& map, GameContextData& save) {
  map.Add<ItemDropper>();
  // The star expects the record to be in the save already, while OrNew, used for the analytics
  // below, makes one when it is absent.
  map.Add<RiggedItemGenerator>().WithExisting(*save.sourceDropCounterData);
  map.Add<SourceItemAnalyticsModel>().WithExisting(
      map.Get<AnalyticsData>().sourceAnalyticsData.OrNew());
  map.Add<SourceItemDropInjector>();
  // Both names are needed: the item rows show new parts to the concrete manager and send taps to
  // the interface.
  map.Add<SourceItemManagerModel>().As<ISourceItemManagerModel>();
  map.Add<SourceServices>();
  LoadsWithTheBoard<SourceItemManagerModel>(map);

  map.Add<SourceRefreshModel>().As<ISourceRefreshModel>().WithExisting(*save.sourceRefreshData);
  map.Add<SourceRefreshPromptModel>().As<ISourceRefreshPromptModel>();
  // Its step calls ChooseAdSettings instead of LoadBoard, so the choice of ad settings is made
  // when a board loads, not when the model is built.
  map.Get<BoardSteps>().Add<SourceRefreshModel>(
      BoardStage::Load, [](auto& refills, auto&) { refills.ChooseAdSettings(); });

  map.Add<SourceAcceleratorItemManagerModel>().As<ISourceAcceleratorItemManagerModel>();
  LoadsWithTheBoard<SourceAcceleratorItemManagerModel>(map);
}

void InstallGeneratorArrivals(Scope& map) {
  map.Add<DeliverableSourceModel>();
  // This record lives in the session data, apart from the save that the other models here draw on.
  map.Add<SourceRewardModel>().WithExisting(*map.Get<GameSessionData>().sourceRewardData);
  // Both are entered in Starts and have no board step, so a later change of board does not call
  // them through BoardSteps.
  map.Get<Starts>().Add<DeliverableSourceModel>();
  map.Get<Starts>().Add<SourceRewardModel>();
}

void InstallLuggageAndBubbles(Scope& map, GameContextData& save) {
  map.Add<ChestManagerModel>().As<IChestManagerModel>();
  map.Add<ChestSpeedUpModel>().As<IChestSpeedUpModel>();
  LoadsWithTheBoard<ChestManagerModel>(map);

  map.Add<BubbleItemManagerModel>().As<IBubbleItemManagerModel>();
  map.Add<BubbleSpawner>();
  // The bubbles are split in two: this one owns the saved state and is started, while
  // BubbleItemManagerModel has no record here and loads with the board.
  map.Add<BubbleStateManager>().WithExisting(*save.bubbleData);
  map.Get<Starts>().Add<BubbleStateManager>();
  LoadsWithTheBoard<BubbleItemManagerModel>(map);
}

void InstallCollectibles(Scope& map, GameContextData& save) {
  map.Add<CollectibleItemManagerModel>().As<ICollectibleItemManagerModel>();
  map.Add<InfiniteEnergyItemManagerModel>().As<IInfiniteEnergyItemManagerModel>();
  // Of the collectibles, only this model is given a saved record and a start.
  map.Add<InfiniteEnergyModel>().As<IInfiniteEnergyModel>().WithExisting(*save.infiniteEnergyData);
  map.Add<TimeBoosterModel>().As<ITimeBoosterModel>();
  map.Get<Starts>().Add<InfiniteEnergyModel>();
}

// No record is passed to these managers. What a backpack, a scissor, a mirror or a surprise box
// must remember is saved with the item itself, as the item rows show.
void InstallHelpers(Scope& map) {
  map.Add<BackpackItemManagerModel>().As<IBackpackItemManagerModel>();
  map.Add<CobwebUnlockModel>().As<ICobwebUnlockModel>();
  map.Add<MirrorItemManagerModel>().As<IMirrorItemManagerModel>();
  map.Add<ScissorItemManagerModel>().As<IScissorItemManagerModel>();
  map.Add<SurpriseBoxManagerModel>();
}

void InstallHoldings(Scope& map, GameContextData& save) {
  map.Add<BoardItemFamilyInfoManager>().As<IBoardItemFamilyInfoManager>();
  map.Add<StorageInteractionHandler>().As<IStorageInteractionHandler>();
  // A save without a storage inventory gets an empty one here, so the model can count on having
  // its record.
  map.Add<StorageInventoryModel>().As<IStorageInventoryModel>().WithExisting(
      save.storageInventoryData.OrNew());
}

void InstallItemsOfEvents(Scope& map) {
  map.Add<AlternativeSourceManagerModel>();
  map.Add<ExtraPointCallbackProvider>();
  map.Add<ObstacleItemManagerModel>().As<IObstacleItemManagerModel>();
  map.Add<TradingManagerModel>();

  // Generic, so that one step serves two unrelated managers; all it asks of them is a ChangeBoard
  // that takes the board's id.
  const auto changeBoard = [](auto& manager, const BoardVisit& visit) {
    manager.ChangeBoard(visit.boardId);
  };
  map.Get<BoardSteps>().Add<AlternativeSourceManagerModel>(BoardStage::Load, changeBoard);
  map.Get<BoardSteps>().Add<TradingManagerModel>(BoardStage::Load, changeBoard);
}

// GameContextData, ItemKinds, ItemRules, BoardSteps and Starts must be obtainable from the scope
// beforehand, since they are fetched and not added here.
void InstallItemModels(Scope& map) {
  GameContextData& save = map.Get<GameContextData>();
  InstallGenerators(map, save);
  InstallGeneratorArrivals(map);
  InstallLuggageAndBubbles(map, save);
  InstallCollectibles(map, save);
  InstallHelpers(map);
  InstallHoldings(map, save);
  InstallItemsOfEvents(map);
  AddItemKinds(map);
  AddItemRules(map);
}

}  // namespace

// Only hands over functions; nothing is installed until they are called. The fields must stay in
// the order in which Feature declares them, as designated initializers demand.
Feature ItemsDoor() {
  return {.application = InstallItemTags,
          .services = InstallItemSettings,
          .mapViews = InstallItemViews,
          .mapModels = InstallItemModels,
          .mapUiControllers = InstallItemControllers};
}
