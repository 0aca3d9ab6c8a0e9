/*
 * Reads a tween's settings from template attributes and plays the tween by them. A subclass
 * supplies the bare tween through TriggerTween, MakeTween puts the settings on it and passes its
 * events on, and PlayTween hands it to Motions. The methods at the end start or stop it as the
 * settings ask. mainTween_ holds the latest tween, and restarting, rewinding and stopping act on
 * that one alone.
 */
#include "toolkit/view/tween_manager.h"

#include "base/error.h"
#include "platform/engine/motion/clip.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/scene/templates.h"

namespace {

template <class E>
struct TweenWord {
  std::string_view word;
  E value;
};

// An empty text gives the fallback, and a word missing from the table throws. The match is exact:
// loop="yoyo" gives TweenLoop::Yoyo, while loop="Yoyo" is an error.
template <class E, size_t N>
E ReadTweenWord(const Attributes& attributes, std::string_view name, const TweenWord<E> (&words)[N],
                E otherwise) {
  const std::string_view text = attributes.Text(name);
  if (text.empty()) return otherwise;
  for (const auto& [word, value] : words) {
    if (word == text) return value;
  }
  throw FormatError(std::string(name) + " cannot be \"" + std::string(text) + "\"");
}

constexpr TweenWord<InitMethod> kInitWords[] = {{"never", InitMethod::None},
                                                {"enabled", InitMethod::WhenEnabled},
                                                {"created", InitMethod::WhenCreated},
                                                {"start", InitMethod::BeforeFirstFrame}};
constexpr TweenWord<DisposeMethod> kDisposeWords[] = {{"never", DisposeMethod::Manual},
                                                      {"disabled", DisposeMethod::WhenDisabled},
                                                      {"destroyed", DisposeMethod::WhenDestroyed}};
constexpr TweenWord<TweenLoop> kLoopWords[] = {{"restart", TweenLoop::Restart},
                                               {"yoyo", TweenLoop::Yoyo},
                                               {"incremental", TweenLoop::Incremental}};
constexpr TweenWord<TweenUpdate> kUpdateWords[] = {{"normal", TweenUpdate::Normal},
                                                   {"late", TweenUpdate::Late},
                                                   {"fixed", TweenUpdate::Fixed},
                                                   {"manual", TweenUpdate::Manual}};

}  // namespace

InitMethod ReadInitMethod(const Attributes& attributes) {
  return ReadTweenWord(attributes, "plays", kInitWords, InitMethod::None);
}

TweenLoop ReadTweenLoop(const Attributes& attributes) {
  return ReadTweenWord(attributes, "loop", kLoopWords, TweenLoop::Restart);
}

void TweenGeneralSettings::Read(const Attributes& attributes) {
  // Without "plays" this becomes None, whatever stood here before. Settings that pass their own
  // field as the fallback, such as the next one, keep their value instead.
  InitializeMethod = ReadInitMethod(attributes);
  DisposingMethod = ReadTweenWord(attributes, "stops", kDisposeWords, DisposingMethod);
  // The flag can only switch to From; without it the orientation stays as it was.
  if (attributes.Flag("from")) Orientation = TweenOrientation::From;
  Duration = attributes.Number("duration", Duration);
  Delay = attributes.Number("delay", Delay);
  if (attributes.Has("ease")) {
    const std::string_view name = attributes.Text("ease");
    const std::optional<Ease> ease = EaseNamed(name);
    if (!ease) throw FormatError("there is no ease \"" + std::string(name) + "\"");
    EaseType = *ease;
  }
  EaseAmplitude = attributes.Number("amplitude", EaseAmplitude);
  EasePeriod = attributes.Number("period", EasePeriod);
  UseAnimationCurve = attributes.Has("curve");
  // A curve does not replace the ease that was read: both are kept, and MakeTween sets the curve
  // besides.
  if (UseAnimationCurve) EaseCurve = Curve(attributes.Text("curve"));
  // The cast drops the fraction, so 2.7 loops become 2.
  LoopAmount = static_cast<int>(attributes.Number("loops"));
  Loop = ReadTweenLoop(attributes);
  Update = ReadTweenWord(attributes, "update", kUpdateWords, Update);
  IgnoreTimeScale = attributes.Flag("realtime");
  IsRelative = attributes.Flag("relative");
  IsInverted = attributes.Flag("inverted");
  IsSpeedBased = attributes.Flag("speedBased");
  AutoKillLastTween = attributes.Flag("killsLast", AutoKillLastTween);
  AutoKillCompleteLastTween = attributes.Flag("completesLast");
}

