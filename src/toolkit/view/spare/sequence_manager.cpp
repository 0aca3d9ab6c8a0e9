/*
 * Joins the tweens of an object into one sequence, starts it at the chosen moment of the
 * component's life and passes its events on. Each call builds a new sequence from the present
 * settings, so changes to them count from the next call on. The player below does the same for
 * several sequences together.
 */
#include "toolkit/view/spare/sequence_manager.h"

#include "platform/engine/motion/motions.h"
#include "platform/engine/scene/templates.h"

void SequenceManager::Read(const Attributes& attributes) {
  sequenceSettings.InitializeMethod = ReadInitMethod(attributes);
  sequenceSettings.PrependInterval = attributes.Number("delay");
  sequenceSettings.LoopAmount = static_cast<int>(attributes.Number("loops"));
  sequenceSettings.Loop = ReadTweenLoop(attributes);
  sequenceSettings.IsInverted = attributes.Flag("inverted");
}

Ending SequenceManager::CallSequence() {
  const auto sequence = std::make_shared<TweenSequence>();
  // Must come before the new sequence takes the place of the old. One that still runs keeps its
  // subscriptions, so its events are passed on beside those of the new one.
  if (!mainSequence_ || mainSequence_->IsOver()) sequenceEvents_.Drop();
  mainSequence_ = sequence;
  for (const Ref<TweenManager>& tween : tweenManagers) {
    // Tweens destroyed since they were listed are left out.
    if (tween) sequence->Append(tween->MakeTween());
  }
  SequenceGeneralSettings& settings = sequenceSettings;
  sequence->PrependInterval(settings.PrependInterval);
  sequence->rounds = settings.LoopAmount;
  sequence->loop = settings.Loop;
  sequence->isInverted = settings.IsInverted;
  // The handlers refer to the member behind the local reference, so they stay valid after this
  // call. They are subscribed before the start, so that no event is missed.
  sequenceEvents_ += sequence->OnStarted.Subscribe([&] { settings.OnSequenceStarted.Raise(); });
  sequenceEvents_ +=
      sequence->OnRoundFinished.Subscribe([&] { settings.OnSequenceStepComplete.Raise(); });
  sequenceEvents_ += sequence->OnFinished.Subscribe([&] { settings.OnSequenceFinished.Raise(); });
  return Service<Motions>().Start(sequence);
}

void SequenceManager::OnCreated() {
  // A list filled beforehand is kept as it is.
  if (tweenManagers.empty()) {
    for (TweenManager* tween : GetObject().Collect<TweenManager>()) tweenManagers.push_back(tween);
  }
  // Only after the collecting, or the sequence would have no tweens.
  if (sequenceSettings.InitializeMethod == InitMethod::WhenCreated) CallSequence();
}

void SequenceManager::OnEnabled() {
  if (sequenceSettings.InitializeMethod == InitMethod::WhenEnabled) CallSequence();
}

void SequenceManager::OnStarted() {
  if (sequenceSettings.InitializeMethod == InitMethod::BeforeFirstFrame) CallSequence();
}

void SequencePlayer::OnCreated() {
  if (!sequences.empty()) return;
  for (SequenceManager* sequence : GetObject().Collect<SequenceManager>()) {
    sequences.push_back(sequence);
  }
}

void SequencePlayer::Play() {
  for (const Ref<SequenceManager>& sequence : sequences) {
    // The ending is not waited for, so all sequences run side by side.
    if (sequence) sequence->CallSequence();
  }
}

void SequencePlayer::Stop() {
  for (const Ref<SequenceManager>& sequence : sequences) {
    if (!sequence) continue;
    // Null for a sequence that was never called.
    if (const auto main = sequence->MainSequence()) main->Complete();
  }
}
