/*
 * Plays clips as states on numbered layers and raises events when a state is entered or left.
 * Play, CrossFade and SetTrigger all lead to Start, which stops the layer's present run and gives
 * a new StateRun to the Motions service. A layer's state changes at once in Start, but the events
 * wait until the new run is stepped. At the end of its clip the run itself plays the next state,
 * if the clip names one.
 */
#include "platform/engine/motion/animator.h"

#include <algorithm>

#include "base/error.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/scene/templates.h"

namespace {

constexpr float kTriggerFade = 0.1f;

}  // namespace

class StateRun : public ClipRun {
 public:
  StateRun(Animator& animator, const Clip* clip, int layer)
      : ClipRun(animator, clip, animator.OnMarker), animator_(animator), layer_(layer) {}

 protected:
  bool Step(double seconds) override {
    const bool isShown = player_ && player_->IsEnabled();
    // The exchange lets each run report its entry once, in the first step in which it is shown and
    // not over.
    if (isShown && !IsOver() && !std::exchange(isEntered_, true)) animator_.Enter(layer_);
    const bool wasOver = IsOver();
    if (ClipRun::Step(seconds)) return true;
    // A listener may have replaced this run or destroyed the animator meanwhile. So player_ is
    // tested before animator_ is touched, and only the run that is still the layer's own leads on.
    const bool hasEnded =
        isShown && !wasOver && player_ && animator_.layers_[layer_].run.get() == this;
    if (hasEnded && GetClip() && !GetClip()->next.empty()) animator_.Play(GetClip()->next, layer_);
    return false;
  }

 private:
  Animator& animator_;  // alive while player_ is
  int layer_;
  bool isEntered_ = false;
};

void Animator::Read(const Attributes& attributes) { name_ = attributes.Text("animator"); }

void Animator::OnCreated() {
  // Clips that were set before creation take precedence over the name from the attributes.
  if (!clips_ && !name_.empty()) clips_ = Service<Motions>().clips.FindClips(name_);
}

void Animator::SetClips(std::string_view name) {
  clips_ = Service<Motions>().clips.FindClips(name);
  if (IsEnabled()) PlayDefault();
}

void Animator::OnEnabled() { PlayDefault(); }

void Animator::PlayDefault() {
  // The first clip of the set is the default, and it starts on layer 0 only.
  if (isOn_ && clips_ && !clips_->clips.empty()) Play(clips_->clips.front().name);
}

void Animator::OnDisabled() {
  // A listener may destroy the animator, so self is asked before each look at the layers. The name
  // is taken out before the event, so that an exit is told only once.
  const Ref<Component> self = this;
  for (size_t i = 0; self && i < layers_.size(); ++i) {
    layers_[i].state.clear();
    const std::string left = std::exchange(layers_[i].entered, {});
    if (!left.empty()) OnStateExited.Raise(left);
  }
}

Ending Animator::Play(std::string_view state, int layer, float share) {
  return Start(state, layer, share, 0);
}

Ending Animator::CrossFade(std::string_view state, float fadeShare, int layer) {
  return Start(state, layer, 0, fadeShare);
}

Ending Animator::Start(std::string_view state, int layer, float share, float fadeShare) {
  if (layer < 0) throw ArgumentError("an animator has no layer below 0");
  if (std::ssize(layers_) <= layer) layers_.resize(layer + 1);
  if (layers_[layer].run) layers_[layer].run->Stop();

  const Clip* clip = clips_ && !state.empty() ? clips_->Find(state) : nullptr;
  const auto run = std::make_shared<StateRun>(*this, clip, layer);
  layers_[layer].state = state;
  layers_[layer].run = run;
  const Ending ending = Service<Motions>().Start(run);
  // Started even when off and then stopped, so that the caller still gets an ending.
  if (!isOn_) run->Stop();
  if (!clip || !isOn_) return ending;
  // Both shares need the clip's length: in a clip of 2 seconds a fade share of 0.1 lasts 0.2
  // seconds.
  run->FadeIn(fadeShare * clip->length);
  run->SetTime(share * clip->length);
  return ending;
}

void Animator::SetTrigger(std::string_view trigger) {
  if (!clips_ || trigger.empty()) return;
  const auto found = std::ranges::find(clips_->clips, trigger, &Clip::trigger);
  // The first clip with this trigger wins; an unknown trigger changes nothing.
  if (found != clips_->clips.end()) CrossFade(found->name, kTriggerFade);
}

void Animator::Enter(int layer) {
  const std::string left = std::exchange(layers_[layer].entered, layers_[layer].state);
  const Clip* clip = CurrentClip(layer);
  // Taken before any listener runs, so the length belongs to the state told below even if another
  // is asked for meanwhile.
  const double length = clip ? clip->length : 0;
  const Ref<Component> self = this;
  if (!left.empty()) OnStateExited.Raise(left);
  // Whoever heard of the exit may have hidden the object or asked for another state.
  if (self && !layers_[layer].entered.empty()) OnStateEntered.Raise(layers_[layer].entered, length);
}

const std::string& Animator::State(int layer) const {
  // Static, because a reference to it is returned for layers that don't exist.
  static const std::string kNone;
  return layer >= 0 && layer < std::ssize(layers_) ? layers_[layer].state : kNone;
}

const Clip* Animator::CurrentClip(int layer) const {
  const std::string& state = State(layer);
  return clips_ && !state.empty() ? clips_->Find(state) : nullptr;
}

void Animator::SetOn(bool isOn) {
  if (std::exchange(isOn_, isOn) == isOn) return;
  if (isOn) {
    if (IsEnabled()) PlayDefault();
    return;
  }
  // The layers keep their state names, but switching on again begins the default state instead of
  // resuming.
  for (const Layer& layer : layers_) {
    if (layer.run) layer.run->Stop();
  }
}
