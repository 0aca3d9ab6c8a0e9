/*
 * Fills and runs the closing screen of an event that has ended. SetupView must come first, as the
 * other steps use the view it stores; a tap on the button raises the close, and HandleClose
 * terminates the event.
 */
#include "liveops/view/end_state.h"

#include "liveops/live_ops_model.h"
#include "liveops/visuals.h"
#include "toolkit/localization_provider.h"

void LiveOpsEndUIController::SetupView(const LiveOpsVisualsDatabaseEntry& look,
                                       BaseLiveOpsUIState* view) {
  // The view must be of the type GetViewType names, or the cast gives null.
  view_ = dynamic_cast<LiveOpsEndUIState*>(view);
  view_->statusText->SetText(texts_.GetTranslation("Main/liveops_status_ended"));
  view_->acknowledgementText->SetText(texts_.GetTranslation("Main/liveops_end_message"));
  view_->ornament->SetSprite(look.ornamentSprite);
  // Looks without an ornament sprite hide the picture.
  view_->ornament->GetObject().SetActive(!look.ornamentSprite.empty());
}

void LiveOpsEndUIController::SyncView() {
  view_->genericButton->SetPriceText(texts_.GetTranslation("Main/liveops_confirmation"));
}

void LiveOpsEndUIController::OnEnable() {
  taps_ = view_->genericButton->OnClick.Subscribe([this] { RaiseOnClose(); });
  view_->genericButton->GetObject().SetActive(true);
}

void LiveOpsEndUIController::OnDisable() {
  // Pairs with OnEnable, so a tap counts only while this state is enabled.
  taps_.Cancel();
  view_->genericButton->GetObject().SetActive(false);
}

void LiveOpsEndUIController::HandleClose() { event_.Terminate(); }
