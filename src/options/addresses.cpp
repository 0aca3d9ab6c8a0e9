/*
 * Builds the store link by putting the escaped bundle id into the configured page; if the place
 * cannot be filled, the page's text is returned unchanged.
 */
#include "options/addresses.h"

#include "options/game_global_settings.h"
#include "toolkit/localized_text.h"
#include "toolkit/web_text.h"

std::string StoreUrlUtils::GetStoreUrl(const Addresses& addresses) {
  const std::string game = EscapeURL(GameGlobalSettings::AppBundleInfoSettings::APP_BUNDLE);
  return FillPlaces(addresses.storePage, {game}).value_or(addresses.storePage);
}

std::string StoreUrlUtils::GetStoreRateUrl(const Addresses& addresses) {
  return GetStoreUrl(addresses);
}
