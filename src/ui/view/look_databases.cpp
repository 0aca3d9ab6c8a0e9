/*
 * Lookups over tables of looks, each scanning or indexing its vector in stored order.
 */
#include "ui/view/look_databases.h"

#include <fmt/core.h>

#include <algorithm>

#include "base/error.h"

const std::string& HardCurrencySpriteDatabase::GetByAmount(int amount) const {
  constexpr int kLargePile = 25;
  // 24 gives index 0 and 25 gives index 1; with one sprite both give 0, and with none `at` throws
  // std::out_of_range.
  return database.at(amount >= kLargePile && database.size() > 1 ? 1 : 0);
}

std::optional<std::string> FontAssetDatabase::GetByLanguageCode(std::string_view code) const {
  for (const FontAssetDatabaseEntry& entry : database) {
    // An empty languageCode is found in every code, so rows after it are never reached.
    if (code.find(entry.languageCode) != std::string_view::npos) return entry.font;
  }
  return {};
}

const FullscreenUIColorDatabaseEntry& FullscreenUIColorDatabase::GetById(
    FullscreenUIColors id) const {
  const auto entry = std::ranges::find(entries, id, &FullscreenUIColorDatabaseEntry::id);
  if (entry != entries.end()) return *entry;
  throw InvalidOperationError(fmt::format("there are no colours {}", static_cast<int>(id)));
}
