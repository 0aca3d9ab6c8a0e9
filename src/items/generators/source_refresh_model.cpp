/*
 * Refills generators for currency or for a watched ad. Both ways start at CanRefill and end in
 * Refill. PriceOf follows the wait that is left, and an ad may stand in for a price that is low
 * enough. RechargeByCurrency pays and refills in one call, while RechargeByAd only shows the ad
 * and leaves the refill to RefillForAd, which the ad calls back. The ad refills are counted in
 * data_ against a limit, until adReset_ reports that its time has come.
 */
#include "items/generators/source_refresh_model.h"

#include <cmath>
#include <utility>

#include "ads/ad_manager.h"
#include "ads/ad_source.h"
#include "ads/user_ad_override.h"
#include "analytics/economy_events.h"
#include "analytics/item_events.h"
#include "base/log.h"
#include "board/cells/board_grid.h"
#include "economy/wallets/currency_spent_analytics.h"
#include "items/generators/source_item_model.h"
#include "sound/sound_effects_model.h"

SourceRefreshModel::SourceRefreshModel(SourceRefreshData& data,
                                       const ISettings<SourceRefreshSettings>& settings,
                                       BoardGrid& grid, IWalletsProvider& wallets, IAdManager& ads,
                                       const IUserAdOverrideManagerModel& adProfile,
                                       ISoundEffectsModel& sounds, IAnalyticsManager& analytics,
                                       ICurrencySpentAnalytics& spending, ICoroutineRunner& runner,
                                       const IDateTimeProvider& clock)
    : data_(data),
      settings_(settings),
      grid_(grid),
      wallets_(wallets),
      ads_(ads),
      adProfile_(adProfile),
      sounds_(sounds),
      analytics_(analytics),
      spending_(spending),
      adReset_(runner, clock, data.adResetData),
      pricing_(runner) {
  subscriptions_ += adReset_.OnResetTimeReached.Subscribe([this] {
    data_.adPurchaseCount = 0;
    OnRechargeCostUpdated.Raise();
  });
  subscriptions_ += settings.OnUpdate.Subscribe([this] { ChooseAdSettings(); });
  subscriptions_ += adProfile.OnUserAdOverrideUpdated.Subscribe([this] { ChooseAdSettings(); });
}

void SourceRefreshModel::ChooseAdSettings() {
  const auto settings = settings_.Value();
  const SourceAdSettings* chosen =
      adProfile_.GetSourceAdOverriddenSettings(settings->adQuantitySettings);
  // A copy, so nothing points into the settings once they are replaced; without a match the
  // defaults apply. The ads used so far stay counted against the new limit.
  adSettings_ = chosen ? *chosen : SourceAdSettings();
  adReset_.UpdateResetTypes(adSettings_.adResetSettings.value_or(ResetTypeSettings()));
}

static float ChargesIn(float stacks, const BaseSourceItemModel& source) {
  if (stacks == BaseSourceItemModel::kAllStacks) return static_cast<float>(source.MaxItemCharges());
  return stacks * static_cast<float>(source.ChargesPerStack());
}

// Settings without an amount would take his gems, or an ad, and give nothing.
bool SourceRefreshModel::CanRefill(const BoardItemModel& item, float stacks) const {
  const BaseSourceItemModel* source = SourceOf(item);
  if (!source || source->IsBlocked() || !settings_->Find(item.Id())) return false;
  // One that a lesson shows as empty may have recharged behind its back.
  const bool isEmpty = source->CurrentItemCharges() < 1 || source->EnableFakeCooldown();
  // Recharge drops fractions of a charge: 0.1 of a stack of 5 is 0.5, which would be paid for and
  // add nothing.
  return isEmpty && ChargesIn(stacks, *source) >= 1;
}

bool SourceRefreshModel::IsCurrencyRechargeEnabled(const BoardItemModel& item) const {
  return CanRefill(item, settings_->recoveryCurrencyAmount);
}

AbsoluteCurrency SourceRefreshModel::GetCurrencyRefreshPrice(const BoardItemModel& item) const {
  const auto refill = settings_->Find(item.Id());
  const CurrencyType type = refill ? refill->refreshCostAmount.currencyType : CurrencyType::Hard;
  return {wallets_, PriceOf(item), type, MapId::Map0};
}

int SourceRefreshModel::PriceOf(const BoardItemModel& item) const {
  const BaseSourceItemModel* source = SourceOf(item);
  if (!source) {
    LogError("Trying to get item source model but item is not a source.");
    return 0;
  }
  // The override goes before the settings, so it also holds for a generator without any, and for
  // the ad threshold.
  if (costOverride_) return *costOverride_;
  const auto refill = settings_->Find(item.Id());
  if (!refill) return 0;
  const float wholeWait = source->RechargeCooldown() * static_cast<float>(source->MaxStacks());
  // Without a cooldown there is no wait to measure, so the full price applies and nothing is
  // divided by zero.
  const float share = wholeWait > 0 ? source->TimeToMaxChargesInSeconds() / wholeWait : 1;
  const float fullPrice = static_cast<float>(refill->refreshCostAmount.currencyAmount);
  // Rounded up, so that a short wait still costs something: with 45 of 180 seconds left and a full
  // price of 50, 12.5 becomes 13.
  return static_cast<int>(std::ceil(share * fullPrice));
}

