#pragma once

#include <vector>

#include "base/geometry.h"
#include "base/ref.h"
#include "platform/engine/scene/object.h"

class Button;
class Stage;
class TouchHits;

// Nobody means what he cannot have seen. So what has come, changed or been uncovered hears a tap
//
//                      where one was tapping already   elsewhere
//   what costs         after a rest                    a glance after it has come
//   anything else      a moment after it has come      at once
//
// What a closing window uncovers has been seen before: it waits only where one was tapping, and no
// longer than a rest.
// Buttons are pale until they hear. Who has a rule of his own stands in docs/screens.md, below the
// same table.
class TapRow {
 public:
  TapRow(Stage& stage, const TouchHits& hits) : stage_(stage), hits_(hits) {}

  void MarkNew(Object& newcomer);  // with all below it
  void MarkScreenNew();            // it shows something else, which may have been seen before
  bool Add(Vec2 at);               // a finger comes down; true: what lies there does not hear it
  void Move(Vec2 at);              // who drags does not tap on
  bool IsEcho(Vec2 at) const;      // what lies there would not hear a tap now
  bool CanHaveBeenSeen(const Object& newcomer) const { return now_ - newcomer.newSince >= kGlance; }
  bool BeganBefore(const Object& newcomer) const {
    return rowStart_ < newcomer.newSince && now_ - newcomer.newSince < kInsisting;
  }
  void Step();  // once a frame
  Vec2 Spot() const { return spot_; }

 private:
  static constexpr double kGlance = 0.7;  // seconds; enough to see a price
  static constexpr double kMoment = 1;
  static constexpr double kRest = 1.4;     // ends a row
  static constexpr double kInsisting = 3;  // who still taps on by then means what he sees

  bool IsInRow(Vec2 at) const;
  bool IsNew(const Object& touched, Vec2 at) const;
  std::vector<Ref<Button>> ButtonsThatWait() const;

  Stage& stage_;
  const TouchHits& hits_;
  double now_ = 0;  // seconds in which the machine did not stand still
  double lastMark_ = 0;
  double screenNewSince_ = 0;
  Vec2 spot_ = {-1000, -1000};  // of the last tap
  double lastTap_ = 0;
  double rowStart_ = 0;  // the first tap on this spot, without a rest
  std::vector<Ref<Button>> pale_;
};
