/*
 * Runs the life of offers: a registered bundle waits in the save, gets its turn in the popup
 * queue, becomes an offer with a start time, and ends by time, purchase or withdrawal.
 * RegisterBundle and HandleAvailable lead to TryToShow, the queue answers through trigger_, and
 * ShowNext goes on at each HandleClose until nothing is shown. Initialize must come first, as it
 * restores saved offers and subscribes. Offers end through ClearOfferModel, which also deletes the
 * saved record. An offer can end in the middle of a step, so a Ref is checked again after calls
 * that may cause it.
 */
#include "offers/bundle_offer_manager_model.h"

#include <algorithm>
#include <utility>

#include "analytics/offer_events.h"
#include "base/json.h"
#include "base/log.h"
#include "offers/bundle_info_manager.h"
#include "shop/products/iap_state_provider.h"
#include "shop/purchases/store_listener.h"
#include "shop/shop.h"
#include "toolkit/clocks.h"
#include "ui/priority_trigger_manager.h"

BundleOfferManagerModel::BundleOfferManagerModel(
    BundleIapManagerData& data, const BundleInfoManager& bundles, BundleLooks& looks,
    const StoreCounter& counter, const IDateTimeProvider& clock, ICoroutineRunner& runner,
    IPriorityTriggerManager& queue, IShopModel& shop, IAnalyticsManager& analytics)
    : data_(data),
      bundles_(bundles),
      looks_(looks),
      counter_(counter),
      clock_(clock),
      runner_(runner),
      queue_(queue),
      shop_(shop),
      analytics_(analytics) {}

void BundleOfferManagerModel::Initialize() {
  // Must stand before HandleAvailable below, which may raise this event for saved offers.
  subscriptions_ +=
      OnBundleOfferStateChanged.Subscribe([this](const Offer& offer) { TellNews(offer.Type()); });
  subscriptions_ += counter_.state.OnAvailabilityChanged.Subscribe([this] { HandleAvailable(); });
  subscriptions_ += trigger_.OnTriggered.Subscribe([this](PriorityTurn turn) {
    turn_ = std::move(turn);
    ShowNext();
  });
  for (const BundleType type : kOfferTypes) {
    for (auto& saved : data_.activeBundles[type]) MakeOffer(*saved);
  }
  HandleAvailable();
}

auto BundleOfferManagerModel::MakeOffer(BundleOfferIAPData& data) -> Offer* {
  const BundleInfo& bundle = data.bundleInfo;
  auto product = bundles_.TryGetBundleProduct(bundle.bundleId);
  // Leaves before a look is asked for, as that may record a loan that no offer would give back.
  if (!product) return nullptr;
  auto visuals = bundles_.GetVisualSettings(bundle);
  const auto* look = looks_.GetBundleVisual(visuals, bundle);
  // The Entry lives on the heap, so this reference stays good when offers_ grows.
  Entry& entry = *offers_.emplace_back(std::make_unique<Entry>());
  entry.offer =
      std::make_unique<Offer>(data, Offer::Content{std::move(*product), std::move(visuals), look},
                              counter_, clock_, runner_);
  Offer& offer = *entry.offer;
  offer.Initialize();
  entry.subscriptions +=
      offer.OnTimerFinished.Subscribe([this, &offer] { ClearOfferModel(offer); });
  entry.subscriptions += offer.OnPurchaseStarted.Subscribe([this] { OnOffersUpdated.Raise(); });
  entry.subscriptions += offer.OnBought.Subscribe([this, &offer] {
    // Reported first: ClearOfferModel destroys the offer before it returns, so nothing may touch
    // it afterwards.
    OfferEvents::BundleBuyButtonClicked(analytics_, offer.ProductId(),
                                        std::string(NameOf(offer.Type())));
    ClearOfferModel(offer);
  });
  return &offer;
}

void BundleOfferManagerModel::HandleAvailable() {
  if (!counter_.state.IsAvailable()) return;
  // The flag is set before EnableOffers runs, and that happens once, however often availability
  // changes.
  if (!std::exchange(areOffersEnabled_, true)) EnableOffers();
  TryToShow();
}

