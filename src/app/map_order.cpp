/*
 * Fixes the turns in which the parts of a map are made, joined, started and ended. Each table
 * lists types, and the functions at the end walk the tables over a scope: BuildInOrder makes the
 * objects, while RunInOrder carries out what is registered as their start. A type may stand in
 * several tables, so that its turn to be made differs from its turn to start. MapManager calls the
 * Build functions from the outer scope to the inner and then StartMap. FinishMapStart and
 * BeginPlay belong after that, and EndMapModels comes when the map is taken down.
 */
#include "app/map_order.h"

#include "app/start_order.h"

// A map's models, controllers and screens, by the types under which they are registered. They start
// in the order of their rows. They are made in that order too, unless a constructor needs one
// sooner.

static constexpr StartRow kMapViews[] = {
    Starting<class MapView>(),
};

// Each is made and given to the badge manager.
static constexpr StartRow kBadges[] = {
    Starting<class BundleBadges>(),
    Starting<class SpecialOrdersBadgeModel>(),
    Starting<class ZidezadePassEventBadgeModel>(),
    Starting<class BoardZidezadePassEventBadgeModel>(),
    Starting<class DashEventBadgeModel>(),
    Starting<class UserFeedbackBadgeModel>(),
    Starting<class FindingsEventBadgeModel>(),
};

// Made before all others, so that they hear of everything first.
static constexpr StartRow kFirstModels[] = {
    Starting<class IOrderNeeds>(),
    Starting<class RewardInventoryModel>(),
    Starting<class IRewardManagerModel>(),
    Starting<class EventManagerModel>(),
    Starting<class IFeatureUnlockModel>(),
    Starting<class ISuperChargeModel>(),
    Starting<class ICollectibleItemManagerModel>(),
    Starting<class ActDirectorModel>(),
    Starting<class ITutorialStepStateProvider>(),
    Starting<class BubbleStateManager>(),
    Starting<class SoftCurrencyDropStateManager>(),
    Starting<class IBoardModel>(),
    Starting<class TutorialManagerModel>(),
    Starting<class IShopModel>(),
    Starting<class IBoardItemFamilyInfoManager>(),
    Starting<class BundleOfferManagerModel>(),
    Starting<class IFeatureSegmenterModel>(),
    Starting<class IOrderManagerModel>(),
};

// They get those who could not be given to their constructors: some need each other, some live
// longer than the map.
static constexpr StartRow kJoinedModels[] = {
    Starting<Joined<RewardInventoryModel>>(),
    Starting<Joined<class PlayerProgress>>(),
    Starting<Joined<class IEnergyModel>>(),
    Starting<Joined<class ILevelModel>>(),
    Starting<Joined<class IBottomBarModel>>(),
    Starting<Joined<class IItemEarnedModel>>(),
    Starting<Joined<ActDirectorModel>>(),
    Starting<Joined<class IAdManagerInitializationModel>>(),
    Starting<Joined<class CloudSaveModel>>(),
    Starting<Joined<ISuperChargeModel>>(),
};

// This table is walked twice: BuildMapModels makes its models, and StartMap later starts them, so
// moving a row shifts both turns. For a model that also stands in kFirstModels the row decides
// only the start, since it has been made by then. EventManagerModel, for example, is fourth in
// kFirstModels but third from the end here: it exists early, yet starts after nearly all other
// models.
static constexpr StartRow kModels[] = {
    Starting<class LiveOpsSettingsProvider>(),
    Starting<class LiveOpsManagerModel>(),
    Starting<class BoardChangeModel>(),
    Starting<class IIAPPurchaseCountModel>(),
    Starting<class IPlayerIAPTierModel>(),
    Starting<class IUserAdOverrideManagerModel>(),
    Starting<ILevelModel>(),
    Starting<class IPersistentUIModel>(),
    Starting<class InputModel>(),
    Starting<class IQuestManagerModel>(),
    Starting<IFeatureSegmenterModel>(),
    Starting<class IChoicesManagerModel>(),
    Starting<class QuestRewardsDeliveryInteractionModel>(),
    Starting<IShopModel>(),
    Starting<class RandomTreasureStateManager>(),
    Starting<class MapAudioModel>(),
    Starting<BundleOfferManagerModel>(),
    Starting<class IIAPStateProvider>(),
    Starting<class NotificationIncentiveModel>(),
    Starting<class PendingRewards>(),
    Starting<class DeliverableSourceModel>(),
    Starting<class IBoardItemInfoModel>(),
    Starting<class ReviewIncentiveModel>(),
    Starting<class HelperIndicatorManager>(),
    Starting<class SuperChargeUIModel>(),
    Starting<ISuperChargeModel>(),
    Starting<IFeatureUnlockModel>(),
    Starting<class SourceRewardModel>(),
    Starting<class IToastNotificationModel>(),
    Starting<class IBadgeManagerModel>(),
    Starting<BubbleStateManager>(),
    Starting<class BoardSlotAnalyticsManager>(),
    Starting<IOrderManagerModel>(),
    Starting<class FlashSaleModel>(),
    Starting<class TimelineAnimationManagerModel>(),
    Starting<class ActManagerModel>(),
    Starting<class RemoteRewardModel>(),
    Starting<class UserFeedbackModel>(),
    Starting<class RestorationCustomizationModel>(),
    Starting<SoftCurrencyDropStateManager>(),
    Starting<IEnergyModel>(),
    Starting<class EnergyAdOverrideManagerModel>(),
    Starting<class InfiniteEnergyModel>(),
    Starting<class IPlayerEngagementModel>(),
    Starting<class BundleTriggerMomentManagerModel>(),
    Starting<class BundleRequirementModel>(),
    Starting<class BundleSelectors>(),
    Starting<class DailyRewardsModel>(),
    Starting<EventManagerModel>(),
    Starting<class UserPropertiesManager>(),
    Starting<class CurrencyFlowManagerModel>(),
};

