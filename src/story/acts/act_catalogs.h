/*
 * Describes acts as settings: a catalog lists acts, an act lists its steps, and triggers tie
 * quests to acts. ActCatalogs puts the four catalogs behind one lookup by id and type. It holds no
 * acts of its own but asks the settings at each call.
 */
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "config/settings.h"
#include "progress/act_state.h"
#include "story/acts/act_step_settings.h"

struct ActSettings {
  int actId = {};
  std::vector<std::string> startingCharacters = {};  // on its stage when it begins
  // An entry may be empty. The director skips it, but it still counts in the saved step.
  std::vector<ActStep> steps = {};

  bool operator==(const ActSettings&) const = default;
  // The names are written out by hand, so renaming a member does not change the name it goes by
  // here.
  static constexpr auto fields =
      Fields(Field{"actId", &ActSettings::actId},
             Field{"startingCharacters", &ActSettings::startingCharacters},
             Field{"steps", &ActSettings::steps});
};

struct ActCatalogSettings {
  std::vector<ActSettings> acts = {};

  bool operator==(const ActCatalogSettings&) const = default;
  static constexpr auto fields = Fields(Field{"acts", &ActCatalogSettings::acts});
};

// When this quest is rewarded, that act plays.
struct ActTriggerSettings {
  int questId = {};
  int actId = {};

  bool operator==(const ActTriggerSettings&) const = default;
  static constexpr auto fields = Fields(Field{"questId", &ActTriggerSettings::questId},
                                        Field{"actId", &ActTriggerSettings::actId});
};

struct QuestActTriggerSettings {
  std::vector<ActTriggerSettings> actTriggers = {};

  // By the first trigger that fits.
  std::optional<int> ActOfQuest(int questId) const;
  std::optional<int> QuestOfAct(int actId) const;

  bool operator==(const QuestActTriggerSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"actTriggers", &QuestActTriggerSettings::actTriggers});
};

// The catalogs of the four types of acts.
class ActCatalogs {
 public:
  using Catalog = ISettings<ActCatalogSettings>;

  // Pointers to these are kept, so all four have to outlive this object.
  ActCatalogs(const Catalog& questActs, const Catalog& newDayActs, const Catalog& tutorialActs,
              const Catalog& specialOrderActs)
      : byType_{&questActs, &newDayActs, &tutorialActs, &specialOrderActs} {}

  std::optional<ActSettings> Find(int actId, ActType type) const;  // as it is written now
  std::shared_ptr<const ActCatalogSettings> Of(ActType type) const;

 private:
  // The value of ActType is the index, so the constructor has to list the catalogs in the order of
  // that enum.
  std::array<const Catalog*, 4> byType_;
};
