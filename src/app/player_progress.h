/*
 * Answers questions about quests, orders, level and tags by asking the four models anew at each
 * call. It stores references and no numbers, so an answer is as fresh as the model behind it, and
 * the models must outlive this object.
 */
#pragma once

#include "analytics/categorization/player_categorization.h"
#include "analytics/play_statistics.h"
#include "economy/level/level.h"
#include "orders/order_manager_model.h"
#include "quests/quest_manager.h"

// Tells the reports how far the player has come on the map that is played.
class PlayerProgress : public IPlayerProgress {
 public:
  PlayerProgress(const IQuestManagerModel& quests, const IOrderManagerModel& orders,
                 const ILevelModel& level, const IPlayerCategorizationModel& categories)
      : quests_(quests), orders_(orders), level_(level), categories_(categories) {}

  int CompletedQuests() const override { return quests_.CompletedQuestCount(); }
  int HighestQuestId() const override { return quests_.HighestQuestId(); }
  int CompletedOrders() const override { return orders_.CompletedOrderCount(); }
  int CurrentLevel() const override { return level_.Level(); }
  // Keeps the order of CurrentTags() and drops the tags that are not active; without an active tag
  // the vector is empty.
  std::vector<int> ActiveTags() const override {
    std::vector<int> active;
    for (const PlayerTagData& tag : categories_.CurrentTags()) {
      if (tag.Active()) active.push_back(tag.tagUid);
    }
    return active;
  }

 private:
  const IQuestManagerModel& quests_;
  const IOrderManagerModel& orders_;
  const ILevelModel& level_;
  const IPlayerCategorizationModel& categories_;
};
