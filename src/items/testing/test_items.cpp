/*
 * Builds a whole item game for tests. The constructor loads the built-in settings, maps the fakes
 * and the purse's objects, and then lets the items feature map its models. Start brings up the
 * board and then the models that need Initialize, and gathers the refusals of several managers
 * into one list. The helpers after it put a bubble on the board, tap a cell and read a generator's
 * charges, and they expect a game that has been started.
 */
#include "items/testing/test_items.h"

#include <utility>

#include "ads/user_ad_override.h"
#include "board/input/board_input_manager_model.h"
#include "board/input/item_selection_model.h"
#include "items/accelerators/source_accelerator_settings.h"
#include "items/arrivals/deliverable_source_model.h"
#include "items/arrivals/source_reward_model.h"
#include "items/bubbles/bubble_item_model.h"
#include "items/bubbles/bubble_spawner.h"
#include "items/chests/chest_manager_model.h"
#include "items/cobwebs/cobweb_unlock_settings.h"
#include "items/collectibles/collectible_item_manager_model.h"
#include "items/collectibles/event_collectibles.h"
#include "items/collectibles/infinite_energy.h"
#include "items/families/family_info.h"
#include "items/generators/rigged_drops.h"
#include "items/generators/source_item_manager_model.h"
#include "items/generators/source_item_model.h"
#include "items/generators/source_refresh_settings.h"
#include "items/storage/storage_interaction_handler.h"
#include "items/storage/storage_settings.h"
#include "items/surprise_box/surprise_box_settings.h"
#include "items/tools/backpack_item_manager_model.h"
#include "items/tools/backpack_item_model.h"
#include "items/tools/mirror_item_manager_model.h"
#include "items/tools/mirror_item_model.h"
#include "items/tools/scissor_item_manager_model.h"
#include "items/tools/scissor_item_model.h"
#include "persistence/game_session_data.h"
#include "toolkit/pause_notifier.h"
#include "ui/hud_button_model.h"

// Stands outside the unnamed namespace; inside it, this would declare a different function with
// internal linkage, and the link would fail.
Feature ItemsDoor();

namespace {

// Nothing pauses by itself here: listeners hear of a pause when a test calls ForcePause.
struct PausesByHand : IApplicationPauseNotifier {
  void ForcePause(bool isPaused) override { OnPause.Raise(isPaused); }
};

struct OrdinaryAdProfile : IUserAdOverrideManagerModel {
  void Initialize() override {}
  UserAdOverrideProfile UserAdOverride() const override { return UserAdOverrideProfile::Default; }
  bool IsUserProfileDefined() const override { return true; }
  // Gives the default ad settings for generators, while energy and sales get null. The pointer
  // refers into the argument, so it lasts as long as that does; value() throws when no default is
  // set.
  const SourceAdSettings* GetSourceAdOverriddenSettings(
      const SourceAdQuantitySettings& settings) const override {
    return &settings.defaultAdSettings.value();
  }
  const EnergyAdSettings* GetEnergyAdOverriddenSettings(
      const EnergyAdQuantitySettings&) const override {
    return nullptr;
  }
  const SaleRefreshAdSettings* GetSaleRefreshAdOverriddenSettings(
      const SaleRefreshAdQuantitySettings&) const override {
    return nullptr;
  }
};

// Without a dash, event items are worth no points and collecting one does nothing.
struct NoWeekend : IEventCollectibles {
  bool IsDashInProgress() const override { return false; }
  int GetDashPoints(int) const override { return 0; }
  void CollectEventItem(int) override {}
};

// Each setting is given by type and by key; a new kind of item with settings of its own needs a
// line here before a model asks for them.
void AddItemSettings(TestBoard& board) {
  board.AddBuiltInSettings<BackpackSettings>("backpack-settings");
  board.AddBuiltInSettings<BubbleDeleteSettings>("bubble-delete-settings");
  board.AddBuiltInSettings<BubbleSettings>("bubble-settings");
  board.AddBuiltInSettings<CobwebUnlockCatalogSettings>("cobweb-price-settings");
  board.AddBuiltInSettings<DeliverableSourceCatalogSettings>("deliverable-source-settings");
  board.AddBuiltInSettings<InfiniteEnergySettings>("infinite-energy-settings");
  board.AddBuiltInSettings<InventoryEntryPurchaseCatalogSettings>(
      "inventory-entry-purchase-catalog-settings");
  board.AddBuiltInSettings<MirrorSettings>("mirror-item-settings");
  board.AddBuiltInSettings<RiggedItemsCatalogSettings>("rigged-item-settings");
  board.AddBuiltInSettings<ScissorSettings>("scissor-settings");
  board.AddBuiltInSettings<SortingInventorySettings>("sorting-inventory-settings");
  board.AddBuiltInSettings<SourceAcceleratorSettings>("source-accelerator-settings");
  board.AddBuiltInSettings<SourceRefreshSettings>("source-refresh-settings");
  board.AddBuiltInSettings<SourceRewardManagerSettings>("source-reward-popup-settings");
  board.AddBuiltInSettings<SurpriseBoxSettings>("surprise-box-settings");
}

}  // namespace

