/*
 * A popup that decides nothing itself: the owner sets texts and buttons, activates the object and
 * listens to the events for the player's choice.
 */
#pragma once

#include <string_view>

#include "platform/engine/drawing/image.h"
#include "ui/view/widgets/user_id_panel.h"

// Says why the game does not start.
class InitializationFailurePopupUIView : public View {
 public:
  using View::View;

  // These are raised from OnCreated's subscriptions. The popup stays open after a click, so hiding
  // it is up to the owner.
  Event<> OnContactSupportClick;
  Event<> OnRetryClick;
  Event<> OnBeginAnewClick;

  ::UserIdPanel& UserIdPanel() const { return *userIdPanel_; }
  void SetTitleText(std::string_view text) { title_->SetText(text); }
  void SetDescriptionText(std::string_view text) { description_->SetText(text); }
  // Sets all three at once, so no button is left over from an earlier error.
  void SetButtonsActive(bool hasSupport, bool canRetry, bool canBeginAnew);

  void OnCreated() override;

 private:
  Part<Image> portrait_{*this, "portrait"};
  Part<Text> title_{*this, "title"};
  Part<Text> description_{*this, "description"};
  Part<::UserIdPanel> userIdPanel_{*this, "userIdPanel"};
  Part<Object> buttons_{*this, "buttons"};
  Part<Button> supportButton_{*this, "supportButton"};
  Part<Button> retryButton_{*this, "retryButton"};
  Part<Button> beginAnewButton_{*this, "beginAnewButton"};
};
