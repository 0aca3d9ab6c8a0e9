/*
 * Builds a working economy for tests: real wallets, energy, level, rewards, unlocks and super
 * charge models, fed by fakes for quests, lessons, ads and the reward box. PurseSettings supplies
 * the built-in numbers, which a test may copy and alter before passing them in. PurseSave holds
 * the state that outlives a purse; the models work on the save inside TestPurse, and Close turns
 * it into the start of another one. The order in which TestPurse declares its members matters, as
 * later ones are built from earlier ones.
 */
#pragma once

#include <vector>

#include "ads/testing/fake_ads.h"
#include "analytics/local_analytics.h"
#include "analytics/played_records.h"
#include "analytics/playtime_analytics_model.h"
#include "analytics/testing/recorded_events.h"
#include "catalog/testing/test_catalog.h"
#include "config/settings_bindings.h"
#include "economy/energy/energy_model.h"
#include "economy/level/level_model.h"
#include "economy/rewards/reward_manager_model.h"
#include "economy/rewards/reward_queues.h"
#include "economy/shop/shop_state_provider.h"
#include "economy/super_charge/super_charge_analytics_model.h"
#include "economy/super_charge/super_charge_model.h"
#include "economy/unlocks/feature_segmenter_model.h"
#include "economy/unlocks/feature_switches.h"
#include "economy/unlocks/feature_unlock_model.h"
#include "economy/wallets/currency_spent_analytics.h"
#include "economy/wallets/hard_currency_settings.h"
#include "economy/wallets/wallets_provider_model.h"
#include "persistence/analytics_data.h"
#include "persistence/player_data.h"
#include "progress/testing/fake_lessons.h"
#include "progress/testing/fake_quest_progress.h"
#include "toolkit/testing/manual_clock.h"

// Stands for the reward box, which is above this room. It takes any item.
struct RecordedRewardQueues : IRewardQueues {
  struct Entry {
    int boardId;
    int id;
    RewardSource source;
    bool operator==(const Entry&) const = default;
  };
  std::vector<Entry> entries;

  // Ignores the unnamed flag and never refuses, so a test of a refusal needs another double.
  bool QueueItem(int boardId, int itemId, bool, RewardSource source) override {
    entries.push_back({boardId, itemId, source});
    return true;
  }
  // Packs come without a board and are stored under 0, so CountOnBoard(0) counts them along with
  // items queued for board 0.
  void QueueCardPack(int packId) override {
    entries.push_back({0, packId, RewardSource::CardPacks});
  }
  int CountOnBoard(int boardId) const override {
    return static_cast<int>(std::ranges::count(entries, boardId, &Entry::boardId));
  }
};

// What the purse keeps in the save. A TestPurse made from another one's copy is the next start.
struct PurseSave {
  PlayerData player = {};
  FeatureUnlockData unlocks = FeatureUnlockData::New();
  SuperChargeData superCharge = SuperChargeData::New();
  DateTime now = ManualDateTimeProvider().UtcNow();

  // Close passes the save through its text, so a member that is not listed here would fall back to
  // its default on the next start.
  static constexpr auto fields =
      Fields(Field{"player", &PurseSave::player}, Field{"unlocks", &PurseSave::unlocks},
             Field{"superCharge", &PurseSave::superCharge}, Field{"now", &PurseSave::now});
};

// The game's own numbers, for a test to change.
struct PurseSettings {
  EnergySettings energy = BuiltInSettings<EnergySettings>("Remote/energy-settings");
  HardCurrencySettings gems =
      BuiltInSettings<HardCurrencySettings>("Remote/hard-currency-settings");
  LevelProgressionSettings levels =
      BuiltInSettings<LevelProgressionSettings>("Remote/level-progression-settings");
  SuperChargeSettings superCharge =
      BuiltInSettings<SuperChargeSettings>("Remote/super-charge-settings");
  // Has to stay below superCharge, which is initialized first and read here for the conditions of
  // its levels.
  FeatureUnlockCatalogSettings unlocks = BuiltInConditions(superCharge);

  static const PurseSettings& BuiltIn() {
    // Read once, on first use, and then shared; being const, it has to be copied before a test can
    // change a number.
    static const PurseSettings kSettings;
    return kSettings;
  }

 private:
  static FeatureUnlockCatalogSettings BuiltInConditions(const SuperChargeSettings& superCharge) {
    FeatureUnlockCatalogSettings catalog;
    for (const FeatureSwitchRow& row : kFeatureSwitches) {
      // A switch without a condition has no settings to load and gets no entry.
      if (!row.condition) continue;
      const std::string asset(AssetOf(*row.condition));
      catalog.features.Add(row.feature, BuiltInSettings<FeatureUnlockSettings>("Remote/" + asset));
    }
    // The conditions of the levels are part of the super charge settings, so a level without one
    // is added with an empty optional.
    for (const SuperChargeStateSettings& level : superCharge.statesSettings) {
      catalog.superChargeLevels.Add(level.levelId, level.featureUnlockSettings);
    }
    return catalog;
  }
};

