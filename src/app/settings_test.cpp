/*
 * Checks the remote settings from two sides: what the readers accept or refuse, and how a whole
 * game fares with settings that are broken, empty or merely odd. The first tests take the text of
 * each bound setting, change one place in the parsed JSON and read it again. The later ones write
 * the changed text as an asset or as the backend's config before a TestGame starts, and look at
 * its errors and screens. The last ones hand broken texts to a TrialPool, which plays them, and
 * compare each game with one that had no broken setting.
 */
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

using namespace std::string_view_literals;

namespace {

// The first object that has such a member.
JsonValue* FirstWith(JsonValue& value, const std::string& member) {
  // Searches depth first, and an object is asked for its own member before its children are
  // searched. For {"a": {"cost": 1}, "cost": 2} the outer object is the answer. The result points
  // into the tree and is the object that has the member, not the member's value, so callers can
  // add, rename or replace beside it.
  if (auto* list = value.AsList()) {
    for (JsonValue& each : *list) {
      if (JsonValue* found = FirstWith(each, member)) return found;
    }
  }
  auto* object = value.AsObject();
  if (!object) return nullptr;
  if (object->Contains(member)) return &value;
  for (auto& [name, each] : *object) {
    if (JsonValue* found = FirstWith(each, member)) return found;
  }
  return nullptr;
}

// The first member of that name gets another value, or another name.
bool ChangeFirst(JsonValue& value, const std::string& member, const std::string& other) {
  JsonValue* found = FirstWith(value, member);
  // Callers assert the result, so a row whose member has gone from the settings fails its test
  // instead of testing nothing.
  if (!found) return false;
  // Must be a value of its own, since the next line removes the member it is taken from. With an
  // empty other, "cost": 5 becomes "costs": 5; with "[]" the name stays and the value becomes an
  // empty list.
  JsonValue changed = other.empty() ? (*found)[member] : FromJson<JsonValue>(other);
  found->AsObject()->Remove(member);
  (*found)[other.empty() ? member + "s" : member] = std::move(changed);
  return true;
}

// As the server writes it: what is 0, false or null is no member.
void LeaveOutZeros(JsonValue& value) {
  // Entries of a list are cleaned inside but not removed, as that would shift the places of the
  // others: [0, {"a": 0}] becomes [0, {}].
  if (auto* list = value.AsList()) std::ranges::for_each(*list, LeaveOutZeros);
  auto* object = value.AsObject();
  if (!object) return;
  // The members are collected anew because removing them while the loop runs over the same object
  // would disturb it.
  JsonValue::Object rest;
  for (auto& [name, each] : *object) {
    const auto* number = std::get_if<JsonValue::Number>(&each.content);
    // The digits are compared as a number, so 0, 0.0 and -0 are left out alike. The check comes
    // before the recursion, so an object that loses all its members there stays as {}. Empty
    // strings and empty lists stay too.
    if (each.IsNull() || each == JsonValue(false) || (number && std::stod(number->digits) == 0)) {
      continue;
    }
    LeaveOutZeros(each);
    rest[name] = std::move(each);
  }
  *object = std::move(rest);
}

std::string FileOf(std::string_view asset) { return fmt::format("Settings/Remote/{}.json", asset); }

}  // namespace

TEST(Settings, SayNothingThatNobodyReads) {
  for (const BoundSetting& setting : BoundSettings()) {
    JsonSlips slips;
    setting.record->read(setting.text, &slips);
    EXPECT_THAT(slips.unknown, testing::IsEmpty()) << setting.asset;
    // A setting that is just {} may lack members its reader insists on, so there only unknown
    // names count.
    if (setting.text != "{}") EXPECT_THAT(slips.wrong, testing::IsEmpty()) << setting.asset;
  }
}

TEST(Settings, AMisspeltPriceIsNamedAtTheStart) {
  TestGame game;
  std::string energy = *ReadFile("assets/" + FileOf("energy-settings"));
  const std::string price = "recoveryHCCost";
  // Puts the "s" right behind the first occurrence of the name and leaves the rest of the text
  // alone, so the file stays valid JSON and just the name is wrong.
  energy.insert(energy.find(price) + price.size(), "s");
  game.WriteAsset(FileOf("energy-settings"), energy);
  game.Start();
  // Exactly one error may appear. The line within the file is left open, so the settings can grow
  // without touching this test.
  EXPECT_THAT(game.Errors(), testing::ElementsAre(testing::MatchesRegex(
                                 "Settings/Remote/energy-settings.json:[0-9]+: "
                                 "root.recoveryHCCosts has no meaning; is recoveryHCCost meant.")));
}

