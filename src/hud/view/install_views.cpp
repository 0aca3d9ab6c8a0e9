/*
 * Registers the HUD's classes, views and controllers with the scopes that hold them. The
 * application gets two databases and the tags that tie templates to view classes, the session gets
 * the bars and a few popups and controllers, and the map gets the remaining views and controllers.
 * The functions build on one another: the map's views need the bottom bar that the session has
 * added, and the controllers work with the views. Adding a controller and starting it are separate
 * steps, the second of which goes through Starts.
 */
#include "hud/view/install_views.h"

#include "base/starts.h"
#include "hud/special_task_database.h"
#include "hud/view/bottom_bar/badges_container_controller.h"
#include "hud/view/bottom_bar/bottom_bar_controller.h"
#include "hud/view/bottom_bar/open_inventory_button.h"
#include "hud/view/bottom_bar/reward_inventory_controller.h"
#include "hud/view/feedback/bought_currency_flights.h"
#include "hud/view/feedback/fullscreen_feedback_view.h"
#include "hud/view/feedback/item_earned_controller.h"
#include "hud/view/feedback/level_up_feedback_controller.h"
#include "hud/view/feedback/multiple_earned_item.h"
#include "hud/view/persistent_ui_controller.h"
#include "hud/view/popups/close_game_popup.h"
#include "hud/view/popups/disconnect_popup.h"
#include "hud/view/popups/energy_recovery_multiple_option_controller.h"
#include "hud/view/popups/energy_recovery_ui_controller.h"
#include "hud/view/popups/energy_recovery_ui_view.h"
#include "hud/view/popups/not_enough_currency_popup.h"
#include "hud/view/side_notifications/side_notification_card_ui_view.h"
#include "hud/view/side_notifications/side_notification_controller.h"
#include "hud/view/side_notifications/side_notification_ui_view.h"
#include "hud/view/sprite_particle_ui_view.h"
#include "hud/view/toasts/collectible_toast_notification_controller.h"
#include "hud/view/toasts/collectible_toast_text.h"
#include "hud/view/toasts/special_store_toast.h"
#include "hud/view/toasts/toast_notification_controller.h"
#include "hud/view/toasts/toast_notification_view.h"
#include "hud/view/top_bar_raiser.h"
#include "hud/view/top_bar_ui_controller.h"
#include "hud/view/top_bar_view.h"
#include "items/collectibles/infinite_energy.h"
#include "toolkit/resources_database.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

// Has to run before a template that uses one of these tags is created. The board button test calls
// it ahead of its Create for that reason.
void InstallHudTags(Scope& application) {
  AddDatabase<ToastNotificationDatabase>(application);
  AddDatabase<SpecialTaskDatabase>(application);

  Templates& templates = application.Get<Templates>();
  templates.Register<TopBarView>("TopBarView");
  templates.Register<TopBarElementView>("TopBarElementView");
  templates.Register<EnergyView>("EnergyView");
  templates.Register<LevelView>("LevelView");
  templates.Register<BottomBarView>("BottomBarView");
  templates.Register<OpenBoardButton>("OpenBoardButton");
  templates.Register<BoardButtonAnimatorUIView>("BoardButtonAnimatorUIView");
  templates.Register<OpenInventoryButton>("OpenInventoryButton");
  templates.Register<RewardInventoryView>("RewardInventoryView");
  templates.Register<RestorationSelectionUIButton>("RestorationSelectionUIButton");
  templates.Register<SpriteParticleUIView>("SpriteParticleUIView");
  templates.Register<CloseGamePopupUIView>("CloseGamePopupUIView");
  templates.Register<DisconnectPopupUIView>("DisconnectPopupUIView");
  templates.Register<NotEnoughCurrencyPopupUIView>("NotEnoughCurrencyPopupUIView");
  templates.Register<EnergyRecoveryUIView>("EnergyRecoveryUIView");
  templates.Register<EnergyOptionView>("EnergyOptionView");
  // This class and AreaUnlockFeedbackView share a base, FullscreenFeedbackView, which has no tag
  // itself; each of the two is registered on its own.
  templates.Register<LevelUpFeedbackView>("LevelUpFeedbackView");
  templates.Register<AreaUnlockFeedbackView>("AreaUnlockFeedbackView");
  // The class of the tiles that ShowRewardTiles hands out, needed next to the feedback views that
  // hold them.
  templates.Register<FullscreenFeedbackRewardView>("FullscreenFeedbackRewardView");
  templates.Register<MultipleEarnedItemView>("MultipleEarnedItemView");
  // EarnedItemView has this class as its part "thing", so its template depends on both tags.
  templates.Register<BoughtThingView>("BoughtThingView");
  templates.Register<EarnedItemView>("EarnedItemView");
  templates.Register<ToastNotificationView>("ToastNotificationView");
  templates.Register<CollectibleToastNotificationView>("CollectibleToastNotificationView");
  templates.Register<SpecialStoreToastUIView>("SpecialStoreToastUIView");
  templates.Register<SideNotificationUIView>("SideNotificationUIView");
  // The tag is not quite the class name here: it lacks the UI. The string has to match what the
  // template says, not what the class is called.
  templates.Register<SideNotificationCardUIView>("SideNotificationCardView");
}

