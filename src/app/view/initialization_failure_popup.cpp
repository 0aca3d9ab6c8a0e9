/*
 * Passes the clicks of the popup's buttons on as its own events and shows the buttons its owner
 * asks for; what a click leads to is decided outside.
 */
#include "app/view/initialization_failure_popup.h"

#include "catalog/characters/characters_sprite_database.h"

void InitializationFailurePopupUIView::OnCreated() {
  portrait_->SetSprite(Service<CharactersSpriteDatabase>().GetSpecialUsagePortrait(
      SpecialCharacterReactionUsage::LoadingError));
  Listen(supportButton_->OnClick.Subscribe([this] { OnContactSupportClick.Raise(); }));
  Listen(retryButton_->OnClick.Subscribe([this] { OnRetryClick.Raise(); }));
  Listen(beginAnewButton_->OnClick.Subscribe([this] { OnBeginAnewClick.Raise(); }));
}

void InitializationFailurePopupUIView::SetButtonsActive(bool hasSupport, bool canRetry,
                                                        bool canBeginAnew) {
  supportButton_->GetObject().SetActive(hasSupport);
  retryButton_->GetObject().SetActive(canRetry);
  beginAnewButton_->GetObject().SetActive(canBeginAnew);
  // The container goes as well when no button is left, as for a lost connection in a game without
  // a support address.
  buttons_->SetActive(hasSupport || canRetry || canBeginAnew);
}
