/*
 * Connects game events with the selectors that wait for them. Initialize builds a record for each
 * configured moment and only then attaches listeners, which look those records up; selectors can
 * subscribe only after that. An event leads to Evaluate, which asks the selectors in priority
 * order until one registers a bundle. The pause begins later, when the offer manager reports that
 * an offer of that type has started.
 */
#include "offers/bundle_trigger_moment_manager_model.h"

#include <algorithm>

#include "base/log.h"
#include "board/board.h"
#include "economy/energy/energy.h"
#include "offers/bundle_offer_manager_model.h"
#include "offers/bundle_selector_model.h"
#include "offers/pause.h"
#include "progress/tutorial_step_state_provider.h"
#include "quests/quest_manager.h"
#include "shop/products/iap_state_provider.h"
#include "shop/shop.h"
#include "toolkit/clocks.h"

void BundleTriggerMomentManagerModel::Initialize() {
  using enum BundleTriggerMoment;
  const auto catalog = settings_.Value();
  for (const BundleTriggerMomentSettings& moment : catalog->triggerMoments) {
    // If the settings list a moment twice, the first entry wins.
    if (moments_.Contains(moment.triggerMoment)) continue;
    BundleTriggerMomentData& data = data_.triggers[moment.triggerMoment];
    // The record copies its settings but refers to the saved data, so a new start time goes
    // straight into the save. Its heap allocation keeps the address captured by Listen valid.
    moments_.Add(moment.triggerMoment, std::make_unique<Moment>(Moment{moment, data}));
  }
  Listen(QuestComplete, sources_.quests.OnQuestRewarded);
  Listen(CloseNoResourcesPopup, sources_.shop.OnNotEnoughCurrencyOfferRejected);
  Listen(CloseBoard, sources_.board.OnClosedByPlayer);
  Listen(CloseQuestList, sources_.quests.OnQuestListClosedByPlayer);
  // The condition is tested at each event, so closing the popup begins to count once the energy
  // step is complete.
  Listen(CloseEnergyPopup, sources_.energy.OnRecoveryPopupClosed,
         [this] { return sources_.lessons.IsStepComplete(TutorialStepId::Energy); });
  subscriptions_ += offers_.OnOfferStarted.Subscribe(
      [this](const CyclicalBundleOfferModel& offer) { BeginPauses(offer.Type()); });
}

template <class... A>
void BundleTriggerMomentManagerModel::Listen(BundleTriggerMoment type, const Event<A...>& event,
                                             std::function<bool()> condition) {
  const auto* found = moments_.Find(type);
  if (!found) return;
  subscriptions_ +=
      event.Subscribe([this, &moment = **found, condition = std::move(condition)](const A&...) {
        if (!condition || condition()) Evaluate(moment);
      });
}

void BundleTriggerMomentManagerModel::Evaluate(Moment& moment) const {
  const TimeSpan pause = TimeSpan::FromSeconds(moment.settings.cooldown);
  if (!store_.IsAvailable() || !IsPauseOver(moment.data.startTriggerTime, pause, clock_.UtcNow())) {
    return;
  }
  for (BundleSelectorModel* selector : moment.selectors) {
    // A selector with nothing to offer passes the turn to the next; the first success ends the
    // round, so one event registers at most one bundle.
    if (!selector->TryRegisterBundle()) continue;
    moment.registered.insert(selector->Type());
    return;
  }
}

void BundleTriggerMomentManagerModel::BeginPauses(BundleType type) {
  for (const auto& [name, moment] : moments_) {
    // Only moments that registered this type are affected. If CloseBoard registered a Raffle
    // bundle, its start begins the pause of CloseBoard and not that of QuestComplete. Erasing the
    // type keeps a later start from renewing the pause.
    if (moment->registered.erase(type) > 0) moment->data.startTriggerTime = clock_.UtcNow();
  }
}

void BundleTriggerMomentManagerModel::SubscribeBundle(BundleTriggerMoment type,
                                                      BundleSelectorModel& selector) {
  const auto* moment = moments_.Find(type);
  if (!moment) {
    return LogError("Offers of type {} wait for {}, which has no settings", NameOf(selector.Type()),
                    NameOf(type));
  }
  auto& selectors = (*moment)->selectors;
  if (std::ranges::count(selectors, &selector) > 0) {
    return LogError("Trying to subscribe bundle that was preview added. Bundle priority: {0}.",
                    selector.Priority());
  }
  selectors.push_back(&selector);
  // Equal priorities keep their order of subscription. Sorting happens only here, so a changed
  // priority takes effect at the next subscription.
  std::ranges::stable_sort(selectors, {}, &BundleSelectorModel::Priority);
}

void BundleTriggerMomentManagerModel::UnsubscribeBundle(const BundleSelectorModel& selector) {
  for (const auto& [name, moment] : moments_) {
    std::erase(moment->selectors, &selector);
    // An offer of this type that starts later no longer begins a pause here.
    moment->registered.erase(selector.Type());
  }
}

void BundleTriggerMomentManagerModel::ForceResetTriggers() {
  // Registered types stay, so an offer still to come can begin a new pause.
  for (const auto& [name, moment] : moments_) moment->data.startTriggerTime = {};
}
