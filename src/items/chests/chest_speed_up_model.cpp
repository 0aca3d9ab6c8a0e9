/*
 * Sells the rest of a chest's wait for hard currency: the minutes left times the rate of the
 * item's tier, rounded up. The caller fetches the price first and hands it back to
 * SpeedUpChestOpening, which charges that amount and does not compute it again, so the player pays
 * what was shown even if time has passed.
 */
#include "items/chests/chest_speed_up_model.h"

#include <algorithm>
#include <cmath>

#include "analytics/item_events.h"
#include "base/error.h"
#include "base/log.h"
#include "board/cells/board_item_model.h"
#include "catalog/board_item_settings.h"
#include "economy/wallets/hard_currency_settings.h"
#include "items/chests/chest_model.h"
#include "sound/sound_effects_model.h"

static int TierOf(const BoardItemModel& item) {
  // An item without a manual source is priced as tier 0, which then needs its own row in the
  // settings.
  return item.Settings().manualSource ? item.Settings().manualSource->tier : 0;
}

bool ChestSpeedUpModel::HasPrice(const BoardItemModel& item) const {
  return std::ranges::count(settings_->chestHCPerMinute, TierOf(item),
                            &HardCurrencyTierSettings::tier) > 0;
}

float ChestSpeedUpModel::GemsAMinute(const BoardItemModel& item) const {
  const int tier = TierOf(item);
  const auto settings = settings_.Value();
  for (const HardCurrencyTierSettings& price : settings->chestHCPerMinute) {
    if (price.tier == tier) return price.cost;
  }
  throw InvalidOperationError(fmt::format(
      "Tier value {} doesn't exist on hardCurrencySettings. item ID {}", tier, item.Id()));
}

// Narrowed before it is rounded up, or ten minutes at 0.2 would cost three gems.
AbsoluteCurrency ChestSpeedUpModel::GetSpeedUpPrice(const BoardItemModel& item) const {
  const auto* chest = item.Part<ChestModel>();
  const double minutes = chest ? std::max(chest->OpenTimeLeft().TotalMinutes(), 0.0) : 0;
  // As a double, 10 times 0.2f is about 2.00000003 and would round up to 3; as a float it is 2.
  // The rate is looked up even when an override replaces the result, so a tier without a price
  // throws in both cases.
  const int gems = static_cast<int>(std::ceil(static_cast<float>(minutes * GemsAMinute(item))));
  return {wallets_, speedupCostOverride.value_or(gems), CurrencyType::Hard, MapId::Invalid};
}

bool ChestSpeedUpModel::SpeedUpChestOpening(BoardItemModel& item, CurrencyInfo price) {
  auto* chest = item.Part<ChestModel>();
  // Checked before the payment, so a closed or already opened chest costs nothing.
  if (!chest || !chest->IsOpening()) return false;
  if (!AbsoluteCurrency(wallets_, price).Spend()) return false;
  const float secondsLeft = static_cast<float>(chest->OpenTimeLeft().TotalSeconds());
  ItemEvents::ChestSpeedUp(analytics_, item.Id(), price.value,
                           static_cast<int>(std::nearbyint(secondsLeft)));
  chest->SkipOpenTimer();
  sounds_.PlaySourceRefresh();
  return true;
}
