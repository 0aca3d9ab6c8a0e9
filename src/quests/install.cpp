/*
 * Wires the quests feature into the game's scopes, from templates and settings up to models,
 * camera and screens. Settings and the day table are services, while the progress record, the
 * models and the controllers are set up for a map. Adding a type makes it available; those that
 * also need a start are listed in Starts separately.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "config/remote_facade.h"
#include "economy/rewards/reward_manager.h"
#include "hud/view/bottom_bar_view.h"
#include "persistence/game_context_data.h"
#include "quests/quest_days.h"
#include "quests/quest_feedback.h"
#include "quests/quest_manager_model.h"
#include "quests/quest_rewards_delivery.h"
#include "quests/quest_settings_provider.h"
#include "quests/view/buttons/open_quests_button_controllers.h"
#include "quests/view/quest_camera.h"
#include "quests/view/quest_details_item_move_controller.h"
#include "quests/view/quest_marker.h"
#include "quests/view/quest_rewards_delivery_controller.h"
#include "quests/view/screen/day_quest_track.h"
#include "quests/view/screen/quest_details_content.h"
#include "quests/view/screen/quest_details_controller.h"
#include "quests/view/screen/quest_details_view.h"
#include "quests/view/shown_quest_progress.h"
#include "toolkit/resources_database.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

void InstallQuestParts(Scope& application) {
  AddDatabase<QuestDetailsDatabase>(application);

  Templates& templates = application.Get<Templates>();
  templates.Register<OpenQuestsButton>("OpenQuestsButton");
  templates.Register<OpenQuestsButtonOrders>("OpenQuestsButtonOrders");
  templates.Register<QuestDetailsUIView>("QuestDetailsUIView");
  templates.Register<QuestDetailsObjectivesUIView>("QuestDetailsObjectivesUIView");
  templates.Register<QuestDayElementUIView>("QuestDayElementUIView");
  templates.Register<QuestWorldUIView>("QuestWorldUIView");
}

void InstallQuestSettings(Scope& services) {
  // The string in each facade names the settings it reads, so it has to match the key under which
  // they are delivered.
  AddSettings<RemoteFacade<QuestManagerSettings, "questSettings">>(services);
  AddSettings<RemoteFacade<QuestOverrideSettings, "questOverrideSettings">>(services);
  AddSettings<RemoteFacade<QuestDaySettings, "questDaySettings">>(services);
  AddSettings<RemoteFacade<QuestContentControlSettings, "contentControlSettings">>(services);
  AddSettings<RemoteFacade<QuestConfigSettings, "questConfigSettings">>(services);
  services.Add<QuestManagerSettingsProvider>();
  // Built by hand to choose the catalogue: QuestDays accepts any ISettings<QuestManagerSettings>,
  // and here it is given the provider instead of the plain settings registered above.
  services.AddMadeBy<QuestDays>([](Scope& scope) {
    return std::make_unique<QuestDays>(scope.Get<QuestManagerSettingsProvider>(),
                                       scope.Get<ISettings<QuestDaySettings>>());
  });
}

void InstallQuestModels(Scope& map) {
  // A save without quest data gets a new record here, so the tracker and the models can hold a
  // reference to it.
  map.AddExisting(map.Get<GameContextData>().questData.OrNew());
  map.Add<CompletedQuestTracker>();
  // One model under two interfaces, so those who need just the progress do not depend on the whole
  // quest manager.
  map.Add<QuestManagerModel>().As<IQuestManagerModel>().As<IQuestProgress>();
  map.Add<QuestFeedback>();
  map.Add<QuestRewardsDeliveryInteractionModel>();

  Starts& starts = map.Get<Starts>();
  starts.Add<IQuestManagerModel>([](Scope& scope) {
    // The result is dropped on purpose. Asking for the feedback brings it into being, and its
    // constructor subscribes to the quest model, so it is listening before Initialize can announce
    // anything.
    scope.Get<QuestFeedback>();
    // The reward manager is handed over at the start and not through the constructor, so it is
    // looked up when the start runs.
    scope.Get<QuestManagerModel>().Initialize(scope.Get<IRewardManagerModel>());
  });
  starts.Add<QuestRewardsDeliveryInteractionModel>();
}

void InstallQuestCamera(Scope& map) {
  map.Add<CameraStartPositionController>();
  map.Get<Starts>().Add<CameraStartPositionController>();
}

void InstallQuestScreens(Scope& map) {
  // The details screen is lazy, unlike the button below, which goes into the slot that the bottom
  // bar keeps for it.
  RegisterComponentInResourcesLazy<QuestDetailsUIView>(
      map, "Quests/QuestDetailsUIView", map.Get<PersistentUIView>().FullScreenOverlayUIContainer());
  AddShownView<OpenQuestsButton>(map, "Quests/OpenQuestsButton", [](Scope& scope) -> Object& {
    return scope.Get<BottomBarView>().QuestsSlot();
  });
  map.Add<ShownQuestProgress>();
  map.Add<OpenQuestsButtonUIController>();
  map.Add<OpenQuestsCameraController>();
  map.Add<DayQuestTrackUIController>();
  map.Add<QuestDetailsContent>();
  map.Add<QuestDetailsUIController>();
  map.Add<QuestWorldUIManager>();
  map.Add<QuestDetailsItemMoveController>();
  map.Add<QuestRewardsDeliveryUIController>();

  // Just four of the types added above are started here. The others have no entry, so a new
  // controller that has to be initialized needs a line of its own.
  Starts& starts = map.Get<Starts>();
  starts.Add<OpenQuestsButtonUIController>();
  starts.Add<QuestWorldUIManager>();
  starts.Add<QuestDetailsItemMoveController>();
  starts.Add<QuestRewardsDeliveryUIController>();
}

}  // namespace

Feature QuestsDoor() {
  // Designated initializers have to follow the order in which Feature declares its members.
  return {.application = InstallQuestParts,
          .services = InstallQuestSettings,
          .mapModels = InstallQuestModels,
          .mapControllers = InstallQuestCamera,
          .mapUiControllers = InstallQuestScreens};
}
