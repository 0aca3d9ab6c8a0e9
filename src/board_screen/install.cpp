/*
 * Registers the parts of the board's screen and starts them, in three stages that BoardScreenDoor
 * hands out as one Feature. The application stage registers a database and the view templates, the
 * view stage puts the views into their containers, and the map stage adds the controllers. Most of
 * the map stage only adds types to the scope; StartBoardScreen is handed to Starts for later. It
 * gathers the presenters and then initializes the BoardController.
 */
#include "board_screen/install.h"

#include <memory>

#include "base/coroutine_runner.h"
#include "base/feature.h"
#include "base/starts.h"
#include "board_screen/board_controller.h"
#include "board_screen/board_presenter.h"
#include "board_screen/board_sounds.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_cells.h"
#include "board_screen/cells/cell_effect_view.h"
#include "board_screen/cells/cell_services.h"
#include "board_screen/cells/item_sale_controller.h"
#include "board_screen/event_boards/board_event_item_ui_move_controller.h"
#include "board_screen/event_boards/board_event_panel_controller.h"
#include "board_screen/event_boards/board_event_region_controller.h"
#include "board_screen/event_boards/board_event_widgets.h"
#include "board_screen/event_boards/family_item_discovered_popup_controller.h"
#include "board_screen/event_boards/family_progression_rewarded_track_controller.h"
#include "board_screen/event_boards/family_progression_rewarded_track_view.h"
#include "board_screen/event_boards/reward_track_popup_ui_controller.h"
#include "board_screen/event_boards/simple_reward_track_manager_controller.h"
#include "board_screen/flights/board_item_move_controller.h"
#include "board_screen/flights/collectible_item_move_controller.h"
#include "board_screen/flights/collectible_targets.h"
#include "board_screen/flights/item_move_controller.h"
#include "board_screen/item_page/item_progression_controller.h"
#include "board_screen/kinds/bubble_item_animation_controller.h"
#include "board_screen/kinds/time_booster_controller.h"
#include "board_screen/panel/board_item_info_controller.h"
#include "board_screen/panel/board_item_info_view.h"
#include "board_screen/panel/info_panel_kinds.h"
#include "board_screen/panel/info_panel_words.h"
#include "board_screen/panel/item_uses.h"
#include "board_screen/panel/offered_item_info.h"
#include "board_screen/panel/sellable_item_info.h"
#include "board_screen/touch/item_drag_controller.h"
#include "board_screen/touch/item_selection_controller.h"
#include "board_screen/touch/item_selection_indicator_ui_view.h"
#include "board_screen/touch/merge_effect_ui_view.h"
#include "board_screen/touch/mergeable_hover_controller.h"
#include "board_screen/touch/screen_board_pointer.h"
#include "catalog/collectible_sprite_database.h"
#include "hud/view/sprite_particle_controller_provider.h"
#include "items/view/booster_questions.h"
#include "items/view/item_question_ui_view.h"
#include "items/view/source_refresh_prompt_controller.h"
#include "items/view/source_refresh_prompt_view.h"
#include "toolkit/resources_database.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

// Works on the application's scope, not on that of a map, so what is registered here is not
// repeated by the two map stages below.
void InstallBoardScreenParts(Scope& application) {
  AddDatabase<CollectibleSpriteDatabase>(application);

  Templates& templates = application.Get<Templates>();
  // The text is the key that ties a template to its C++ type, so the two must be changed together.
  // A view class that is new to this screen needs a line here as well.
  templates.Register<BoardView>("BoardView");
  templates.Register<BoardEntryView>("BoardEntryView");
  templates.Register<CellEffectView>("CellEffectView");
  templates.Register<ItemMoveView>("ItemMoveView");
  templates.Register<ItemSelectionIndicatorUIView>("ItemSelectionIndicatorUIView");
  templates.Register<MergeEffectUIView>("MergeEffectUIView");
  templates.Register<BoardItemInfoView>("BoardItemInfoView");
  templates.Register<InfoPanelButton>("InfoPanelButton");
  templates.Register<ItemProgressionUIView>("ItemProgressionUIView");
  templates.Register<ItemProgressionEntryView>("ItemProgressionEntryView");
  templates.Register<SourceRefreshPromptView>("SourceRefreshPromptView");
  templates.Register<ItemQuestionUIView>("ItemQuestionUIView");
  templates.Register<BoardEventRegionLockView>("BoardEventRegionLockView");
  templates.Register<FamilyProgressionRewardedTrackView>("FamilyProgressionRewardedTrackView");
  templates.Register<LiveOpsBoardEventProgressEntryView>("LiveOpsBoardEventProgressEntryView");
}