void TweenManager::Read(const Attributes& attributes) {
  // Tells Target to search from a parent, since in a template the tween stands on an object below
  // the one it moves.
  isInTemplate_ = true;
  partId_ = attributes.Text("of");
  TweenSettings.Read(attributes);
}

// The result is kept, so the search runs again only when there is no target to hold on to.
Object& TweenManager::Target() {
  if (target_) return *target_;
  Object* target = &GetObject();
  if (isInTemplate_) {
    // Groups are climbed over. For a tween in a group in a bar, the first step reaches the group
    // and the second the bar, where the search for the part begins.
    do {
      target = target->Parent();
    } while (target->Get<TweenGroup>());
    target = FindPartOf(*target, partId_);
  }
  if (!target) throw ArgumentError(Name() + " finds no part \"" + partId_ + "\"");
  target_ = target;
  return *target;
}

Ending TweenManager::PlayTween() { return Service<Motions>().Start(MakeTween()); }

std::shared_ptr<ValueTween> TweenManager::MakeTween() {
  TweenGeneralSettings& settings = TweenSettings;
  // The last tween is stopped before the new one is made, while mainTween_ still points to it.
  if (settings.AutoKillLastTween) StopTween(settings.AutoKillCompleteLastTween);
  // While the last tween is still running its subscriptions stay, so that overlapping tweens both
  // report. Otherwise the spent ones go here and do not pile up with each play.
  if (!mainTween_ || mainTween_->IsOver()) tweenEvents_.Drop();

  const auto tween = mainTween_ = TriggerTween();
  tween->isFrom = settings.Orientation == TweenOrientation::From;
  tween->rounds = settings.LoopAmount;
  tween->loop = settings.Loop;
  tween->delay = settings.Delay;
  tween->update = settings.Update;
  tween->isRealTime = settings.IgnoreTimeScale;
  // TriggerTween may have made the tween relative by itself, so the setting can add this but not
  // take it away.
  tween->isRelative |= settings.IsRelative;
  tween->isInverted = settings.IsInverted;
  tween->isSpeedBased = settings.IsSpeedBased;
  tween->ease = settings.EaseType;
  tween->amplitude = settings.EaseAmplitude;
  tween->period = settings.EasePeriod;
  if (settings.UseAnimationCurve) tween->curve = settings.EaseCurve;

  // These lambdas hold this component, so the subscriptions must not outlive it.
  tweenEvents_ += tween->OnStarted.Subscribe([this] { TweenSettings.OnTweenStarted.Raise(); });
  tweenEvents_ += tween->OnRoundFinished.Subscribe([this] { TweenSettings.OnTweenPlayed.Raise(); });
  tweenEvents_ += tween->OnFinished.Subscribe([this] { TweenSettings.OnTweenFinished.Raise(); });
  return tween;
}

void TweenManager::RestartTween(bool includeDelay) {
  // Before the first play there is no tween, and the call does nothing.
  if (mainTween_) mainTween_->Restart(includeDelay);
}

void TweenManager::RewindTween(bool includeDelay) {
  if (mainTween_) mainTween_->Rewind(includeDelay);
}

void TweenManager::StopTween(bool completeTween) {
  const auto tween = mainTween_;  // who hears of its end may play the next one
  if (!tween) return;
  // Completing comes before killing, so that the tween still reaches its end.
  if (completeTween) tween->Complete();
  tween->Kill();
}

// This and the next two methods each test for a different InitMethod, so one setting starts the
// tween at one of these moments only. With WhenEnabled it plays anew each time the object is
// enabled.
void TweenManager::OnCreated() {
  if (TweenSettings.InitializeMethod == InitMethod::WhenCreated) PlayTween();
}

void TweenManager::OnEnabled() {
  if (TweenSettings.InitializeMethod == InitMethod::WhenEnabled) PlayTween();
}

void TweenManager::OnStarted() {
  if (TweenSettings.InitializeMethod == InitMethod::BeforeFirstFrame) PlayTween();
}

void TweenManager::OnDisabled() {
  if (TweenSettings.DisposingMethod == DisposeMethod::WhenDisabled) StopTween();
}

void TweenManager::OnDestroyed() {
  if (TweenSettings.DisposingMethod == DisposeMethod::WhenDestroyed) StopTween();
  // Dropped whatever the disposing method: with Manual the tween may run on after this component
  // is gone, and its events would then reach a destroyed object.
  tweenEvents_.Drop();
}
