/*
 * Binds the names that markup uses to the C++ types behind them. One call adds the button colour
 * database to the application's scope, takes Templates from that scope and fills it with two kinds
 * of names. Register names a widget that markup can place as an element, while RegisterAttribute
 * names an attribute that brings a component to the element carrying it.
 */
#include "ui/view/widgets/widget_tags.h"

#include "base/scope.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/resources_database.h"
#include "ui/view/effects/afterimage.h"
#include "ui/view/effects/ui_particles.h"
#include "ui/view/spare/button_behaviour_ui.h"
#include "ui/view/spare/button_click_repeater.h"
#include "ui/view/spare/button_click_visual_effect.h"
#include "ui/view/spare/cyclic_selection_ui.h"
#include "ui/view/spare/particle_systems.h"
#include "ui/view/spare/progress_track_element.h"
#include "ui/view/spare/shining_area.h"
#include "ui/view/spare/tabs.h"
#include "ui/view/spare/world_space_anchor.h"
#include "ui/view/widgets/base_hud_button.h"
#include "ui/view/widgets/checkbox.h"
#include "ui/view/widgets/continuous_fill_bar_tween.h"
#include "ui/view/widgets/cost_buttons.h"
#include "ui/view/widgets/fill_bars.h"
#include "ui/view/widgets/iap_button_ui.h"
#include "ui/view/widgets/item_product_ui_view.h"
#include "ui/view/widgets/notification_icon_view.h"
#include "ui/view/widgets/small_views.h"
#include "ui/view/widgets/user_id_panel.h"

void InstallWidgets(Scope& application) {
  AddDatabase<ButtonColorDatabase>(application);

  Templates& templates = application.Get<Templates>();
  // The string, not the class name, is what markup has to match: renaming a class leaves templates
  // working, while changing its string breaks those that use it.
  templates.Register<ButtonBehaviourUI>("ButtonBehaviourUI");
  templates.Register<ColoredButtonUI>("ColoredButtonUI");
  templates.Register<AdButtonUI>("AdButtonUI");
  templates.Register<CurrencyButtonUI>("CurrencyButtonUI");
  templates.Register<DynamicCostButtonUI>("DynamicCostButtonUI");
  templates.Register<IAPButtonUI>("IAPButtonUI");
  templates.Register<BaseHUDButton>("BaseHUDButton");
  // The view reads "shakes" by itself in Read, so that attribute has no entry below.
  templates.Register<NotificationIconView>("NotificationIconView");
  templates.Register<FillBar>("FillBar");
  templates.Register<ContinuousFillBarUI>("ContinuousFillBarUI");
  templates.Register<TextContinuousFillBarUI>("TextContinuousFillBarUI");
  templates.Register<FillBarTween>("FillBarTween");
  templates.Register<ContinuousFillBarTween>("ContinuousFillBarTween");
  templates.Register<SimpleProgressTrackEntryUIView>("SimpleProgressTrackEntryUIView");
  templates.Register<ButtonClickRepeater>("ButtonClickRepeater");
  templates.Register<ButtonClickVisualEffect>("ButtonClickVisualEffect");
  templates.Register<Checkbox>("Checkbox");
  templates.Register<TabButtonUI>("TabButtonUI");
  templates.Register<TabSelectionUI>("TabSelectionUI");
  templates.Register<CyclicSelectionUI>("CyclicSelectionUI");
  templates.Register<ItemProductUIView>("ItemProductUIView");
  templates.Register<ProgressTrackElement>("ProgressTrackElement");
  templates.Register<CullableRawImage>("CullableRawImage");
  templates.Register<CursorSprite>("CursorSprite");
  templates.Register<UserIdPanel>("UserIdPanel");
  templates.Register<ShiningArea>("ShiningArea");
  templates.Register<UIParticles>("UIParticles");
  templates.Register<UIParticlesManager>("UIParticlesManager");
  templates.Register<PoolableParticleSystem>("PoolableParticleSystem");
  templates.Register<CurrencyParticle>("CurrencyParticle");
  templates.Register<WorldSpaceAnchor>("WorldSpaceAnchor");
  templates.RegisterAttribute<Afterimage>("afterimage");
  // AlternatingBackground::Read looks up this same word for its skins, so the two strings must
  // change together.
  templates.RegisterAttribute<AlternatingBackground>("alternates");
  templates.RegisterAttribute<ButtonBackgroundState>("lockedSkin");
  // The trigger looks for a NotificationIconView on its own object, so the attribute has no effect
  // on an element without one.
  templates.RegisterAttribute<NotificationHighlightTrigger>("highlights");
}
