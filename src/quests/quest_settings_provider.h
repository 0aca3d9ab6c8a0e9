#pragma once

#include <memory>

#include "config/settings.h"
#include "quests/quest_settings.h"

// The catalogue of quests with its overrides in place. They add no quest and change no order.
class QuestManagerSettingsProvider final : public ISettings<QuestManagerSettings> {
 public:
  QuestManagerSettingsProvider(const ISettings<QuestManagerSettings>& catalogue,
                               const ISettings<QuestOverrideSettings>& overrides);

  std::shared_ptr<const QuestManagerSettings> Value() const override;

 private:
  const ISettings<QuestManagerSettings>& catalogue_;
  const ISettings<QuestOverrideSettings>& overrides_;
  // A test group gets its variant without an event, so each read looks what it was made from.
  mutable std::shared_ptr<const QuestManagerSettings> usedCatalogue_;
  mutable std::shared_ptr<const QuestOverrideSettings> usedOverrides_;
  mutable std::shared_ptr<const QuestManagerSettings> merged_;
  Subscriptions subscriptions_;
};
