#pragma once

#include <string>

#include "catalog/characters/sms_emoji.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"

// One face of the emoji table, which moves in its own way.
class SMSEmojiUIView : public View {
 public:
  using View::View;

  void Show(SMSEmojiId emoji);  // NoEmoji hides it
  void PlayAnimations();

 private:
  Part<Image> face_{*this, "face"};
  Part<ClipPlayer> animation_{*this, "face"};
  std::string clip_;
};
