#pragma once

#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"

// Offers a restart when the load does not get on.
class LoadFreezeRestartPromptUIView : public View {
 public:
  using View::View;

  Event<> OnRetryClicked;
  Event<> OnClosed;

  void Open() { GetObject().SetActive(true); }
  void Close();

  void OnCreated() override;

 private:
  Part<Button> confirmAppRefresh_{*this, "confirmAppRefresh"};
  Part<Button> cancelButton_{*this, "cancelButton"};
};
