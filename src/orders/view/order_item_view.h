#pragma once

#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"
#include "ui/interactable.h"

// One piece that a card asks for.
class OrderItemView : public View, public IInteractable {
 public:
  enum class State {
    Missing,
    There,    // while others are missing
    Ready,    // all are there
    Awaited,  // delivered, and still in the air
  };

  using View::View;

  int ItemId() const { return itemId_; }
  Object& Icon() const { return icon_->GetObject(); }
  State GetState() const { return state_; }

  void SetItem(int itemId, std::string_view sprite);
  void SetState(State state);

  bool IsInteractable() const override { return button_->IsInteractable(); }
  void SetInteractable(bool isInteractable) override;
  void OverrideInteractable(bool isAlwaysOn);  // for a lesson: nothing else switches it off

  Event<int> OnClick;  // with its item

  void OnCreated() override;

 private:
  Part<Button> button_{*this, "button"};
  Part<Panel> frame_{*this, "frame"};
  Part<Image> icon_{*this, "icon"};
  Part<Object> tick_{*this, "tick"};
  int itemId_ = 0;
  State state_ = State::Missing;
  bool isAlwaysOn_ = false;
};
