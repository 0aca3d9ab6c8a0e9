/*
 * Looks up the refill of a generator by its id, and checks that no id is listed twice.
 */
#include "items/generators/source_refresh_settings.h"

#include <algorithm>
#include <string>

#include "base/error.h"

std::optional<HardCurrencySourceRefreshSettings> SourceRefreshSettings::Find(int sourceId) const {
  for (const HardCurrencySourceRefreshSettings& refill : sourceRechargeSettings) {
    if (refill.sourceId == sourceId) return refill;
  }
  return {};
}

void SourceRefreshSettings::OnDeserialized() const {
  for (const HardCurrencySourceRefreshSettings& refill : sourceRechargeSettings) {
    // Each entry finds itself, so 1 is normal; a second one would never be reached by Find, which
    // returns the first match.
    if (std::ranges::count(sourceRechargeSettings, refill.sourceId,
                           &HardCurrencySourceRefreshSettings::sourceId) > 1) {
      throw FormatError("generator " + std::to_string(refill.sourceId) + " has two refills");
    }
  }
}
