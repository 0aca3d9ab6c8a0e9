/*
 * Joins the saved record of completed choices with the catalogue, the quest tracker, rewards and
 * analytics behind the choices interface. Initialize comes before choices are asked for; the
 * installer and the test fixture both keep that order. One choice at a time can be active, and
 * closing raises an event without touching it.
 */
#pragma once

#include <map>
#include <memory>

#include "base/ordered_set.h"
#include "config/settings.h"
#include "quests/choices/choice_model.h"
#include "quests/choices/choices_manager.h"

class CompletedQuestTracker;
class IAnalyticsManager;
class IRewardManagerModel;

struct ChoicesManagerData {
  OrderedSet<int> completedChoices = {};

  bool operator==(const ChoicesManagerData&) const = default;
  static constexpr auto fields =
      Fields(Field{"completedChoices", &ChoicesManagerData::completedChoices});
};

class ChoicesManagerModel final : public IChoicesManagerModel {
 public:
  ChoicesManagerModel(ChoicesManagerData& data, const ISettings<ChoicesCatalogSettings>& catalog,
                      const CompletedQuestTracker& quests, IRewardManagerModel& rewards,
                      IAnalyticsManager& analytics)
      : data_(data), catalog_(catalog), quests_(quests), rewards_(rewards), analytics_(analytics) {}

  void Initialize();  // which quests ask; what they ask is read when it is asked

  ChoiceStatus GetChoiceStatus(int questId) const override;
  ChoiceStatus GetActiveChoiceStatus() const override;
  // Null while activeChoice_ is empty. The model keeps ownership, so callers borrow the pointer.
  ChoiceModel* ActiveChoice() const override { return activeChoice_.get(); }
  ChoiceModel* GetChoice(int questId) override;

  void OnOpenChoiceInteract(int questId) override;
  void OnCloseChoiceInteract() override { OnDecisionFlowFinished.Raise(); }

 private:
  ChoiceSettings PresentRecord(const ChoiceSettings& known) const;
  void Activate(int questId);
  void HandleDecisionTaken(int decisionIndex);

  // Held by reference, like the four collaborators below, so the record has to outlive the model.
  ChoicesManagerData& data_;
  const ISettings<ChoicesCatalogSettings>& catalog_;
  const CompletedQuestTracker& quests_;
  IRewardManagerModel& rewards_;
  IAnalyticsManager& analytics_;
  std::map<int, ChoiceSettings> byQuest_;
  std::unique_ptr<ChoiceModel> activeChoice_;
  // Declared after activeChoice_ and therefore destroyed before it.
  Subscription decided_;
};
