#pragma once

#include <vector>

#include "analytics/categorization/player_tags.h"
#include "base/event.h"

// Tells players apart by how often they buy something in the store. Offers ask it.
class IPlayerCategorizationModel {
 public:
  virtual ~IPlayerCategorizationModel() = default;

  Event<> OnCategoryChanged;
  virtual bool HasActiveTag(int tagUid) const = 0;

  // In the order in which the player got them. Not all of them are active yet.
  virtual const std::vector<PlayerTagData>& CurrentTags() const = 0;

  virtual void Initialize() = 0;
  virtual void TriggerPurchaseComplete() = 0;
};
