/*
 * Drives the badges on the map that lead to bundles. Each cyclical badge follows the newest active
 * offer of its one type and passes that offer's countdown on, while the daily badge follows a shop
 * section and the refresh time. The models are fetched from the scope in Initialize or later, not
 * in the constructors. BundleBadges makes and owns the badges and hands them to the badge manager
 * by reference.
 */
#include "offers/bundle_badge_models.h"

#include "offers/bundle_offer_manager_model.h"
#include "shop/bundles/daily_bundle_manager_model.h"
#include "shop/shop.h"

void OpenIAPCyclicalBundleBadgeModel::Initialize() {
  subscriptions_ += map_.Get<BundleOfferManagerModel>().OnBundleOfferStateChanged.Subscribe(
      [this](const CyclicalBundleOfferModel& offer) {
        if (offer.Type() == type_) Follow();
      });
  // Offers may be on already, and for those no event would come.
  Follow();
}

// Another offer in the place of the last one: whoever shows the badge looks at it anew.
void OpenIAPCyclicalBundleBadgeModel::Follow() {
  // The event also comes when an offer ends. The manager has taken it off its list by then, so
  // this gives the one before it, or null.
  CyclicalBundleOfferModel* latest = map_.Get<BundleOfferManagerModel>().GetLastOfferActive(type_);
  if (latest == offer_.Get()) return Update();
  // Dropped first, so that the former offer can no longer raise this badge's timer.
  countdown_ = {};
  offer_ = latest;
  Update();
  if (!latest) return;
  countdown_ = latest->OnTimerUpdated.Subscribe(
      [this](TimeSpan left) { OnRemainingTimerUpdated.Raise(left); });
  // Gives the time at once instead of at the next tick.
  OnRemainingTimerUpdated.Raise(latest->FinishTimer());
}

bool OpenIAPCyclicalBundleBadgeModel::HasSomething() const {
  return offer_ && offer_->IsActive() && !offer_->IsOneTimeOffer();
}

std::string OpenIAPCyclicalBundleBadgeModel::Picture() const {
  return offer_ && offer_->Look() ? offer_->Look()->shopIllustration : "";
}

TimeSpan OpenIAPCyclicalBundleBadgeModel::TimeLeft() const {
  return offer_ ? offer_->FinishTimer() : TimeSpan();
}

void OpenIAPDailyBundleBadgeModel::Initialize() {
  subscriptions_ += map_.Get<DailyBundleManagerModel>().OnRefreshTimeLeftChanged.Subscribe(
      [this](TimeSpan left) { OnRemainingTimerUpdated.Raise(left); });
  // Whichever section was enabled, HasSomething asks for the right one.
  subscriptions_ +=
      map_.Get<IShopModel>().OnShopSectionEnabled.Subscribe([this](ShopSection) { Update(); });
  Update();
}

void OpenIAPDailyBundleBadgeModel::Toggle() {
  map_.Get<IShopModel>().Open(ShopSection::PermanentBundles);
  BundleBadgeModel::Toggle();
}

TimeSpan OpenIAPDailyBundleBadgeModel::TimeLeft() const {
  return map_.Get<DailyBundleManagerModel>().RefreshTimeLeft();
}

bool OpenIAPDailyBundleBadgeModel::HasSomething() const {
  return map_.Get<IShopModel>().IsSectionEnabled(ShopSection::PermanentBundles);
}

BundleBadges::BundleBadges(Scope& map)
    : daily_(std::make_unique<OpenIAPDailyBundleBadgeModel>(map)) {
  constexpr std::pair<BadgeId, BundleType> kBadges[] = {
      {BadgeId::IAPRaffleBundle, BundleType::Raffle},
      {BadgeId::IAPOrderBundle, BundleType::Order},
      {BadgeId::IAPProgressionBundle, BundleType::Progression},
      {BadgeId::IAPUserCategorizationBundle, BundleType::UserCategorization},
      {BadgeId::IAPLiveOpsBundle, BundleType::LiveOps}};
  for (const auto& [id, type] : kBadges) {
    ofOffers_.push_back(std::make_unique<OpenIAPCyclicalBundleBadgeModel>(map, id, type));
  }
}

void BundleBadges::Register(IBadgeManagerModel& badges) const {
  badges.RegisterBadge(*daily_);
  for (const auto& badge : ofOffers_) badges.RegisterBadge(*badge);
}
