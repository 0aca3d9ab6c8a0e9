/*
 * Runs the manager and AppLovinProvider together against a network played by the test, and checks
 * what is loaded, shown, paid and reported. A test opens the ads, lets QuietNetwork raise the
 * events of the SDK through Bring, Fail and End, and moves time with Pass. Retries and waits run
 * on the frame clock; the calendar clock stands still throughout. The fakes return plain fields or
 * record calls, so a test sets the state first and then raises the event that tells of it.
 */
#include <gmock/gmock.h>

#include "ads/app_tracking_transparency.h"
#include "ads/applovin_ad_provider.h"
#include "ads/rewarded_ad_manager.h"
#include "config/testing/fixed_settings.h"
#include "options/developer_detection.h"
#include "toolkit/pause_notifier.h"
#include "toolkit/testing/manual_clock.h"
#include "toolkit/testing/test_connection.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Notes what it is asked for, and answers when the test says so.
struct QuietNetwork : IMaxSDK {
  void SetSdkKey(const std::string&) override {}
  void SetUserId(const std::string&) override {}
  // Answers within the call, so a start has succeeded or failed by the time Initialize returns.
  void InitializeSdk() override { OnSdkInitialized.Raise(opens); }
  void LoadRewardedAd(const std::string& unit) override { loads.push_back(unit); }
  bool IsRewardedAdReady(const std::string& unit) const override { return ready.contains(unit); }
  // Nothing appears by itself: the test raises OnAdDisplayed, or leaves it out to play an ad that
  // hangs.
  void ShowRewardedAd(const std::string& unit) override { shows.push_back(unit); }
  void SetCreativeDebuggerEnabled(bool) override {}
  void TrackEvent(const std::string&, const OrderedMap<std::string, std::string>&) override {}
  UserGeography CurrentUserGeography() const override { return geography; }
  int GdprApplies() const override { return gdprApplies; }

  void Bring(const std::string& unit, double revenue) {
    // The unit is ready before the event, because the manager asks for readiness when it hears of
    // the ad.
    ready.insert(unit);
    OnAdLoaded.Raise(unit, {unit, revenue});
  }
  void Fail(const std::string& unit) { OnAdLoadFailed.Raise(unit, {"No fill", 204}); }
  void End(const std::string& unit, bool isWatched) {
    // The ad is used up first, then comes the reward, if it was watched, and the closing last.
    ready.erase(unit);
    if (isWatched) OnAdReceivedReward.Raise(unit, {unit});
    OnAdHidden.Raise(unit, {unit});
  }

  bool opens = true;
  UserGeography geography = UserGeography::Unknown;
  int gdprApplies = -1;
  std::vector<std::string> loads;
  std::vector<std::string> shows;
  std::set<std::string> ready;
};

struct Player : IDeveloperDetectionModel {
  bool IsDeveloper() const override { return false; }
};
struct Consent : IAppTrackingTransparencyModel {
  bool IsConsentDefined() const override { return isDefined; }
  bool HasPermission() const override { return false; }
  void Initialize() override {}
  void ForceAskForPermission() override {}
  bool isDefined = true;
};
struct Loading : ILoadingManager {
  bool IsLoading() const override { return isLoading; }
  bool isLoading = false;
};
struct Pauses : IApplicationPauseNotifier {
  void ForcePause(bool) override {}
};
struct Reports : IRemoteAdsAnalytics {
  void AdsWatched(int count) override { lines.push_back("total " + std::to_string(count)); }
  void AdStarted(const std::optional<std::string>&, const std::string& source) override {
    lines.push_back("start " + source);
  }
  void AdRewarded(const std::optional<std::string>&, const std::string& source) override {
    lines.push_back("reward " + source);
  }
  void AdImpression(const IRewardedAd&, const PaidAdDetails& details) override {
    lines.push_back("paid " + details.currencyCode);
  }
  void AdFail(const std::optional<std::string>&, const std::string&) override {
    lines.push_back("fail");
  }
  std::vector<std::string> lines;
};
struct Milestones : IAdsAnalyticsSettings {
  std::vector<int> AdsToNotify() const override { return {2}; }
};
struct Counters : ILocalAdsAnalytics {
  int TotalAdsWatched() const override { return total; }
  void OnAdWatched() override { ++total; }
  int total = 0;
};

class RewardedAds : public testing::Test {
 protected:
  static VantorelAppLovinSettings Units() {
    // The units are listed as 2 and 1, yet "a" is asked before "b", and " always " is asked
    // without its blanks. The 500 is the wait for a better ad in milliseconds.
    return {"", 500, {0, {"", " always "}, "Always"}, {{2, {"", "b"}, "B"}, {1, {"", "a"}, "A"}}};
  }
  void Pass(double seconds) {
    // One step however many seconds go by, so each retry in a row needs a Pass of its own.
    frames.Advance(seconds);
    routines.Step(RoutinePhase::Frame);
  }
  void Open() {
    opening = ads.Initialize(true);
    // Forgets the first round of requests, so that a test sees just what it causes itself.
    network.loads.clear();
  }
  void Ask() {
    ads.ShowRewardedAd(AdType::Rewarded, "EnergyRecovery", [this] { ++rewards; });
  }

