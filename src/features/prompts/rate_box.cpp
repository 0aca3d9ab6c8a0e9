/*
 * Builds the store's rating address from the configured addresses and lets the application open
 * it.
 */
#include "features/prompts/rate_box.h"

#include "options/addresses.h"
#include "toolkit/application.h"

void AndroidRateBox::OpenInAppReview(IApplication& application, const Addresses& addresses) {
  application.OpenURL(StoreUrlUtils::GetStoreRateUrl(addresses));
}
