#pragma once

#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"
#include "ui/interactable.h"

// <Checkbox button="yes">: shows all that it holds with the id "on", or all with the id "off". A
// tap only tells: its owner says what it means.
class Checkbox : public View, public IInteractable {
 public:
  using View::View;

  bool IsSelected() const { return isSelected_; }
  void SetSelected(bool isSelected);
  bool IsInteractable() const override { return button_->IsInteractable(); }
  void SetInteractable(bool isInteractable) override;
  const Event<>& OnClick() const { return button_->OnClick; }

  void OnCreated() override { SetSelected(isSelected_); }

 private:
  Ref<Button> button_ = GetObject().Get<Button>();
  bool isSelected_ = false;
};
