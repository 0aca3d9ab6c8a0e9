/*
 * Connects the daily rewards to the game through one Feature with four entries: looks and view
 * names for the application, remote settings for the services, then the model and the screen for
 * the map. The screen's controllers take the model in their constructors, so the map needs both of
 * its entries.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "features/daily_rewards/daily_rewards_model.h"
#include "features/daily_rewards/view/daily_rewards_database.h"
#include "features/daily_rewards/view/daily_rewards_ui_controller.h"
#include "features/daily_rewards/view/daily_rewards_ui_view.h"
#include "persistence/game_context_data.h"
#include "toolkit/resources_database.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

void InstallMorningTags(Scope& application) {
  AddDatabase<DailyRewardsDatabase>(application);

  Templates& templates = application.Get<Templates>();
  // The names are plain text, so renaming a class does not change them and the compiler does not
  // compare the two.
  templates.Register<DailyRewardsUIView>("DailyRewardsUIView");
  templates.Register<WeeklyDaysUIView>("WeeklyDaysUIView");
  templates.Register<WeeklyDayElementUIView>("WeeklyDayElementUIView");
  templates.Register<WeeklyDayElementLockedState>("WeeklyDayElementLockedState");
  templates.Register<WeeklyDayElementAvailableState>("WeeklyDayElementAvailableState");
  templates.Register<WeeklyDayElementCollectedState>("WeeklyDayElementCollectedState");
  templates.Register<MonthlyDaysUIView>("MonthlyDaysUIView");
  templates.Register<MonthlyDayElementUIView>("MonthlyDayElementUIView");
  templates.Register<MonthlyDayElementLockedState>("MonthlyDayElementLockedState");
  templates.Register<MonthlyDayElementCollectedState>("MonthlyDayElementCollectedState");
}

void InstallMorningModel(Scope& map) {
  // The model's constructor asks for this data, which stays part of GameContextData.
  map.AddExisting(map.Get<GameContextData>().dailyRewardsData.OrNew());
  map.Add<DailyRewardsModel>();
  map.Get<Starts>().Add<DailyRewardsModel>();
}

void InstallMorningScreen(Scope& map) {
  // Lazy: the view is fetched when the controller is first enabled.
  RegisterComponentInResourcesLazy<DailyRewardsUIView>(
      map, "DailyRewards/DailyRewardsUIView",
      map.Get<PersistentUIView>().PopupsBehindTopbarContainer());
  map.Add<WeeklyRewardsUIController>();
  map.Add<MonthlyRewardsUIController>();
  map.Add<DailyRewardsUIController>();
  // The month's controller is not added here, because DailyRewardsUIController::Initialize calls
  // its Initialize.
  map.Get<Starts>().Add<DailyRewardsUIController>();
}

}  // namespace

Feature DailyRewardsDoor() {
  return {.application = InstallMorningTags,
          .services = AddSettings<RemoteDailyRewardsCatalogSettings>,
          .mapModels = InstallMorningModel,
          .mapUiControllers = InstallMorningScreen};
}
