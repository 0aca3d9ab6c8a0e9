#pragma once

#include <cstdint>
#include <set>
#include <vector>

#include "app/testing/board_screen_moves.h"
#include "app/testing/lesson_moves.h"
#include "app/testing/test_game.h"

// A player some quests into the game, who has some of the later lessons still before him.
struct Pupil {
  static constexpr Vec2Int kCell = {4, 4};
  static constexpr int kToolbox = 100002;
  static constexpr int kBasket = 103002;
  static constexpr int kHammer = 101003;
  static constexpr int kHandbag = 200000;

  Pupil(std::set<TutorialStepId> unlearnt, int questsDone, uint64_t seed = 1);

  int Gems();
  bool Knows(TutorialStepId lesson);
  void GetSecond(int itemId);  // one lies on the board, the other is next in the reward box
  void FillBoard();

  TestGame game;
  LessonMoves lessons{game};
  BoardScreenMoves board{game};
};

struct LessonMoment {
  TutorialStepId lesson;
  int questsDone;
  void (*bringAbout)(Pupil&);
  bool (*hasBeenDone)(Pupil&);
};

std::vector<LessonMoment> LessonMoments();  // one for each later lesson
const LessonMoment& MomentOf(TutorialStepId lesson);
