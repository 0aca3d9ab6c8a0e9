/*
 * Counts the successful purchases in the save, and sets the player's tier by the seconds played
 * since the last one. A completed purchase makes the count model recount and raise its event, on
 * which the tier model resets the time. New settings restart the counting but keep the time.
 */
#include "shop/products/player_iap_tier_model.h"

#include <algorithm>

#include "options/game_global_settings.h"
#include "shop/purchases/store_listener.h"
#include "shop/purchases/user_iap_data.h"

void IAPPurchaseCountModel::Initialize() {
  // This raises the event at the start too. The tier model must subscribe later, or HandlePurchase
  // would take it for a purchase and clear the saved time.
  Update();
  completions_ =
      store_.OnPurchaseComplete.Subscribe([this](const CompletePurchaseData&) { Update(); });
}

void IAPPurchaseCountModel::Update() {
  // Recounts the save instead of adding 1, so the purchase must be in the save before the store
  // raises its event.
  count_ = static_cast<int>(
      std::ranges::count(purchases_.completePurchases, true, &CompletePurchaseData::success));
  OnPurchaseCountUpdated.Raise();
}

void PlayerIAPTierModel::Initialize() {
  subscriptions_ += settings_.OnUpdate.Subscribe([this] { Begin(); });
  subscriptions_ += purchases_.OnPurchaseCountUpdated.Subscribe([this] { HandlePurchase(); });
  Begin();
}

void PlayerIAPTierModel::Begin() {
  counting_.Stop();
  tier_ = DefaultTier();
  if (!settings_->enable || (data_.hasPurchased && !settings_->dropAfterBuy)) return;
  counting_.Start(Count(*this));
}

Routine PlayerIAPTierModel::Count(PlayerIAPTierModel& self) {
  constexpr float kMost = GameGlobalSettings::PlayerIAPTiers::MAX_INGAME_TIME_VALUE;
  while (self.data_.inGameTimeSinceLastPurchase < kMost) {
    co_await RealSeconds(1);
    ++self.data_.inGameTimeSinceLastPurchase;
    self.UpdateTier();
  }
}

void PlayerIAPTierModel::UpdateTier() {
  const auto settings = settings_.Value();
  const PlayerIAPSingleTierSettings* reached = nullptr;
  // Finds the highest bound that has been reached, whatever the order of the list. With bounds of
  // 0, 10 and 60 and 12 seconds played, the tier of 10 wins.
  for (const PlayerIAPSingleTierSettings& tier : settings->tiers) {
    if (tier.minInAppTime > data_.inGameTimeSinceLastPurchase) continue;
    if (!reached || tier.minInAppTime > reached->minInAppTime) reached = &tier;
  }
  tier_ = reached ? reached->tier : DefaultTier();
}

int PlayerIAPTierModel::DefaultTier() const {
  const auto settings = settings_.Value();
  return settings->tiers.empty() ? 0 : settings->tiers.front().tier;
}

void PlayerIAPTierModel::HandlePurchase() {
  counting_.Stop();
  // Members that are not named get their defaults, so this also sets the time back to 0.
  data_ = {.hasPurchased = true};
  tier_ = DefaultTier();
  if (settings_->enable && settings_->dropAfterBuy) counting_.Start(Count(*this));
}
