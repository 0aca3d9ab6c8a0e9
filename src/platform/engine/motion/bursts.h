#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/geometry.h"
#include "platform/engine/motion/ending.h"
#include "platform/engine/scene/component.h"

class ComponentMotion;
class Picture;

// Lets sprites burst out of its object and fly to a target, which may move meanwhile:
//   <Bursts sprite="coin" size="64" count="12" spread="0.4" flight="0.8" scatter="140" layer="9"/>
// Each sprite has the size of the object. Arrivals depend on time alone, never on what is seen.
class Bursts : public Component {
 public:
  explicit Bursts(Object& object);
  ~Bursts() override;

  void SetSprite(std::string_view name);
  void SetTarget(Ref<Object> target);  // when it is destroyed, the place where it stood
  void SetTarget(Vec2 screenPoint);

  // In one run, burst `index` begins at `time`. Changes hold from the next run on.
  void SetBurst(int index, double time, int count);
  void RemoveBurst(int index);
  double spread = 0.3;  // seconds over which the sprites of a burst leave
  double flight = 0.7;  // seconds that each needs
  float scatter = 120;  // pixels by which they swerve

  Ending Play();  // does nothing new while a run is under way
  void Stop();    // what still flies is gone, and no arrival is told
  bool IsPlaying() const { return run_ != nullptr; }
  double Time() const { return time_; }
  double Duration() const;  // until the last sprite leaves

  // A run that nobody stops tells its first and its last arrival once each, also when it is hidden
  // or destroyed, or has no sprites.
  Event<> OnStarted;
  Event<> OnStopped;
  Event<> OnFirstArrived;
  Event<> OnArrived;  // of each
  Event<> OnLastArrived;

  void Read(const Attributes& attributes) override;
  void Draw(Painter& painter, const Shown& shown) override;
  void OnDestroyed() override;

 private:
  struct Burst {
    double time = 0;
    int count = 0;
  };

  bool Step(double seconds);
  int CountArrived() const;
  void Tell(int events);
  int EventCount() const { return count_ + 2; }  // the first, each, the last

  std::string sprite_;
  std::shared_ptr<const Picture> picture_;  // fetched at the first drawing
  Ref<Object> target_;
  std::optional<Vec2> targetPlace_;  // none: they come back to where they began
  std::vector<Burst> bursts_;

  // The run under way.
  std::shared_ptr<ComponentMotion> run_;
  Ending ending_;
  std::vector<Burst> flying_;
  int count_ = 0;
  int told_ = 0;  // events
  double time_ = 0;
};
