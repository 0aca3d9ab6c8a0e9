/*
 * Shows an alert on the stage's root, keeps it across scene loads, and on its button runs the
 * caller's action before the popup is destroyed.
 */
#include "app/view/alert_popup.h"

#include "platform/engine/scene/scenes.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

void AlertPopup::OnCreated() {
  Listen(confirmButton_->OnClick.Subscribe([this] { Confirm(); }));
}

void AlertPopup::Setup(const std::string& title, const std::string& body,
                       std::function<void()> onConfirm, const std::string& confirmText) {
  title_->SetText(title);
  body_->SetText(body);
  confirmText_->SetText(confirmText);
  onConfirm_ = std::move(onConfirm);
}

void AlertPopup::Confirm() {
  // The action may destroy the popup, and this view with it. So the reference and the action are
  // moved into locals first, and no member is used after the call.
  const Ref<Object> popup = GetObject();
  const auto confirm = std::move(onConfirm_);
  confirm();
  if (popup) popup->Destroy();
}

void PopupManager::DisplayAlert(const std::string& title, const std::string& description,
                                std::function<void()> onConfirm, const std::string& confirm, int) {
  auto& popup = templates_.Create<AlertPopup>("Popups/AlertPopup", stage_.Root());
  scenes_.KeepAcrossLoads(popup.GetObject());
  popup.Setup(title, description, std::move(onConfirm), confirm);
}
