#pragma once

#include <functional>
#include <optional>
#include <string>

#include "app/testing/board_screen_moves.h"
#include "app/testing/story_moves.h"

struct TutorialSubStepSettings;

// A player who knows nothing. He reads every line for two seconds, touches only what is lit and
// follows the hand; in free play he does what he was taught.
class Stranger {
 public:
  explicit Stranger(TestGame& game) : game_(game), story_(game), board_(game) {}

  // False: it has not come within that many seconds of the game.
  bool PlayUntil(const std::function<bool()>& goal, double seconds);
  bool FinishLessons(double seconds = 60);  // until no act plays or waits
  void Move();                              // looks, and touches one thing at most

  const TutorialSubStepSettings* SubStep() const;  // null: no lesson runs

  double readingSeconds = 2;
  int framesBetweenTouches = 24;
  std::function<void()> beforeTouch;  // he has made up his mind

 private:
  struct Gesture {
    Vec2 from;
    Vec2 to;
  };

  void ReadStory();
  bool FollowLesson();
  std::optional<Gesture> WatchHand();
  std::optional<Vec2> Fingertip() const;
  bool ClosePopup();

  void PlayFreely();
  bool DeliverOrder();
  bool MergeSomething();
  bool TapGenerator();

  bool TryPress(const std::string& name);
  bool TryTap(const Object& object);
  void Touch(const Gesture& gesture);

  TestGame& game_;
  StoryMoves story_;
  BoardScreenMoves board_;
  std::string lastRead_;
};
