/*
 * Lays the override quests over the catalogue by id and hands out the result as one shared object.
 * An update of either source is passed on at once, while the merge itself waits for the next call
 * of Value().
 */
#include "quests/quest_settings_provider.h"

#include <algorithm>

#include "base/log.h"

static QuestManagerSettings WithOverrides(QuestManagerSettings catalogue,
                                          const QuestOverrideSettings& overrides) {
  // An override replaces the whole entry, not single fields. An unknown id is logged and dropped,
  // not appended; of two overrides with one id, the later wins.
  for (const QuestSettings& quest : overrides.quests) {
    const auto replaced = std::ranges::find(catalogue.quests, quest.id, &QuestSettings::id);
    if (replaced == catalogue.quests.end()) {
      LogError("No QuestSettings to override with questId {}.", quest.id);
    } else {
      *replaced = quest;
    }
  }
  return catalogue;
}

QuestManagerSettingsProvider::QuestManagerSettingsProvider(
    const ISettings<QuestManagerSettings>& catalogue,
    const ISettings<QuestOverrideSettings>& overrides)
    : catalogue_(catalogue), overrides_(overrides) {
  subscriptions_ += catalogue.OnUpdate.Subscribe([this] { OnUpdate.Raise(); });
  subscriptions_ += overrides.OnUpdate.Subscribe([this] { OnUpdate.Raise(); });
}

std::shared_ptr<const QuestManagerSettings> QuestManagerSettingsProvider::Value() const {
  // Compares the objects handed out, not their contents, so repeated calls return the same merged_
  // until a source gives another object.
  if (usedCatalogue_ == catalogue_.Value() && usedOverrides_ == overrides_.Value()) return merged_;
  usedCatalogue_ = catalogue_.Value();
  usedOverrides_ = overrides_.Value();
  merged_ = std::make_shared<QuestManagerSettings>(WithOverrides(*usedCatalogue_, *usedOverrides_));
  return merged_;
}
