#pragma once

#include <memory>
#include <vector>

#include "toolkit/view/tween_manager.h"

struct SequenceGeneralSettings {
  InitMethod InitializeMethod = InitMethod::None;
  float PrependInterval = 0;  // seconds before the first tween, in every round
  int LoopAmount = 0;
  TweenLoop Loop = TweenLoop::Restart;
  bool IsInverted = false;

  Event<> OnSequenceStarted;
  Event<> OnSequenceStepComplete;
  Event<> OnSequenceFinished;
};

// Plays the tweens below it one after another, each by its own settings:
//   <SequenceManager id="show"><ScaleTween to="1.2"/><ScaleTween to="1"/></SequenceManager>
class SequenceManager : public Component, public TweenGroup {
 public:
  using Component::Component;

  SequenceGeneralSettings sequenceSettings;
  std::vector<Ref<TweenManager>> tweenManagers;  // in play order

  Ending CallSequence();  // an earlier sequence goes on, without the tweens that it loses
  const std::shared_ptr<TweenSequence>& MainSequence() const { return mainSequence_; }  // or null

  void Read(const Attributes& attributes) override;
  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;

 private:
  std::shared_ptr<TweenSequence> mainSequence_;
  Subscriptions sequenceEvents_;
};

// Plays several sequences at once: those below it.
class SequencePlayer : public Component, public TweenGroup {
 public:
  using Component::Component;

  std::vector<Ref<SequenceManager>> sequences;

  void Play();
  void Stop();  // each jumps to its end first

  void OnCreated() override;
};
