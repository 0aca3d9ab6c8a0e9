/*
 * Refuses settings without boxes or with more boxes than contents, as both lists share an index.
 */
#include "events/findings/findings_event_settings.h"

#include <fmt/core.h>

#include "base/error.h"

void FindingsEventBalanceSettings::OnDeserialized() const {
  if (packs.empty() || packs.size() > rewards.size()) {
    throw FormatError(
        fmt::format("There are {} boxes with {} contents", packs.size(), rewards.size()));
  }
}
