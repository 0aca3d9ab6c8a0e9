#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/engine/motion/clip.h"
#include "platform/engine/motion/ending.h"
#include "platform/engine/motion/motion.h"
#include "platform/engine/scene/component.h"

// One clip under way.
class ClipRun : public Motion {
 public:
  ClipRun(Component& player, const Clip* clip, const Event<std::string>& onMarker);

  float speed = 1;

  void SetTime(double seconds);    // shows it at once; markers on the way are left out
  void FadeIn(double seconds);     // from the pose that its objects have now
  void Stop() { isOver_ = true; }  // everything stays where it is
  bool IsOver() const { return isOver_; }
  const Clip* GetClip() const { return clip_; }
  double Time() const { return time_; }
  bool Loops() const { return clip_ && clip_->loops && clip_->length > 0; }

 protected:
  bool Step(double seconds) override;

  Ref<Component> player_;

 private:
  void Show();
  void TellMarkers(double from, double to);

  const Clip* clip_;
  std::unique_ptr<BoundClip> bound_;
  const Event<std::string>& onMarker_;  // of the player
  double time_ = 0;
  double fadeSeconds_ = 0;
  double shownSeconds_ = 0;
  bool isOver_ = false;
};

// Plays the clips of a set, one at a time:
//   <Object animation="Orders/Card" autoplay="yes"> plays the first one whenever it is shown.
class ClipPlayer : public Component {
 public:
  using Component::Component;

  void SetClips(std::string_view name);

  // Without a name: the default clip. A missing clip is over at once; on a hidden object, the
  // clip jumps to its last pose. One that loops begins again whenever its object is shown.
  Ending Play(std::string_view clip = {});
  void Stop();

  bool IsPlaying() const { return run_ && !run_->IsOver(); }
  bool IsPlaying(std::string_view clip) const;
  double Time() const;
  void SetTime(double seconds);  // of the clip that plays
  double Length(std::string_view clip = {}) const;
  void SetSpeed(float speed);  // of all clips
  void SetSpeed(std::string_view clip, float speed);

  Event<std::string> OnMarker;

  bool isRealTime = false;

  void Read(const Attributes& attributes) override;
  void OnCreated() override;
  void OnEnabled() override;

 private:
  const Clip* Find(std::string_view clip) const { return clips_ ? clips_->Find(clip) : nullptr; }

  std::string name_;
  const ClipSet* clips_ = nullptr;
  std::vector<float> speeds_;  // in the order of the set
  std::shared_ptr<ClipRun> run_;
  bool isAutoplaying_ = false;
};
