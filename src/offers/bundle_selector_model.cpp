/*
 * Turns a trigger moment into a registered offer of one type. Once the type's shop section is
 * open, the selector subscribes to its moments, and each moment then calls TryRegisterBundle. That
 * checks the limit, lets Choose pick the contents and hands the result to the offer manager. A
 * first bundle from the settings goes ahead of the ordinary choice until the saved flag says it
 * was used.
 */
#include "offers/bundle_selector_model.h"

#include <algorithm>

#include "base/log.h"
#include "economy/unlocks/feature_unlocks.h"
#include "offers/bundle_info_manager.h"
#include "offers/bundle_offer_manager_model.h"
#include "offers/bundle_requirement_model.h"
#include "offers/bundle_trigger_moment_manager_model.h"

BundleSelectorModel::BundleSelectorModel(OfferTypeRow row, const Tools& tools)
    : row_(std::move(row)), tools_(tools), settings_(tools.bundles.General(row_.type)) {}

void BundleSelectorModel::Initialize() {
  tools_.data.viewedFirstOffer.Add(Type(), false);
  if (IsEnabled()) return WaitForMoments();
  unlocks_ = tools_.unlocks.OnFeatureUnlockChanged.Subscribe([this] {
    if (!IsEnabled()) return;
    // Ends the listening, so later unlock changes do not subscribe the selector a second time.
    unlocks_ = {};
    WaitForMoments();
  });
}

void BundleSelectorModel::WaitForMoments() {
  for (const BundleTriggerMoment moment : settings_->triggerMoments) {
    tools_.moments.SubscribeBundle(moment, *this);
  }
}

bool BundleSelectorModel::IsEnabled() const {
  return tools_.unlocks.IsShopSectionEnabled(row_.section);
}

int BundleSelectorModel::Priority() const {
  const auto settings = tools_.priorities.Value();
  const auto& order = settings->sortingPriority;
  const auto found = std::ranges::find(order, Type());
  // The position in the list is the priority: in {Raffle, Order}, Raffle gets 0 and Order gets 1.
  return found == order.end() ? -1 : static_cast<int>(found - order.begin());
}

bool BundleSelectorModel::TryRegisterBundle() {
  // The limit comes before Choose, because Choose changes saved state even though it is const.
  if (!tools_.offers.CanRegisterBundleByType(Type(), settings_->maxBundleAmount)) return false;
  std::optional<BundleChoice> choice = Choose();
  if (!choice) return false;
  Register(std::move(*choice));
  return true;
}

std::optional<BundleChoice> BundleSelectorModel::Choose() const {
  // A reference into the saved data, so setting it below is what uses up the first offer.
  bool& isFirstOver = tools_.data.viewedFirstOffer[Type()];
  const bool isFirst = settings_->firstBundleId && !isFirstOver;
  // The contents of an order's offer are always chosen for him.
  if (isFirst && Type() != BundleType::Order) {
    isFirstOver = true;
    // This choice carries no requirements and returns early, so no repeated pause is recorded for
    // it.
    return BundleChoice{*settings_->firstBundleId};
  }
  std::optional<BundleChoice> choice = row_.choose();
  // For a first order offer that cannot be composed, the flag stays unset and the next attempt is
  // still the first.
  if (!choice) return {};
  if (isFirst) {
    isFirstOver = true;
    // Only the id is replaced; the composed items and requirements stay.
    choice->bundleId = *settings_->firstBundleId;
  }
  tools_.requirements.HandleBundleSelected(Type(), choice->requirements);
  return choice;
}

void BundleSelectorModel::TryForceRegisterBundle(int bundleId) {
  if (!row_.isInSettings(bundleId)) {
    return LogError("Offer from type {0} not found in settings for bundleId {1}.", NameOf(Type()),
                    bundleId);
  }
  BundleChoice choice{bundleId};
  // An order's id alone does not say what is in it, so items are composed here, with a single
  // energy item if that yields no choice.
  if (Type() == BundleType::Order) {
    const std::optional<BundleChoice> composed = row_.choose();
    choice.items = composed ? composed->items : OrderedMap<int, int>{{kEnergyItemId, 1}};
  }
  Register(std::move(choice));
}

void BundleSelectorModel::Register(BundleChoice choice) {
  tools_.offers.RegisterBundle({choice.bundleId, Type(),
                                tools_.bundles.General(Type())->bundleDuration,
                                std::move(choice.items)});
}
