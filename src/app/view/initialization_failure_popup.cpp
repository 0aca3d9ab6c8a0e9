#include "app/view/initialization_failure_popup.h"

#include "platform/engine/shell/device.h"

void UserIdPanel::OnCreated() {
  Listen(copyButton_->OnClick.Subscribe([this] { CopyUserIdToClipboard(); }));
}

void UserIdPanel::CopyUserIdToClipboard() { Service<Device>().SetClipboardText(id_->GetText()); }

void InitializationFailurePopupUIView::OnCreated() {
  Listen(supportButton_->OnClick.Subscribe([this] { OnContactSupportClick.Raise(); }));
  Listen(retryButton_->OnClick.Subscribe([this] { OnRetryClick.Raise(); }));
}
