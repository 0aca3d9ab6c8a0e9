/*
 * Fills the application's scope with services and teaches its templates the names that template
 * files may use. Add puts a service into the scope, some under an interface as well; Register
 * binds an element name to a component, RegisterAttribute an attribute name. Each function gets
 * Templates from the scope it is given, and its names must be in before a template that uses them
 * is turned into objects.
 */
#include "toolkit/view/install.h"

#include "base/scope.h"
#include "platform/engine/layout/layout.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/haptics.h"
#include "toolkit/view/animation_manager.h"
#include "toolkit/view/animation_starts.h"
#include "toolkit/view/destroy_on_reload.h"
#include "toolkit/view/fill_bar_tween.h"
#include "toolkit/view/hyperlink_listener.h"
#include "toolkit/view/localization.h"
#include "toolkit/view/object_pool.h"
#include "toolkit/view/safe_area.h"
#include "toolkit/view/spare/input_module.h"
#include "toolkit/view/spare/scroll_rect_tween.h"
#include "toolkit/view/spare/sequence_manager.h"
#include "toolkit/view/spare/texture_scroller.h"
#include "toolkit/view/spare/tween_components.h"
#include "toolkit/view/spare/ui_particle_image_manager.h"
#include "toolkit/view/spare/world_clickable.h"
#include "toolkit/view/spare/world_clickable_view.h"
#include "toolkit/view/splash_screen.h"
#include "toolkit/view/term_text.h"
#include "toolkit/view/timeline_messages.h"

void InstallUi(Scope& application) {
  // Its constructor takes Resources and the Stage, which the scope has to supply. It can also be
  // got by its own type, which callers need for what only the class has, such as SetOverrides.
  application.Add<LocalizationProvider>().As<ILocalizationProvider>();

  Templates& templates = application.Get<Templates>();
  InstallLayout(templates);
  templates.RegisterAttribute<TermText>("term");
  templates.RegisterAttribute<TimelineMessageReceiver>("timelineMessages");
  templates.RegisterAttribute<HyperlinkListener>("links");
  templates.RegisterAttribute<KeepInsideSafeArea>("safeArea");
  templates.RegisterAttribute<SafeAreaHeightAdjustment>("safeBottom");
}

void InstallInput(Scope& application) {
  application.Add<InputProvider>().As<IInputProvider>();
  application.Add<VantorelInputModule>().As<IVantorelInputModule>();
  application.Add<SilentHapticsDevice>().As<IHapticsDevice>();
  application.Add<HapticsManagerModel>().As<IHapticsManagerModel>();

  Templates& templates = application.Get<Templates>();
  templates.Register<WorldClickable>("WorldClickable");
  templates.Register<WorldClickableView>("WorldClickableView");
  templates.RegisterAttribute<DestroyOnReload>("destroyOnReload");
}

// The IRandomProvider may be added after this call, but before objects with the random start
// attributes are made.
void InstallMotionTools(Scope& application) {
  application.Add<AnimationManager>();

  Templates& templates = application.Get<Templates>();
  templates.Register<FadeTween>("FadeTween");
  templates.Register<MoveTween>("MoveTween");
  templates.Register<RectMoveTween>("RectMoveTween");
  templates.Register<RotateTween>("RotateTween");
  templates.Register<ScaleTween>("ScaleTween");
  templates.Register<RectSizeDeltaTween>("RectSizeDeltaTween");
  templates.Register<ScrollRectTween>("ScrollRectTween");
  templates.Register<CompetitionTrackFillBarTween>("CompetitionTrackFillBarTween");
  templates.Register<SequenceManager>("SequenceManager");
  templates.Register<SequencePlayer>("SequencePlayer");
  templates.Register<TextureScroller>("TextureScroller");
  templates.Register<UIParticleImageManager>("UIParticleImageManager");

  // These are written on another element: rotation="80" on an object gives that object a
  // RotationAnimation. Templates know the string and not the class, so a changed string has to be
  // changed in them too.
  templates.RegisterAttribute<RotationAnimation>("rotation");
  templates.RegisterAttribute<UISizeAnimation>("sizeCurve");
  templates.RegisterAttribute<AnimationSpeedModifier>("clipSpeed");
  templates.RegisterAttribute<RandomAnimationStart>("randomClipStart");
  templates.RegisterAttribute<RandomAnimatorStart>("randomStateStart");
}

void InstallViews(Scope& application) {
  // Both are added without an interface, so they are got by these very types.
  application.Add<SingletonComponents>();
  application.Add<SplashScreenSettings>();

  Templates& templates = application.Get<Templates>();
  templates.Register<SplashScreen>("SplashScreen");
  templates.Register<BasicPoolableObject>("BasicPoolableObject");
}
