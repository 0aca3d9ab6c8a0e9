/*
 * Connects the events of many models to one call, ScheduleSave on the map's autosave. Initialize
 * fetches each model from the scope and subscribes to it, and subscriptions_ keeps the connections
 * for as long as this object holds them. No handler looks at what changed: an event just says that
 * a save is due. The scope must therefore be able to give each model named here when Initialize
 * runs, and a second call would add the same subscriptions again.
 */
#include "app/save_triggers.h"

#include "app/map_persistence_manager_model.h"
#include "base/scope.h"
#include "board/board_change_notifier.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/energy/energy.h"
#include "economy/shop/shop_state_provider.h"
#include "economy/super_charge/super_charge.h"
#include "economy/wallets/wallets.h"
#include "events/event_manager_model.h"
#include "features/daily_rewards/daily_rewards_model.h"
#include "features/prompts/incentive_model.h"
#include "features/surveys/user_feedback_model.h"
#include "items/chests/chest_manager_model.h"
#include "items/encyclopedia/encyclopedia_model.h"
#include "items/generators/source_refresh_model.h"
#include "items/obstacles/obstacle_item_manager_model.h"
#include "items/storage/storage_inventory_model.h"
#include "liveops/live_ops_manager_model.h"
#include "map/looks/restoration_customization_model.h"
#include "offers/bundle_offer_manager_model.h"
#include "options/game_settings_model.h"
#include "orders/order_manager_model.h"
#include "orders/special/special_orders_notifier_model.h"
#include "platform/services/own_ads.h"
#include "quests/choices/choices_manager.h"
#include "quests/quest_manager.h"
#include "shop/sales/daily_sale_model.h"
#include "shop/sales/flash_sale_model.h"
#include "story/acts/act_director_model.h"
#include "story/acts/act_manager_model.h"

void SaveTriggers::Initialize() {
  auto& autosave = models_.Get<MapPersistenceManagerModel>();
  // Generic twice over: the outer lambda takes events of different types, the inner one takes
  // whatever arguments they carry and ignores them. That is why an Event<> and an Event<bool> can
  // go through the same helper. The inner lambda holds a reference to the autosave model, which
  // has to live as long as the subscriptions do.
  const auto saveAfter = [&](const auto& event) {
    subscriptions_ += event.Subscribe([&autosave](const auto&...) { autosave.ScheduleSave(); });
  };
  saveAfter(models_.Get<IBoardChangeNotifierModel>().OnBoardUpdated);
  saveAfter(models_.Get<IEnergyModel>().OnEnergyRestored);
  saveAfter(models_.Get<ISuperChargeModel>().OnUpdated);
  // The active wallet is asked for once, here, so the subscription belongs to the wallet that is
  // active when Initialize runs.
  saveAfter(models_.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().OnChange);
  saveAfter(models_.Get<IWalletsProvider>().GetHardCurrencyWallet().OnChange);
  saveAfter(models_.Get<RewardInventoryModel>().OnInventoryChanged);
  saveAfter(models_.Get<IStorageInventoryModel>().OnItemsChanged);
  saveAfter(models_.Get<IChestManagerModel>().OnChestStartOpening);
  saveAfter(models_.Get<IChestManagerModel>().OnChestOpened);
  saveAfter(models_.Get<IObstacleItemManagerModel>().OnDamaged);
  saveAfter(models_.Get<IOrderManagerModel>().OnOrdersUpdated);
  saveAfter(models_.Get<IOrderManagerModel>().OnOrderRewarded);
  saveAfter(models_.Get<SpecialOrdersNotifierModel>().OnSpecialOrderButtonClick);
  saveAfter(models_.Get<IQuestManagerModel>().OnQuestRewarded);
  saveAfter(models_.Get<IChoicesManagerModel>().OnDecisionTaken);
  saveAfter(models_.Get<RestorationCustomizationModel>().OnRestorationSave);
  saveAfter(models_.Get<ActDirectorModel>().OnStepPlayed);
  saveAfter(models_.Get<IActManagerModel>().OnActEnded);
  saveAfter(models_.Get<LiveOpsManagerModel>().OnRecordsChanged);
  saveAfter(models_.Get<DailyRewardsModel>().OnWeeklyRewardsCollected);
  saveAfter(models_.Get<IAdScreen>().OnWatched);
  saveAfter(models_.Get<ISourceRefreshModel>().OnRefilledByAd);
  saveAfter(models_.Get<EventManagerModel>().OnRecordsChanged);
  saveAfter(models_.Get<DailySaleModel>().OnDailySaleItemsUpdate);
  saveAfter(models_.Get<ShopStateProvider>().OnOpened);
  saveAfter(models_.Get<ShopStateProvider>().OnClosed);  // bubbles have stood still meanwhile
  saveAfter(models_.Get<FlashSaleModel>().OnFlashSaleItemsUpdated);
  saveAfter(models_.Get<BundleOfferManagerModel>().OnOffersUpdated);
  saveAfter(models_.Get<EncyclopediaModel>().OnRewardClaimed);
  saveAfter(models_.Get<NotificationIncentiveModel>().OnAnswered);
  saveAfter(models_.Get<ReviewIncentiveModel>().OnAnswered);
  saveAfter(models_.Get<UserFeedbackModel>().OnPendingFeedbackUpdated);
  saveAfter(models_.Get<UserFeedbackModel>().OnViewed);
  auto& options = models_.Get<IGameSettingsModel>();
  // The list holds pointers because an initializer list cannot hold references, and an Event must
  // be subscribed to in its place, not as a copy. A new option with a bool event just needs its
  // address here.
  for (const Event<bool>* option :
       {&options.OnSoundChange, &options.OnMusicChange, &options.OnNotificationChange,
        &options.OnBoardEffectEnabled, &options.OnHapticsEnabledChange}) {
    saveAfter(*option);
  }
  // Comes without an event: what happened before the subscriptions above existed could not reach
  // them.
  autosave.ScheduleSave();  // the orders that the start has brought
}
