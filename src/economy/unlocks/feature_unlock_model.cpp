/*
 * Turns quest progress into flags that go on and stay on. The constructor builds a switch for each
 * feature in the table and each section and level in the catalog, GetNotifier() adds more for live
 * events, and EvaluateFeatureUnlock() judges those that are still off. Initialize() makes a first
 * pass and then listens to quests, so whoever wants to hear of switches that open in that pass
 * must subscribe before it.
 */
#include "economy/unlocks/feature_unlock_model.h"

#include <algorithm>

#include "economy/unlocks/feature_switches.h"
#include "progress/quest_progress.h"

FeatureUnlockModel::FeatureUnlockModel(const IQuestProgress& quests,
                                       const ISettings<FeatureUnlockCatalogSettings>& settings,
                                       FeatureUnlockData& data)
    : quests_(quests), data_(data) {
  const auto catalog = settings.Value();
  for (const FeatureSwitchRow& row : kFeatureSwitches) {
    // A feature absent from the catalog still gets a switch, so that IsEnabled() and
    // UpdateEventSettings() find one.
    const auto* condition = catalog->features.Find(row.feature);
    features_.Add(row.feature, &AddSwitch(condition ? *condition : std::nullopt, data.*row.flag));
  }
  for (const auto& [section, condition] : catalog->shopSections) {
    shopSections_.Add(section, &AddSwitch(condition, data.shopSectionEnabled[section]));
  }
  for (const auto& [levelId, condition] : catalog->superChargeLevels) {
    superChargeLevels_.Add(levelId, &AddSwitch(condition, data.superChargeLevelEnabled[levelId]));
  }
  // An update only judges again: the conditions copied above stay as they are.
  subscriptions_ += settings.OnUpdate.Subscribe([this] { EvaluateFeatureUnlock(); });
}

void FeatureUnlockModel::Initialize() {
  EvaluateFeatureUnlock();
  subscriptions_ +=
      quests_.OnQuestRewarded.Subscribe([this](const auto&...) { EvaluateFeatureUnlock(); });
}

OrderedMap<ShopSection, bool> FeatureUnlockModel::ShopSectionsEnabled() const {
  OrderedMap<ShopSection, bool> states;
  for (const auto& [section, each] : shopSections_) states.Add(section, each->IsEnabled());
  return states;
}

OrderedMap<int, bool> FeatureUnlockModel::SuperChargeLevelsEnabled() const {
  OrderedMap<int, bool> states;
  for (const auto& [levelId, each] : superChargeLevels_) states.Add(levelId, each->IsEnabled());
  return states;
}

void FeatureUnlockModel::UpdateEventSettings(FeatureSwitch event,
                                             std::optional<FeatureUnlockSettings> condition) {
  // Replaces the earlier condition, yet a flag that is already on stays on.
  features_.At(event)->condition = condition;
  EvaluateFeatureUnlock();
}

const ILiveOpsFeatureUnlockNotifier& FeatureUnlockModel::GetNotifier(
    int templateId, std::optional<FeatureUnlockSettings> condition) {
  auto& flags = data_.liveOpsEvents;
  flags.Add(templateId, false);
  // For a known template the new condition is ignored, and the caller gets the same object as
  // before.
  if (!liveOpsEvents_.Contains(templateId)) {
    Switch& added = switches_.emplace_back();
    added.condition = condition;
    // Looked up anew at each call, since the entry can be removed and come back.
    added.flag = [&flags, templateId] { return flags.Find(templateId); };
    liveOpsEvents_.Add(templateId, &added);
  }
  EvaluateFeatureUnlock();
  return *liveOpsEvents_.At(templateId);
}

void FeatureUnlockModel::ClearAbsentLiveOpsTemplates(const std::vector<int>& templateIds) {
  // A copy, because entries are removed from the original during the loop.
  const OrderedMap<int, bool> saved = data_.liveOpsEvents;
  for (const auto& [templateId, isOn] : saved) {
    if (std::ranges::count(templateIds, templateId) == 0) data_.liveOpsEvents.Remove(templateId);
  }
}

bool FeatureUnlockModel::IsBoardFeatureEnabled(BoardFeature feature) const {
  switch (feature) {
    case BoardFeature::StorageInventory:
      return board_.storageInventory;
    case BoardFeature::EnergyRecovery:
      return board_.energyRecovery;
    case BoardFeature::Shop:
      return board_.shop;
    case BoardFeature::BubbleGeneration:
      return board_.bubbleGeneration;
  }
  return false;
}

// Keeps the address of the flag, so the flag must stay in place for as long as the switch is used.
auto FeatureUnlockModel::AddSwitch(std::optional<FeatureUnlockSettings> condition, bool& flag)
    -> Switch& {
  Switch& added = switches_.emplace_back();
  added.condition = condition;
  added.flag = [&flag] { return &flag; };
  return added;
}

// With a value of 3, SpecificQuest asks for quest 3 itself, while the other case asks for at least
// three completed quests, whichever they are.
bool FeatureUnlockModel::Holds(const FeatureUnlockSettings& condition) const {
  if (condition.unlockType == FeatureUnlockType::SpecificQuest) {
    return quests_.IsQuestComplete(condition.value);
  }
  return quests_.CompletedQuestCount() >= condition.value;
}

// By number: whoever hears of one switch may ask for new ones.
void FeatureUnlockModel::EvaluateFeatureUnlock() {
  for (size_t i = 0; i < switches_.size(); ++i) {
    Switch& each = switches_[i];
    bool* const flag = each.flag();
    if (!flag || *flag || !each.condition || !Holds(*each.condition)) continue;
    *flag = true;
    // Raised after the flag is set, so listeners see the switch on and a nested pass skips it. The
    // flag pointer is not used after this, as listeners may change the map that it points into.
    OnFeatureUnlockChanged.Raise();
    each.OnFeatureUnlockChanged.Raise();
  }
}
