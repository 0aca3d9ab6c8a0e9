/*
 * Moves a treasure through its rounds: a cooldown, an offer from the generator, a stay of limited
 * length, and the next cooldown. The cooldown and the stay share routine_, as they follow each
 * other. When either runs out while the shop is open, the next step is noted in afterClosing_ and
 * done by HandleShopClose. Initialize subscribes to that closing, so it has to come before the
 * rest.
 */
#include "shop/treasure/random_treasure_trigger_model.h"

#include <utility>

#include "analytics/treasure_events.h"
#include "economy/shop/shop_state_provider.h"

static constexpr int kMainBoard = 0;

void RandomTreasureTriggerModel::Initialize() {
  closing_ = shop_.OnClosed.Subscribe([this] { HandleShopClose(); });
}

void RandomTreasureTriggerModel::Enable() {
  // A second call changes nothing, so a cooldown or an offer under way is not restarted.
  if (!std::exchange(rewardEnabled_, true)) {
    StartCooldown(settings_->general.firstRewardCooldown);
  }
}

void RandomTreasureTriggerModel::Disable() {
  rewardEnabled_ = false;
  routine_.Stop();
  ClearTreasures();
}

void RandomTreasureTriggerModel::TreasureRewarded() {
  ClearTreasures();
  // Raised before the cooldown is set, because the listener may call Disable; HandleShopClose then
  // starts none.
  OnTreasureRewarded.Raise();
  routine_.Stop();
  afterClosing_ = WaitShopCloseState::AcceptCooldown;
  if (!shop_.IsOpen()) HandleShopClose();  // the ad was longer than his patience
}

void RandomTreasureTriggerModel::Show() {
  if (rewardEnabled_) ForceShow();
}

// Shows one even while the trigger is off, unlike Show.
void RandomTreasureTriggerModel::ForceShow() {
  routine_.Stop();
  TriggerNewReward();
}

void RandomTreasureTriggerModel::StartCooldown(int seconds) {
  const float variance = settings_->general.cooldownVariance;
  routine_.Start(CooldownToNewTreasure(this, DrawAround(seconds, variance, random_)));
}

Routine RandomTreasureTriggerModel::CooldownToNewTreasure(Ref<RandomTreasureTriggerModel> self,
                                                          int seconds) {
  co_await Seconds(seconds);
  if (self->shop_.IsOpen()) {
    self->afterClosing_ = WaitShopCloseState::TriggerTreasure;
  } else {
    self->TriggerNewReward();
  }
}

void RandomTreasureTriggerModel::TriggerNewReward() {
  treasures_ = generator_.GenerateTreasures(adsAvailable);
  // Nothing to offer now: try again after a dismiss cooldown, without raising OnTreasureGenerated.
  if (treasures_.empty()) return TreasureDismiss();
  offerReport_ = shop_.OnOpened.Subscribe([this](const auto&) { ReportOffer(); });
  secondsLeft_ = settings_->general.autoDismiss;
  OnTreasureGenerated.Raise();
  routine_.Start(WaitForPlayer(this));
}

Routine RandomTreasureTriggerModel::WaitForPlayer(Ref<RandomTreasureTriggerModel> self) {
  // With 3 seconds the event is raised at 3, 2 and 1 left, and the stay ends after the third wait.
  for (; self->secondsLeft_ > 0; --self->secondsLeft_) {
    self->OnRewardTimerUpdated.Raise();
    co_await Seconds(1);
  }
  if (self->shop_.IsOpen()) {
    self->afterClosing_ = WaitShopCloseState::DismissCooldown;
  } else {
    self->InteractionTimeExpired();
  }
}

void RandomTreasureTriggerModel::InteractionTimeExpired() {
  // Cleared first, so listeners of the event find no offer.
  ClearTreasures();
  TreasureEvents::RandomTreasureDismiss(analytics_, kMainBoard);
  OnInteractionTimeExpired.Raise();
  TreasureDismiss();
}

void RandomTreasureTriggerModel::TreasureDismiss() {
  if (rewardEnabled_) StartCooldown(settings_->general.dismissCooldown);
}

void RandomTreasureTriggerModel::HandleShopClose() {
  // The note is reset before the step runs, so it is done once, and a later closing does not
  // repeat it.
  switch (std::exchange(afterClosing_, WaitShopCloseState::None)) {
    case WaitShopCloseState::None:
      return;
    case WaitShopCloseState::TriggerTreasure:
      return TriggerNewReward();
    case WaitShopCloseState::AcceptCooldown:
      if (rewardEnabled_) StartCooldown(settings_->general.acceptCooldown);
      return;
    case WaitShopCloseState::DismissCooldown:
      return InteractionTimeExpired();
  }
}

void RandomTreasureTriggerModel::ClearTreasures() {
  offerReport_ = {};
  treasures_.clear();
}

// Once for each treasure that the player gets to see.
void RandomTreasureTriggerModel::ReportOffer() {
  for (const TreasureReward& treasure : treasures_) {
    switch (treasure.type) {
      case TreasureRewardType::HC:
        TreasureEvents::TreasureChanceHCOffered(analytics_, kMainBoard);
        break;
      case TreasureRewardType::OrderItem:
        TreasureEvents::TreasureChanceOrderItemOffered(analytics_, treasure.data.id, kMainBoard);
        break;
      case TreasureRewardType::SourceItem:
        TreasureEvents::TreasureChanceSourceItemOffered(analytics_, treasure.data.id, kMainBoard);
        break;
    }
  }
  // Drops the subscription, so the next opening does not report the same offer again.
  offerReport_ = {};
}
