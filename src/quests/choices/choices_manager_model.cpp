/*
 * Ties choices to quests and pays for the decision taken. Initialize must run first, since a quest
 * missing from byQuest_ counts as having no choice. GetChoice and OnOpenChoiceInteract create the
 * one active model through Activate, and its event leads back to HandleDecisionTaken, which
 * records, grants, reports and then tells the listeners.
 */
#include "quests/choices/choices_manager_model.h"

#include <algorithm>

#include "analytics/story_events.h"
#include "base/log.h"
#include "economy/rewards/reward_manager.h"
#include "quests/completed_quest_tracker.h"

void ChoicesManagerModel::Initialize() {
  const auto catalog = catalog_.Value();
  OrderedSet<int> ids;
  // The checks run in order, and an id is used up even if the quest then refuses the choice: after
  // id 1 for quest 5 and id 2 for quest 5, id 2 for quest 6 is refused too.
  for (const ChoiceSettings& choice : catalog->choices) {
    // Without a decision to take, its quest could never be paid.
    const bool isTaken = !choice.decisions.empty() && ids.Add(choice.id) &&
                         byQuest_.emplace(choice.questId, choice).second;
    if (isTaken) continue;
    LogError("Choice {} has no decisions, or shares its id or its quest with another.", choice.id);
  }
}

ChoiceStatus ChoicesManagerModel::GetChoiceStatus(int questId) const {
  const auto choice = byQuest_.find(questId);
  if (choice == byQuest_.end()) return ChoiceStatus::Disabled;
  // A completed quest closes its choice even when no decision was recorded.
  const bool isOver =
      data_.completedChoices.Contains(choice->second.id) || quests_.IsQuestCompleted(questId);
  return isOver ? ChoiceStatus::Complete : ChoiceStatus::Pending;
}

ChoiceStatus ChoicesManagerModel::GetActiveChoiceStatus() const {
  return activeChoice_ ? GetChoiceStatus(activeChoice_->Settings().questId)
                       : ChoiceStatus::Disabled;
}

ChoiceModel* ChoicesManagerModel::GetChoice(int questId) {
  // The same quest keeps its model and the answer in it. Another quest destroys that model, and
  // pointers to it with it.
  if (!activeChoice_ || activeChoice_->Settings().questId != questId) Activate(questId);
  return activeChoice_.get();
}

void ChoicesManagerModel::OnOpenChoiceInteract(int questId) {
  Activate(questId);
  OnOpen.Raise();
}

// As the catalog words it now. One that it no longer holds can still be answered.
ChoiceSettings ChoicesManagerModel::PresentRecord(const ChoiceSettings& known) const {
  const auto catalog = catalog_.Value();
  const auto present = std::ranges::find_if(catalog->choices, [&](const ChoiceSettings& choice) {
    return choice.id == known.id && choice.questId == known.questId && !choice.decisions.empty();
  });
  return present == catalog->choices.end() ? known : *present;
}

void ChoicesManagerModel::Activate(int questId) {
  // Comes first, so that a quest without a choice leaves none active.
  activeChoice_.reset();
  const ChoiceStatus status = GetChoiceStatus(questId);
  if (status == ChoiceStatus::Disabled) return;
  activeChoice_ = std::make_unique<ChoiceModel>(PresentRecord(byQuest_.at(questId)),
                                                status == ChoiceStatus::Complete);
  decided_ =
      activeChoice_->OnDecisionTaken.Subscribe([this](int index) { HandleDecisionTaken(index); });
}

void ChoicesManagerModel::HandleDecisionTaken(int decisionIndex) {
  // A copy, because a call below may activate another choice and destroy the model this came from.
  const ChoiceSettings choice = activeChoice_->Settings();
  // Recorded before anything is granted, so whoever asks for the status from here on gets
  // Complete.
  data_.completedChoices.Add(choice.id);
  for (const OutcomeSettings& outcome : choice.decisions[decisionIndex].decisionOutcomes) {
    rewards_.GrantOutcome(outcome, false, RewardType::Choices, RewardSource::Choices);
  }
  StoryEvents::OnChoiceTaken(analytics_, choice.id, decisionIndex);
  OnDecisionTaken.Raise();
}
