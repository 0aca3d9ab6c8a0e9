/*
 * Goes through all groups at the start and after each rewarded quest, and adds what is due and new
 * to the reward box. It keeps no record of deliveries: the box and the discoveries tell what the
 * player has had, so running it again is harmless.
 */
#include "items/arrivals/deliverable_source_model.h"

#include <algorithm>

#include "board/discovery/item_discovery_tracker.h"
#include "board/reward_box/reward_inventory_model.h"
#include "catalog/board_item_settings_provider.h"
#include "progress/quest_progress.h"

void DeliverableSourceRequirementSettings::OnDeserialized() const {
  // IsDue does not look at the type and would take any other kind for a quest.
  if (requirementType != DeliverableSourceRequirementType::QuestCompleted) {
    throw FormatError("a generator is delivered on an unknown condition");
  }
}

void DeliverableSourceModel::Initialize() {
  subscriptions_ += quests_.OnQuestRewarded.Subscribe([this](int) { DeliverWhatIsDue(); });
  DeliverWhatIsDue();
}

void DeliverableSourceModel::DeliverWhatIsDue() {
  const auto settings = settings_.Value();
  for (const DeliverableSourceSettings& group : settings->entries) {
    if (!IsDue(group)) continue;
    for (const int sourceId : group.deliverableSources) {
      if (IsNew(sourceId)) rewardBox_.Add(sourceId, true, RewardSource::DeliverableSources);
    }
  }
}

bool DeliverableSourceModel::IsDue(const DeliverableSourceSettings& group) const {
  // all_of is true for an empty list, hence the separate check.
  return !group.requirements.empty() &&
         std::ranges::all_of(group.requirements, [this](const auto& requirement) {
           return quests_.ActiveQuestId() == requirement.value ||
                  quests_.IsQuestComplete(requirement.value);
         });
}

bool DeliverableSourceModel::IsNew(int sourceId) const {
  // An id missing from the catalog is skipped for now and tried again at the next run.
  return !rewardBox_.ContainsItem(sourceId) && !rewardBox_.IsKeptForLater(sourceId) &&
         !discovery_.HasItemBeenDiscovered(sourceId) && catalog_.Items().Contains(sourceId);
}
