/*
 * Checks rewards from two sides. First they go through JSON and must come back as the very same
 * text; then their icon, type, info and quantity are compared for each kind that can have a card.
 * The last test covers rewards that have none: empty ones, event rewards and anything with a store
 * part.
 */
#include "values/generic_reward_settings.h"

#include <gmock/gmock.h>

#include "base/error.h"
#include "base/json.h"

TEST(GenericRewardSettings, GoesThroughJsonUnchanged) {
  // The texts are compared as strings, so they hold no spaces and no members at their defaults.
  // Zeros inside optionals, such as "source":0 and "boardId":0, must survive, and so must an empty
  // "smartReward".
  const char* texts[] = {
      R"({"itemReward":{"itemId":5003,"amount":2}})",
      R"({"itemReward":{"itemId":5003,"amount":2,"source":0},"boardId":0})",
      R"({"currencyReward":{"currencyType":1,"currencyAmount":50}})",
      R"({"currencyReward":{"currencyAmount":50,"mapId":-1}})",
      R"({"energyReward":{"amount":20}})",
      R"({"experienceReward":{"amount":3}})",
      R"({"genericIAPReward":{"eventPremiumPassReward":{"eventType":1},"isEventFindingsReward":true}})",
      R"({"genericLiveOpsReward":{"eventPointsReward":{"amount":1},"eventCardPackId":4}})",
      R"({"genericLiveOpsReward":{"eventLevelUpgradeReward":{"amount":2},"smartReward":{}}})",
      R"({"genericLiveOpsReward":{"eventProgressionReward":{"amount":5}}})"};
  for (const char* text : texts) {
    EXPECT_EQ(ToJson(FromJson<GenericRewardSettings>(text)), text);
  }
  const auto read = FromJson<GenericRewardSettings>(texts[0]);
  EXPECT_EQ(read, GenericRewardSettings::CreateItemRewardSettings(5003, 2));
  // Same item and amount, but source and board are present with 0, which is not the same as
  // absent.
  EXPECT_NE(read, FromJson<GenericRewardSettings>(texts[1]));
}

TEST(GenericRewardSettings, SaysWhatItIs) {
  // Leaves the map at its default, as none of the expected values depends on it.
  const auto currency = [](CurrencyType type, int amount) {
    return GenericRewardSettings{.currencyReward = CurrencyRewardSettings{type, amount}};
  };
  using Type = GenericRewardType;
  // One row for each presentable kind. The Ad row pins down that a currency other than coins is
  // shown as gems.
  const struct {
    GenericRewardSettings reward;
    int id;
    Type type;
    const char* info;
    const char* quantity;
  } cases[] = {
      {GenericRewardSettings::CreateItemRewardSettings(5003, 2), 5003, Type::Item, "5003#2", "x2"},
      {currency(CurrencyType::Soft, 1500), 901000, Type::SC, "1500", "x1500"},
      {currency(CurrencyType::Hard, 10), 900000, Type::HC, "10", "x10"},
      {currency(CurrencyType::Ad, 1), 900000, Type::HC, "1", "x1"},
      {{.energyReward = EnergyRewardSettings{20}}, 902000, Type::Energy, "20", "x20"},
      {{.experienceReward = ExperienceRewardSettings{3}}, 903004, Type::Experience, "3", "x3"},
  };
  for (const auto& [reward, id, type, info, quantity] : cases) {
    EXPECT_EQ(reward.GetRewardId(), id);
    EXPECT_EQ(reward.GetRewardInfo(), std::pair(type, std::string(info)));
    EXPECT_EQ(reward.GetXQuantityString(), quantity);
    EXPECT_TRUE(reward.CanSetupItemProduct());
  }
  EXPECT_EQ(GenericRewardSettings::ToFormattedString(1500, "en-US"), "1,500");
  // The type outweighs the amount: 1000 coins are less than 1 gem.
  EXPECT_LT(*currency(CurrencyType::Soft, 1000).currencyReward,
            *currency(CurrencyType::Hard, 1).currencyReward);
}

TEST(GenericRewardSettings, WithoutAnItemToShowItHasNoCard) {
  GenericRewardSettings points;
  EXPECT_THROW(points.GetRewardInfo(), InvalidOperationError);
  // This form keeps the zero, while GetQuantityString turns it into an empty text.
  EXPECT_EQ(points.GetXQuantityString(), "x0");
  points.genericLiveOpsReward = {.eventPointsReward = EventPointsRewardSettings{7}};
  EXPECT_EQ(points.GetRewardQuantityOrDefault(), 7);
  EXPECT_FALSE(points.CanSetupItemProduct());
  // Replaces the whole event part, so the 7 points are gone and the quantity is 0 again.
  points.genericLiveOpsReward = {.eventCardPackId = 1};
  EXPECT_FALSE(points.CanSetupItemProduct());
  EXPECT_EQ(points.GetQuantityString(), "");

  auto pass = GenericRewardSettings::CreateItemRewardSettings(5003, 1);
  // An empty store part is enough to take the card away; its content is not looked at.
  pass.genericIAPReward.emplace();
  EXPECT_FALSE(pass.CanSetupItemProduct());
}
