/*
 * Has no logic of its own: it tells OverriddenCatalog which member holds the list in each settings
 * type, which one is the key, and how to word the message about an id without a match.
 */
#pragma once

#include "config/overridden_catalog.h"
#include "quests/quest_settings.h"

// The catalogue of quests with its overrides in place.
class QuestManagerSettingsProvider final
    : public OverriddenCatalog<QuestManagerSettings, &QuestManagerSettings::quests,
                               &QuestSettings::id, QuestOverrideSettings,
                               &QuestOverrideSettings::quests> {
 public:
  QuestManagerSettingsProvider(const ISettings<QuestManagerSettings>& catalogue,
                               const ISettings<QuestOverrideSettings>& overrides)
      : OverriddenCatalog(catalogue, overrides, "No QuestSettings to override with questId") {}
};
