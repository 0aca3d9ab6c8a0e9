/*
 * Wires the settings screens into the game in two steps. The application step registers the view
 * types by name with the templates. The session step adds the views and their controllers and
 * leaves a start function that initializes the settings controller. The button is a shown view in
 * a slot of the top bar, while both popups are lazy views in the popups container.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "features/settings/view/language_selection_ui_view.h"
#include "features/settings/view/language_ui_controller.h"
#include "features/settings/view/settings_ui_controller.h"
#include "features/settings/view/settings_ui_view.h"
#include "hud/view/top_bar_view.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

void InstallSettingsTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<SettingsButtonUIView>("SettingsButtonUIView");
  templates.Register<SettingsUIView>("SettingsUIView");
  templates.Register<SocialLoginSettingsUIView>("SocialLoginSettingsUIView");
  templates.Register<LanguageSelectionUIView>("LanguageSelectionUIView");
  templates.Register<LanguageSelectionEntryUI>("LanguageSelectionEntryUI");
}

void InstallSettingsScreens(Scope& session) {
  AddShownView<SettingsButtonUIView>(
      session, "Options/SettingsButtonUIView",
      [](Scope& own) -> Object& { return own.Get<TopBarView>().SettingsSlot(); });
  const auto popups = ContainerOf(&PersistentUIView::PopupsContainer);
  AddLazyView<SettingsUIView>(session, "Options/SettingsUIView", popups);
  AddLazyView<LanguageSelectionUIView>(session, "Options/LanguageSelectionUIView", popups);
  session.Add<LanguageUIController>();
  session.Add<SettingsUIController>();
  session.Get<Starts>().Add<SettingsUIController>([](Scope& scope) {
    auto& settings = scope.Get<SettingsUIController>();
    // The controller is made known as non-stackable before Initialize connects the button that
    // opens it.
    scope.Get<NonStackableUIController>().AddNonStackableUI(settings);
    settings.Initialize();
  });
}

}  // namespace

Feature SettingsDoor() {
  return {.application = InstallSettingsTags, .session = InstallSettingsScreens};
}