bool SourceRefreshModel::RechargeByCurrency(BoardItemModel& item, CurrencyInfo price) {
  if (!IsCurrencyRechargeEnabled(item)) return false;
  // Read before Refill, so that the analytics event does not touch the item after the handlers of
  // the refill have run.
  const int itemId = item.Id();
  // Payment comes first, so a failed one leaves the generator as it was.
  if (!spending_.SpendOn(CurrencySpentSource::SourceRefresh, {wallets_, price})) return false;
  Refill(item, settings_->recoveryCurrencyAmount);
  ItemEvents::SourceRefresh(analytics_, itemId, price.value, DynamicCostType::Currency);
  return true;
}

float SourceRefreshModel::GetCurrencyRechargeCount(const BaseSourceItemModel& source) const {
  return ChargesIn(settings_->recoveryCurrencyAmount, source);
}

float SourceRefreshModel::GetAdRechargeCount(const BaseSourceItemModel& source) const {
  return ChargesIn(settings_->recoveryAdAmount, source);
}

void SourceRefreshModel::SetRechargeCostOverride(std::optional<int> price) {
  costOverride_ = price;
  OnRechargeCostUpdated.Raise();
}

bool SourceRefreshModel::MayAnAdPayFor(const BoardItemModel& item) const {
  const auto refill = settings_->Find(item.Id());
  const int price = PriceOf(item);
  // With a threshold of 10, an ad can pay prices from 1 to 10 but not 11; at 0 there is nothing to
  // replace.
  return refill && price != 0 && price <= refill->minThresholdForAd;
}

bool SourceRefreshModel::IsAdRechargeEnabled(const BoardItemModel& item) const {
  return CanRefill(item, settings_->recoveryAdAmount) && MayAnAdPayFor(item) &&
         HasAvailableAdUses();
}

void SourceRefreshModel::RechargeByAd(BoardItemModel& item) {
  // A generator that has recharged meanwhile is passed over quietly; a price too high for an ad or
  // a spent limit throws.
  if (!CanRefill(item, settings_->recoveryAdAmount)) return;
  if (!MayAnAdPayFor(item)) {
    throw InvalidOperationError(fmt::format(
        "Trying to recharge source with ads but cost type is Currency. Id: {}", item.Id()));
  }
  if (!HasAvailableAdUses()) {
    throw InvalidOperationError(fmt::format(
        "Trying to recharge source but has no available uses. Current: {}, Limit: {}. Id: {}",
        data_.adPurchaseCount, AdLimit(), item.Id()));
  }
  // The model or the item may be gone when the callback comes, so it holds a Ref to test and an id
  // to look up, not the item itself.
  ads_.ShowRewardedAd(AdType::Rewarded, AdSource::kSourceRecharge,
                      [self = Ref(this), uniqueId = item.UniqueId()] {
                        if (self) self->RefillForAd(uniqueId);
                      });
}

// One that was sold meanwhile still lives, for the sale to be undone, but has no cell.
void SourceRefreshModel::RefillForAd(ItemUniqueId uniqueId) {
  const BoardEntryModel* entry = grid_.FindItem(uniqueId);
  // Returning here leaves adPurchaseCount alone, so this ad uses up none of the limit.
  if (!entry) return LogWarning("The generator for which an ad was watched is gone.");
  const int itemId = entry->Item()->Id();
  // CanRefill is not asked again: the ad has been watched, so the refill is given even if charges
  // came back meanwhile.
  Refill(*entry->Item(), settings_->recoveryAdAmount);
  ++data_.adPurchaseCount;
  adReset_.IncreaseResetTime();
  ItemEvents::SourceRefresh(analytics_, itemId, 0, DynamicCostType::Ad);
  OnRefilledByAd.Raise();
  // With a limit of 3, the third refill makes the count 3 and goes on to report the limit.
  if (HasAvailableAdUses()) return;
  OnAdLimitReached.Raise();
  EconomyEvents::AdExhausted(analytics_, AdSource::kSourceRecharge, AdLimit(),
                             adSettings_.adResetSettings.value_or(ResetTypeSettings()).timer,
                             static_cast<float>(AdRechargeTimeLeft().TotalSeconds()));
}

void SourceRefreshModel::Refill(const BoardItemModel& item, float stacks) {
  SourceOf(item)->RefillCharges(stacks);
  sounds_.PlaySourceRefresh();
}

void SourceRefreshModel::StartDynamicPricePerTimeRoutine(BoardItemModel& item) {
  pricing_.Start(WatchPrice(item));
}

Routine SourceRefreshModel::WatchPrice(Ref<BoardItemModel> item) {
  // A price of 0, or an item that is gone, ends the watch without an event.
  for (int shown = PriceOf(*item); shown > 0;) {
    co_await Seconds(1);
    const int price = item ? PriceOf(*item) : 0;
    // Prices of 13, 13 and 12 raise the event once, at the 12.
    if (std::exchange(shown, price) != price && price > 0) OnRechargeCostPerTimeUpdated.Raise();
  }
}
