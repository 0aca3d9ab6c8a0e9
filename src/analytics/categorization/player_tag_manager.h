#pragma once

#include <memory>
#include <optional>

#include "analytics/categorization/player_tags.h"
#include "analytics/categorization/user_categorization_settings.h"
#include "base/event.h"

class IDateTimeProvider;

// Gives tags, counts them up and takes them away. A tag that goes may turn others on or off, and
// these again others; but one purchase, or the end of one tag, counts each tag and takes each away
// once at most.
class PlayerTagManager {
 public:
  PlayerTagManager(PlayerCategorizationBehaviourData& data,
                   const ISettings<UserCategorizationSettings>& settings,
                   const IDateTimeProvider& clock)
      : data_(data), remoteSettings_(settings), clock_(clock) {}

  Event<> OnCategoryChanged;

  // What turns tags on and off stays as it is found here.
  void Initialize();
  void CountPurchase();
  void Expire(int tagUid);  // the tag was held for as long as it lasts

  PlayerTagData* FindHeld(int tagUid);

 private:
  using Trigger = PlayerCategorizationTriggerType;
  struct Occasion;

  void HandOutDefaultTags();
  void Evaluate(Trigger trigger, std::optional<int> removedTag, Occasion& occasion);
  void Remove(int tagUid, Trigger trigger, Occasion& occasion);
  void Count(const UserCategorizationCategorySettings& category);
  PlayerTagData& Add(const UserCategorizationCategorySettings& category);

  PlayerCategorizationBehaviourData& data_;
  const ISettings<UserCategorizationSettings>& remoteSettings_;
  const IDateTimeProvider& clock_;
  std::shared_ptr<const UserCategorizationSettings> settings_;
};
