#pragma once

#include <vector>

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/text/text.h"
#include "toolkit/view/manual_state_machine.h"
#include "ui/view/widgets/item_product_ui_view.h"

struct WeeklyRewardsDatabaseEntry;

class BaseWeeklyDayElementState : public View {
 public:
  using View::View;
};

// A morning that is still to come, in its own light.
class WeeklyDayElementLockedState : public BaseWeeklyDayElementState {
 public:
  using BaseWeeklyDayElementState::BaseWeeklyDayElementState;

  void Setup(int day, const WeeklyRewardsDatabaseEntry& light);

 private:
  Part<Text> day_{*this, "day"};
  Part<Image> background_{*this, "background"};
  Part<Image> foreground_{*this, "foreground"};
  Part<Image> headerBackground_{*this, "headerBackground"};
  Part<Image> headerForeground_{*this, "headerForeground"};
};

// Today's, with its present.
class WeeklyDayElementAvailableState : public WeeklyDayElementLockedState {
 public:
  using WeeklyDayElementLockedState::WeeklyDayElementLockedState;
  const Event<>& OnClick() const { return button_->OnClick; }

 private:
  Part<Button> button_{*this, "today"};
};

// One that is over, with what it gave.
class WeeklyDayElementCollectedState : public BaseWeeklyDayElementState {
 public:
  using BaseWeeklyDayElementState::BaseWeeklyDayElementState;

  // So many tiles, smaller when there are several.
  const std::vector<Ref<ItemProductUIView>>& Tiles(int count);

 private:
  Part<Object> rewards_{*this, "rewards"};
  std::vector<Ref<ItemProductUIView>> tiles_;
};

class WeeklyDayElementUIView : public View {
 public:
  using View::View;

  template <class State>
  State& ChangeState() {
    if (!states_.Initialized()) states_.Setup(GetObject());
    return states_.ChangeState<State>();
  }

 private:
  ManualStateMachine<BaseWeeklyDayElementState> states_;
};

// The cards of the week.
class WeeklyDaysUIView : public View {
 public:
  using View::View;

  const std::vector<Ref<WeeklyDayElementUIView>>& Cards(int count);  // made as they are needed

 private:
  Part<Object> box_{*this, "cards"};
  std::vector<Ref<WeeklyDayElementUIView>> cards_;
};
