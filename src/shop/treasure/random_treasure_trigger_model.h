#pragma once

#include <vector>

#include "base/coroutine_runner.h"
#include "base/date_time.h"
#include "base/event.h"
#include "shop/treasure/random_treasure_generator.h"

class IAnalyticsManager;
class ShopStateProvider;

// When a treasure comes, and when it goes. Neither happens while the shop is open: what is due then
// waits until it closes.
class RandomTreasureTriggerModel : public Referable {
 public:
  RandomTreasureTriggerModel(const ISettings<RandomTreasureSettings>& settings,
                             const RandomTreasureGenerator& generator,
                             const ShopStateProvider& shop, IRandomProvider& random,
                             IAnalyticsManager& analytics, ICoroutineRunner& runner)
      : settings_(settings),
        generator_(generator),
        shop_(shop),
        random_(random),
        analytics_(analytics),
        routine_(runner) {}

  void Initialize();
  void Enable();  // the first one comes after a while
  void Disable();

  const std::vector<TreasureReward>& Treasures() const { return treasures_; }
  bool IsEnabled() const { return !treasures_.empty(); }  // one is on offer
  TimeSpan RewardTimer() const { return TimeSpan::FromSeconds(secondsLeft_); }
  void TreasureRewarded();  // the player has taken one of it, and the rest goes

  void Show();       // the next one now, if there are any at all
  void ForceShow();  // in any case

  bool adsAvailable = true;  // and so are what it costs

  Event<> OnTreasureGenerated;
  Event<> OnInteractionTimeExpired;
  Event<> OnTreasureRewarded;
  Event<> OnRewardTimerUpdated;

 private:
  enum class WaitShopCloseState { None, TriggerTreasure, AcceptCooldown, DismissCooldown };

  static Routine CooldownToNewTreasure(Ref<RandomTreasureTriggerModel> self, int seconds);
  static Routine WaitForPlayer(Ref<RandomTreasureTriggerModel> self);
  void StartCooldown(int seconds);
  void TriggerNewReward();
  void InteractionTimeExpired();
  void TreasureDismiss();
  void HandleShopClose();
  void ClearTreasures();
  void ReportOffer();

  const ISettings<RandomTreasureSettings>& settings_;
  const RandomTreasureGenerator& generator_;
  const ShopStateProvider& shop_;
  IRandomProvider& random_;
  IAnalyticsManager& analytics_;
  std::vector<TreasureReward> treasures_;
  int secondsLeft_ = 0;
  bool rewardEnabled_ = false;
  WaitShopCloseState afterClosing_ = WaitShopCloseState::None;
  UniqueCoroutine routine_;
  Subscription offerReport_;
  Subscription closing_;
};
