/*
 * Shows the progress of a month as a bar with a mark for each milestone. A mark switches between a
 * locked and a collected state, which share their two icons; the locked one also has a number and
 * can hide what it stands for. MonthlyRewardsUIController asks for the marks, places them and sets
 * their states.
 */
#pragma once

#include <string>
#include <vector>

#include "platform/engine/drawing/image.h"
#include "platform/engine/motion/clip_player.h"
#include "toolkit/view/manual_state_machine.h"
#include "ui/view/widgets/continuous_fill_bar_tween.h"
#include "ui/view/widgets/fill_bars.h"

struct MonthlyRewardsDatabaseEntry;

class BaseMonthlyDayElementState : public View {
 public:
  using View::View;

  void SetupItemIcon(std::string_view upper, std::string_view lower);

 private:
  Part<Image> upperIcon_{*this, "upperIcon"};
  Part<Image> lowerIcon_{*this, "lowerIcon"};
};

class MonthlyDayElementLockedState : public BaseMonthlyDayElementState {
 public:
  using BaseMonthlyDayElementState::BaseMonthlyDayElementState;

  void SetDay(int day) { day_->SetText(std::to_string(day)); }
  void SetSecret(bool isSecret);  // a question mark stands for it

 private:
  Part<Text> day_{*this, "day"};
  // The same part name as in the base, taken here as an Object so that it can be switched off.
  Part<Object> lowerIcon_{*this, "lowerIcon"};
  Part<Object> secret_{*this, "secret"};
};

class MonthlyDayElementCollectedState : public BaseMonthlyDayElementState {
 public:
  using BaseMonthlyDayElementState::BaseMonthlyDayElementState;
};

// A mark over the bar of the month.
class MonthlyDayElementUIView : public View {
 public:
  using View::View;

  template <class State>
  State& ChangeState() {
    // The states are set up at the first change, so ChangeState has to come before anything that
    // needs one.
    if (!states_.Initialized()) states_.Setup(GetObject());
    return states_.ChangeState<State>();
  }
  // Day 7 of 28 on a bar 400 wide stands at 100.
  void SetHorizontalPosition(float ratio, float totalSize) { GetObject().at.x = ratio * totalSize; }
  Ending AnimateCollectTransition() { return animation_->Play("DailyRewardsTransitionAnimation"); }

 private:
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
  ManualStateMachine<BaseMonthlyDayElementState> states_;
};

class MonthlyDaysUIView : public View {
 public:
  using View::View;

  // The list can be longer than count, with the hidden marks at its end, so go by the number of
  // milestones and not by its size.
  const std::vector<Ref<MonthlyDayElementUIView>>& Marks(int count);  // made as they are needed
  float TotalRectSize() const { return marksContainer_->size.x; }
  void SetProgress(int days, int lastDay);  // glides there while it is seen

 private:
  Part<TextContinuousFillBarUI> fillBar_{*this, "fillBar"};
  Part<ContinuousFillBarTween> glide_{*this, "glide"};
  Part<Object> marksContainer_{*this, "marks"};
  std::vector<Ref<MonthlyDayElementUIView>> marks_;
};
