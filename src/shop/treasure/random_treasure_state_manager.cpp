/*
 * Counts the treasures taken and decides from that whether the next one costs an ad or whether the
 * player must wait. Each reward raised by the trigger goes to HandleTreasureRewarded, which raises
 * one of two counters and sets the trigger's adsAvailable. The last one for an ad starts the
 * Recharge routine, which clears both counters when the rest is over. Initialize must come first,
 * as it wires the trigger and reads the limits.
 */
#include "shop/treasure/random_treasure_state_manager.h"

#include "ads/ad_source.h"
#include "analytics/economy_events.h"
#include "analytics/treasure_events.h"
#include "economy/unlocks/feature_unlocks.h"
#include "shop/treasure/random_treasure_trigger_model.h"
#include "toolkit/clocks.h"
#include "toolkit/saved_moments.h"

void RandomTreasureStateManager::Initialize() {
  trigger_.Initialize();
  CheckStacks();
  subscriptions_ += settings_.OnUpdate.Subscribe([this] { CheckStacks(); });
  subscriptions_ += trigger_.OnTreasureRewarded.Subscribe([this] { HandleTreasureRewarded(); });
  if (IsEnabled()) return;
  // Kept just until the feature opens; the callback then drops its own subscription.
  unlocking_ = unlocks_.OnFeatureUnlockChanged.Subscribe([this] {
    if (!IsEnabled()) return;
    CheckStacks();
    unlocking_ = {};
  });
}

void RandomTreasureStateManager::ForceRefreshStacks() {
  // A routine left running would clear the counters a second time later.
  recharge_.Stop();
  RefreshStacks();
}

bool RandomTreasureStateManager::IsEnabled() const {
  return settings_->general.enable && unlocks_.IsShopSectionEnabled(ShopSection::RandomTreasure);
}

bool RandomTreasureStateManager::IsOnCooldown() const {
  const TimeSpan rest = TimeSpan::FromSeconds(limits_.rewardsRecharge);
  return data_.startStacksRefresh + rest > clock_.UtcNow();
}

void RandomTreasureStateManager::CheckStacks() {
  const auto settings = settings_.Value();
  if (!IsEnabled() || settings->adQuantitySettings.empty()) return;
  limits_ = settings->adQuantitySettings.front();
  if (limits_.rewardsStack == 0) return trigger_.Disable();
  trigger_.adsAvailable = !ReachedMaxStacks();
  // With the ones for ads used up, the rest must end before RefreshStacks switches the trigger on.
  ReachedMaxStacks() ? StartRecharging() : trigger_.Enable();
}

void RandomTreasureStateManager::HandleTreasureRewarded() {
  if (limits_.rewardsStack == 0) return;
  // Read before counting: with a limit of 3 the third treasure finds 2, so it still counts as one
  // for an ad and starts the rest; the fourth finds 3 and is extra.
  const bool isExtra = ReachedMaxStacks();
  ++(isExtra ? data_.extraStacks : data_.stacks);
  if (!isExtra && ReachedMaxStacks()) {
    data_.startStacksRefresh = clock_.UtcNow();
    StartRecharging();
    const auto rest = static_cast<float>(limits_.rewardsRecharge);
    EconomyEvents::AdExhausted(analytics_, AdSource::kTreasureChance, limits_.rewardsStack, rest,
                               rest);
  }
  if (ReachedMaxStacks() && ReachedMaxExtraStacks()) UsedAllStacks();
  trigger_.adsAvailable = !ReachedMaxStacks();
}

bool RandomTreasureStateManager::ReachedMaxExtraStacks() const {
  constexpr int kUnlimited = -1;
  const int most = settings_->general.extraRewardsAmount;
  return most != kUnlimited && data_.extraStacks >= most;
}

void RandomTreasureStateManager::UsedAllStacks() {
  trigger_.Disable();
  TreasureEvents::RandomTreasureGotAll(analytics_, 0);
  StartRecharging();
}

void RandomTreasureStateManager::StartRecharging() {
  data_.startStacksRefresh = TrustedStart(data_.startStacksRefresh, clock_.UtcNow());
  if (!recharge_.IsRunning()) recharge_.Start(Recharge(this));
}

// What is on offer when the rest is over may still be taken.
Routine RandomTreasureStateManager::Recharge(Ref<RandomTreasureStateManager> self) {
  while (self->IsOnCooldown() || self->trigger_.IsEnabled()) co_await Seconds(1);
  self->RefreshStacks();
}

void RandomTreasureStateManager::RefreshStacks() {
  data_.stacks = 0;
  data_.extraStacks = 0;
  trigger_.adsAvailable = !ReachedMaxStacks();
  // Does nothing if the trigger is still on, so a cooldown under way goes on.
  trigger_.Enable();
}
