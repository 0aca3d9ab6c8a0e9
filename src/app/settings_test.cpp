#include <gmock/gmock.h>

#include <algorithm>
#include <atomic>
#include <string>
#include <vector>

#include "app/testing/bound_settings.h"
#include "app/testing/broken_settings/game_faults.h"
#include "app/testing/broken_settings/setting_breaker.h"
#include "app/testing/broken_settings/trial_pool.h"
#include "app/testing/order_moves.h"
#include "app/testing/player/simulated_player.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "base/files.h"
#include "base/json_value.h"
#include "config/remote_record.h"
#include "economy/wallets/wallets.h"

namespace {

// The first member of that name gets another value, or another name.
bool ChangeFirst(JsonValue& value, const std::string& member, const std::string& other) {
  if (auto* list = value.AsList()) {
    for (JsonValue& each : *list) {
      if (ChangeFirst(each, member, other)) return true;
    }
  }
  auto* object = value.AsObject();
  if (!object) return false;
  if (JsonValue* found = object->Find(member)) {
    JsonValue changed = other.empty() ? std::move(*found) : FromJson<JsonValue>(other);
    object->Remove(member);
    (*object)[other.empty() ? member + "s" : member] = std::move(changed);
    return true;
  }
  for (auto& [name, each] : *object) {
    if (ChangeFirst(each, member, other)) return true;
  }
  return false;
}

std::string FileOf(std::string_view asset) { return fmt::format("Settings/Remote/{}.json", asset); }

}  // namespace

TEST(Settings, SayNothingThatNobodyReads) {
  for (const BoundSetting& setting : BoundSettings()) {
    JsonSlips slips;
    setting.record->read(setting.text, &slips);
    EXPECT_THAT(slips.unknown, testing::IsEmpty()) << setting.asset;
    if (setting.text != "{}") EXPECT_THAT(slips.wrong, testing::IsEmpty()) << setting.asset;
  }
}

TEST(Settings, AMisspeltPriceIsNamedAtTheStart) {
  TestGame game;
  std::string energy = *ReadFile("assets/" + FileOf("energy-settings"));
  const std::string price = "recoveryHCCost";
  energy.insert(energy.find(price) + price.size(), "s");
  game.WriteAsset(FileOf("energy-settings"), energy);
  game.Start();
  using testing::HasSubstr;
  EXPECT_THAT(game.Errors(), testing::UnorderedElementsAre(
                                 HasSubstr("energy-settings: root.recoveryHCCosts"),
                                 HasSubstr("energy-settings: root.recoveryHCCost is 0")));
}

// Each is one slip of the hand in the settings that are shipped.
TEST(Settings, ASlipOfTheHandIsRefused) {
  const struct {
    std::string key;
    std::string member;
    std::string value = "";  // empty: the member is misspelt
  } slips[] = {
      {"boardItemSettings", "spendsEnergy"},
      {"boardItemSettings", "dropsPerRecharge", "2000000000"},
      {"boardItemSettings", "dropRate", "-1"},
      {"boardItemSettings", "level", "2000000000"},
      {"levelProgressionSettings", "xpObjective"},
      {"questSettings", "cost"},
      {"questSettings", "cost", "[]"},
      {"questSettings", "currencyAmount", "-1"},
      {"dailySaleSettings", "currencyReward"},
      {"dailySaleSettings", "currencyAmount", "-1"},
      {"dailySaleSettings", "resetSettings", R"({"resetType": "TimedReset"})"},
      {"inventoryEntryPurchaseCatalogSettings", "price"},
      {"inventoryEntryPurchaseCatalogSettings", "level", "2000000000"},
      {"cobwebPriceSettings", "cobwebCostAmount"},
      {"restorationCustomizationSettings", "specialRestorationPrice"},
      {"iapSettings", "currencyAmount", "0"},
      {"hardCurrencySettings", "initialHardCurrency", "2000000000"},
      {"superChargeSettings", "energyConsumed"},
      {"riggedOrderSettings", "maxSlots", "2000000000"},
      {"orderConfigSettings", "bufferSize", "2000000000"},
      {"zidezadePassEventBalanceCatalogSettings", "maxGeneratedPerDay", "2000000000"},
      {"zidezadePassEventBalanceCatalogSettings", "maxOfType", "2000000000"},
      {"zidezadePassEventBalanceCatalogSettings", "amount", "2000000000"},
      {"findingsEventBalanceCatalogSettings", "priceInGems"},
      {"liveOpsBalanceCatalogSettings1900", "dropCount", "2000000000"},
      {"liveOpsBalanceCatalogSettings1900", "cards"},
      {"liveOpsBalanceCatalogSettings1900", "pages"},
      {"liveOpsBalanceCatalogSettings1900", "packs"},
      {"liveOpsBalanceCatalogSettings1900", "guaranteedDrops"},
      {"liveOpsBalanceCatalogSettings1900", "randomizedDrops"},
  };
  const std::vector<BoundSetting> settings = BoundSettings();
  ShowLogOnTerminal(false);
  for (const auto& [key, member, value] : slips) {
    SCOPED_TRACE(key + " " + member + " " + value);
    const auto setting = std::ranges::find(settings, key, &BoundSetting::key);
    ASSERT_NE(setting, settings.end());
    EXPECT_TRUE(ReadRemoteText({setting->record, key, setting->text}));
    JsonValue changed = FromJson<JsonValue>(setting->text);
    ASSERT_TRUE(ChangeFirst(changed, member, value));
    EXPECT_FALSE(ReadRemoteText({setting->record, key, ToJson(changed)}));
  }
  ShowLogOnTerminal(true);
}

