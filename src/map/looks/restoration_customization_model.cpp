/*
 * Carries one choice of a look from its start to its save. StartRestorationCustomization must come
 * first: it copies the settings of the place and resets the selection, on which the other calls
 * then work. Free or owned looks go straight through Register to OnRestorationSave; a paid one is
 * spent, unlocked and registered at once, but the event waits until the payment has flown. While
 * it flies, IsSaving turns further selections, saves and purchases away.
 */
#include "map/looks/restoration_customization_model.h"

#include <algorithm>

#include "analytics/quest_events.h"
#include "board/flights/screen_flights.h"
#include "economy/wallets/currency_spent_analytics.h"
#include "map/act_records.h"
#include "map/looks/restoration_customization_data.h"
#include "progress/act_state.h"

RestorationCustomizationModel::RestorationCustomizationModel(
    const ISettings<RestorationCatalogSettings>& catalog, RestorationCustomizationData& data,
    IActRecords& records, const IActState& acts, IWalletsProvider& wallets,
    RestorationItemMoveModel& flights, IAnalyticsManager& analytics,
    ICurrencySpentAnalytics& spending)
    : catalog_(catalog),
      data_(data),
      records_(records),
      acts_(acts),
      wallets_(wallets),
      flights_(flights),
      analytics_(analytics),
      spending_(spending) {}

// Older saves know the choices, but have not counted them.
void RestorationCustomizationModel::Initialize() {
  for (const ActId act : records_.ActsWithRestorationOption()) {
    // Add leaves an existing entry alone, so counts from newer saves survive. A missing one starts
    // at 0, as the choice already made was the first change.
    data_.restorationsUniqueData.Add(ToInt(act), {});
  }
}

void RestorationCustomizationModel::StartRestorationCustomization(ActId act, int preselect) {
  const auto catalog = catalog_.Value();
  const auto place = std::ranges::find(catalog->places, act, &RestorationSettings::act);
  // The copy keeps prices steady while the player chooses, even if the catalog changes. A place
  // missing from the catalog gets no premium options, so nothing there needs a purchase.
  settings_ = place == catalog->places.end() ? RestorationSettings{.act = act} : *place;
  selectedOption_ = savedOption_ = preselect;
  // Ends the wait for an earlier flight; otherwise IsSaving would block the new choice.
  flightEnd_ = {};
  if (IsEditingRestoration()) QuestEvents::RedoCustomizationOpen(analytics_, ToInt(act));
}

bool RestorationCustomizationModel::IsEditingRestoration() const {
  return ToInt(SelectedAct()) != acts_.CurrentActId();
}

void RestorationCustomizationModel::SetRestorationOption(int option) {
  if (!IsSaving()) selectedOption_ = option;
}

const RestorationCustomizationOptionSettings* RestorationCustomizationModel::PremiumEntry(
    int option) const {
  if (!settings_.premiumOptions) return nullptr;
  const auto entry = std::ranges::find(*settings_.premiumOptions, option,
                                       &RestorationCustomizationOptionSettings::restorationId);
  // Points into settings_, so the result is good only until the next
  // StartRestorationCustomization.
  return entry == settings_.premiumOptions->end() ? nullptr : &*entry;
}

bool RestorationCustomizationModel::IsUnlockedOption(int option) const {
  // Purchases are kept by act: a uid bought for one place is still locked in another.
  const OrderedSet<int>* bought = data_.unlockedRestorationsId.Find(ToInt(SelectedAct()));
  return bought && bought->Contains(option);
}

bool RestorationCustomizationModel::CostsGems(int option) const {
  const auto* entry = PremiumEntry(option);
  return !IsUnlockedOption(option) && entry && entry->price && entry->price->currencyAmount > 0 &&
         entry->price->currencyType == CurrencyType::Hard;
}

std::optional<AbsoluteCurrency> RestorationCustomizationModel::Price() const {
  const auto* entry = PremiumEntry(selectedOption_);
  if (!entry || !entry->price) return {};
  return AbsoluteCurrency(wallets_, *entry->price);
}

CurrencyInfo RestorationCustomizationModel::SelectedOptionPrice() const {
  if (!Price()) return {};
  return {IsUnlockedOption(selectedOption_) ? 0 : Price()->Value(), Price()->Type(), MapId::Map0};
}

bool RestorationCustomizationModel::NeedsPurchase() const {
  return IsPremiumCustomization(selectedOption_) && !IsUnlockedOption(selectedOption_);
}

void RestorationCustomizationModel::SaveRestorationOption() {
  if (IsSaving() || NeedsPurchase()) return;
  Register();
  OnRestorationSave.Raise();
}

void RestorationCustomizationModel::PurchasePremiumRestoration() {
  if (IsSaving()) return;
  if (!NeedsPurchase()) return SaveRestorationOption();
  // Taken before Unlock, because an owned look has the price 0 and the spending would be logged
  // without its amount.
  const CurrencyInfo price = SelectedOptionPrice();
  // A look without a price skips the spending. When the spending fails, nothing has been unlocked
  // or registered yet.
  if (Price() && !Price()->Spend()) return OnPremiumPurchaseFail.Raise();
  Unlock();  // which is reported before its price
  spending_.LogPurchase(CurrencySpentSource::RestorationCustomization, price.type, price.value);
  if (price.value == 0) return SaveRestorationOption();
  // The choice is recorded before the flight, so it does not depend on the animation ending; only
  // the event waits.
  Register();
  FlyPayment(price.type);
}

void RestorationCustomizationModel::Unlock() {
  const int act = ToInt(SelectedAct());
  data_.unlockedRestorationsId[act].Add(selectedOption_);
  QuestEvents::PremiumCustomizationBuy(analytics_, selectedOption_, act);
}

void RestorationCustomizationModel::Register() {
  const int act = ToInt(SelectedAct());
  // Only a place without an entry gets -1, so its first change brings the count to 0 and the next
  // one to 1.
  data_.restorationsUniqueData.Add(act, {.timesChanged = -1});
  int& timesChanged = data_.restorationsUniqueData.At(act).timesChanged;
  if (selectedOption_ != savedOption_) {
    QuestEvents::RedoCustomizationSelectionChange(analytics_, selectedOption_, act,
                                                  IsPremiumCustomization(selectedOption_));
    savedOption_ = selectedOption_;
    ++timesChanged;
  }
  // Registered and reported even when the look stayed the same; only the count and the change
  // event depend on a difference.
  records_.RegisterRestorationOption(SelectedAct(), savedOption_);
  QuestEvents::CustomizationOptionChosen(analytics_, savedOption_, act, timesChanged);
}

void RestorationCustomizationModel::FlyPayment(CurrencyType currency) {
  // Subscribed before the flight begins, so its end cannot be missed. The handler cancels itself
  // before raising the event, so listeners already find IsSaving false and later flights do not
  // raise it again.
  flightEnd_ = flights_.OnAnimationFinished.Subscribe([this] {
    flightEnd_.Cancel();
    OnRestorationSave.Raise();
  });
  flights_.MovePayment(ToInt(SelectedAct()), currency, 0);
}