// Each is one slip of the hand in the settings that are shipped.
TEST(Settings, ASlipOfTheHandIsRefused) {
  // Each row goes through ChangeFirst, so the slip hits the first object that has the member.
  // {"questSettings", "cost"} renames cost to costs, {"questSettings", "cost", "[]"} empties it.
  // The value is JSON text: a string would need its own quotes.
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
      {"infiniteEnergySettings", "duration", "0"},
      {"sourceAcceleratorSettings", "duration", "0"},
      {"sourceAcceleratorSettings", "multiplier", "0"},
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
  for (const auto& [key, member, value] : slips) {
    SCOPED_TRACE(key + " " + member + " " + value);
    const auto setting = std::ranges::find(settings, key, &BoundSetting::key);
    ASSERT_NE(setting, settings.end());
    // The unchanged text has to pass first; otherwise a refusal further down could have another
    // cause than the slip.
    EXPECT_TRUE(ReadRemoteText({setting->record, key, setting->text}));
    JsonValue changed = FromJson<JsonValue>(setting->text);
    ASSERT_TRUE(ChangeFirst(changed, member, value));
    EXPECT_FALSE(ReadRemoteText({setting->record, key, ToJson(changed)}));
  }
}

// Nothing here crashes, freezes or hands out everything: what is only generous, or says nothing
// new, is no slip.
TEST(Settings, WhatTheGameCanLiveWithIsAccepted) {
  // Here the second column only finds the place, and the third is an object whose members are laid
  // over it. A member of the same name is replaced and the others stay, so {"requirementType":
  // "QuestCompleted"} is added beside value without touching it. One row can thereby change
  // several members at once, which ChangeFirst cannot.
  const struct {
    std::string key;
    std::string beside;   // the first object with that member
    std::string members;  // gets these as well, or instead
  } changes[] = {
      {"boardItemSettings", "itemType", R"({"itemType": "Source"})"},
      {"boardItemSettings", "spendsEnergy", R"({"spendsEnergy": null})"},
      {"boardItemSettings", "rechargeTimer", R"({"rechargeTimer": -1, "destroyAfterTaps": -1})"},
      {"superChargeSettings", "forbiddenItems", R"({"forbiddenItems": ["ChestSource"]})"},
      {"superChargeSettings", "energyConsumed", R"({"energyConsumed": 0})"},
      {"appTrackingTransparencySettings", "time", R"({"time": "GameStart"})"},
      {"deliverableSourceSettings", "value", R"({"requirementType": "QuestCompleted"})"},
      {"sortingInventorySettings", "groups", R"({"groups": ["Generator", "Utility"]})"},
      {"energySettings", "recoveryHCCost", R"({"recoveryHCCost": 0, "costMultiplier": 0.5})"},
      {"hardCurrencySettings", "tier", R"({"cost": 0.001})"},
      {"hardCurrencySettings", "tier", R"({"cost": null})"},
      {"bubbleSettings", "duplicateChance", R"({"bubbleCostAmount": null})"},
      {"bubbleSettings", "randomItem", R"({"randomItemCostType": 0})"},
      {"sourceRefreshSettings", "refreshCostAmount", R"({"refreshCostAmount": null})"},
      {"inventoryEntryPurchaseCatalogSettings", "price", R"({"price": {"currencyType": 1}})"},
      {"cobwebPriceSettings", "itemId",
       R"({"cobwebCostType": "Currency", "cobwebCostAmount": {}})"},
      {"orderConfigSettings", "minSlots", R"({"minSlots": null})"},
      {"orderConfigSettings", "bufferSize", R"({"maxSlots": null})"},
      {"orderItemPriceSettings", "prices", R"({"prices": {"101000": 0}})"},
      {"orderItemPriceReduceSettings", "rate", R"({"rate": 1.5})"},
      {"questSettings", "cost", R"({"cost": [{}]})"},
      {"restorationCustomizationSettings", "restorationID", R"({"specialRestorationPrice": null})"},
      {"restorationCustomizationSettings", "restorationID", R"({"specialRestorationPrice": {}})"},
      {"newDayActCatalogSettings", "smsId", R"({"showUI": true, "enableFade": true})"},
      {"levelProgressionSettings", "currencyAmount", R"({"currencyAmount": null})"},
      {"levelProgressionSettings", "levels",
       R"({"levels": [{"level": 1}, {"level": 2, "xpObjective": 9}]})"},
      {"iapSettings", "rewards",
       R"({"rewards": [{"itemReward": {"itemId": 101000, "amount": 1}, "boardId": 0},
                       {"genericIAPReward": {"eventPremiumPassReward": {"eventType": "Dash"}}},
                       {"genericLiveOpsReward": {"smartReward": {}, "eventCardPackId": 0}}]})"},
      {"findingsEventScheduleCatalogSettings", "uid",
       R"({"eventDateSettings": {"recurringDaysSettings":
           {"previewDay": "Thursday", "startingDay": "Friday", "endingDay": 6}}})"},
      {"flashSalePricesSettings", "purchasable", R"({"purchasable": {"price": [{}]}})"},
      {"flashSaleRefreshSettings", "currencyCost", R"({"currencyCost": 0, "costMultiplier": 0.5})"},
      {"economyChartSettings", "baseItemGemPrice", R"({"baseItemGemPrice": 0})"},
      {"randomRewardsSettings", "currencyAmount", R"({"costType": "HC", "currencyAmount": 0})"},
      {"randomRewardsSettings", "itemRewardSettings",
       R"({"itemRewardSettings": [{"itemId": 101000, "chance": 0.5}]})"},
      {"dailySaleSettings", "currencyReward", R"({"currencyReward": null, "costType": "Ad"})"},
      {"orderBundleItemRewardSettings", "hcPrice", R"({"hcPrice": 0})"},
      {"orderBundleTierPriceSettings", "usdPrice", R"({"usdPrice": 0})"},
      {"findingsEventBalanceCatalogSettings", "priceInGems", R"({"priceInGems": null})"},
      {"findingsEventBalanceCatalogSettings", "packSettings", R"({"packSettings": [{"uid": 1}]})"},
      {"zidezadePassEventBalanceCatalogSettings", "quantityAsked", R"({"quantityAsked": 0})"},
      {"zidezadePassEventBalanceCatalogSettings", "ordersMin",
       R"({"ordersMin": 0, "ordersMax": 0})"},
      {"zidezadePassEventBalanceCatalogSettings", "transactionType",
       R"({"transactionType": "Spend", "quantityAsked": 0})"},
      {"zidezadePassEventBalanceCatalogSettings", "mergeAmountNeeded",
       R"({"mergeAmountNeeded": 0})"},
      {"liveOpsScheduleCatalogSettings1400", "entries",
       R"({"recurrenceSettings": {"eventsToGenerate": -1, "eventSpacingDuration": -60,
                                  "templateId": 1400}})"},
      {"liveOpsBalanceCatalogSettings1400", "pointsSettings",
       R"({"pointsMultiplier": -1, "pointsSettings": [{"subType": "FlashSale",
           "flashSaleItemLevels": [{"flashSaleItemLevel": 1, "flashSalePoints": 2}]}]})"},
      {"liveOpsBalanceCatalogSettings1300", "participationSettings",
       R"({"participationSettings": {"type": "SoftCurrency", "pointsMultiplier": -1}})"},
      {"liveOpsBalanceCatalogSettings1400", "pointsGoal", R"({"pointsGoal": 0})"},
  };
  const std::vector<BoundSetting> settings = BoundSettings();
  for (const auto& [key, beside, members] : changes) {
    SCOPED_TRACE(key + " " + members);
    const auto setting = std::ranges::find(settings, key, &BoundSetting::key);
    ASSERT_NE(setting, settings.end());
    JsonValue changed = FromJson<JsonValue>(setting->text);
    JsonValue* place = FirstWith(changed, beside);
    ASSERT_TRUE(place);
    // Needs a name of its own: AsObject() gives a pointer, and a temporary would be gone before
    // the loop reads through it.
    const auto added = FromJson<JsonValue>(members);
    for (const auto& [name, value] : *added.AsObject()) (*place)[name] = value;
    // Collecting the slips shows more than a yes or no: the reader must not throw, must find no
    // wrong value and must know each name that was added.
    JsonSlips slips;
    EXPECT_NO_THROW(setting->record->read(ToJson(changed), &slips));
    EXPECT_THAT(slips.wrong, testing::IsEmpty());
    EXPECT_THAT(slips.unknown, testing::IsEmpty());
  }
}