// These are made but get no turn in StartMap. Their rows make sure that they exist when the build
// is over, even if no constructor has asked for them. Some have a turn of another kind elsewhere:
// RewardInventoryModel is joined in kJoinedModels, TutorialTriggerModel runs in kWhenReady, and
// IPriorityTriggerManager is ended in kEndedModels. A model that gains an ordinary start belongs
// in kModels instead.
static constexpr StartRow kModelsWithoutStart[] = {
    Starting<RewardInventoryModel>(),
    Starting<ICollectibleItemManagerModel>(),
    Starting<struct SpecialStoreToastUIModel>(),
    Starting<class SMSManagerModel>(),
    Starting<class AnimaticManagerModel>(),
    Starting<class DialogManagerModel>(),
    Starting<class CollectibleItemMoveModel>(),
    Starting<class SideNotificationModel>(),
    Starting<class TutorialTriggerModel>(),
    Starting<class IPriorityTriggerManager>(),
    Starting<class LiveOpsPriorityTriggerManager>(),
    Starting<class SpecialOrdersNotifierModel>(),
    Starting<ITutorialStepStateProvider>(),
    Starting<class CompanionModel>(),
    Starting<class IStorageInventoryModel>(),
    Starting<class SaveStatesManagerModel>(),
    Starting<class ISourceRefreshPromptModel>(),
    Starting<class IStorageInteractionHandler>(),
    Starting<class ITimeBoosterModel>(),
    Starting<struct LiveOpsDebuggerHelperModel>(),
    Starting<class TimedOrderManagerModel>(),
    Starting<class SurpriseBoxManagerModel>(),
    Starting<class SideNotificationSemaphore>(),
    Starting<class IBoardItemSettingsProvider>(),
    Starting<IRewardManagerModel>(),
    Starting<class ExtraPointCallbackProvider>(),
    Starting<struct LiveOpsItemToastListener>(),
    Starting<class EncyclopediaModel>(),
    Starting<class BoardEventRegionModel>(),
};

// Once the screens listen.
static constexpr StartRow kLateModels[] = {
    Starting<Late<LiveOpsManagerModel>>(),
    Starting<Late<IFeatureUnlockModel>>(),
    Starting<class SaveTriggers>(),
};

// All others end with their scope.
static constexpr StartRow kEndedModels[] = {
    Starting<Ended<IPriorityTriggerManager>>(),
    Starting<Ended<class TutorialController>>(),
};

// Made once all models exist, and started after the last row of kModels but before the first of
// kUIControllers. A start here can therefore rely on started models, but not on started screens.
static constexpr StartRow kControllers[] = {
    Starting<class CameraStartPositionController>(),
    Starting<class PassingScenery>(),
    Starting<class SMSController>(),
    Starting<class AnimaticController>(),
    Starting<class TimelineAnimationController>(),
    Starting<class DialogController>(),
    Starting<class CompanionController>(),
    Starting<class RestorationCustomizationController>(),
    Starting<class NewDayTransitionController>(),
    Starting<class ActController>(),
};

