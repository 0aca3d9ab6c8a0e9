#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/testing/logged_errors.h"
#include "base/testing/temporary_folder.h"
#include "config/remote_config_provider.h"
#include "economy/testing/test_purse.h"
#include "liveops/live_ops_manager_model.h"
#include "liveops/settings/live_ops_settings_provider.h"
#include "liveops/visuals.h"
#include "offers/live_ops_offerable.h"
#include "persistence/game_session_data.h"
#include "platform/storage/resources.h"
#include "toolkit/random.h"

// A configuration without a backend: built-in values that the test may change.
struct NoRemoteConfig : IRemoteConfigProvider {
  bool FetchSuccessfulDuringThisSession() const override { return false; }
  bool IsFetchTimeOut() const override { return false; }
  bool IgnoreRemoteConfig() const override { return true; }
  void SetIgnoreRemoteConfig(bool) override {}
  std::vector<std::string> AvailableParameterKeys() const override { return {}; }
  void LoadRemoteConfig() override {}
  std::shared_ptr<const void> TryGetRecord(const RemoteRecord&, const std::string&,
                                           bool) const override {
    return nullptr;
  }
};

// What of an event differs from the usual one: it is open from the start, each coin is a point,
// and 10 and 20 of them pay 1 gem and 2.
struct TestEventWays {
  std::string general = R"("featureUnlockSettings": {"unlockType": "CompletedQuests", "value": 0})";
  std::string participation = R"("type": "SoftCurrency", "pointsMultiplier": 1)";
  std::string participationType = "SoftCurrency";
  std::string ladder = R"([
    {"rewardId": 1, "pointsGoal": 10,
     "rewards": [{"currencyReward": {"currencyType": "Hard", "currencyAmount": 1}}]},
    {"rewardId": 2, "pointsGoal": 20,
     "rewards": [{"currencyReward": {"currencyType": "Hard", "currencyAmount": 2}}]}])";
  std::string offers = "";
  std::string interaction = R"({"type": "MergeEvent"})";
};

// The settings of a test's events, for all starts of its game.
class TestEventSettings {
 public:
  // Each as it stands in its file. What is left out is not there.
  struct Files {
    std::string settings;
    std::string balances;
    std::string schedule;
    std::string offers = "";
  };
  void Add(int templateId, const Files& files);

  // `schedule` is the inside of its calendar.
  void AddEvent(int templateId, const std::string& schedule, const TestEventWays& ways = {});

  LiveOpsSettingsFamilies families;
  FixedSettings<LiveOpsForceEndSettings> forceEnd{{}};
  const TemporaryFolder folder;  // of looks

 private:
  template <class T>
  void Add(LiveOpsSettingsFamilies::Family<T>& family, int templateId, const std::string& json);

  NoRemoteConfig provider_;
  std::vector<std::shared_ptr<void>> objects_;
};

struct EventsSave {
  PurseSave purse = {};
  LiveOpsManagerData events = {};
};

// Notes which offers are on sale.
struct TestOfferer : ILiveOpsOfferableModel {
  std::string_view OfferType() const override { return "Bundle"; }
  void SubscribeOffers(const std::set<int>& ids) override { offers.insert(ids.begin(), ids.end()); }
  void UnsubscribeOffers(const std::set<int>& ids) override {
    for (const int id : ids) offers.erase(id);
  }
  std::set<int> offers;
};

// A map with nothing but a purse and live events: one start of the game.
class TestEvents {
 public:
  explicit TestEvents(TestEventSettings& settings, EventsSave from = {});
  ~TestEvents();

  void Start();
  EventsSave Close(TimeSpan away = {});  // through the text of a save

  void Pass(TimeSpan time);  // as one long frame
  void EarnCoins(int count) { purse.Coins().Earn(count, CurrencyEarnSource::Orders); }
  // Plays the window: joins what waits for the player, and closes what has ended.
  void LookAtWindows();

  LiveOpsManagerData& Events() { return *session.liveOpsManagerData; }
  LiveOpsManagerModel& Manager() { return map.Get<LiveOpsManagerModel>(); }
  LiveOpsModel* Only();  // null: none is there
  LiveOpsInstanceStatus Status() {
    return Only() ? Only()->Status() : LiveOpsInstanceStatus::Invalid;
  }

  TestPurse purse;
  GameSessionData session = GameSessionData::New();
  TestOfferer shop;
  LoggedErrors log;

 private:
  const Resources resources_;
  SemanticVersion version_{1, 30, 0};
  RandomProvider random_{1};

 public:
  Scope map{"test events"};
};
