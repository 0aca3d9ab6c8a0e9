/*
 * Scans the entries in order and returns the first match, so with duplicates the later one is not
 * reached; the result refers into the database vector.
 */
#include "ui/view/currency_database.h"

#include <fmt/core.h>

#include "base/error.h"

const CurrencyUIInfo& CurrencyDatabase::Get(MapId mapId, CurrencyType type) const {
  for (const CurrencyUIInfo& info : database) {
    if (info.currencyType != type) continue;
    if (type == CurrencyType::Hard || info.mapId == mapId) return info;
  }
  throw InvalidOperationError(fmt::format("currency {} has no look on map {}",
                                          static_cast<int>(type), static_cast<int>(mapId)));
}
