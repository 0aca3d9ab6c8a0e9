/*
 * Registers the parts of the orders feature: views and databases for the application, settings as
 * services, and models, views and controllers for the map. OrdersDoor only hands out the install
 * functions; it runs none of them. Installing mostly makes types known to a scope, while the work
 * that needs other parts is left to start functions given to Starts. StartOrders is the one that
 * fixes the order in which the models are initialized, ending with the restored orders.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "board/item_rules.h"
#include "board_screen/board_view.h"
#include "config/add_settings.h"
#include "config/remote_facade.h"
#include "hud/toast_notification_model.h"
#include "orders/board_entry_quest_category_manager_model.h"
#include "orders/choice/order_difficulty_calculator.h"
#include "orders/choice/order_difficulty_scaler_settings.h"
#include "orders/choice/order_item_selector.h"
#include "orders/choice/order_item_selector_filter.h"
#include "orders/choice/order_item_selector_rule_domain_provider.h"
#include "orders/choice/order_item_selector_settings.h"
#include "orders/choice/order_items_info_manager.h"
#include "orders/completed_order_tracker.h"
#include "orders/item_order_tracker.h"
#include "orders/kinds/convenient_order_factory.h"
#include "orders/kinds/convenient_order_item_tracker_model.h"
#include "orders/kinds/convenient_order_settings.h"
#include "orders/kinds/order_factory.h"
#include "orders/kinds/order_fallback_portrait_generator.h"
#include "orders/kinds/order_pool_factory.h"
#include "orders/kinds/order_portrait_view_settings.h"
#include "orders/kinds/order_price_settings.h"
#include "orders/kinds/order_prices.h"
#include "orders/kinds/rigged_order_factory.h"
#include "orders/kinds/rigged_order_settings.h"
#include "orders/open_orders.h"
#include "orders/order_chest_reward_info_model.h"
#include "orders/order_event_manager_model.h"
#include "orders/order_item_move_model.h"
#include "orders/order_manager_model.h"
#include "orders/order_reports.h"
#include "orders/order_tracker_model.h"
#include "orders/quest_item_selection_manager_model.h"
#include "orders/requirements/continuous_requirement_tracker.h"
#include "orders/special/special_order_factory.h"
#include "orders/special/special_order_manager_model.h"
#include "orders/special/special_order_settings.h"
#include "orders/special/special_orders_badge_model.h"
#include "orders/special/special_orders_notifier_model.h"
#include "orders/supply/order_coordinator_model.h"
#include "orders/supply/order_difficulty_section_manager_model.h"
#include "orders/timed/timed_order_factory.h"
#include "orders/timed/timed_order_manager_model.h"
#include "orders/view/order_bar_buttons.h"
#include "orders/view/order_chest_reward_database.h"
#include "orders/view/order_chest_rush_info.h"
#include "orders/view/order_item_move_controller.h"
#include "orders/view/order_manager_controller.h"
#include "orders/view/order_manager_view.h"
#include "orders/view/order_portraits.h"
#include "orders/view/special_orders_button_ui_controller.h"
#include "persistence/game_context_data.h"
#include "toolkit/resources_database.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

void InstallOrderParts(Scope& application) {
  // These go into the application scope, not into the map's.
  AddDatabase<OrderItemSelectionRuleTransformationCurveDatabase>(application);
  AddDatabase<OrderChestRewardDatabase>(application);

  Templates& templates = application.Get<Templates>();
  // Each name repeats its class name as text. The compiler does not compare the two, so a renamed
  // class needs both changed.
  templates.Register<OrderManagerView>("OrderManagerView");
  templates.Register<OrderManagerHaltView>("OrderManagerHaltView");
  templates.Register<OrderView>("OrderView");
  templates.Register<OrderItemView>("OrderItemView");
  templates.Register<OrderRewardView>("OrderRewardView");
  templates.Register<OrderChestRushInfoUIView>("OrderChestRushInfoUIView");
  templates.Register<LiveOpsChestRushInfoSlotUIView>("LiveOpsChestRushInfoSlotUIView");
  templates.Register<SpecialOrdersButton>("SpecialOrdersButton");
}

void InstallOrderSettings(Scope& app) {
  // The name is a template argument and so part of the facade's type. Users such as
  // OrderItemsInfoManager and CompletedOrderTracker know only ISettings of the settings type, not
  // the facade.
  AddSettings<RemoteFacade<OrderConfigSettings, "orderConfigSettings">>(app);
  AddSettings<RemoteFacade<RiggedOrderCollectionSettings, "riggedOrderSettings">>(app);
  AddSettings<RemoteFacade<SpecialOrderCollectionSettings, "specialOrderSettings">>(app);
  AddSettings<RemoteFacade<ConvenientOrderCollectionSettings, "convenientOrderSettings">>(app);
  AddSettings<RemoteFacade<OrderItemSelectorSettings, "orderItemSelectorSettings">>(app);
  AddSettings<RemoteFacade<OrderDifficultyScalerSettings, "orderDifficultyScalerSettings">>(app);
  AddSettings<RemoteFacade<OrderItemPriceSettings, "orderItemPriceSettings">>(app);
  AddSettings<RemoteFacade<OrderItemPriceReduceSettings, "orderItemPriceReduceSettings">>(app);
  AddSettings<RemoteFacade<OrderPortraitViewSettings, "orderPortraitViewSettings">>(app);
}

void InstallChoiceOfItems(Scope& map) {
  // Adding it is not enough: its list of available items stays empty until StartOrders calls
  // Initialize.
  map.Add<OrderItemsInfoManager>();
  map.Add<OrderDifficultyCalculator>();
  map.Add<OrderItemSelectorRuleDomainProvider>();
  map.Add<OrderItemSelectorFilter>();
  map.Add<OrderItemSelector>();
}

// OrderPoolFactory, SpecialOrderManagerModel and ContinuousRequirementTracker are added here but
// initialized in StartOrders. A new part that has an Initialize of its own needs a line there as
// well.
void InstallKindsOfOrders(Scope& map) {
  map.Add<RequirementTrackerFactory>();
  map.Add<ContinuousRequirementTracker>();
  map.Add<OrderPrices>();
  map.Add<BaseOrderFactory>();
  map.Add<OrderPoolFactory>();
  map.Add<RiggedOrderFactory>();
  map.Add<ConvenientOrderFactory>();
  map.Add<ConvenientOrderItemTrackerModel>();
  map.Add<SpecialOrderFactory>();
  map.Add<TimedOrderFactory>();
  map.Add<OrderFactory>();
  map.Add<OrderFallbackPortraitGenerator>();

  map.Add<SpecialOrdersNotifierModel>();
  map.Add<SpecialOrderManagerModel>();
  map.Add<SpecialOrdersBadgeModel>();
  // The badge manager is not added here, so it is fetched only when the start function runs.
  map.Get<Starts>().Add<SpecialOrdersBadgeModel>([](Scope& scope) {
    scope.Get<IBadgeManagerModel>().RegisterBadge(scope.Get<SpecialOrdersBadgeModel>());
  });
}

// The coordinator comes last: it restores the saved orders, and all the others hear of them.
void StartOrders(Scope& map) {
  // Nothing is called on these two. They are fetched first so that they are there when the
  // coordinator restores the orders.
  map.Get<IOrderManagerModel>();
  map.Get<TimedOrderManagerModel>();
  // Completed groups are brought up to date with the script before the later steps can ask about
  // them.
  map.Get<CompletedOrderTracker>().Initialize();
  // This fills the list of items to choose from, so it has to come before anything that might make
  // a new order.
  map.Get<OrderItemsInfoManager>().Initialize();
  map.Get<OrderPoolFactory>().Initialize();
  map.Get<SpecialOrderManagerModel>().Initialize();
  map.Get<ContinuousRequirementTracker>().Initialize();
  map.Get<OrderDifficultySectionManagerModel>().Initialize();
  map.Get<OrderCoordinatorModel>().Initialize();
}

void InstallOrderModels(Scope& map) {
  // All three parts of the save must exist by now, as they are dereferenced here.
  // OrderItemsInfoManager takes data of these three kinds by reference, and CompletedOrderTracker
  // writes its records straight into the order data it is given.
  auto& save = map.Get<GameContextData>();
  map.AddExisting(*save.orderManagerData);
  map.AddExisting(*save.orderDifficultySectionManagerData);
  map.AddExisting(*save.orderItemInfoData);

  InstallChoiceOfItems(map);
  InstallKindsOfOrders(map);
  map.Add<OpenOrders>();
  map.Add<CompletedOrderTracker>();
  map.Add<OrderDifficultySectionManagerModel>();
  map.Add<OrderCoordinatorModel>();
  map.Add<OrderTrackerFactory>();
  map.Add<OrderTrackerModel>();
  map.Add<OrderItemMoveModel>();
  map.Add<OrderReports>();
  map.Add<OrderEventManagerModel>();
  map.Add<OrderChestRewardInfoModel>();
  // Registered under its interface, which is also the type that StartOrders fetches and that the
  // start below is filed under.
  map.Add<OrderManagerModel>().As<IOrderManagerModel>();
  map.Add<TimedOrderManagerModel>();
  map.Get<Starts>().Add<IOrderManagerModel>(StartOrders);

  map.Add<BoardEntryQuestCategoryManagerModel>().As<IOrderNeeds>();
  map.Add<QuestItemSelectionManagerModel>();
  // The model is looked up at each tap, not now. The rule holds a reference to the map scope, so
  // it must not be called after that scope is gone.
  map.Get<ItemRules>().Add(TapAnswer::Order, [&map](BoardEntryModel& entry) {
    return map.Get<QuestItemSelectionManagerModel>().TryAccessQuest(entry);
  });
}

void InstallOrderBarView(Scope& views) {
  // The return type is spelt out because a lambda would otherwise return the container by value
  // instead of a reference to it.
  AddShownView<OrderManagerView>(views, "Orders/OrderBar", [](Scope& scope) -> Object& {
    return scope.Get<BoardView>().OrdersContainer();
  });
  // Unlike the order bar, this one hangs in the persistent UI and not on the board view.
  AddShownView<OrderChestRushInfoUIView>(
      views, "Orders/OrderChestRushInfoUIView",
      ContainerOf(&PersistentUIView::PopupsBehindTopbarContainer));
}

void InstallOrderBar(Scope& map) {
  map.Add<OrderPortraits>();
  map.Add<OrderCardServices>();
  map.Add<OrderChestRushInfoUIController>();
  map.Add<OrderBarButtons>();
  map.Add<OrderManagerController>();
  map.Add<OrderItemMoveController>();
  map.Add<SpecialOrdersButtonUIController>();

  Starts& starts = map.Get<Starts>();
  // The controller needs more than its own start: the view gets its right column from the board
  // before Initialize runs, and the toast model is then connected to the selection model, so that
  // invalid input there can reach the player.
  starts.Add<OrderManagerController>([](Scope& scope) {
    scope.Get<OrderManagerView>().SetRightColumn(scope.Get<BoardView>().SpecialButtonsContainer());
    scope.Get<OrderManagerController>().Initialize();
    scope.Get<IToastNotificationModel>().ListenTo(
        scope.Get<QuestItemSelectionManagerModel>().OnInvalidInputTriggered);
  });
  // These three need no extra wiring, so they are added without a function.
  starts.Add<OrderItemMoveController>();
  starts.Add<OrderChestRushInfoUIController>();
  starts.Add<SpecialOrdersButtonUIController>();
}

}  // namespace

// Designated initializers have to follow the order in which Feature declares its members, so a new
// entry cannot go just anywhere.
Feature OrdersDoor() {
  return {.application = InstallOrderParts,
          .services = InstallOrderSettings,
          .mapViews = InstallOrderBarView,
          .mapModels = InstallOrderModels,
          .mapUiControllers = InstallOrderBar};
}
