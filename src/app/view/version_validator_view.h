#pragma once

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"

// Asks the player to update the game. Nothing closes it.
class VersionValidatorView : public View {
 public:
  using View::View;

  void Open() { GetObject().SetActive(true); }

  void OnCreated() override;

 private:
  void OpenUpdateURL();

  Part<Image> portrait_{*this, "portrait"};
  Part<Object> buttons_{*this, "buttons"};
  Part<Button> updateButton_{*this, "updateButton"};
};