  // The order of the fields matters: provider takes references to fields above it, and ads takes
  // one to provider.
  FrameClock frames;
  RoutineScheduler routines{frames};
  CoroutineRunner runner{routines, "ads"};
  ManualDateTimeProvider clock;
  TestConnection connection;
  QuietNetwork network;
  FixedSettings<DuskAppLovinOverrideSettings> overrides{{}};
  Player player;
  Consent consent;
  Loading loading;
  Pauses pauses;
  Reports reports;
  Milestones milestones;
  AppLovinProvider provider{network, Units(), overrides, connection, player, runner, clock};
  AdManager ads{provider, reports, milestones, consent, loading, pauses};
  Task<> opening;
  int rewards = 0;
};

TEST_F(RewardedAds, AsksAllUnitsAtOnceTheFallbackFirst) {
  opening = ads.Initialize(false);
  EXPECT_THAT(network.loads, IsEmpty());
  ads.LoadAllAds();
  // The second call adds nothing, since the units are already being loaded.
  ads.LoadAllAds();
  EXPECT_THAT(network.loads, ElementsAre("always", "a", "b"));
}

TEST_F(RewardedAds, AsksAUnitWithoutAnAdAgainLaterAndLater) {
  Open();
  // The wait doubles from 2 up to 64 seconds and stays there. For 8, nothing is asked after 7.9
  // seconds and "a" has been asked by 8.1.
  for (const double seconds : {2, 4, 8, 16, 32, 64, 64}) {
    network.Fail("a");
    Pass(seconds - 0.1);
    EXPECT_THAT(network.loads, IsEmpty()) << seconds;
    Pass(0.2);
    EXPECT_THAT(network.loads, ElementsAre("a")) << seconds;
    network.loads.clear();
  }
  // An ad that arrives sets the wait back to 2 seconds; ready is emptied so that the unit is
  // without an ad again.
  network.Bring("a", 1);
  network.ready.clear();
  network.Fail("a");
  Pass(2.1);
  EXPECT_THAT(network.loads, ElementsAre("a"));
}

// The next answer comes within the call in which the unit is asked again.
TEST_F(RewardedAds, GoesOnAskingANetworkThatFailsAtOnce) {
  struct Hasty : QuietNetwork {
    void LoadRewardedAd(const std::string& unit) override {
      QuietNetwork::LoadRewardedAd(unit);
      Fail(unit);
    }
  } hasty;
  const VantorelAppLovinSettings settings = {"", 0, {0, {"", "a"}, "A"}, {}};
  BiddingWaterfallProvider waterfall(hasty, settings, runner, clock);
  waterfall.LoadWaterfallStrategy();
  Pass(2.1);
  Pass(4.1);
  Pass(8.1);
  // One request at the start and one after each of the waits of 2, 4 and 8 seconds.
  EXPECT_EQ(hasty.loads.size(), 4);
}

TEST_F(RewardedAds, PlaysTheDearerOne) {
  Open();
  std::vector<bool> told;
  const auto listening =
      ads.OnAvailabilityChanged.Subscribe([&](bool isReady) { told.push_back(isReady); });
  network.Bring("always", 0.1);
  // The first offer is held back for half a second in case a better one comes; after that, news is
  // told at once.
  EXPECT_THAT(told, IsEmpty());
  Pass(0.6);
  EXPECT_THAT(told, ElementsAre(true));
  network.Bring("b", 0.3);
  EXPECT_THAT(told, ElementsAre(true, true));
  // This one arrives after "b" at the same price and still wins.
  network.Bring("a", 0.3);
  Ask();
  EXPECT_THAT(network.shows, ElementsAre("a"));  // between equals, the one that was asked first
}

TEST_F(RewardedAds, PaysOnceAndOnlyForWhatWasWatched) {
  Open();
  Counters counters;
  ads.UpdateLocalAnalyticsInstance(counters);
  std::string told;
  // A question mark would show that IsShowing did not yet fit the event.
  const auto starts = ads.OnAdStart.Subscribe([&] { told += ads.IsShowing() ? '(' : '?'; });
  const auto ends = ads.OnAdFinish.Subscribe([&] { told += ads.IsShowing() ? '?' : ')'; });
  for (const bool isWatched : {true, false, true}) {
    network.Bring("a", 1);
    Ask();
    network.OnAdDisplayed.Raise("a", {"a"});
    network.OnAdRevenuePaid.Raise("a", {"a", 1});
    Ask();  // one is on the screen
    network.End("a", isWatched);
  }
  // A reward event after the closing is reported, yet it pays nothing: rewards stays at 2. It
  // raises the count to 3, which is no milestone, so no second total follows.
  network.OnAdReceivedReward.Raise("a", {"a"});
  EXPECT_EQ(rewards, 2);
  EXPECT_EQ(network.shows.size(), 3);
  EXPECT_EQ(told, "()()()");
  EXPECT_THAT(reports.lines,
              ElementsAre("start EnergyRecovery", "paid USD", "reward EnergyRecovery",
                          "start EnergyRecovery", "paid USD", "start EnergyRecovery", "paid USD",
                          "total 2", "reward EnergyRecovery", "reward EnergyRecovery"));
}

