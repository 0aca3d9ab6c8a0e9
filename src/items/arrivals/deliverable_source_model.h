#pragma once

#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "base/ordered_set.h"
#include "config/settings.h"

class IBoardItemSettingsProvider;
class IItemDiscoveryTracker;
class IQuestProgress;
class RewardInventoryModel;

enum class DeliverableSourceRequirementType {
  QuestCompleted  // the quest before it: the one with this id is the active one, or done
};
template <>
struct EnumNames<DeliverableSourceRequirementType> {
  using enum DeliverableSourceRequirementType;
  static constexpr EnumName all[] = {{"QuestCompleted", QuestCompleted}};
};

struct DeliverableSourceRequirementSettings {
  DeliverableSourceRequirementType requirementType = {};
  int value = {};

  void OnDeserialized() const;  // refuses a kind that there is not

  bool operator==(const DeliverableSourceRequirementSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"requirementType", &DeliverableSourceRequirementSettings::requirementType},
             Field{"value", &DeliverableSourceRequirementSettings::value});
};

struct DeliverableSourceSettings {
  std::vector<DeliverableSourceRequirementSettings> requirements = {};  // none: never delivered
  OrderedSet<int> deliverableSources = {};

  bool operator==(const DeliverableSourceSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"requirements", &DeliverableSourceSettings::requirements},
             Field{"deliverableSources", &DeliverableSourceSettings::deliverableSources});
};

struct DeliverableSourceCatalogSettings {
  std::vector<DeliverableSourceSettings> entries = {};

  bool operator==(const DeliverableSourceCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"entries", &DeliverableSourceCatalogSettings::entries});
};

// Puts a generator into the reward box when its quest comes, unless the player has or had one. One
// that an update brings for an earlier quest comes with the next start or quest.
class DeliverableSourceModel {
 public:
  DeliverableSourceModel(const ISettings<DeliverableSourceCatalogSettings>& settings,
                         const IQuestProgress& quests, const IItemDiscoveryTracker& discovery,
                         const IBoardItemSettingsProvider& catalog, RewardInventoryModel& rewardBox)
      : settings_(settings),
        quests_(quests),
        discovery_(discovery),
        catalog_(catalog),
        rewardBox_(rewardBox) {}
  void Initialize();

 private:
  void DeliverWhatIsDue();
  bool IsDue(const DeliverableSourceSettings& group) const;
  bool IsNew(int sourceId) const;

  const ISettings<DeliverableSourceCatalogSettings>& settings_;
  const IQuestProgress& quests_;
  const IItemDiscoveryTracker& discovery_;
  const IBoardItemSettingsProvider& catalog_;
  RewardInventoryModel& rewardBox_;
  Subscriptions subscriptions_;
};
