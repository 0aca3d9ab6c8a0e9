/*
 * Registers the shared parts of the interface in the scopes where they live. Popups, databases and
 * templates go into the application, the stack of screens with the bars and overlays into the
 * session, and the popup queue into the map. UiDoor hands these functions to the feature system,
 * one for each stage. The stack's start needs the PopupManager, so the application's parts have to
 * be there before a session starts.
 */
#include "ui/install.h"

#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "persistence/game_context_data.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/resources_database.h"
#include "toolkit/view/view_registration.h"
#include "ui/closeable_ui_manager.h"
#include "ui/hud_button_model.h"
#include "ui/non_stackable_ui.h"
#include "ui/priority_trigger_manager.h"
#include "ui/special_effects_config_settings.h"
#include "ui/view/ad_card.h"
#include "ui/view/black_overlay_manager.h"
#include "ui/view/canvas_sorting.h"
#include "ui/view/card_additional_badge_ui_view.h"
#include "ui/view/currency_database.h"
#include "ui/view/effects/ui_particles.h"
#include "ui/view/fullscreen_raycast_blocker.h"
#include "ui/view/generic_popups.h"
#include "ui/view/look_databases.h"
#include "ui/view/persistent_ui_view.h"
#include "ui/view/poolable_ui_view.h"
#include "ui/view/widgets/widget_tags.h"

// Holds nothing that needs a running game, so popups can be shown without a session.
void InstallScreenParts(Scope& application) {
  application.Add<CanvasSortingOrderSettings>();
  application.Add<PopupManager>().As<IPopupManager>();
  application.Add<AdCards>().As<IAdScreen>();
  AddDatabase<CurrencyDatabase>(application);
  AddDatabase<HardCurrencySpriteDatabase>(application);
  AddDatabase<FontAssetDatabase>(application);
  AddDatabase<FullscreenUIColorDatabase>(application);
  InstallWidgets(application);

  Templates& templates = application.Get<Templates>();
  // Registered as an attribute under the key "canvas", unlike the views below, which are
  // registered as types under their own names.
  templates.RegisterAttribute<CanvasSortingOrder>("canvas");
  templates.Register<PersistentUIView>("PersistentUIView");
  templates.Register<PersistentUIAnimation>("PersistentUIAnimation");
  templates.Register<BlackOverlayManager>("BlackOverlayManager");
  templates.Register<CardAdditionalBadgeUIView>("CardAdditionalBadgeUIView");
  templates.Register<CloseButton>("CloseButton");
  templates.Register<SimplePopup>("SimplePopup");
  templates.Register<AlertPopup>("AlertPopup");
  templates.Register<ConfirmationPopup>("ConfirmationPopup");
  templates.Register<AdCardView>("AdCardView");
}

void InstallScreenStack(Scope& session) {
  // Reachable under both types: other code asks for the interface, while the end of the session
  // needs the class itself.
  session.Add<CloseableUIManager>().As<ICloseableUIManager>();
  session.Add<NonStackableUIController>();
  session.Add<FullscreenUIEvents>();
  session.Add<FullscreenRaycastBlocker>();
  session.Add<PoolableMapUIViewFactory>();
  session.Add<OpenBoardModel>();
  session.Add<OpenQuestsModel>();
  session.Add<OpenStorageInventoryModel>();

  // The views below are given the scope's own Object as their root.
  const auto root = [](Scope& scope) -> Object& { return scope.Get<Object>(); };
  AddShownView<PersistentUIView>(session, "UI/PersistentUI", root);
  AddShownView<BlackOverlayManager>(session, "UI/OverlayManager", root);
  AddShownView<UIParticlesManager>(session, "UI/UIParticlesManager", root);
  session.AddMadeBy<PersistentUIAnimation>([](Scope& scope) {
    auto& bars = scope.Get<PersistentUIView>().AnimationContainer();
    // Shares the pointer without owning it: the empty shared_ptr has no count and deletes nothing.
    // The bars belong to the PersistentUIView, so this pointer is good only as long as that view
    // lives; an owning one would destroy them a second time.
    return std::shared_ptr<PersistentUIAnimation>(std::shared_ptr<void>(), &bars);
  });

  Starts& starts = session.Get<Starts>();
  // The PopupManager is older than the session, so it can't be given the stack when it is made and
  // gets it here.
  starts.Add<ICloseableUIManager>(
      [](Scope& scope) { scope.Get<PopupManager>().SetStack(scope.Get<ICloseableUIManager>()); });
  // End is not part of the interface, hence the concrete class. It lets go of the back key and
  // empties the lists without raising OnClosed.
  starts.Add<Ended<ICloseableUIManager>>(
      [](Scope& scope) { scope.Get<CloseableUIManager>().End(); });
}

namespace {

void ShowCurrenciesOfTheMap(Scope& map) {
  // The particles manager was added for the session, so it has to be told for which map it now
  // shows currencies.
  map.Get<UIParticlesManager>().ShowCurrenciesOf(map.Get<GameContextData>().id);
}

void InstallPopupQueue(Scope& map) {
  map.Add<PriorityTriggerManager>().As<IPriorityTriggerManager>();
  // The queue is added anew for a map, so its End is tied to the end of the map and not to that of
  // the session.
  map.Get<Starts>().Add<Ended<IPriorityTriggerManager>>(
      [](Scope& scope) { scope.Get<PriorityTriggerManager>().End(); });
}

}  // namespace

Feature UiDoor() {
  return {.application = InstallScreenParts,
          .services = AddSettings<RemoteSpecialEffectsConfigSettings>,
          .session = InstallScreenStack,
          .mapViews = ShowCurrenciesOfTheMap,
          .mapModels = InstallPopupQueue};
}