TEST(Settings, MayLeaveOutWhatIsZero) {
  for (const BoundSetting& setting : BoundSettings()) {
    SCOPED_TRACE(setting.key);
    JsonValue brief = FromJson<JsonValue>(setting.text);
    // Done to each setting as a whole and not to one member, so a reader that insists on a member
    // whose shipped value is 0 or false fails here.
    LeaveOutZeros(brief);
    EXPECT_TRUE(ReadRemoteText({setting.record, setting.key, ToJson(brief)}));
  }
}

// Which items there are is only known while the game runs.
TEST(Settings, WhatNamesNothingCostsItsOwnEntry) {
  // Three entries that each fail in their own way: one without content, one with an item id that
  // names nothing, and one with a currency that cannot be handed out like this.
  const std::string rewards = R"([{}, {"itemReward": {"itemId": 999000, "amount": 1}},
                                  {"currencyReward": {"currencyType": "Ad", "currencyAmount": 5}}])";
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
    // All changes go into one config and are played by one game, which works because each key
    // occurs once in the table. A second row with the same key would replace the first one's text.
    // The key must be among the bound settings, as the result of find is used directly.
    config[key] = FromJson<JsonValue>(std::ranges::find(settings, key, &BoundSetting::key)->text);
    ASSERT_TRUE(ChangeFirst(config[key], member, value)) << key;
  }
  TestGame game;
  // Written before StartAfter, so that the game already starts with these settings.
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
  // Errors as such are allowed, since a dead entry may be reported. "Failed to parse" would mean
  // that the setting as a whole was refused, and with it the good entries.
  for (const std::string& error : game.Errors()) {
    EXPECT_THAT(error, testing::Not(testing::HasSubstr("Failed to parse"))) << error;
  }
}

