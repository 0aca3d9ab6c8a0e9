#pragma once

#include <limits>
#include <string>

#include "platform/engine/motion/ending.h"
#include "platform/engine/scene/component.h"

class ClipPlayer;

// A piece of a place that stands there from one quest to another: <Image since="4" until="11"/>
// Quests are named by their id, 0 is the beginning; without `until` it stays for good. It comes
// and goes with a bounce in a puff of dust; what lies flat, or is light, fades: fades="yes". Both
// change its scale or opacity, so whatever moves by itself stands below a piece. One with clips of
// its own, blink="Map/RockRolls", raises no dust either.
class RestorationLook : public Component {
 public:
  using Component::Component;

  bool StandsAfter(int quest) const { return quest >= since_ && quest < until_; }
  bool ComesWith(int quest) const { return quest == since_; }
  bool GoesWith(int quest) const { return quest == until_; }
  bool Bounces() const { return clips_ == kBounce; }
  const Object& LargestPicture() const;  // its own object when it has none

  void Show(bool isShown);  // at once, also in the midst of a blink
  Ending BlinkOn();
  Ending BlinkOff();

  void Read(const Attributes& attributes) override;

 private:
  static constexpr const char* kBounce = "Map/PieceBounce";

  Ending Blink(const char* clip);

  int since_ = 0;
  int until_ = std::numeric_limits<int>::max();
  std::string clips_ = kBounce;
  Ref<ClipPlayer> blinker_;  // made for its first blink
};
