/*
 * Reports progress as the number of completed quests and passes each rewarded quest on as
 * OnFeatureSegmentUpdated, once Initialize() has subscribed; the quest progress must outlive it.
 */
#pragma once

#include "economy/unlocks/feature_segmenter.h"
#include "progress/quest_progress.h"

class FeatureSegmenterModel : public IFeatureSegmenterModel {
 public:
  explicit FeatureSegmenterModel(const IQuestProgress& quests) : quests_(quests) {}

  void Initialize() {
    rewardedQuests_ = quests_.OnQuestRewarded.Subscribe(
        [this](const auto&...) { OnFeatureSegmentUpdated.Raise(); });
  }

 private:
  int CompletedQuests() const override { return quests_.CompletedQuestCount(); }

  const IQuestProgress& quests_;
  Subscription rewardedQuests_;
};
