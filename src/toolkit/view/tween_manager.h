#pragma once

#include <memory>
#include <string>

#include "platform/engine/motion/ending.h"
#include "platform/engine/motion/tween.h"
#include "platform/engine/scene/component.h"

// When a component plays itself: plays="enabled", "created" or "start".
enum class InitMethod { None, WhenEnabled, WhenCreated, BeforeFirstFrame };
// When it stops its tween: stops="never", "disabled" or "destroyed".
enum class DisposeMethod { Manual, WhenDisabled, WhenDestroyed };
// From: jumps to the end value and comes back.
enum class TweenOrientation { To, From };

InitMethod ReadInitMethod(const Attributes& attributes);
TweenLoop ReadTweenLoop(const Attributes& attributes);

struct TweenGeneralSettings {
  InitMethod InitializeMethod = InitMethod::None;
  DisposeMethod DisposingMethod = DisposeMethod::WhenDestroyed;
  TweenOrientation Orientation = TweenOrientation::To;
  float Duration = 1;  // seconds, or units a second when it is speed based
  float Delay = 0;
  Ease EaseType = Ease::OutQuad;
  float EaseAmplitude = kEaseAmplitude;
  float EasePeriod = 0;
  bool UseAnimationCurve = false;
  Curve EaseCurve;
  int LoopAmount = 0;  // -1: endless; 0 and 1 play once
  TweenLoop Loop = TweenLoop::Restart;
  TweenUpdate Update = TweenUpdate::Normal;
  bool IgnoreTimeScale = false;
  bool IsRelative = false;
  bool IsInverted = false;
  bool IsSpeedBased = false;
  bool AutoKillLastTween = true;
  bool AutoKillCompleteLastTween = false;  // which first jumps to its end

  Event<> OnTweenStarted;
  Event<> OnTweenPlayed;  // one loop is complete
  Event<> OnTweenFinished;

  void Read(const Attributes& attributes);
};

// Marks what only groups tweens, so that they change what stands around the group.
class TweenGroup {
 public:
  virtual ~TweenGroup() = default;
};

// Holds one tween that stands in a template, below the object that it changes:
//   <Panel id="card"><FadeTween id="fadeIn" to="1" duration="0.3" plays="enabled"/></Panel>
// With of="id" it changes another part of the view.
class TweenManager : public Component {
 public:
  using Component::Component;

  TweenGeneralSettings TweenSettings;

  Ending PlayTween();
  void RestartTween(bool includeDelay = true);  // of the tween that plays, or was rewound
  void RewindTween(bool includeDelay = true);
  void StopTween(bool completeTween = false);
  bool IsTweenPlaying() const { return mainTween_ && mainTween_->IsPlaying(); }
  const std::shared_ptr<ValueTween>& MainTween() const { return mainTween_; }  // the last; or null

  // A new tween by the settings, for whoever plays it: PlayTween, or a sequence.
  std::shared_ptr<ValueTween> MakeTween();

  void SetTarget(Object& target) { target_ = target; }

  void Read(const Attributes& attributes) override;
  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 protected:
  virtual std::shared_ptr<ValueTween> TriggerTween() = 0;  // towards its end value
  Object& Target();

 private:
  std::shared_ptr<ValueTween> mainTween_;
  Ref<Object> target_;
  std::string partId_;
  bool isInTemplate_ = false;
  Subscriptions tweenEvents_;
};
