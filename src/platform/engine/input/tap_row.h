#pragma once

#include <vector>

#include "base/geometry.h"
#include "base/ref.h"

class Button;
class Object;
class Stage;
class TouchHits;

// The taps that follow each other on one spot, as on a generator. They were meant for what lay
// there when they began: what comes or changes meanwhile does not feel them, however many there
// are, and its buttons are pale. The row ends when no finger has touched the screen for a second,
// or when one taps elsewhere; for what has changed in its place, or costs something behind a window
// that has gone, it takes two. Who taps more slowly cannot mean what has only just come, either.
//
// A price may come while the finger is on its way to something else. It hears no tap at all until
// it can have been read. Who taps on there as calmly as before has not done so yet; who taps twice
// quickly means it.
class TapRow {
 public:
  TapRow(Stage& stage, const TouchHits& hits) : stage_(stage), hits_(hits) {}

  bool IsEcho(Vec2 at) const;  // a tap there would not be meant for what lies there
  bool Add(Vec2 at);           // the same, of a tap that has come
  void HasCome(const Object& newcomer, double rest = kRest);  // with all below it
  void HasChanged(const Object& control);
  void HasUncovered();  // something has gone, and nobody has meant what is behind
  void HasNewPrices();  // anything that costs something may have come
  void HasNewPrice(const Object& control);
  void Step(bool isTouched);  // once a frame
  Vec2 Spot() const { return spot_; }

 private:
  static constexpr double kRest = 1;             // seconds
  static constexpr double kRestAfterChange = 2;  // seconds
  static constexpr double kRestToRead = 1.4;     // seconds
  static constexpr double kReaction = 0.6;       // seconds
  static constexpr double kInsisting = 0.9;      // seconds at most between two taps
  static constexpr double kLongestWait = 5;      // seconds, wherever one taps

  enum class Part { All, Buttons, Prices };

  struct Newcomer {
    Ref<const Object> object;
    Part part = Part::All;    // of it, which waits
    bool isAnywhere = false;  // else only where the last tap was
    double rest = kRest;      // ends the row for it
    double age = 0;
    bool isOfRow = false;  // it came while the row went on
  };

  void Note(Newcomer newcomer);
  bool GoesOn(const Newcomer& newcomer) const;
  bool HasJustComeWithWindow(const Object& control) const;
  bool IsOnSpot(Vec2 at) const;
  bool IsNew(const Object* touched, bool isOnSpot) const;
  bool IsOver(const Newcomer& newcomer) const;
  std::vector<Ref<Button>> ButtonsThatWait() const;

  Stage& stage_;
  const TouchHits& hits_;
  Vec2 spot_ = {-1000, -1000};      // of the last tap
  double rest_ = kRestAfterChange;  // since the last touch
  std::vector<Newcomer> newcomers_;
  std::vector<Ref<Button>> pale_;
};
