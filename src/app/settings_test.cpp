#include <gmock/gmock.h>

#include <algorithm>
#include <atomic>
#include <string>
#include <vector>

#include "app/testing/player/simulated_player.h"
#include "app/testing/test_game.h"
#include "base/files.h"
#include "config/remote_settings.h"
#include "config/settings_bindings.h"
#include "economy/wallets/wallets.h"
#include "toolkit/remote_settings_utils.h"

// Which record reads a built-in setting is known once all features have bound theirs. So what is
// said here about all settings holds for each that a feature binds later.
namespace {

struct BoundSetting {
  std::string key;
  std::string asset;  // empty: its built-in value is no file
  std::string text;
  const RemoteRecord* record;
};

// In the settings that are really shipped; those that nobody has bound have no record yet.
std::vector<BoundSetting> BoundSettings() {
  TestGame game;
  game.BeginAsStranger();
  game.Start();
  const auto& bindings = game.Get<SettingsBindings>();
  const auto& provider = game.Get<IRemoteConfigProvider>();
  std::vector<BoundSetting> all;
  const auto add = [&](SettingsBindings::Factory factory, std::string key, std::string asset,
                       std::string text) {
    const RemoteRecord& record = factory(provider, key)->Record();
    if (&record == &kRemoteRecord<JsonValue>) return;
    all.push_back({std::move(key), std::move(asset), std::move(text), &record});
  };
  const auto texts = *game.Get<RemoteSettingsUtils>().LoadAllRemoteSettings();
  for (int row = 0; row < std::ssize(kSettings); ++row) {
    const SettingsRow& each = kSettings[row];
    const std::string* text = texts.Find(each.asset);
    add(bindings.Of(row), std::string(each.key), std::string(each.asset),
        text ? *text : std::string(each.builtIn));
  }
  for (int i = 0; i < std::ssize(kSettingsFamilies); ++i) {
    const auto family = static_cast<SettingsFamily>(i);
    const SettingsFamilyRow& row = RowOf(family);
    for (const auto& [id, text] :
         game.Get<RemoteSettings>().GetAllLocalSettingsWithPrefix(row.asset)) {
      add(bindings.Of(family), fmt::format("{}{}", row.key, id), fmt::format("{}{}", row.asset, id),
          text);
    }
  }
  return all;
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
