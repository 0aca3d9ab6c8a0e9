#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/ordered_set.h"
#include "economy/smart_rewards/smart_reward_settings.h"
#include "liveops/calendar/schedule_settings.h"
#include "toolkit/semantic_version.h"

// What an event is and how it looks. Its numbers stand in a balance, its dates in a calendar; all
// of them are found by the number of the template.
struct LiveOpsTemplateSettings {
  int templateId = {};
  SemanticVersion minimumVersion = {};  // older games don't have it
  LiveOpsGeneralSettings generalSettings = {};
  std::optional<LiveOpsInstructionsSettings> instructionsSettings = {};  // without it, no event
  LiveOpsInteractionSettings interactionSettings = {};
  std::string participationType = {};  // those that its balances must have
  std::string progressionType = {};

  bool operator==(const LiveOpsTemplateSettings&) const = default;
  using Self = LiveOpsTemplateSettings;
  static constexpr auto fields =
      Fields(Field{"templateId", &Self::templateId}, Field{"minimumVersion", &Self::minimumVersion},
             Field{"generalSettings", &Self::generalSettings},
             Field{"instructionsSettings", &Self::instructionsSettings},
             Field{"interactionSettings", &Self::interactionSettings},
             Field{"participationType", &Self::participationType},
             Field{"progressionType", &Self::progressionType});
};

// Kinds may ask for that of their event.
struct LiveOpsBalanceSettings {
  int balanceId = {};
  LiveOpsParticipationSettings participationSettings = {};
  LiveOpsProgressionSettings progressionSettings = {};
  std::optional<LiveOpsSmartRewardProviderSettings> smartProviderSettings = {};
  std::optional<LiveOpsSmartRewardConsumerSettings> smartConsumerSettings = {};

  bool operator==(const LiveOpsBalanceSettings&) const = default;
  using Self = LiveOpsBalanceSettings;
  static constexpr auto fields =
      Fields(Field{"balanceId", &Self::balanceId},
             Field{"participationSettings", &Self::participationSettings},
             Field{"progressionSettings", &Self::progressionSettings},
             Field{"smartProviderSettings", &Self::smartProviderSettings},
             Field{"smartConsumerSettings", &Self::smartConsumerSettings});
};

struct LiveOpsTemplateBalanceCatalogSettings {
  std::optional<std::vector<LiveOpsBalanceSettings>> entries = {};

  void OnDeserialized() const;                              // refuses two with one id
  const LiveOpsBalanceSettings* Find(int balanceId) const;  // null: there is none

  bool operator==(const LiveOpsTemplateBalanceCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"entries", &LiveOpsTemplateBalanceCatalogSettings::entries});
};

// What the shop offers while an event runs.
struct LiveOpsIAPSettings {
  std::string offerType = {};  // who offers it
  OrderedSet<int> offerIds = {};

  bool operator==(const LiveOpsIAPSettings&) const = default;
  static constexpr auto fields = Fields(Field{"offerType", &LiveOpsIAPSettings::offerType},
                                        Field{"offerIds", &LiveOpsIAPSettings::offerIds});
};

struct LiveOpsTemplateIAPCatalogSettings {
  std::optional<std::vector<LiveOpsIAPSettings>> entries = {};

  bool operator==(const LiveOpsTemplateIAPCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"entries", &LiveOpsTemplateIAPCatalogSettings::entries});
};

// Events that are to end at once, by their uids.
struct LiveOpsForceEndSettings {
  OrderedSet<int> liveOpsIds = {};

  bool operator==(const LiveOpsForceEndSettings&) const = default;
  static constexpr auto fields = Fields(Field{"liveOpsIds", &LiveOpsForceEndSettings::liveOpsIds});
};

// All templates in one text, as saves before 1.17.0 were made with.
struct LiveOpsTemplateCatalogSettings {
  std::optional<std::vector<LiveOpsTemplateSettings>> entries = {};

  // Those that cannot be used are logged and left out.
  OrderedMap<int, LiveOpsTemplateSettings> Entries() const;

  bool operator==(const LiveOpsTemplateCatalogSettings&) const = default;
  static constexpr auto fields = Fields(Field{"entries", &LiveOpsTemplateCatalogSettings::entries});
};