// Only made here, ahead of the joins in kWorldUIControllers, so both exist when the bars are
// joined. CollectibleItemMoveController starts later, in its row of kUIControllers; ShopController
// has no row in a table that is run.
static constexpr StartRow kFirstUIControllers[] = {
    Starting<class CollectibleItemMoveController>(),
    Starting<class ShopController>(),
};

// The bars that outlive the map get to know its screens.
static constexpr StartRow kWorldUIControllers[] = {
    Starting<Joined<class PersistentUIController>>(),
    Starting<Joined<class NonStackableUIController>>(),
};

// Walked twice like kModels, once to make and once to start. The two turns can differ:
// CollectibleItemMoveController is made before all others through kFirstUIControllers, but starts
// eighth. TutorialController starts tenth and is also named in kEndedModels, so it has a turn at
// the end of the map as well.
static constexpr StartRow kUIControllers[] = {
    Starting<class BoardController>(),
    Starting<class BottomBarController>(),
    Starting<class OpenInventoryButtonUIController>(),
    Starting<class OpenShopButtonUIController>(),
    Starting<class OpenQuestsButtonUIController>(),
    Starting<class SideNotificationController>(),
    Starting<class BadgesContainerController>(),
    Starting<CollectibleItemMoveController>(),
    Starting<class ItemProgressionController>(),
    Starting<TutorialController>(),
    Starting<class HowToPlayScreenUIController>(),
    Starting<class NotificationIncentiveController>(),
    Starting<class ReviewIncentiveController>(),
    Starting<class MergeableHelperBounceAnimationController>(),
    Starting<class MergeableHelperHandAnimationController>(),
    Starting<class DisconnectController>(),
    Starting<class ToastNotificationController>(),
    Starting<class SpecialStoreToastUIController>(),
    Starting<class LiveOpsBoardEventItemToastUIController>(),
    Starting<class BoardEventPanels>(),
    Starting<class LevelUpFeedbackController>(),
    Starting<class CollectibleToastNotificationController>(),
    Starting<class QuestWorldUIManager>(),
    Starting<class OrderManagerController>(),
    Starting<class SpecialOrdersButtonUIController>(),
    Starting<class OrderItemMoveController>(),
    Starting<class OrderChestRushInfoUIController>(),
    Starting<class UserFeedbackController>(),
    Starting<class UserFeedbackBadgeUIController>(),
    Starting<class TopBarUIController>(),
    Starting<class BoughtCurrencyFlights>(),
    Starting<class ShopButtonGoldenStateController>(),
    Starting<class BundleIAPUIController>(),
    Starting<class BundleBadgesController>(),
    Starting<class RestorationSelectionWorldUIManager>(),
    Starting<class RestorationItemMoveController>(),
    Starting<class ZidezadePassEventPreviewUIController>(),
    Starting<class ZidezadePassEventStartUIController>(),
    Starting<class ZidezadePassEventRewardTrackUIController>(),
    Starting<class ZidezadePassEventIAPManagerController>(),
    Starting<class EnergyTicketUIController>(),
    Starting<class ZidezadePassEventBadgeUIController>(),
    Starting<class BoardZidezadePassEventBadgeUIController>(),
    Starting<class ZidezadePassEventEndUIController>(),
    Starting<class ZidezadePassEarnedPointsUIController>(),
    Starting<class DashEventPreviewUIController>(),
    Starting<class DashEventBadgeUIController>(),
    Starting<class DashEventStartUIController>(),
    Starting<class DashEventUniqueOrderUIController>(),
    Starting<class DashEventRewardTrackUIController>(),
    Starting<class QuestDetailsItemMoveController>(),
    Starting<class ZidezadePassMedalMoveController>(),
    Starting<class QuestRewardsDeliveryUIController>(),
    Starting<class FindingsEventUIController>(),
    Starting<class FindingsEventBadgeUIController>(),
    Starting<class LiveOpsManagerController>(),
    Starting<class DailyRewardsUIController>(),
    Starting<class SuperChargeButtonUIController>(),
    Starting<class SuperChargePopupUIController>(),
    Starting<class ChoicesPopupUIController>(),
    Starting<class EncyclopediaManagerController>(),
    Starting<class BoardEventItemUIMoveController>(),
    Starting<class DuskAnzuAdPlacementController>(),
    Starting<class SaveStatesUIController>(),
};