// Which items there are is only known while the game runs.
TEST(Settings, WhatNamesNothingCostsItsOwnEntry) {
  const std::string rewards = R"([{}, {"itemReward": {"itemId": 999000, "amount": 1}}])";
  const struct {
    std::string key;
    std::string member;
    std::string value;
  } dead[] = {{"riggedOrderSettings", "itemObjectives", "[999000]"},
              {"specialOrderSettings", "itemObjectives", "[]"},
              {"questSettings", "rewards", rewards},
              {"levelProgressionSettings", "rewards", rewards},
              {"dailyRewardsSettings", "rewards", rewards},
              {"surpriseBoxSettings", "rewards", rewards},
              {"dailySaleSettings", "id", "999000"},
              {"liveOpsTemplateSettings1400", "interactionSettings", "null"},
              {"liveOpsBalanceCatalogSettings1300", "roundType", R"("Napping")"}};
  const std::vector<BoundSetting> settings = BoundSettings();
  JsonValue config;
  for (const auto& [key, member, value] : dead) {
    config[key] = FromJson<JsonValue>(std::ranges::find(settings, key, &BoundSetting::key)->text);
    ASSERT_TRUE(ChangeFirst(config[key], member, value)) << key;
  }
  TestGame game;
  game.folder.Write("data/Backend/config.json", ToJson(config));
  TownMoves town(game);
  town.StartAfter(0);  // and takes the present of the morning
  town.OpenQuest();
  EXPECT_TRUE(game.journey.IsShown("QuestDetailsUIView/title"));
  game.Shot("dead-settings-quest");
  game.journey.Press("backToBoard");
  game.journey.Wait(1);
  game.Shot("dead-settings-board");
  EXPECT_FALSE(OrderMoves(game).CardIds().empty());
  for (const std::string& error : game.Errors()) {
    EXPECT_THAT(error, testing::Not(testing::HasSubstr("Failed to parse"))) << error;
  }
}

TEST(Settings, EachMayBeEmptyButThoseThatAreTheGame) {
  constexpr std::string_view kTheGame[] = {"level-progression-settings", "energy-settings",
                                           "board-item-settings", "quest-settings"};
  for (const BoundSetting& setting : BoundSettings()) {
    if (setting.asset.empty()) continue;
    SCOPED_TRACE(setting.asset);
    std::atomic<int> exceptions = 0;
    const LogListener log([&](const LogEntry& entry) {
      if (entry.level == LogLevel::Exception) ++exceptions;
    });
    TestGame game;
    game.WriteAsset(FileOf(setting.asset), "{}");
    game.journey.Start();
    game.WaitUntil([&] { return game.IsPlaying() || game.journey.IsShown("retryButton"); });
    if (std::ranges::count(kTheGame, setting.asset)) {
      EXPECT_FALSE(game.IsPlaying());
      EXPECT_THAT(game.Errors(), testing::Contains(testing::HasSubstr(setting.asset)));
      continue;
    }
    EXPECT_TRUE(game.IsPlaying());
    game.journey.Wait(1);
    EXPECT_EQ(exceptions, 0);
    if (Rounds(0, 1)) SimulatedPlayer(game).PlaySitting();
  }
}

