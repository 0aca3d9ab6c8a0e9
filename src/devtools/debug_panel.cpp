/*
 * Collects the options that parts of the game lend to the panel and sorts them for display. The
 * panel keeps weak pointers, so a group lasts as long as its hold; Add sweeps out dead groups and
 * Categories skips them.
 */
#include "devtools/debug_panel.h"

#include <algorithm>

#include "options/developer_global_settings.h"

DebugPanelModel::DebugPanelModel(IPlayerPrefs& playerPrefs)
    : isTriggerEnabled_(DeveloperGlobalSettings(playerPrefs).WasRegisteredAsADeveloper()) {}

IDebugOptionRegistry::Hold DebugPanelModel::Add(DebugOptions options, DebugPlace place) {
  std::erase_if(containers_, [](const auto& container) { return container.expired(); });
  Hold hold = std::make_shared<const DebugOptions>(std::move(options));
  // A later First goes before an earlier one.
  containers_.insert(place == DebugPlace::First ? containers_.begin() : containers_.end(), hold);
  return hold;
}

std::vector<DebugPanelModel::Category> DebugPanelModel::Categories() const {
  std::vector<Category> categories;
  for (const auto& container : containers_) {
    const Hold hold = container.lock();
    if (!hold) continue;
    for (const DebugOption& option : hold->All()) {
      auto category = std::find_if(categories.begin(), categories.end(),
                                   [&](const Category& c) { return c.name == option.category; });
      // New categories go to the end, so they stand in the order of their first option.
      if (category == categories.end())
        category = categories.insert(category, {option.category, {}});
      category->options.push_back(&option);
    }
  }
  for (Category& category : categories) {
    // Stable, so equal orders keep the sequence of registration.
    std::stable_sort(category.options.begin(), category.options.end(),
                     [](const auto* a, const auto* b) { return a->order < b->order; });
  }
  return categories;
}
