/*
 * Declares the sub-steps that move the player from one place to another: paying an order or a
 * quest, opening and closing the board, and closing a screen. Those derived from BoardSubStep have
 * the board opened again after a restart; the others say themselves what a restart has to do.
 * Screens come through ILazy and are asked for again at each check, because they may not exist yet
 * when the sub-step is made.
 */
#pragma once

#include "tutorial/view/sub_steps/base_tutorial_sub_step.h"
#include "tutorial/view/sub_steps/lazy_screens.h"

class IOrderManagerModel;
class IOrderModel;
class IQuestManagerModel;
class OrderManagerView;
class OrderView;
class QuestDetailsUIView;

// Needs the open board, an active order and an unlocked item that is the first objective of this
// order.
class TutorialDeliverOrderSubStep final : public BoardSubStep {
 public:
  TutorialDeliverOrderSubStep(const TutorialDeliverOrderSubStepSettings& settings,
                              const SubStepTools& tools, const IOrderManagerModel& orders,
                              const OrderManagerView& orderBar)
      : BoardSubStep(settings, tools), settings_(settings), orders_(orders), orderBar_(orderBar) {}

  Routine Execute() override;

 private:
  // Does not return when something is missing, since Require ends the lesson; the caller can use
  // the reference without a check.
  OrderView& CardReadyFor(const IOrderModel& order) const;

  const TutorialDeliverOrderSubStepSettings& settings_;
  const IOrderManagerModel& orders_;
  const OrderManagerView& orderBar_;
};

// The quest is paid on its screen, which is about to open.
class TutorialDeliverQuestSubStep final : public BaseTutorialSubStep {
 public:
  TutorialDeliverQuestSubStep(const TutorialSubStepSettings& settings, const SubStepTools& tools,
                              const IQuestManagerModel& quests,
                              const ILazy<Ref<QuestDetailsUIView>>& screen)
      : BaseTutorialSubStep(settings, tools), quests_(quests), screen_(screen) {}

  Routine Execute() override;

 private:
  // Returns when the screen is open or the time is up, so the caller has to ask which it was.
  Routine WaitForScreen() const;

  const IQuestManagerModel& quests_;
  const ILazy<Ref<QuestDetailsUIView>>& screen_;
};

// Works on the map and on the board.
class TutorialOpenBoardSubStep final : public BoardSubStep {
 public:
  using BoardSubStep::BoardSubStep;

  Routine Execute() override;
};

// Not a BoardSubStep, because that one would open the board again on a restart.
class TutorialCloseBoardSubStep final : public BaseTutorialSubStep {
 public:
  using BaseTutorialSubStep::BaseTutorialSubStep;

  Routine Execute() override;
  void FastForward() override;
};

// A string literal cannot be a template argument, but an array with linkage can. Being inline, it
// has one address in the whole program, so the default names the same type everywhere.
inline constexpr char kNothing[] = "";

// Waits until the player has closed a screen. Where it is not open, the log says `kOtherwise`.
template <class Screen, const char* kOtherwise = kNothing>
class TutorialCloseWindowSubStep final : public BaseTutorialSubStep {
 public:
  TutorialCloseWindowSubStep(const TutorialSubStepSettings& settings, const SubStepTools& tools,
                             const ILazy<Ref<Screen>>& screen)
      : BaseTutorialSubStep(settings, tools), screen_(screen) {}

  Routine Execute() override {
    Require(IsOpen(screen_), kOtherwise);
    // Closing the screen is itself the goal, so there is no event to achieve and no way to fail
    // once the wait has begun.
    co_await Until([this] { return !IsOpen(screen_); });
  }
  // Leaves the same state as Execute does, and does nothing where the screen is not open.
  void FastForward() override { CloseIfOpen(screen_); }

 private:
  const ILazy<Ref<Screen>>& screen_;
};