TestItems::TestItems(BoardSave from) : TestBoard(std::move(from)) {
  AddItemSettings(*this);
  // These belong to the purse and are lent to the map, so the models and the test work with the
  // same gems, ads and analytics.
  map.AddExisting<ISettings<HardCurrencySettings>>(purse.gemSettings);
  map.AddExisting<IAdManager>(purse.ads);
  map.AddExisting<ICurrencySpentAnalytics>(purse.spending);
  map.AddExisting<IFeatureSegmenterModel>(purse.segmenter);
  map.AddExisting(purse.save.unlocks);
  map.AddExisting(purse.shop);
  map.Add<OpenStorageInventoryModel>();
  map.Add<OrdinaryAdProfile>().As<IUserAdOverrideManagerModel>();
  map.Add<NoWeekend>().As<IEventCollectibles>();
  map.Add<PausesByHand>().As<IApplicationPauseNotifier>();
  map.AddMadeBy<GameSessionData>([] {
    auto session = std::make_unique<GameSessionData>();
    session->sourceRewardData.OrNew();
    return session;
  });
  ItemsDoor().mapModels(map);
}

void TestItems::Start() {
  // The result is dropped: the call is there to have the manager in place before the board starts.
  Get<IBoardItemFamilyInfoManager>();
  TestBoard::Start();
  Get<BubbleStateManager>().Initialize();
  Get<DeliverableSourceModel>().Initialize();
  Get<InfiniteEnergyModel>().Initialize();
  Get<SourceRewardModel>().Initialize();

  // Refusals before this point are not heard. The surprise box manager is not in the list, so a
  // test that wants its refusals subscribes by itself.
  for (const auto* refusal : {&Get<BoardInputManagerModel>().OnInvalidInputTriggered,
                              &Get<IBackpackItemManagerModel>().OnInvalidInputTriggered,
                              &Get<IChestManagerModel>().OnInvalidInputTriggered,
                              &Get<ICollectibleItemManagerModel>().OnInvalidInputTriggered,
                              &Get<IInfiniteEnergyItemManagerModel>().OnInvalidInputTriggered,
                              &Get<IMirrorItemManagerModel>().OnInvalidInputTriggered,
                              &Get<IScissorItemManagerModel>().OnInvalidInputTriggered,
                              &Get<ISourceItemManagerModel>().OnInvalidInputTriggered,
                              &Get<IStorageInteractionHandler>().OnInvalidInputTriggered}) {
    subscriptions_ +=
        refusal->Subscribe([this](ToastNotificationType why) { refusals.push_back(why); });
  }
}

BoardItemModel& TestItems::PutBubble(Vec2Int cell, int itemId, DynamicCostType costType) {
  const BubbleItemData offer = {purse.clock.UtcNow(), costType, {{CurrencyType::Hard, 4}}, 60};
  BoardItemModel& item =
      At(cell).SetItem(Get<BoardItemGenerator>().GenerateBubbleItem(itemId, offer));
  // The item was set on the cell directly, so the change is announced here for whatever follows
  // the board. The returned reference is good while the item exists.
  Get<BoardActions>().EntryChanged(At(cell));
  return item;
}

void TestItems::Use(Vec2Int cell) {
  // The first tap selects and the second uses. A cell that is selected already gets one tap, since
  // two would use it twice.
  if (Get<ItemSelectionModel>().SelectedEntry() != &At(cell)) Pointer().Tap(cell);
  Pointer().Tap(cell);
}

int TestItems::Charges(Vec2Int cell) {
  return PartAt<BaseSourceItemModel>(cell).CurrentItemCharges();
}
