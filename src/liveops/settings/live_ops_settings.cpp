/*
 * Checks and looks up the settings of events after they are read. Balances with a repeated id make
 * the whole catalog fail, while unusable templates are only logged and left out so that the others
 * still work.
 */
#include "liveops/settings/live_ops_settings.h"

#include <algorithm>
#include <set>

#include "base/error.h"
#include "base/log.h"

void LiveOpsTemplateBalanceCatalogSettings::OnDeserialized() const {
  if (!entries) return;
  std::set<int> ids;
  for (const LiveOpsBalanceSettings& balance : *entries) {
    if (ids.insert(balance.balanceId).second) continue;
    throw FormatError(fmt::format("two balances have the id {}", balance.balanceId));
  }
}

const LiveOpsBalanceSettings* LiveOpsTemplateBalanceCatalogSettings::Find(int balanceId) const {
  // A catalog without entries is treated like one that lacks the id.
  if (!entries) return nullptr;
  const auto found = std::ranges::find(*entries, balanceId, &LiveOpsBalanceSettings::balanceId);
  return found == entries->end() ? nullptr : &*found;
}

OrderedMap<int, LiveOpsTemplateSettings> LiveOpsTemplateCatalogSettings::Entries() const {
  OrderedMap<int, LiveOpsTemplateSettings> usable;
  if (!entries) {
    LogError("No entries found on template catalog settings.");
    return usable;
  }
  for (const LiveOpsTemplateSettings& entry : *entries) {
    // Ids start at 1, so an entry that names none, and keeps the default 0, is refused here.
    if (entry.templateId < 1) {
      LogError("Trying to add liveOps with invalid template id {}.", entry.templateId);
    } else if (!usable.Add(entry.templateId, entry)) {
      LogError("Trying to add two or more liveOps with the same template id {}.", entry.templateId);
    }
  }
  return usable;
}
