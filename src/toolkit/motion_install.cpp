/*
 * Adds the animation manager to the application's scope and registers the motion components with
 * Templates. Components go in under their class names, attributes under short names of their own.
 * The scope has to be able to give out Templates when this runs.
 */
#include "toolkit/motion_install.h"

#include "base/scope.h"
#include "platform/engine/templates.h"
#include "toolkit/animation_manager.h"
#include "toolkit/animation_starts.h"
#include "toolkit/scroll_rect_tween.h"
#include "toolkit/sequence_manager.h"
#include "toolkit/texture_scroller.h"
#include "toolkit/tween_components.h"
#include "toolkit/ui_particle_image_manager.h"

void InstallMotionTools(Scope& application) {
  application.Add<AnimationManager>();

  Templates& templates = application.Get<Templates>();
  // These strings are separate from the C++ names: renaming a class leaves its string as it was,
  // and the two have to be kept in step by hand.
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

  // Here the names differ from the classes, so look for "sizeCurve" rather than UISizeAnimation to
  // find where it is used.
  templates.RegisterAttribute<RotationAnimation>("rotation");
  templates.RegisterAttribute<UISizeAnimation>("sizeCurve");
  templates.RegisterAttribute<AnimationSpeedModifier>("clipSpeed");
  templates.RegisterAttribute<RandomAnimationStart>("randomClipStart");
  templates.RegisterAttribute<RandomAnimatorStart>("randomStateStart");
}
