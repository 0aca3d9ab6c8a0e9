/*
 * Registers the encyclopedia with the scopes it lives in: view tags in the application, the
 * settings provider in the session, and the model, popup and controllers in the map. When a board
 * is visited, one board step picks the settings by board id and another hands the model that
 * board's saved data. A start step initialises the manager and joins the badge to the board
 * presenters.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "board/board_steps.h"
#include "board_screen/encyclopedia/encyclopedia_manager_controller.h"
#include "config/add_settings.h"
#include "items/encyclopedia/encyclopedia_settings_provider.h"
#include "persistence/game_context_data.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

void InstallListTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<EncyclopediaUIView>("EncyclopediaUIView");
  templates.Register<EncyclopediaFamilyEntryUIView>("EncyclopediaFamilyEntryUIView");
  templates.Register<EncyclopediaItemEntryUIView>("EncyclopediaItemEntryUIView");
  templates.Register<EncyclopediaBadgeUIView>("EncyclopediaBadgeUIView");
}

void InstallListModels(Scope& map) {
  map.Add<EncyclopediaModel>();
  auto& steps = map.Get<BoardSteps>();
  // Settings and saved data are tied to named stages, so their order does not rest on the order of
  // these two calls.
  steps.Add<EncyclopediaSettingsProvider>(
      BoardStage::Choose,
      [](auto& lists, const BoardVisit& visit) { lists.SwitchSettings(visit.boardId); });
  steps.Add<EncyclopediaModel>(BoardStage::Attach, [](auto& list, const BoardVisit& visit) {
    // OrNew covers a board that has no encyclopedia data saved yet.
    list.UpdateData(visit.data->encyclopediaData.OrNew());
  });
}

void InstallListScreen(Scope& map) {
  // Registered as lazy, to match the ILazy reference that the manager's constructor takes.
  RegisterComponentInResourcesLazy<EncyclopediaUIView>(
      map, "Encyclopedia/EncyclopediaUIView",
      map.Get<PersistentUIView>().PopupsBehindTopbarContainer());
  map.Add<EncyclopediaManagerController>();
  map.Add<EncyclopediaBadgeUIController>();
  map.Get<Starts>().Add<EncyclopediaManagerController>([](Scope& scope) {
    scope.Get<EncyclopediaManagerController>().Initialize();
    scope.Get<BoardPresenters>().Join(BoardPresenterId::EncyclopediaBadge,
                                      scope.Get<EncyclopediaBadgeUIController>());
  });
}

}  // namespace

Feature EncyclopediaDoor() {
  return {.application = InstallListTags,
          .services = AddSettings<RemoteEncyclopediaSettings>,
          .session = [](Scope& session) { session.Add<EncyclopediaSettingsProvider>(); },
          .mapModels = InstallListModels,
          .mapUiControllers = InstallListScreen};
}
