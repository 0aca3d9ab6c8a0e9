#include "ui/view/widgets/widget_tags.h"

#include "base/scope.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/resources_database.h"
#include "ui/view/widgets/base_hud_button.h"
#include "ui/view/widgets/button_behaviour_ui.h"
#include "ui/view/widgets/cost_buttons.h"
#include "ui/view/widgets/fill_bars.h"
#include "ui/view/widgets/notification_icon_view.h"

void InstallWidgets(Scope& application) {
  AddDatabase<ButtonColorDatabase>(application);

  Templates& templates = application.Get<Templates>();
  templates.Register<ButtonBehaviourUI>("ButtonBehaviourUI");
  templates.Register<ColoredButtonUI>("ColoredButtonUI");
  templates.Register<AdButtonUI>("AdButtonUI");
  templates.Register<CurrencyButtonUI>("CurrencyButtonUI");
  templates.Register<DynamicCostButtonUI>("DynamicCostButtonUI");
  templates.Register<BaseHUDButton>("BaseHUDButton");
  templates.Register<NotificationIconView>("NotificationIconView");
  templates.Register<FillBar>("FillBar");
  templates.Register<ContinuousFillBarUI>("ContinuousFillBarUI");
  templates.Register<TextContinuousFillBarUI>("TextContinuousFillBarUI");
  templates.Register<SimpleProgressTrackEntryUIView>("SimpleProgressTrackEntryUIView");
  templates.RegisterAttribute<ButtonBackgroundState>("lockedSkin");
  templates.RegisterAttribute<NotificationHighlightTrigger>("highlights");
}
