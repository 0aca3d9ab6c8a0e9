#include "app/view/initialization_failure_popup.h"

void InitializationFailurePopupUIView::OnCreated() {
  Listen(supportButton_->OnClick.Subscribe([this] { OnContactSupportClick.Raise(); }));
  Listen(retryButton_->OnClick.Subscribe([this] { OnRetryClick.Raise(); }));
}

void InitializationFailurePopupUIView::SetButtonsActive(bool hasSupport, bool canRetry) {
  supportButton_->GetObject().SetActive(hasSupport);
  retryButton_->GetObject().SetActive(canRetry);
  buttons_->SetActive(hasSupport || canRetry);
}
