#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/engine/motion/ending.h"
#include "platform/engine/scene/component.h"

class StateRun;
struct Clip;
struct ClipSet;

// Is always in one state, each a clip of its set, and tells when it enters and leaves them:
//   <Object animator="Characters/Vera"/>
// The first state begins whenever the object is shown; a state that is over stays in its last pose
// or leads to the `next` one. Further layers are states of their own at the same time.
class Animator : public Component {
 public:
  using Component::Component;

  void SetClips(std::string_view name);

  // From a share of the state's length. The ending comes when the clip is over or was left.
  Ending Play(std::string_view state, int layer = 0, float share = 0);
  // Blends from the present pose, for a share of the new state's length.
  Ending CrossFade(std::string_view state, float fadeShare, int layer = 0);
  void SetTrigger(std::string_view trigger);  // cross-fades to the state that it leads to

  const std::string& State(int layer = 0) const;
  const Clip* CurrentClip(int layer = 0) const;  // null when the state has none
  const ClipSet* Clips() const { return clips_; }

  void SetOn(bool isOn);  // off: everything stays where it is
  bool IsOn() const { return isOn_; }

  // After the call that changes the state, with the motions of the frame.
  Event<std::string, double> OnStateEntered;  // and its length in seconds
  Event<std::string> OnStateExited;
  Event<std::string> OnMarker;

  void Read(const Attributes& attributes) override;
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend StateRun;

  struct Layer {
    std::string state;    // asked for last
    std::string entered;  // told last
    std::shared_ptr<StateRun> run;
  };

  Ending Start(std::string_view state, int layer, float share, float fadeShare);
  void PlayDefault();
  void Enter(int layer);

  std::string name_;
  const ClipSet* clips_ = nullptr;
  std::vector<Layer> layers_ = std::vector<Layer>(1);
  bool isOn_ = true;
};
