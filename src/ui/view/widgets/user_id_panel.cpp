/*
 * Shows an id, and puts its text on the clipboard when the button is clicked.
 */
#include "ui/view/widgets/user_id_panel.h"

#include "platform/engine/shell/device.h"

static constexpr char kCopy[] = "copy";

void UserIdPanel::OnCreated() {
  Listen(copyButton_->OnClick.Subscribe([this] { CopyUserIdToClipboard(); }));
}

void UserIdPanel::SetId(std::string_view id) {
  id_->SetText(id);
  // A new id takes back a tick still showing from the last copy.
  copySign_->SetSprite(kCopy);
  copyButton_->GetObject().SetActive(!id.empty());
}

void UserIdPanel::CopyUserIdToClipboard() {
  Service<Device>().SetClipboardText(id_->GetText());
  StartCoroutine(ShowTick(*this));
}

Routine UserIdPanel::ShowTick(UserIdPanel& self) {
  self.copySign_->SetSprite("tick");
  // Counted in RealSeconds, unlike the mark's Seconds.
  co_await RealSeconds(1.5);
  self.copySign_->SetSprite(kCopy);
}