// The last to be made, when all other controllers are there. StartMap passes them over, so
// whatever they need to do at the beginning has to happen in their constructors or on a call from
// others.
static constexpr StartRow kUIControllersWithoutStart[] = {
    Starting<class StorageInventoryController>(),
    Starting<class QuestDetailsUIController>(),
    Starting<class FeedbackIncentiveController>(),
    Starting<class IndicatorHandController>(),
    Starting<class TapIndicatorController>(),
    Starting<class SourceRewardController>(),
    Starting<class SourceRefreshPromptController>(),
    Starting<class HelperHandController>(),
    Starting<class MapGuides>(),
    Starting<class HourglassConfirmationPopupUIController>(),
    Starting<class SurpriseBoxUIController>(),
    Starting<class EncyclopediaBadgeUIController>(),
    Starting<class MirrorConfirmationPopupUIController>(),
};

// Runs before the first model starts, so the starts of models and controllers find it done. The
// same manager has a second turn, its Late row in kWhenStarted, once all of them have started.
static constexpr StartRow kBeforeStart[] = {
    Starting<class ICameraManager>(),
};

// Run by FinishMapStart and not by StartMap, so even the late models have had their turn before
// these rows.
static constexpr StartRow kWhenStarted[] = {
    Starting<Late<ICameraManager>>(),
    Starting<Late<class GameVitalsManagerModel>>(),
    Starting<class ILocalNotificationManager>(),
};

// Those who waited for the map have heard of it.
static constexpr StartRow kWhenReady[] = {
    Starting<TutorialTriggerModel>(),
    Starting<Late<ActManagerModel>>(),
    Starting<class IAPFulfillmentFactory>(),
};

// Runs before the models' installers have been called. A view that starts here can ask for what
// the views' scope and those around it hold, but for no model or controller.
void StartMapViews(Scope& views) { RunInOrder(kMapViews, views); }

// The joins stand between two rounds of building. They come after kFirstModels, whose members they
// connect, and before kModels, so that a constructor called in the later rounds meets models that
// are already joined. The badges are run and not just built, because each must also be handed to
// the badge manager.
void BuildMapModels(Scope& models) {
  RunInOrder(kBadges, models);
  BuildInOrder(kFirstModels, models);
  RunInOrder(kJoinedModels, models);
  BuildInOrder(kModels, models);
  BuildInOrder(kModelsWithoutStart, models);
}

void BuildMapControllers(Scope& controllers) { BuildInOrder(kControllers, controllers); }

// Called last of the Build functions, with the innermost scope, from which all models and
// controllers of the map can be reached. The two first controllers must precede the joins, and the
// joins the remaining screens.
void BuildMapUIControllers(Scope& uiControllers) {
  BuildInOrder(kFirstUIControllers, uiControllers);
  RunInOrder(kWorldUIControllers, uiControllers);
  BuildInOrder(kUIControllers, uiControllers);
  BuildInOrder(kUIControllersWithoutStart, uiControllers);
  // Names each table that is passed to RunInOrder anywhere in this file, and none that is only
  // built. A new table that is run has to be added here, or the starts in it count as forgotten.
  // The check waits until now because the installers of all four scopes have registered their
  // starts by this time.
  ReportForgotten(
      {kMapViews, kBadges, kJoinedModels, kModels, kLateModels, kEndedModels, kControllers,
       kWorldUIControllers, kUIControllers, kBeforeStart, kWhenStarted, kWhenReady},
      uiControllers);
}

// Expects the innermost scope, since the rows span models and controllers and a scope sees only
// itself and those around it. Models start before controllers, and these before the screens, so
// each start can use what lies further out.
void StartMap(Scope& map) {
  RunInOrder(kBeforeStart, map);
  RunInOrder(kModels, map);
  RunInOrder(kControllers, map);
  RunInOrder(kUIControllers, map);
  // Must stay last. LiveOpsManagerModel starts second among the models, but what it does in its
  // late turn reaches the screens only after they have started. SaveTriggers has no row in a table
  // that is built, so its turn comes here, behind all other starts.
  RunInOrder(kLateModels, map);
}

// Separate from StartMap, so that the caller decides when the map counts as started. Needs a map
// on which StartMap has run.
void FinishMapStart(Scope& map) { RunInOrder(kWhenStarted, map); }

// TutorialTriggerModel was made with the other models, but gets its first turn here, so it cannot
// act before the map is ready.
void BeginPlay(Scope& map) { RunInOrder(kWhenReady, map); }

// Must run while the scopes are still alive. MapManager calls it only for a map that was built
// completely, whether or not it was started.
void EndMapModels(Scope& map) { RunInOrder(kEndedModels, map); }