// One whose time is over ends at once.
void BundleOfferManagerModel::EnableOffers() {
  std::vector<Ref<Offer>> earlier;
  // Walks over a list of its own, because clearing an offer takes its entry out of offers_.
  for (const auto& entry : offers_) earlier.emplace_back(*entry->offer);
  for (const Ref<Offer>& offer : earlier) {
    if (!offer || offer->IsActive()) continue;
    if (IsMissingInStore(*offer)) {
      ClearOfferModel(*offer);
      continue;
    }
    offer->Enable();
    // Empty if Enable has ended the offer.
    if (offer) OnBundleOfferStateChanged.Raise(*offer);
  }
  for (const BundleType type : kOfferTypes) {
    // At most one offer per type is shown again, the newest, in the order of kOfferTypes.
    Offer* newest = GetLastOfferActive(type);
    if (newest && bundles_.CanShowOnInitialize(type)) startingOffers_.emplace_back(*newest);
  }
}

bool BundleOfferManagerModel::IsStoreOpen() const {
  return counter_.store.Initialized() && !counter_.products.IAPModels().empty();
}

// While the store is not open, a missing product proves nothing and the offer stays.
bool BundleOfferManagerModel::IsMissingInStore(const Offer& offer) const {
  return IsStoreOpen() && !offer.Product();
}

auto BundleOfferManagerModel::ActiveOffers() const -> std::vector<Offer*> {
  std::vector<Offer*> active;
  for (const auto& entry : offers_) {
    if (entry->offer->IsActive()) active.push_back(entry->offer.get());
  }
  return active;
}

auto BundleOfferManagerModel::ActiveOffers(BundleType type) const -> std::vector<Offer*> {
  std::vector<Offer*> active = ActiveOffers();
  std::erase_if(active, [&](const Offer* offer) { return offer->Type() != type; });
  return active;
}

auto BundleOfferManagerModel::GetLastOfferActive(BundleType type) const -> Offer* {
  const std::vector<Offer*> active = ActiveOffers(type);
  // New entries are added at the end, so the last active one is the newest.
  return active.empty() ? nullptr : active.back();
}

void BundleOfferManagerModel::TellNews(BundleType type) const {
  if (GetLastOfferActive(type)) shop_.TellNews();
}

// Two that are alike count once.
std::vector<BundleInfo> BundleOfferManagerModel::SelectedBundles() const {
  std::vector<BundleInfo> selected;
  const auto add = [&](const BundleInfo& bundle) {
    if (std::ranges::count(selected, bundle) == 0) selected.push_back(bundle);
  };
  for (const BundleInfo& bundle : data_.registeredBundles) add(bundle);
  for (const auto& entry : offers_) add(entry->offer->Info());
  return selected;
}

bool BundleOfferManagerModel::CanRegisterBundleByType(BundleType type, int maxAllowed) const {
  // With one raffle bundle waiting and another one on, a maxAllowed of 2 refuses (2 < 2 is false)
  // and 3 accepts.
  return std::ranges::count(SelectedBundles(), type, &BundleInfo::bundleType) < maxAllowed;
}

bool BundleOfferManagerModel::CanRegisterBundleById(int bundleId) const {
  // An id is refused while it waits or has an offer. Whether it is for sale is asked only of an
  // open store; until then each free id passes.
  return std::ranges::count(SelectedBundles(), bundleId, &BundleInfo::bundleId) == 0 &&
         (!IsStoreOpen() || IsForSale(bundleId));
}

// Else it would be chosen in the place of one that is, and dropped.
bool BundleOfferManagerModel::IsForSale(int bundleId) const {
  const auto settings = bundles_.TryGetBundleProduct(bundleId);
  const IAPProductModel* product = settings ? counter_.products.Find(settings->productId) : nullptr;
  if (!product) return false;
  if (counter_.CanPay(product->Id(), product->Payouts())) return true;
  LogError("{} cannot pay {}", product->Id(), ToJson(product->Payouts()));
  return false;
}

void BundleOfferManagerModel::RegisterBundle(BundleInfo bundle) {
  data_.registeredBundles.push_back(std::move(bundle));
  OnOffersUpdated.Raise();
  TryToShow();
}

void BundleOfferManagerModel::TryToShow() {
  // Keeps the trigger from being queued twice. The flag stays set for the whole turn, and a bundle
  // registered meanwhile is picked up at the next HandleClose.
  if (isRegistered_ || (startingOffers_.empty() && data_.registeredBundles.empty())) return;
  isRegistered_ = true;
  queue_.RegisterTrigger(trigger_);
}

