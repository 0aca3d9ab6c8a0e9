/*
 * Connects the models of one map to the two that tell the player about them: refusals go to the
 * toasts, and changes that may concern the selected item go to the item panel. Both functions
 * fetch everything from the map's scope and keep nothing themselves. The toasts store their
 * subscriptions inside their own methods, while the panel is handed each of its own through Keep.
 */
#include "hud/listening.h"

#include "base/scope.h"
#include "board/input/board_input_manager_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board/sale/item_sale_settings.h"
#include "economy/super_charge/super_charge.h"
#include "economy/wallets/wallets.h"
#include "hud/board_item_info_model.h"
#include "hud/toast_notification_model.h"
#include "items/accelerators/source_accelerator_item_manager_model.h"
#include "items/chests/chest_manager_model.h"
#include "items/cobwebs/cobweb_unlock_model.h"
#include "items/collectibles/collectible_item_manager_model.h"
#include "items/collectibles/infinite_energy.h"
#include "items/generators/source_item_manager_model.h"
#include "items/generators/source_refresh_model.h"
#include "items/storage/storage_interaction_handler.h"
#include "items/surprise_box/surprise_box_manager_model.h"
#include "items/tools/backpack_item_manager_model.h"
#include "items/tools/mirror_item_manager_model.h"
#include "items/tools/scissor_item_manager_model.h"

void ListenToRefusals(Scope& map) {
  auto& toasts = map.Get<ToastNotificationModel>();
  toasts.ListenTo(map.Get<IChestManagerModel>().OnInvalidInputTriggered);
  toasts.ListenTo(map.Get<ISourceItemManagerModel>().OnInvalidInputTriggered);
  toasts.ListenTo(map.Get<BoardInputManagerModel>().OnInvalidInputTriggered);
  toasts.ListenTo(map.Get<IStorageInteractionHandler>().OnInvalidInputTriggered);
  toasts.ListenTo(map.Get<RewardInventoryModel>().OnInvalidInputTriggered);
  // This event carries no toast type, so the method it goes to supplies one.
  toasts.ListenToOpenedChests(map.Get<IChestManagerModel>().OnChestOpened);
  toasts.ListenTo(map.Get<IBackpackItemManagerModel>().OnInvalidInputTriggered);
  toasts.ListenTo(map.Get<IScissorItemManagerModel>().OnInvalidInputTriggered);
  // Here the event brings a level, which is first turned into a toast type. Refusals of the same
  // model already carry theirs and take the common way.
  toasts.ListenToSuperCharge(map.Get<ISuperChargeModel>().OnLevelChanged);
  toasts.ListenTo(map.Get<ISuperChargeModel>().OnInvalidInputTriggered);
  toasts.ListenTo(map.Get<ICollectibleItemManagerModel>().OnInvalidInputTriggered);
  toasts.ListenTo(map.Get<IInfiniteEnergyItemManagerModel>().OnInvalidInputTriggered);
  toasts.ListenTo(map.Get<IMirrorItemManagerModel>().OnInvalidInputTriggered);
  toasts.ListenTo(map.Get<SurpriseBoxManagerModel>().OnInvalidInputTriggered);
  // The active wallet is looked up once, when this function runs.
  toasts.ListenToMissingCoins(
      map.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().OnSpendFail);
}

void ListenToSelectedItem(Scope& map) {
  auto& info = map.Get<BoardItemInfoModel>();
  info.Initialize();
  // The open parameter list lets one handler serve events with different arguments, or with none;
  // it ignores them all. The panel is captured by reference, so it must live as long as the
  // subscriptions.
  const auto update = [&info](const auto&...) { info.UpdateSelection(); };
  const auto clear = [&info](const auto&...) { info.ClearSelection(); };
  info.Keep(map.Get<IChestManagerModel>().OnChestStartOpening.Subscribe(update));
  info.Keep(map.Get<IChestManagerModel>().OnChestOpened.Subscribe(update));
  // The panel needs to know which source has changed, so this handler passes it on where update
  // would drop it.
  info.Keep(map.Get<ISourceItemManagerModel>().OnChargeCountChanged.Subscribe(
      [&info](const BaseSourceItemModel* source) { info.HandleChargeCountChanged(source); }));
  info.Keep(map.Get<ISourceRefreshModel>().OnRechargeCostUpdated.Subscribe(update));
  info.Keep(map.Get<ICollectibleItemManagerModel>().OnBoardItemCollected.Subscribe(
      [&info](const EntryRef& cell) { info.HandleCollected(cell.Get()); }));
  // The only event here that clears the selection directly; the others refresh it or leave the
  // decision to a method of the panel.
  info.Keep(map.Get<IStorageInteractionHandler>().OnItemAdd.Subscribe(clear));
  info.Keep(map.Get<ICobwebUnlockModel>().OnItemUnlockedByCurrency.Subscribe(update));
  // Settings may change while an item is selected, so their updates refresh the panel just as the
  // events of the models do.
  info.Keep(map.Get<ISettings<CobwebUnlockCatalogSettings>>().OnUpdate.Subscribe(update));
  info.Keep(map.Get<ISettings<ItemSalePriceSettings>>().OnUpdate.Subscribe(update));
  info.Keep(map.Get<ISourceRefreshModel>().OnAdLimitReached.Subscribe(update));
  info.Keep(map.Get<IBackpackItemManagerModel>().OnItemRetrieval.Subscribe(update));
  info.Keep(map.Get<IScissorItemManagerModel>().OnCutFinished.Subscribe(update));
  info.Keep(
      map.Get<ISourceAcceleratorItemManagerModel>().OnEffectTimerValueChanged.Subscribe(update));
}
