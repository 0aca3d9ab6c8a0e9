/*
 * Shows the picture of an item when the model calls for a toast, then waits, plays the hide clip
 * and tells the model that the animation has finished.
 */
#include "hud/view/toasts/special_store_toast.h"

#include "catalog/board_item_database.h"
#include "hud/special_store_toast_ui_model.h"
#include "options/game_global_settings.h"

void SpecialStoreToastUIView::Show(std::string_view sprite) {
  toastIcon_->SetSprite(sprite);
  toastShadowIcon_->SetSprite(sprite);
  GetObject().SetActive(true);
  animation_->Play("Show");
}

void SpecialStoreToastUIController::Initialize() {
  toasts_ = model_.OnToastCalled.Subscribe([this](int itemId) { HandleToastCalled(itemId); });
}

void SpecialStoreToastUIController::HandleToastCalled(int itemId) {
  const Ref<SpecialStoreToastUIView>& view = view_.Value();
  view->Show(pictures_.GetById(itemId));
  show_.Start(HideLater(view, model_));
}

Routine SpecialStoreToastUIController::HideLater(Ref<SpecialStoreToastUIView> view,
                                                 const SpecialStoreToastUIModel& model) {
  co_await Seconds(GameGlobalSettings::SpecialStoreToast::SHOW_TO_HIDE_INTERVAL);
  // The view may be gone after the wait. Then the clip is skipped, but the model is still told.
  if (view) co_await view->Hide();
  model.RaiseAnimationFinished();
}
