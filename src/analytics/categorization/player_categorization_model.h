#pragma once

#include "analytics/categorization/player_categorization.h"
#include "analytics/categorization/player_tag_manager.h"
#include "base/coroutine_runner.h"

// Tags last for some time; once a second this counts it. While the game is in the background that
// time stands, while it is closed it runs.
class PlayerCategorizationModel : public IPlayerCategorizationModel {
 public:
  PlayerCategorizationModel(PlayerCategorizationBehaviourData& data,
                            const ISettings<UserCategorizationSettings>& settings,
                            const IDateTimeProvider& clock, ICoroutineRunner& runner);

  bool HasActiveTag(int tagUid) const override;
  const std::vector<PlayerTagData>& CurrentTags() const override { return data_.currentTags; }
  void Initialize() override;
  void TriggerPurchaseComplete() override { tags_.CountPurchase(); }

 private:
  static Routine CountSeconds(PlayerCategorizationModel& self);
  void CreditAbsence();
  void Evaluate();
  void Evaluate(PlayerTagData& tag);
  bool IsKnown(const PlayerTagData& tag) const;

  PlayerCategorizationBehaviourData& data_;
  const ISettings<UserCategorizationSettings>& settings_;
  const IDateTimeProvider& clock_;
  PlayerTagManager tags_;
  UniqueCoroutine counting_;
  Subscription changes_;
};
