#include "app/view/initialization_failure_popup.h"

#include "catalog/characters/characters_sprite_database.h"

void InitializationFailurePopupUIView::OnCreated() {
  portrait_->SetSprite(Service<CharactersSpriteDatabase>().GetSpecialUsagePortrait(
      SpecialCharacterReactionUsage::LoadingError));
  Listen(supportButton_->OnClick.Subscribe([this] { OnContactSupportClick.Raise(); }));
  Listen(retryButton_->OnClick.Subscribe([this] { OnRetryClick.Raise(); }));
}

void InitializationFailurePopupUIView::SetButtonsActive(bool hasSupport, bool canRetry) {
  supportButton_->GetObject().SetActive(hasSupport);
  retryButton_->GetObject().SetActive(canRetry);
  buttons_->SetActive(hasSupport || canRetry);
}