TEST_F(RewardedAds, TakeOneMoreUnit) {
  // Before the start this asks for nothing; the same call afterwards asks for the unit at once.
  provider.LoadCustom("c", AdType::Rewarded);
  EXPECT_THAT(network.loads, IsEmpty());
  Open();
  provider.LoadCustom("c", AdType::Rewarded);
  EXPECT_THAT(network.loads, ElementsAre("c"));
  network.Bring("c", 1);
  EXPECT_TRUE(ads.IsReady(AdType::Rewarded));
}

TEST_F(RewardedAds, KnowWhomTheFormOfConsentConcerns) {
  for (const auto geography : {UserGeography::Unknown, UserGeography::Gdpr, UserGeography::Other}) {
    for (const int applies : {-1, 0, 1}) {
      network.geography = geography;
      network.gdprApplies = applies;
      // Of the nine pairs just one holds: Gdpr together with 1.
      EXPECT_EQ(provider.IsGDPRUser(), geography == UserGeography::Gdpr && applies == 1);
    }
  }
}

TEST_F(RewardedAds, KeepsTheRewardUntilTheGameIsBack) {
  Open();
  network.Bring("a", 1);
  Ask();
  loading.isLoading = true;
  network.End("a", true);
  EXPECT_EQ(rewards, 0);
  loading.isLoading = false;
  loading.OnLoadingFinished.Raise();
  // Finishing a second time finds the list empty and pays nothing more.
  loading.OnLoadingFinished.Raise();
  EXPECT_EQ(rewards, 1);
}

TEST_F(RewardedAds, GivesUpOneThatNeverAppears) {
  Open();
  network.Bring("a", 1);
  Ask();
  // The limit lies between 4.9 and 5.1 seconds without OnAdDisplayed.
  Pass(4.9);
  EXPECT_TRUE(provider.IsShowing());
  // With no ad left in it, the unit is asked for anew once the showing is given up.
  network.ready.clear();
  Pass(0.2);
  EXPECT_FALSE(provider.IsShowing());
  EXPECT_THAT(reports.lines, ElementsAre("fail"));
  EXPECT_THAT(network.loads, ElementsAre("a"));

  network.OnAdDisplayed.Raise("a", {"a"});  // after all
  EXPECT_TRUE(provider.IsShowing());
  // The callback of the request outlives the failure, so the late ad still pays.
  network.End("a", true);
  EXPECT_EQ(rewards, 1);
}

TEST_F(RewardedAds, WaitForConsentConnectionAndNetwork) {
  consent.isDefined = false;
  opening = ads.Initialize(true);
  EXPECT_THAT(network.loads, IsEmpty());
  connection.Set(false);
  // The state changes before the event, because the manager asks for it again. A refusal is a
  // decision too, so just the connection is missing now.
  consent.isDefined = true;
  consent.OnPermissionStatusChanged.Raise(false);
  EXPECT_THAT(network.loads, IsEmpty());
  connection.Set(true);
  // Losing the connection once more brings no second round: three units, three requests.
  connection.Set(false);
  connection.Set(true);
  EXPECT_EQ(network.loads.size(), 3);
}

TEST_F(RewardedAds, SayWhenTheNetworkDoesNotOpen) {
  network.opens = false;
  opening = ads.Initialize(false);
  EXPECT_TRUE(opening.Failure());
  EXPECT_FALSE(ads.IsReady(AdType::Rewarded));
  // A failed start leaves the manager usable: the next one goes through and asks all three units.
  network.opens = true;
  opening = ads.Initialize(true);
  EXPECT_FALSE(opening.Failure());
  EXPECT_EQ(network.loads.size(), 3);
}

TEST_F(RewardedAds, WaitAsLongForABetterOneAsTheOverrideSays) {
  // Takes the place of the 500 in Units, so 1.4 seconds stay silent and 1.6 are enough.
  overrides.Set({true, 1500});
  Open();
  int told = 0;
  const auto listening = ads.OnAvailabilityChanged.Subscribe([&](bool) { ++told; });
  network.Bring("a", 1);
  Pass(1.4);
  EXPECT_EQ(told, 0);
  Pass(0.2);
  EXPECT_EQ(told, 1);
}

}  // namespace
