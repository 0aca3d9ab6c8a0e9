#pragma once

#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

// The player's id for the support, and a button that copies it and shows a tick then. Without an id
// there is no button.
class UserIdPanel : public View {
 public:
  using View::View;

  void SetId(std::string_view id);
  void CopyUserIdToClipboard();

  void OnCreated() override;

 private:
  static Routine ShowTick(UserIdPanel& self);

  Part<Text> id_{*this, "id"};
  Part<Button> copyButton_{*this, "copyButton"};
  Part<Image> copySign_{*this, "copyButton"};
};
