#pragma once

#include <string>

#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

// The player's id for the support, and a button that copies it.
class UserIdPanel : public View {
 public:
  using View::View;

  void SetId(std::string_view id) { id_->SetText(id); }
  void CopyUserIdToClipboard();

  void OnCreated() override;

 private:
  Part<Text> id_{*this, "id"};
  Part<Button> copyButton_{*this, "copyButton"};
};

// Says why the game does not start.
class InitializationFailurePopupUIView : public View {
 public:
  using View::View;

  Event<> OnContactSupportClick;
  Event<> OnRetryClick;

  ::UserIdPanel& UserIdPanel() const { return *userIdPanel_; }
  void SetTitleText(std::string_view text) { title_->SetText(text); }
  void SetDescriptionText(std::string_view text) { description_->SetText(text); }
  void SetRetryActive(bool isActive) { retryButton_->GetObject().SetActive(isActive); }

  void OnCreated() override;

 private:
  Part<Text> title_{*this, "title"};
  Part<Text> description_{*this, "description"};
  Part<::UserIdPanel> userIdPanel_{*this, "userIdPanel"};
  Part<Button> supportButton_{*this, "supportButton"};
  Part<Button> retryButton_{*this, "retryButton"};
};