// Whatever goes wrong, others must have their turn.
void BundleOfferManagerModel::ShowNext() {
  bool isShown = false;
  try {
    isShown = TryShowNext();
  } catch (...) {
    LogException(std::current_exception(), "Exception caught! Exception");
  }
  if (isShown) return;
  // Nothing is on the screen, so the turn ends. Without the reset, TryToShow would return early
  // from then on.
  isRegistered_ = false;
  turn_ = {};
}

bool BundleOfferManagerModel::TryShowNext() {
  Ref<Offer> next;
  // Offers that ended while they waited are passed over: if the first is gone and the second is
  // on, the second is shown in this same call.
  while (!next && !startingOffers_.empty()) {
    next = startingOffers_.front();
    startingOffers_.erase(startingOffers_.begin());
  }
  if (next) {
    // A new offer tells its news through OnBundleOfferStateChanged; one that is shown again has to
    // do it here.
    TellNews(next->Type());
  } else {
    next = Ref<Offer>(StartNext());
  }
  bool isShown = false;
  // A handler sets isShown; if none does, it stays false and ShowNext gives up the turn.
  if (next) OnOfferTriggered.Raise(*next, isShown);
  return isShown;
}

auto BundleOfferManagerModel::StartNext() -> Offer* {
  if (data_.registeredBundles.empty()) return nullptr;
  BundleOfferIAPData data = {.bundleInfo = data_.registeredBundles.front(),
                             .startTime = clock_.UtcNow()};
  // Off the waiting list before anything can fail, so a bundle that cannot be offered is not tried
  // again.
  data_.registeredBundles.erase(data_.registeredBundles.begin());
  SavedOffers& saved = data_.activeBundles[data.bundleInfo.bundleType];
  // The record goes into the save first, because the offer is built on the saved record itself and
  // not on a copy.
  saved.emplace_back(std::move(data));
  Offer* offer = MakeOffer(*saved.back());
  if (!offer) {
    saved.pop_back();
    OnOffersUpdated.Raise();
    return nullptr;
  }
  if (IsMissingInStore(*offer)) {
    ClearOfferModel(*offer);
    return nullptr;
  }
  const Ref<Offer> started = offer;
  offer->Enable();
  if (!started) return nullptr;  // it had no time at all
  OfferEvents::BundleTrigger(analytics_, offer->ProductId());
  OfferEvents::BundleOfferView(analytics_, offer->ProductId());
  OnOfferStarted.Raise(*offer);
  // A handler of OnOfferStarted may have ended it, and then null is returned below.
  if (started) OnBundleOfferStateChanged.Raise(*offer);
  OnOffersUpdated.Raise();
  return started.Get();
}

void BundleOfferManagerModel::HandleClose() {
  // A popup that closes outside a turn must not bring up the next offer.
  if (turn_) ShowNext();
}

void BundleOfferManagerModel::ClearOfferModel(Offer& offer) {
  const auto found =
      std::ranges::find(offers_, &offer, [](const auto& entry) { return entry->offer.get(); });
  // A second call for the same offer, as from a handler of the events below, stops here.
  if (found == offers_.end()) return;
  const std::unique_ptr<Entry> over = std::move(*found);  // lives until all have heard of it
  // Off the list before anyone is told, so handlers that ask for the active offers no longer find
  // it.
  offers_.erase(found);
  offer.Clear();
  looks_.CleanUpEntry(offer.Info());
  OnBundleOfferStateChanged.Raise(offer);
  // Found by address, not by content, so only this offer's own record goes. It goes after the
  // event, since handlers still get the offer that refers to it.
  std::erase_if(data_.activeBundles[offer.Type()],
                [&](const auto& saved) { return saved.Get() == &offer.Data(); });
  OnOffersUpdated.Raise();
}

void BundleOfferManagerModel::TryClearOffers(const std::set<int>& bundleIds) {
  for (const int id : bundleIds) {
    // Ends the first offer with this id, then drops whatever waits under it. An id that is unknown
    // here changes nothing.
    const auto found = std::ranges::find(
        offers_, id, [](const auto& entry) { return entry->offer->Info().bundleId; });
    if (found != offers_.end()) ClearOfferModel(*(*found)->offer);
    if (std::erase_if(data_.registeredBundles,
                      [&](const BundleInfo& bundle) { return bundle.bundleId == id; }) > 0) {
      OnOffersUpdated.Raise();
    }
  }
}
