#include "base/feature.h"
#include "base/starts.h"
#include "hud/badge_manager_model.h"
#include "hud/collectible_arrivals.h"
#include "hud/toast_notification_model.h"
#include "hud/view/bottom_bar_view.h"
#include "hud/view/sprite_particle_ui_view.h"
#include "hud/view/top_bar_raiser.h"
#include "hud/view/top_bar_view.h"
#include "toolkit/clocks.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

void InstallHudParts(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<TopBarView>("TopBarView");
  templates.Register<TopBarElementView>("TopBarElementView");
  templates.Register<EnergyView>("EnergyView");
  templates.Register<LevelView>("LevelView");
  templates.Register<BottomBarView>("BottomBarView");
  templates.Register<OpenBoardButton>("OpenBoardButton");
  templates.Register<BoardButtonAnimatorUIView>("BoardButtonAnimatorUIView");
  templates.Register<RewardInventoryView>("RewardInventoryView");
  templates.Register<SpriteParticleUIView>("SpriteParticleUIView");
}

void InstallBars(Scope& session) {
  session.Add<BadgeManagerModel>().As<IBadgeManagerModel>();
  session.Add<CollectibleArrivals>();
  session.Add<TopBarRaiser>();
  AddShownView<TopBarView>(session, "Hud/TopBar", [](Scope& scope) -> Object& {
    return scope.Get<PersistentUIView>().TopBarContainer();
  });
  AddShownView<BottomBarView>(session, "Hud/BottomBar", [](Scope& scope) -> Object& {
    return scope.Get<PersistentUIView>().BottomBarContainer();
  });
}

void InstallHudModels(Scope& map) {
  map.Add<ToastNotificationModel>().As<IToastNotificationModel>();
  map.Get<Starts>().Add<IBadgeManagerModel>();
}

}  // namespace

Feature HudFeature() {
  return {.application = InstallHudParts, .session = InstallBars, .mapModels = InstallHudModels};
}
