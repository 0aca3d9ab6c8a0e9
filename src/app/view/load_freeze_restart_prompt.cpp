/*
 * Turns two buttons into events; cancelling hides the prompt before OnClosed is raised, confirming
 * leaves it open.
 */
#include "app/view/load_freeze_restart_prompt.h"

void LoadFreezeRestartPromptUIView::OnCreated() {
  Listen(confirmAppRefresh_->OnClick.Subscribe([this] { OnRetryClicked.Raise(); }));
  Listen(cancelButton_->OnClick.Subscribe([this] { Close(); }));
}

void LoadFreezeRestartPromptUIView::Close() {
  GetObject().SetActive(false);
  OnClosed.Raise();
}
