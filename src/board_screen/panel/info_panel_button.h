#pragma once

#include <string>

#include "platform/engine/drawing/image.h"
#include "platform/engine/text/text.h"
#include "ui/view/widgets/cost_buttons.h"

struct InfoPanelAction;

// One of the two buttons of the item panel: a picture or a word, with an amount below it.
class InfoPanelButton : public AdButtonUI {
 public:
  using AdButtonUI::AdButtonUI;

  void Show(const InfoPanelAction& action, std::string_view item);

 private:
  Part<Object> price_{*this, "price"};
  Part<Text> amount_{*this, "amount"};
  Part<Image> currency_{*this, "currency"};
  std::string offer_;  // a finger that still taps the last one does not mean another
};
