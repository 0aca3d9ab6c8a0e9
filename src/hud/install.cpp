/*
 * Registers the HUD's models in the scopes they live in and ties them to the start of a map and
 * the steps of a board. Bars, badges and the like belong to the session, while item info and
 * toasts are made anew for a map. Session models that need something from the map receive it in a
 * start step, because they were there before it.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "board/board_steps.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/gifts/remote_reward_model.h"
#include "economy/unlocks/feature_unlocks.h"
#include "hud/badge_manager_model.h"
#include "hud/board_item_info_model.h"
#include "hud/bottom_bar_model.h"
#include "hud/close_game_model.h"
#include "hud/collectible_arrivals.h"
#include "hud/item_earned_model.h"
#include "hud/listening.h"
#include "hud/persistent_ui_model.h"
#include "hud/side_notification_model.h"
#include "hud/side_notification_semaphore.h"
#include "hud/special_store_toast_ui_model.h"
#include "hud/toast_notification_model.h"
#include "hud/view/install_views.h"

namespace {

void InstallBars(Scope& session) {
  session.Add<OpenShopModel>();
  session.Add<RestorationSelectionUIModel>();
  // Added under its interface as well; the joining and the board steps below use the class itself,
  // whose Update methods the interface lacks.
  session.Add<BottomBarModel>().As<IBottomBarModel>();
  session.Add<BadgeManagerModel>().As<IBadgeManagerModel>();
  session.Add<PersistentUIModel>().As<IPersistentUIModel>();
  session.Add<CollectibleArrivals>();
  session.Add<CloseGameModel>();
  session.Add<ItemEarnedModel>().As<IItemEarnedModel>();
  InstallHudSessionViews(session);
}

// The bar outlives the map, so it must be given the new map's models in place of those it held
// before.
void JoinBottomBar(Scope& map) {
  auto& bar = map.Get<BottomBarModel>();
  bar.UpdateRewardInventory(map.Get<RewardInventoryModel>());
  bar.UpdateFeatureUnlock(map.Get<IFeatureUnlockModel>());
  bar.UpdateTutorialModel(map.Get<ITutorialStepStateProvider>());
}

void InstallHudModels(Scope& map) {
  map.Add<BoardItemInfoModel>().As<IBoardItemInfoModel>();
  map.Add<ToastNotificationModel>().As<IToastNotificationModel>();
  map.Add<SideNotificationModel>();
  map.Add<SideNotificationSemaphore>();
  map.Add<SpecialStoreToastUIModel>();

  Starts& starts = map.Get<Starts>();
  starts.Add<Joined<IBottomBarModel>>(JoinBottomBar);
  starts.Add<Joined<IItemEarnedModel>>(
      [](Scope& scope) { scope.Get<ItemEarnedModel>().ShowGifts(scope.Get<RemoteRewardModel>()); });
  // Another session model that is initialized again with the act and lessons of the map that
  // starts.
  starts.Add<IPersistentUIModel>([](Scope& scope) {
    scope.Get<PersistentUIModel>().Initialize(scope.Get<IActState>(),
                                              scope.Get<ITutorialStepStateProvider>());
  });
  starts.Add<IBoardItemInfoModel>(ListenToSelectedItem);
  starts.Add<IToastNotificationModel>(ListenToRefusals);
  starts.Add<IBadgeManagerModel>();

  // The bar follows the board through these two steps. The closing one also brings back a board
  // button that was hidden during the visit.
  BoardSteps& steps = map.Get<BoardSteps>();
  steps.Add<BottomBarModel>(
      BoardStage::Open, [](BottomBarModel& bar, const BoardVisit&) { bar.SetBoardOpenState(); });
  steps.Add<BottomBarModel>(
      BoardStage::Close, [](BottomBarModel& bar, const BoardVisit&) { bar.SetBoardClosedState(); });
}

}  // namespace

// Names the function that fills each scope or stage; the order in which they run is up to whoever
// takes the feature.
Feature HudDoor() {
  return {.application = InstallHudTags,
          .session = InstallBars,
          .mapViews = InstallHudMapViews,
          .mapModels = InstallHudModels,
          .mapUiControllers = InstallHudControllers};
}