namespace {

// The container chosen here sets the layer a view lives in: the board takes the full-screen one,
// the item progression the overlay, and the refresh prompt the one for popups behind the top bar.
// The last two are registered lazily, the board itself is not.
void InstallBoardViews(Scope& views) {
  const auto& ui = views.Get<PersistentUIView>();
  RegisterComponentInResources<BoardView>(views, "Board/BoardView", ui.FullScreenUIContainer());
  RegisterComponentInResourcesLazy<ItemProgressionUIView>(views, "Board/ItemProgressionView",
                                                          ui.FullScreenOverlayUIContainer());
  RegisterComponentInResourcesLazy<SourceRefreshPromptView>(views, "Items/SourceRefreshPromptView",
                                                            ui.PopupsBehindTopbarContainer());
  // Shared by the controllers that fill in the event widgets and by those that aim flights at
  // them, such as CollectibleTargets.
  views.Add<BoardEventWidgets>();
}

void InstallBoardCells(Scope& map) {
  map.AddMadeBy<CellServices>([](Scope& scope) {
    // The values are matched by position, so their order has to follow that of the members of
    // CellServices. A new member needs its own Get in the same place.
    return std::make_unique<CellServices>(CellServices{
        scope.Get<BoardGrid>(), scope.Get<BoardItemDatabase>(), scope.Get<IOrderNeeds>(),
        scope.Get<IGameSettingsModel>(), scope.Get<SuperChargeDatabase>(),
        scope.Get<ExtraPointCallbackProvider>(), scope.Get<ICoroutineRunner>()});
  });
  map.Add<BoardCells>();
  map.Add<ScreenBoardPointer>();
  map.Add<ItemSelectionController>();
  map.Add<ItemDragController>();
  map.Add<MergeableHoverController>();
  map.Add<ItemSaleController>();
  map.Add<BubbleItemAnimationController>();
  map.Add<TimeBoosterController>();
}

void InstallInfoPanel(Scope& map) {
  map.Add<InfoPanelWords>();
  map.Add<ItemUses>();
  map.Add<SellableItemInfo>();
  map.Add<OfferedItemInfo>();
  map.Add<InfoPanelKinds>();
  map.Add<BoardItemInfoController>();
}

// The pool and ItemMoveController serve the controllers added after them: BoardItemMoveController
// takes its views straight from the pool, while CollectibleItemMoveController flies its pictures
// through ItemMoveController and asks CollectibleTargets where to.
void InstallFlightsOnScreen(Scope& map) {
  map.Add<ItemMoveViewPool>();
  map.Add<ItemMoveController>();
  map.Add<SpriteParticleControllerProvider>();
  map.Add<BoardItemMoveController>();
  map.Add<CollectibleTargets>();
  map.Add<CollectibleItemMoveController>();
  // This controller is no presenter, so it has to be started with the map; until its Initialize
  // has run it hears nothing of the model. BoardItemMoveController needs no such line, as it is
  // enabled through BoardPresenters.
  map.Get<Starts>().Add<CollectibleItemMoveController>();
}

void InstallItemPopups(Scope& map) {
  map.Add<ItemProgressionController>();
  // Adding a type and starting it are separate steps. Of the popups here, the item progression
  // alone is also put on the list of starts.
  map.Get<Starts>().Add<ItemProgressionController>();
  map.Add<SourceRefreshPromptController>();
  map.Add<HourglassConfirmationPopupUIController>();
  map.Add<MirrorConfirmationPopupUIController>();
}

// Adds the controllers of event boards. Three of them join the presenters in StartBoardScreen
// under EventWidgets, EventPanel and Region, and the rewarded track joins as a fourth;
// BoardEventItemUIMoveController is started through Starts instead.
void InstallEventBoardScreen(Scope& map) {
  map.Add<AlternativeSourceManagerController>();
  map.Add<ResourceManagerController>();
  map.Add<ProgressLineManagerController>();
  map.Add<TradingManagerController>();
  map.Add<RewardTrackPopupUIController>();
  map.Add<SimpleRewardTrackManagerController>();
  map.Add<FamilyItemDiscoveredPopupController>();
  map.Add<FamilyProgressionRewardedTrackController>();
  map.Add<BoardEventWidgetsController>();
  map.Add<BoardEventPanelController>();
  map.Add<BoardEventRegionController>();
  map.Add<BoardEventItemUIMoveController>();
  map.Get<Starts>().Add<BoardEventItemUIMoveController>();
}

// Joins each presenter under an id of its own and then sets the board going. A controller that
// derives from BoardPresenter has to be joined here as well as added to the scope, or its Enable
// and Disable are not reached through BoardPresenters.
void StartBoardScreen(Scope& map) {
  using Place = BoardPresenterId;
  auto& presenters = map.Get<BoardPresenters>();
  presenters.Join(Place::Selection, map.Get<ItemSelectionController>());
  presenters.Join(Place::InfoPanel, map.Get<BoardItemInfoController>());
  presenters.Join(Place::BubbleAnimation, map.Get<BubbleItemAnimationController>());
  presenters.Join(Place::TimeBooster, map.Get<TimeBoosterController>());
  presenters.Join(Place::EventWidgets, map.Get<BoardEventWidgetsController>());
  presenters.Join(Place::EventPanel, map.Get<BoardEventPanelController>());
  presenters.Join(Place::Region, map.Get<BoardEventRegionController>());
  presenters.Join(Place::RewardedTrack, map.Get<FamilyProgressionRewardedTrackController>());
  presenters.Join(Place::Sale, map.Get<ItemSaleController>());
  presenters.Join(Place::Flights, map.Get<BoardItemMoveController>());
  presenters.Join(Place::Hover, map.Get<MergeableHoverController>());
  presenters.Join(Place::Drag, map.Get<ItemDragController>());
  // The results of these two calls are dropped: asking the scope for the objects is enough to have
  // them exist before the board starts.
  map.Get<ScreenBoardPointer>();
  map.Get<BoardSounds>();
  // Comes last, so that the controller starts with the full set of presenters, the pointer and the
  // sounds in place.
  map.Get<BoardController>().Initialize();
}

void InstallBoardScreen(Scope& map) {
  InstallBoardCells(map);
  InstallInfoPanel(map);
  InstallFlightsOnScreen(map);
  InstallItemPopups(map);
  InstallEventBoardScreen(map);
  map.Add<BoardSounds>();
  map.Add<BoardPresenters>();
  map.Add<BoardController>();
  // Starts gets a function here, where the other entries give just a type, because the presenters
  // must be joined before Initialize. StartBoardScreen makes that call itself.
  map.Get<Starts>().Add<BoardController>(StartBoardScreen);
}

}  // namespace

// The three functions differ in the scope they are given, so a new part belongs in the one whose
// scope should own it: the application, the views of a map or its controllers.
Feature BoardScreenDoor() {
  return {.application = InstallBoardScreenParts,
          .mapViews = InstallBoardViews,
          .mapUiControllers = InstallBoardScreen};
}
