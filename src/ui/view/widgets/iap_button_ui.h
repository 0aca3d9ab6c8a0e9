#pragma once

#include "ui/view/widgets/colored_button_ui.h"

// <IAPButton/>: a price of the store. While it cannot be pressed, its "loadingIcon" turns in place
// of the price.
class IAPButtonUI : public ColoredButtonUI {
 public:
  using ColoredButtonUI::ColoredButtonUI;

  void Update() override;

 protected:
  void HandleInteractableStateChanged(bool isInteractable) override;

 private:
  Part<Object> loadingIcon_{*this, "loadingIcon"};
};
