/*
 * Lets a test set the player's tags directly and count the purchases that were reported to the
 * categorization.
 */
#pragma once

#include <algorithm>
#include <vector>

#include "analytics/categorization/player_categorization.h"

// A player who holds just the tags that the test gives him.
struct FakeCategories : IPlayerCategorizationModel {
  std::vector<PlayerTagData> tags;
  int purchases = 0;

  // The tag is in the list before listeners hear of it. Holding a category twice adds it twice.
  void Hold(PlayerCategory category) {
    tags.push_back({.tagUid = static_cast<int>(category)});
    OnCategoryChanged.Raise();
  }

  bool HasActiveTag(int tagUid) const override {
    return std::ranges::count(tags, tagUid, &PlayerTagData::tagUid) > 0;
  }
  const std::vector<PlayerTagData>& CurrentTags() const override { return tags; }
  void Initialize() override {}
  void TriggerPurchaseComplete() override { ++purchases; }
};