// A player on the main board of a map that has started, with the real purse and a clock that the
// test holds: 50 gems, 100 energy, level 1. `quests.CompleteUpTo(7)` unlocks.
class TestPurse {
 public:
  explicit TestPurse(PurseSave from = {}, const PurseSettings& settings = PurseSettings::BuiltIn())
      : save(std::move(from)),
        energySettings(settings.energy),
        gemSettings(settings.gems),
        levelSettings(settings.levels),
        superChargeSettings(settings.superCharge),
        unlockSettings(settings.unlocks) {
    wallets.HandleGameContextChange(MapId::Map0);
    StartMap();
    wallets.Initialize();
  }

  ICurrencyWalletModel& Coins() { return wallets.GetActiveSoftCurrencyWallet(); }
  ICurrencyWalletModel& Gems() { return wallets.GetHardCurrencyWallet(); }

  // As one long frame.
  void Pass(TimeSpan time) {
    // The wall clock and the frame clock both move by the whole time, but the routines get a
    // single step, however long that time is.
    clock.Advance(time);
    frames.Advance(time.TotalSeconds());
    routines.Step(RoutinePhase::Frame);
  }
  // Through the text of a save, for a start so much later.
  PurseSave Close(TimeSpan away = {}) {
    // Sets the time of the next start only; the clock of this purse does not move, and the purse
    // can still be used. With an hour of away, the next purse begins one hour later.
    save.now = clock.UtcNow() + away;
    return FromJson<PurseSave>(ToJson(save));
  }

  // Comes first, since the clock and several models below are built from it or work on its parts.
  PurseSave save;
  FixedSettings<EnergySettings> energySettings;
  FixedSettings<HardCurrencySettings> gemSettings;
  FixedSettings<LevelProgressionSettings> levelSettings;
  FixedSettings<SuperChargeSettings> superChargeSettings;
  FixedSettings<FeatureUnlockCatalogSettings> unlockSettings;

  ManualDateTimeProvider clock{save.now};
  FrameClock frames;
  RoutineScheduler routines{frames};
  CoroutineRunner runner{routines, "purse"};
  TestCatalog catalog;
  FakeQuestProgress quests;
  FakeLessons lessons;
  FakeAds ads;
  RecordedRewardQueues rewardBox;

  RecordedEvents analytics;
  AnalyticsData analyticsData;
  Analytics counters{analyticsData, clock};
  PlaytimeAnalyticsData playtimeData;
  PlaytimeAnalyticsModel playtime{playtimeData, analytics};
  CurrencySpentAnalytics spending{analytics};
  SuperChargeAnalyticsModel taps{analytics, counters};

  WalletsProviderModel wallets{save.player, gemSettings};
  LevelModel level{levelSettings, save.player.level.OrNew(), analytics};
  EnergyModel energy{energySettings,
                     save.player.energy.OrNew(),
                     clock,
                     runner,
                     wallets,
                     ads,
                     ads,
                     analytics,
                     spending,
                     playtime};
  RewardManagerModel rewards{wallets, level, energy, rewardBox, analytics};
  FeatureUnlockModel unlocks{quests, unlockSettings, save.unlocks};
  FeatureSegmenterModel segmenter{quests};
  // Declared before superChargeLevels, whose destructor still raises expiries and unsubscribes
  // here; members are destroyed in reverse order.
  BuffManagerModel buffs;
  SuperChargeBuffProviderModel superChargeLevels{save.superCharge, buffs, superChargeSettings,
                                                 taps};
  // Subscribes to superChargeLevels in its constructor, so it has to come after it.
  SuperChargeModel superCharge{buffs, superChargeSettings, catalog.provider, superChargeLevels,
                               taps};
  ShopStateProvider shop;

 private:
  void StartMap() {
    energy.UpdateFeatureUnlockModel(unlocks);
    energy.UpdateTutorialStepStateProvider(lessons);
    level.UpdateRewardManagerModel(rewards);
    // Has to come before superCharge.Initialize, which reads the unlocks stored here.
    superChargeLevels.UpdateFeatureUnlock(unlocks);
    unlocks.UpdateBoardConfig(kMainBoardFeatures);
    level.Initialize();
    segmenter.Initialize();
    superCharge.Initialize();
    // By now superChargeLevels listens to OnFeatureUnlockChanged, so levels opened from here on
    // are announced and reported.
    unlocks.Initialize();
    energy.Initialize();
  }
};
