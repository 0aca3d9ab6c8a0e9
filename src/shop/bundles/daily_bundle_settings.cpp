/*
 * Picks the pictures of a bundle, with the first entry as the fallback.
 */
#include "shop/bundles/daily_bundle_settings.h"

#include <algorithm>

#include "base/log.h"

const DailyBundleVisualDatabaseEntry* DailyBundleVisualDatabase::GetBundleVisual(
    const DailyBundleVisualSettings* settings) const {
  // Must come first, because both fallbacks below call front(), which an empty vector does not
  // allow.
  if (entries.empty()) return nullptr;
  if (!settings) return &entries.front();
  const auto found =
      std::ranges::find(entries, settings->visualId, &DailyBundleVisualDatabaseEntry::visualsId);
  if (found != entries.end()) return &*found;
  LogInfo("No entry found for visualId {} in {}.", settings->visualId, kName);
  return &entries.front();
}
