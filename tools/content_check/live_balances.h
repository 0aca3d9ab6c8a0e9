/*
 * Gathers the balances of all events by searching the JSON files for the name that balance files
 * share, and pairs each entry with its settings name.
 */
#pragma once

#include <utility>
#include <vector>

#include "content.h"
#include "json_values.h"

// The numbers of all live events, each with the name of its file.
inline std::vector<std::pair<std::string, boost::json::value>> LiveBalances(
    const Content& content) {
  constexpr std::string_view kBalances = "live-ops-balance-catalog-settings-";
  std::vector<std::pair<std::string, boost::json::value>> balances;
  for (const std::string& path : content.Files(".json")) {
    const size_t start = path.find(kBalances);
    if (start == path.npos) continue;
    // Cuts off the folders and the extension: "a/live-ops-balance-catalog-settings-14.json" gives
    // "live-ops-balance-catalog-settings-14", the form that Settings takes.
    const std::string file = path.substr(start, path.rfind('.') - start);
    for (auto& balance : List(Member(content.Settings(file), "entries"))) {
      balances.emplace_back(file, std::move(balance));
    }
  }
  return balances;
}