TEST(Settings, WhatIsBrokenOutsideLeavesTheBuiltInOnes) {
  const std::vector<BoundSetting> settings = BoundSettings();
  for (const char* broken : {R"("{")", "[]", "null", "7"}) {
    SCOPED_TRACE(broken);
    std::string config;
    for (const BoundSetting& setting : settings) {
      config += fmt::format("{}\"{}\":{}", config.empty() ? "{" : ",", setting.key, broken);
    }
    TestGame game;
    game.folder.Write("data/Backend/config.json", config + "}");
    game.Start();
    game.journey.Wait(1);
    const std::vector<std::string> errors = game.Errors();
    for (const BoundSetting& setting : settings) {
      EXPECT_THAT(errors, testing::Contains(testing::HasSubstr("Key=" + setting.key + " ")));
    }
    EXPECT_EQ(game.Get<IWalletsProvider>().CurrentHC(), 50);
  }
}

// A customer in his third week, whom all events have greeted. The settings come while he plays.
struct ThirdWeek {
  ThirdWeek() {
    data.Write("GameSaves/ActiveSave.json",
               *ReadFile("src/app/testing/broken_settings/third_week.json"));
    pool.Add({}, [this](const PlayedGame& played) { usual = played; });
    pool.Finish();
  }

  TemporaryFolder data;
  TrialPlan plan = {.data = data.Path(), .day = 15, .seconds = 40, .isLive = true};
  TrialPool pool{plan, 1};
  PlayedGame usual;
};

TEST(Settings, ThatGiveTheShopAwayAreNoticed) {
  const std::vector<BoundSetting> settings = BoundSettings();
  const SettingBreaker sale(*std::ranges::find(settings, "dailySaleSettings", &BoundSetting::key));
  ThirdWeek he;
  int noticed = 0;
  for (const int number : sale.Numbers()) {
    const BrokenSetting broken = *sale.Make(number);
    if (broken.mistake != "dailySaleItems[].currencyReward.currencyAmount is 0") continue;
    he.pool.Add({{broken.key, broken.text}}, [&](const PlayedGame& played) {
      noticed += std::ranges::count(FaultsOf(played, he.usual), "what had a price is free");
    });
  }
  he.pool.Finish();
  EXPECT_EQ(noticed, 1);
}

// A small part of what "long_runs settings live" plays: one mistake in each setting, and more where
// many can be made. In the end he starts with all at once.
class BrokenSettings : public testing::TestWithParam<int> {
 public:
  static constexpr int kParts = 4;  // side by side
  static constexpr int kMany = 200;
};

TEST_P(BrokenSettings, LeaveAGameThatCanBePlayed) {
  ThirdWeek he;
  ASSERT_EQ(he.usual.end, "");
  ASSERT_GT(he.usual.cards, 0);

  RemoteTexts all;
  const std::vector<BoundSetting> settings = BoundSettings();
  for (int i = GetParam(); i < std::ssize(settings); i += kParts) {
    const SettingBreaker breaker(settings[i]);
    for (int begin = 0; begin < breaker.Count(); begin += kMany) {
      const auto broken = breaker.MakeFrom(begin + i % kMany);
      if (!broken) continue;
      all[broken->key] = broken->text;
      he.pool.Add({{broken->key, broken->text}}, [&, broken](const PlayedGame& played) {
        EXPECT_THAT(FaultsOf(played, he.usual), testing::IsEmpty())
            << broken->key << ": " << broken->mistake;
      });
    }
  }
  he.pool.Finish();

  he.plan.isLive = false;
  TrialPool starts(he.plan, 1);
  starts.Add(all, [](const PlayedGame& played) { EXPECT_EQ(played.end, ""); });
  starts.Finish();
}

INSTANTIATE_TEST_SUITE_P(Parts, BrokenSettings, testing::Range(0, BrokenSettings::kParts));
