#pragma once

#include "story/acts/act_manager_model.h"
#include "story/acts/act_manager_utils.h"
#include "story/lesson_player.h"

// Until there are lessons: each is over at once.
class NoLessonPlayer final : public ILessonPlayer {
 public:
  bool StartTutorial(int) override {
    OnTutorialEnd.Raise();
    return true;
  }
};

// Until there are lessons: opens a new game with the picture story.
class OpeningTrigger {
 public:
  explicit OpeningTrigger(IActManagerModel& acts) : acts_(acts) {}

  void Initialize() {
    constexpr int kOpening = ActManagerUtils::kMainTutorialActId;
    if (!acts_.IsActComplete(ActId(kOpening))) acts_.Start(kOpening, ActType::TutorialAct);
  }

 private:
  IActManagerModel& acts_;
};
