#pragma once

#include <string_view>

#include "base/coroutine_runner.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

// <NotificationIcon/>: the red mark in the corner of a button, "!" until it is given a text. With
// shakes="yes" it appears and shakes whenever it is shown.
class NotificationIconView : public View {
 public:
  using View::View;

  void SetActive(bool isActive) { GetObject().SetActive(isActive); }
  void SetText(std::string_view text) { text_->SetText(text); }
  void SetTextActive(bool isActive);  // instead of the "!"
  void SetHighLightActive(bool isActive) { highlight_->SetActive(isActive); }

  void PlayShowAnimation() { animation_->Play("MissionCheckIconAppear"); }
  void PlayShowAndShakeAnimation();
  void PlayHighlightAnimation() { animation_->Play("NotificationHighlightAnimation"); }

  void Read(const Attributes& attributes) override;
  void OnEnabled() override;

 private:
  static Routine ShowAndShake(Ref<ClipPlayer> animation);

  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
  Part<Text> text_{*this, "text"};
  Part<Object> exclamationMark_{*this, "exclamationMarkIcon"};
  Part<Object> highlight_{*this, "highlight"};
  bool shakes_ = false;
  UniqueCoroutine shake_{*this};
};

// Lights the mark on its object up whenever it is shown: highlights="yes".
class NotificationHighlightTrigger : public Component {
 public:
  using Component::Component;

  void OnEnabled() override;
};