TEST(Settings, EachMayBeEmptyButThoseThatAreTheGame) {
  constexpr std::string_view kTheGame[] = {"level-progression-settings", "energy-settings",
                                           "board-item-settings", "quest-settings"};
  for (const BoundSetting& setting : BoundSettings()) {
    // Without an asset there is no file that could be replaced by {}.
    if (setting.asset.empty()) continue;
    SCOPED_TRACE(setting.asset);
    // Atomic, because a log entry may come from another thread than the one that runs the test.
    // The listener is made before the game, so exceptions from its construction are counted as
    // well.
    std::atomic<int> exceptions = 0;
    const LogListener log([&](const LogEntry& entry) {
      if (entry.level == LogLevel::Exception) ++exceptions;
    });
    TestGame game;
    game.WriteAsset(FileOf(setting.asset), "{}");
    game.journey.Start();
    // Waits for either outcome, so a game that cannot start ends the wait at the retry button
    // instead of using up its time.
    game.WaitUntil([&] { return game.IsPlaying() || game.journey.IsShown("retryButton"); });
    // These four must stop the start, and an error must name the asset. For the others the game
    // has to run a second without a single logged exception.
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
  // For these keys null is accepted in silence; for the others it has to be reported like the
  // other broken values.
  const std::vector<std::string> mayBeNull = {"mirrorSettings", "choicesCatalogSettings",
                                              "encyclopediaSettings", "surpriseBoxSettings"};
  const std::vector<BoundSetting> settings = BoundSettings();
  // Each value is valid JSON of the wrong kind; the first is a string that holds a brace. The
  // config as a whole can therefore still be parsed, and the fault lies with each key alone.
  for (const char* broken : {R"("{")", "[]", "null", "7"}) {
    SCOPED_TRACE(broken);
    std::string config;
    for (const BoundSetting& setting : settings) {
      // Builds one object with the same broken value under each key: the first round opens it with
      // a brace, the later ones put a comma in front, and the closing brace is added when the file
      // is written.
      config += fmt::format("{}\"{}\":{}", config.empty() ? "{" : ",", setting.key, broken);
    }
    TestGame game;
    game.folder.Write("data/Backend/config.json", config + "}");
    game.Start();
    game.journey.Wait(1);
    const std::vector<std::string> errors = game.Errors();
    for (const BoundSetting& setting : settings) {
      // The sv suffix makes this a comparison of the text; two char pointers would be compared by
      // address.
      const bool isEmpty = broken == "null"sv && std::ranges::count(mayBeNull, setting.key);
      const bool isNamed = std::ranges::any_of(errors, [&](const std::string& error) {
        // The space at the end keeps a key from being found in a longer one that begins with it.
        return error.find("Key=" + setting.key + " ") != error.npos;
      });
      // Checked both ways: a broken value that goes unreported fails, and so does a report about a
      // null that is allowed.
      EXPECT_EQ(isNamed, !isEmpty) << setting.key;
    }
    EXPECT_EQ(game.Get<IWalletsProvider>().CurrentHC(), 50);
  }
}

// A customer in his third week, whom all events have greeted. The settings come while he plays.
struct ThirdWeek {
  // The save must lie in the folder before the pool plays. The game without broken texts is played
  // first and kept as usual, the measure for the later ones; Finish waits until it is there. The
  // callback holds this object's address, so it must stay where it was made.
  ThirdWeek() {
    data.Write("GameSaves/ActiveSave.json",
               *ReadFile("src/app/testing/broken_settings/third_week.json"));
    pool.Add({}, [this](const PlayedGame& played) { usual = played; });
    pool.Finish();
  }

  TemporaryFolder data;
  // The order of the members matters: plan takes the path from data, and pool is made from plan.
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
    // The mistake is picked by its wording, not by its number, which shifts when the settings
    // change.
    if (broken.mistake != "dailySaleItems[].currencyReward.currencyAmount is missing") continue;
    he.pool.Add({{broken.key, broken.text}}, [&](const PlayedGame& played) {
      noticed += std::ranges::count(GiftsOf(played, he.usual), "what had a price is free");
    });
  }
  // The callbacks count into noticed, so it may be read only after this.
  he.pool.Finish();
  // Also fails when no mistake has that wording any more, because then nothing is played and the
  // count stays 0.
  EXPECT_EQ(noticed, 1);
}

// A small part of what "long_runs settings live" plays: one mistake in each setting, and more where
// many can be made. In the end he starts with all at once.
class BrokenSettings : public testing::TestWithParam<int> {
 public:
  // The step through the settings and the range of the test's parameter both use this number, so
  // the parts always cover the whole list without overlap.
  static constexpr int kParts = 4;  // side by side
  static constexpr int kMany = 200;
};

TEST_P(BrokenSettings, LeaveAGameThatCanBePlayed) {
  ThirdWeek he;
  // The measure itself has to be sound: a usual game that ended early or showed no cards would
  // make the comparisons below worthless.
  ASSERT_EQ(he.usual.end, "");
  ASSERT_GT(he.usual.cards, 0);

  RemoteTexts all;
  const std::vector<BoundSetting> settings = BoundSettings();
  // Part 1 takes the settings 1, 5, 9 and so on, part 0 takes 0, 4, 8.
  for (int i = GetParam(); i < std::ssize(settings); i += kParts) {
    const SettingBreaker breaker(settings[i]);
    for (int begin = 0; begin < breaker.Count(); begin += kMany) {
      // One mistake is asked for in each stretch of 200. The index shifts the place, so
      // neighbouring settings do not all try the same numbers: setting 5 with 450 possible
      // mistakes asks from 5, 205 and 405.
      const auto broken = breaker.MakeFrom(begin + i % kMany);
      if (!broken) continue;
      // There is one text for each key, so when a setting gets several mistakes, the last one is
      // kept for the start with all.
      all[broken->key] = broken->text;
      // The mistake is copied into the callback, which may run after this round of the loop has
      // ended. What is captured by reference lives until Finish.
      he.pool.Add({{broken->key, broken->text}}, [&, broken](const PlayedGame& played) {
        EXPECT_THAT(FaultsOf(played, he.usual), testing::IsEmpty())
            << broken->key << ": " << broken->mistake;
      });
    }
  }
  he.pool.Finish();

  // From here on the settings are there at the start instead of coming while he plays. The changed
  // plan goes to a new pool. With so many mistakes at once the game is not compared with the usual
  // one; it just has to reach its end without a reported reason.
  he.plan.isLive = false;
  TrialPool starts(he.plan, 1);
  starts.Add(all, [](const PlayedGame& played) { EXPECT_EQ(played.end, ""); });
  starts.Finish();
}

// Range leaves out its upper end, so the parameters are 0 to 3, one for each part.
INSTANTIATE_TEST_SUITE_P(Parts, BrokenSettings, testing::Range(0, BrokenSettings::kParts));
