/*
 * The survey popup, with a reward text, a portrait and one button, and the badge, which adds
 * nothing to its base. The popup knows nothing of surveys: UserFeedbackController fills it in, and
 * its button's event is handed out for the controller to act on.
 */
#pragma once

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/text/text.h"
#include "ui/view/popup_ui.h"
#include "ui/view/widgets/base_hud_button.h"

class UserFeedbackUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;

  std::string UIId() const override { return "feedback_form_popup"; }
  bool CloseEverythingOnTop() const override { return false; }
  void SetupRewardText(std::string_view text) { rewardText_->SetText(text); }
  void SetPortraitSprite(std::string_view sprite) { portrait_->SetSprite(sprite); }
  const Event<>& OnClick() const { return answerNow_->OnClick; }

 private:
  Part<Text> rewardText_{*this, "rewardText"};
  Part<Button> answerNow_{*this, "answerNow"};
  Part<Image> portrait_{*this, "portrait"};
};

class UserFeedbackBadgeUIView : public BaseHUDButton {
 public:
  using BaseHUDButton::BaseHUDButton;
};
