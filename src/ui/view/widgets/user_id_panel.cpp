#include "ui/view/widgets/user_id_panel.h"

#include "platform/engine/shell/device.h"

void UserIdPanel::OnCreated() {
  Listen(copyButton_->OnClick.Subscribe([this] { CopyUserIdToClipboard(); }));
}

void UserIdPanel::SetId(std::string_view id) {
  id_->SetText(id);
  copyButton_->GetObject().SetActive(!id.empty());
}

void UserIdPanel::CopyUserIdToClipboard() { Service<Device>().SetClipboardText(id_->GetText()); }
