/*
 * Puts the bundle badges into the right column of the HUD and keeps them in step with their
 * models. BundleBadgesController creates one controller for each id, and its Initialize then makes
 * the views. From there on the model's events drive everything: a change of state refreshes the
 * badge and starts or stops its nodding, and a timer update refreshes the picture and the time.
 */
#include "offers/view/bundle_badge_controllers.h"

#include <algorithm>

#include "analytics/offer_events.h"
#include "offers/bundle_badge_models.h"
#include "offers/cyclical_bundle_offer_model.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/time_formatter.h"
#include "ui/view/persistent_ui_view.h"

OpenIAPBundleBadgeController::OpenIAPBundleBadgeController(BundleBadgeModel& badge,
                                                           Templates& templates, Object& column,
                                                           const TimeFormatter& times,
                                                           ICoroutineRunner& runner)
    : BaseHUDButtonController(badge),
      badge_(badge),
      templates_(templates),
      column_(column),
      times_(times),
      nods_(runner) {}

OpenIAPBundleBadgeController::~OpenIAPBundleBadgeController() {
  // Without Initialize there is no view, and nothing to destroy.
  if (view_) view_->GetObject().Destroy();
}

void OpenIAPBundleBadgeController::Initialize() {
  BaseHUDButtonController::Initialize();
  // The view has to exist before the subscriptions and the SyncTime below, which use it unchecked.
  view_ = templates_.Create<OpenIAPBundleBadgeUIView>("Shop/OpenIAPBundleBadgeUIView", column_);
  SetupView(*view_);
  subscriptions_ += badge_.OnActiveStateChanged.Subscribe([this] {
    SyncTime();
    // The routine gets its own Ref to the view. Each start begins with a full wait, so the first
    // wiggle comes 2.8 seconds after the badge does.
    badge_.IsActive() ? nods_.Start(Nod(view_)) : nods_.Stop();
  });
  subscriptions_ += badge_.OnRemainingTimerUpdated.Subscribe([this](TimeSpan) { SyncTime(); });
  // The badge may have been active before anyone listened, so it is filled once without waiting
  // for an event.
  SyncTime();
}

void OpenIAPBundleBadgeController::SyncTime() {
  // An inactive badge keeps its last picture and time; the change to active calls this again.
  if (!badge_.IsActive()) return;
  view_->SetPicture(badge_.Picture());
  view_->SetTime(times_.FormatLeft(badge_.TimeLeft()));
}

Routine OpenIAPBundleBadgeController::Nod(Ref<OpenIAPBundleBadgeUIView> view) {
  constexpr double kSecondsBetween = 2.8;
  while (true) {
    co_await Seconds(kSecondsBetween);
    // The view may have been destroyed during the wait, so it is checked after each one.
    if (!view) co_return;
    view->PlayWiggleAnimation();
  }
}

OpenIAPCyclicalBundleBadgeController::OpenIAPCyclicalBundleBadgeController(
    OpenIAPCyclicalBundleBadgeModel& badge, Templates& templates, Object& column,
    const TimeFormatter& times, ICoroutineRunner& runner, IAnalyticsManager& analytics)
    : OpenIAPBundleBadgeController(badge, templates, column, times, runner),
      offerBadge_(badge),
      analytics_(analytics) {}

void OpenIAPCyclicalBundleBadgeController::OnClickHandler() {
  const CyclicalBundleOfferModel* offer = offerBadge_.Offer();
  // A badge may have no offer at the moment; the tap is still reported, then passed on to the
  // base.
  OfferEvents::BundleOpenButtonClicked(analytics_, offer ? offer->ProductId() : "");
  OpenIAPBundleBadgeController::OnClickHandler();
}

BundleBadgesController::BundleBadgesController(const BundleBadges& badges, Templates& templates,
                                               PersistentUIView& ui, const TimeFormatter& times,
                                               ICoroutineRunner& runner,
                                               IAnalyticsManager& analytics) {
  Object& column = ui.RightBadgesContainer();
  // The order of this list is the order in which Initialize creates the views in the column.
  for (const BadgeId id : {BadgeId::IAPRaffleBundle, BadgeId::IAPProgressionBundle,
                           BadgeId::IAPUserCategorizationBundle, BadgeId::IAPOrderBundle,
                           BadgeId::IAPDailyBundle, BadgeId::IAPLiveOpsBundle}) {  // from the top
    // An id with no offer badge gets the model of the daily bundles and the plain controller,
    // which reports no taps.
    const auto offers = std::ranges::find(badges.OfOffers(), id, &BundleBadgeModel::Id);
    if (offers != badges.OfOffers().end()) {
      controllers_.push_back(std::make_unique<OpenIAPCyclicalBundleBadgeController>(
          **offers, templates, column, times, runner, analytics));
    } else {
      controllers_.push_back(std::make_unique<OpenIAPBundleBadgeController>(
          badges.DailyBundles(), templates, column, times, runner));
    }
  }
}

void BundleBadgesController::Initialize() {
  for (const auto& controller : controllers_) controller->Initialize();
}
