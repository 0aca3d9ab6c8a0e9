/*
 * Sends the player to the store page and reports the click.
 */
#include "app/view/version_validator_view.h"

#include "analytics/analytics.h"
#include "analytics/system_events.h"
#include "catalog/characters/characters_sprite_database.h"
#include "options/addresses.h"
#include "platform/engine/shell/device.h"

void VersionValidatorView::OnCreated() {
  Listen(updateButton_->OnClick.Subscribe([this] { OpenUpdateURL(); }));
  portrait_->SetSprite(Service<CharactersSpriteDatabase>().GetSpecialUsagePortrait(
      SpecialCharacterReactionUsage::VersionValidator));
  // Without a store address there is nothing to open, so the buttons are hidden; the view itself
  // stays up.
  buttons_->SetActive(!StoreUrlUtils::GetStoreUrl(Service<Addresses>()).empty());
}

void VersionValidatorView::OpenUpdateURL() {
  Service<Device>().OpenUrl(StoreUrlUtils::GetStoreUrl(Service<Addresses>()));
  SystemEvents::ForceUpdatePopupClick(Service<IAnalyticsManager>());
}
