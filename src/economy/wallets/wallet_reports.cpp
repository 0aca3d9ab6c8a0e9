/*
 * Passes the movements of coins and gems on to advertising and playtime reports, and sends a
 * summary of the player's balances. FollowCoinsAndGems subscribes to plain and silent events alike
 * and turns them into signed changes, which its two users hand to their own receivers.
 */
#include "economy/wallets/wallet_reports.h"

#include <cstdlib>
#include <functional>

#include "ads/ad_event_tracker.h"
#include "analytics/local_analytics.h"
#include "analytics/playtime_analytics_model.h"
#include "analytics/session_events.h"
#include "economy/energy/energy.h"
#include "economy/level/level.h"

namespace {

// Of the map that is played now. What is spent is told as a negative change.
void FollowCoinsAndGems(IWalletsProvider& wallets, Subscriptions& subscriptions,
                        const std::function<void(CurrencyType, int)>& tell) {
  for (const CurrencyType type : {CurrencyType::Soft, CurrencyType::Hard}) {
    // Copies tell, because the subscription outlives this call. The trailing pack swallows the
    // source and position, which the earn and spend events carry in different numbers.
    const auto earned = [=](int amount, const auto&...) { tell(type, amount); };
    const auto spent = [=](int amount, const auto&...) { tell(type, -amount); };
    const ICurrencyWalletModel& wallet = wallets.GetActiveWalletByCurrencyId(type);
    subscriptions += wallet.OnEarn.Subscribe(earned);
    subscriptions += wallet.OnEarnSilent.Subscribe(earned);
    subscriptions += wallet.OnSpend.Subscribe(spent);
    subscriptions += wallet.OnSpendSilent.Subscribe(spent);
  }
}

}  // namespace

void CurrencyFlowManagerModel::Initialize() {
  // Follows the wallets active at this moment, so calling it twice would report each change twice.
  FollowCoinsAndGems(wallets_, subscriptions_,
                     [this](CurrencyType type, int change) { Report(type, change); });
}

void CurrencyFlowManagerModel::Report(CurrencyType type, int change) {
  // Spending 7 coins tells the tracker -7, but raises OnCurrencySpent with 7.
  tracker_.TrackTransaction(type == CurrencyType::Hard ? "GEMS" : "COINS", change);
  (change > 0 ? OnCurrencyEarned : OnCurrencySpent).Raise(type, std::abs(change));
}

PlaytimeWalletListener::PlaytimeWalletListener(IWalletsProvider& wallets,
                                               IPlaytimeAnalyticsModel& playtime)
    : wallets_(wallets),
      playtime_(playtime),
      mapChanges_(wallets.OnActiveWalletsChanged.Subscribe([this] { FollowActiveWallets(); })) {}

void PlaytimeWalletListener::FollowActiveWallets() {
  // Gems keep one wallet across maps, so without this each change of map would add another
  // subscription to it and count gems repeatedly.
  walletChanges_.Drop();
  FollowCoinsAndGems(wallets_, walletChanges_, [this](CurrencyType type, int change) {
    playtime_.UpdateCurrency(type, change);
  });
}

void PlayerWalletAnalyticsModel::SendAnalytics() {
  SessionEvents::PlayerWallet(analytics_, level_.Level(), counters_.TotalAdsWatched(),
                              counters_.IAPBought(), wallets_.CurrentHC(),
                              wallets_.GetActiveSoftCurrencyWallet().Current(),
                              energy_.CurrentEnergy());
}
