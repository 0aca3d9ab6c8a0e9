#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/event.h"
#include "quests/currency_quest_tracker.h"
#include "quests/quest_settings.h"

class IWalletsProvider;

// One quest, with a tracker for each of its costs.
class QuestModel {
 public:
  using TrackerList = std::vector<std::unique_ptr<CurrencyQuestTracker>>;

  QuestModel(QuestSettings settings, IWalletsProvider& wallets);

  int Id() const { return settings_.id; }
  SemanticId GetSemanticId() const { return settings_.semanticId; }
  std::string TitleTag() const;  // the term of its title
  const std::string& CharacterId() const { return settings_.characterId; }
  const std::string& CharacterReactionId() const { return settings_.characterReactionId; }
  const std::vector<GenericRewardSettings>& Rewards() const { return settings_.rewards; }
  bool HasSpecialReward() const { return settings_.hasSpecialReward; }

  const TrackerList& Trackers() const { return trackers_; }
  const CurrencyQuestTracker& Cost() const;  // that screens count: the first that he lacks, if any
  bool IsRewardAvailable() const;            // every cost is held

  void StartTracking();
  void StopTracking();

  Event<> OnQuestProgress;
  Event<> OnQuestCompleted;  // at each progress while it can be paid

 private:
  QuestSettings settings_;
  TrackerList trackers_;  // never empty
  Subscriptions tracking_;
};

// Screens may go on showing a quest that the manager has dropped.
using QuestPtr = std::shared_ptr<const QuestModel>;

enum class QuestState { Locked = 1, Completed, ReadyToComplete, Current };
template <>
struct EnumNames<QuestState> {
  static constexpr EnumName all[] = {{"Locked", QuestState::Locked},
                                     {"Completed", QuestState::Completed},
                                     {"ReadyToComplete", QuestState::ReadyToComplete},
                                     {"Current", QuestState::Current}};
};
