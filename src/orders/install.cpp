#include "config/install.h"
#include "base/feature.h"
#include "config/remote_facade.h"
#include "orders/board_entry_quest_category_manager_model.h"
#include "orders/choice/order_difficulty_scaler_settings.h"
#include "orders/choice/order_item_selector_settings.h"
#include "orders/kinds/convenient_order_settings.h"
#include "orders/kinds/order_portrait_view_settings.h"
#include "orders/kinds/order_price_settings.h"
#include "orders/kinds/rigged_order_settings.h"
#include "orders/open_orders.h"
#include "orders/special/special_order_settings.h"
#include "orders/special/special_orders_notifier_model.h"
#include "orders/supply/order_config_settings.h"

namespace {

void InstallOrderSettings(Scope& app) {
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

void InstallOrderModels(Scope& map) {
  map.Add<OpenOrders>();
  map.Add<BoardEntryQuestCategoryManagerModel>().As<IOrderNeeds>();
  map.Add<SpecialOrdersNotifierModel>();
}

}  // namespace

Feature OrdersFeature() {
  return {.services = InstallOrderSettings, .mapModels = InstallOrderModels};
}