void InstallHudSessionViews(Scope& session) {
  using Ui = PersistentUIView;
  AddShownView<TopBarView>(session, "Hud/TopBar", ContainerOf(&Ui::TopBarContainer));
  // Has to be added before InstallHudMapViews runs, which puts two buttons into slots of this bar.
  AddShownView<BottomBarView>(session, "Hud/BottomBar", ContainerOf(&Ui::BottomBarContainer));
  AddLazyView<CloseGamePopupUIView>(session, "Hud/CloseGamePopupUIView",
                                    ContainerOf(&Ui::PriorityPopupsContainer));
  AddLazyView<NotEnoughCurrencyPopupUIView>(session, "Hud/NotEnoughCurrencyPopupUIView",
                                            ContainerOf(&Ui::FullScreenOverlayUIContainer));

  // Lazy, because ItemEarnedController subscribes to the taps at the moment when it makes the view
  // for its first card. It has to be the first to ask for the value.
  AddLazyView<EarnedItemView>(session, "Hud/EarnedItemView", ContainerOf(&Ui::FeedbackContainer));

  session.Add<TopBarRaiser>();
  session.Add<PersistentUIController>();
  session.Add<NotEnoughCurrencyPopupUIController>();
  session.Add<CloseGamePopupUIController>();
  // Subscribes to its model in the constructor and has no Initialize, so it needs no entry in
  // Starts.
  session.Add<ItemEarnedController>();
  session.Get<Starts>().Add<PersistentUIController>();
}

void InstallHudMapViews(Scope& map) {
  const auto& ui = map.Get<PersistentUIView>();
  // This button and the next sit in slots of the bottom bar, so their parent comes from
  // BottomBarView and not from a container of PersistentUIView.
  RegisterComponentInResources<RestorationSelectionUIButton>(map, "Hud/LooksButton",
                                                             map.Get<BottomBarView>().LooksSlot());
  RegisterComponentInResources<OpenInventoryButton>(map, "Hud/StorageButton",
                                                    map.Get<BottomBarView>().StorageSlot());
  RegisterComponentInResourcesLazy<EnergyRecoveryUIView>(map, "Hud/EnergyRecoveryUIView",
                                                         ui.PopupsBehindTopbarContainer());
  RegisterComponentInResourcesLazy<DisconnectPopupUIView>(map, "Hud/DisconnectPopupUIView",
                                                          ui.PopupsBehindTopbarContainer());
  // First made when a celebration waits for the stars to land, since that routine needs the clock
  // of the view's stage.
  RegisterComponentInResourcesLazy<LevelUpFeedbackView>(map, "Hud/LevelUpFeedbackView",
                                                        ui.FeedbackContainer());
  RegisterComponentInResourcesLazy<AreaUnlockFeedbackView>(map, "Hud/AreaUnlockFeedbackView",
                                                           ui.FeedbackContainer());
  // Made by the first Enable call that has a reward to show; a call whose list turns out empty
  // does not touch the view.
  RegisterComponentInResourcesLazy<MultipleEarnedItemView>(map, "Hud/MultipleEarnedItemView",
                                                           ui.FullScreenOverlayUIContainer());
  RegisterComponentInResourcesLazy<CollectibleToastNotificationView>(
      map, "Hud/CollectibleToastView", ui.ToastNotificationContainer());
  RegisterComponentInResourcesLazy<ToastNotificationView>(map, "Hud/ToastNotificationView",
                                                          ui.ToastNotificationContainer());
  RegisterComponentInResourcesLazy<SpecialStoreToastUIView>(map, "Hud/SpecialStoreToastUIView",
                                                            ui.ToastNotificationContainer());
  // The parent is the object behind AnimationContainer(), so a function that finds it in the scope
  // stands here in place of ContainerOf.
  AddShownView<SideNotificationUIView>(
      map, "Hud/SideNotificationUIView", [](Scope& scope) -> Object& {
        return scope.Get<PersistentUIView>().AnimationContainer().GetObject();
      });
}

void InstallHudControllers(Scope& map) {
  map.Add<RewardInventoryController>();
  map.Add<BottomBarController>();
  map.Add<OpenInventoryButtonUIController>();
  map.Add<BadgesContainerController>();
  map.Add<TopBarUIController>();
  map.Add<BoughtCurrencyFlights>();
  map.Add<EnergyRecoveryMultipleOptionController>();
  map.Add<EnergyRecoveryUIController>();
  map.Add<DisconnectController>();
  map.Add<LevelUpFeedbackController>();
  // Has no entry among the starts below: it does nothing until Enable is called.
  map.Add<MultipleEarnedItemController>();
  map.Add<ToastNotificationController>();
  map.Add<CollectibleToastText>();
  map.Add<CollectibleToastNotificationController>();
  map.Add<SpecialStoreToastUIController>();
  map.Add<SideNotificationController>();

  Starts& starts = map.Get<Starts>();
  // This step joins two controllers: NonStackableUIController is told of the energy recovery,
  // which has no start entry of its own.
  starts.Add<Joined<NonStackableUIController>>([](Scope& scope) {
    scope.Get<NonStackableUIController>().AddNonStackableUI(
        scope.Get<EnergyRecoveryUIController>());
  });
  starts.Add<BottomBarController>();
  starts.Add<OpenInventoryButtonUIController>();
  starts.Add<BadgesContainerController>();
  starts.Add<TopBarUIController>();
  starts.Add<BoughtCurrencyFlights>();
  starts.Add<DisconnectController>();
  // Its Initialize subscribes to OnLevelChange and must come after the level has told its value at
  // the start of the map; otherwise that value would be queued and celebrated like a new level.
  starts.Add<LevelUpFeedbackController>();
  starts.Add<ToastNotificationController>();
  starts.Add<CollectibleToastNotificationController>();
  starts.Add<SpecialStoreToastUIController>();
  starts.Add<SideNotificationController>();
  // PersistentUIController is added to the session, while the energy model is asked of the map's
  // scope. The two are therefore linked as a start step of the map and not in
  // InstallHudSessionViews.
  starts.Add<Joined<PersistentUIController>>([](Scope& scope) {
    scope.Get<PersistentUIController>().EnergyUIController().SetInfiniteEnergyModel(
        scope.Get<IInfiniteEnergyModel>());
  });
}
