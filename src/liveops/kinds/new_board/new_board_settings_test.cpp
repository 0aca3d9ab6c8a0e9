/*
 * Checks how the settings of a new-board event are read from JSON and what they answer afterwards.
 * Orders are turned into rewards through the injection settings, texts that must be refused are
 * fed in, and levels and times that the text leaves out are asked for.
 */
#include "liveops/kinds/new_board/new_board_settings.h"

#include <gmock/gmock.h>

#include <limits>

#include "base/error.h"
#include "base/json.h"
#include "orders/order_data.h"

using Settings = LiveOpsNewBoardParticipationSettings;

// The higher threshold is written first, so the expected results do not depend on a text that is
// sorted already.
static std::string Injection(const std::string& subType, const std::string& threshold = "Price") {
  return R"({"orderInjectionSettings": {"subType": ")" + subType +
         R"(", "thresholdSettings": {"type": ")" + threshold +
         R"(", "fallbackToDefault": true}, "rewardedFamilyId": 310, "orderCompleteSettings": [
             {"difficultyThreshold": 200, "itemLevel": 3, "amount": 4},
             {"difficultyThreshold": 50, "itemLevel": 1, "amount": 1}]}})";
}

TEST(NewBoardSettings, AddToAnOrderWhatItsThresholdSays) {
  const Settings items = FromJson<Settings>(Injection("ItemReward"));
  const Settings dusters = FromJson<Settings>(Injection("CurrencyReward", "Difficulty"));
  // Family 310 at level 3 is expected as item 310002, at level 1 as 310000. A worth of 10 lies
  // below both thresholds, and fallbackToDefault still yields the reward of the lower one.
  const struct {
    float worth;
    int itemId;
    int amount;
  } cases[] = {{10, 310000, 1}, {50, 310000, 1}, {199, 310000, 1}, {200, 310002, 4}};
  for (const auto& [worth, itemId, amount] : cases) {
    OrderData order;
    order.difficultyScore = worth;
    order.price = static_cast<int>(worth);
    const auto item = items.orderInjectionSettings->CreateRewardForOrder(order);
    const auto points = dusters.orderInjectionSettings->CreateRewardForOrder(order);
    EXPECT_EQ(item->itemReward->id, itemId) << worth;
    EXPECT_EQ(item->itemReward->amount, amount) << worth;
    EXPECT_EQ(points->genericLiveOpsReward->eventPointsReward->amount, amount) << worth;
  }
  OrderData unmakeable;
  // Not-a-number is neither above nor below a threshold, so this order has to end at the fallback.
  unmakeable.difficultyScore = std::numeric_limits<float>::quiet_NaN();
  const auto least = dusters.orderInjectionSettings->CreateRewardForOrder(unmakeable);
  EXPECT_EQ(least->genericLiveOpsReward->eventPointsReward->amount, 1);
}

TEST(NewBoardSettings, RefuseWhatNobodyCouldPlay) {
  for (const std::string& text :
       {Injection("itemReward"), Injection("Invalid"),
        std::string(R"({"orderInjectionSettings": {"thresholdSettings": {"type": "Price"}}})"),
        std::string(R"({"alternativeSourceSettings": {"levels": [{"level": 2, "amount": 1},
                                                                 {"level": 2, "amount": 1}]}})")}) {
    EXPECT_ANY_THROW(FromJson<Settings>(text)) << text;
  }
  // A subtype given as a number in text is accepted, unlike a name in the wrong case.
  EXPECT_NO_THROW(FromJson<Settings>(Injection("1")));
  EXPECT_THAT([] { FromJson<Settings>(Injection("itemReward")); },
              testing::ThrowsMessage<InvalidOperationError>("Invalid step type. Type: itemReward"));
}

TEST(NewBoardSettings, AnswerForLevelsAndTimesThatAreLeftOut) {
  const auto ladder = FromJson<LiveOpsNewBoardAlternativeSourceSettings>(
      R"({"levels": [{"level": 3, "itemId": 30, "amount": 1},
                     {"level": 1, "itemId": 10, "amount": 1}]})");
  EXPECT_EQ(ladder.EntryOf(1)->itemId, 10);
  // Level 2 has no entry and gets that of the next higher one, 3; level 9 lies beyond the last and
  // gets the last.
  EXPECT_EQ(ladder.EntryOf(2)->itemId, 30);
  EXPECT_EQ(ladder.EntryOf(9)->itemId, 30);
  EXPECT_EQ(LiveOpsNewBoardAlternativeSourceSettings().EntryOf(1), nullptr);

  const auto times = FromJson<LiveOpsNewBoardScrollingSettings>(R"({"scrollingDelay": 0.005})");
  // The tiny delay is expected to give way to 1, while 0.5 below is kept.
  EXPECT_EQ(times.scrollingDelay, 1);
  EXPECT_EQ(times.scrollingDuration, 2);
  EXPECT_EQ(FromJson<LiveOpsNewBoardScrollingSettings>(R"({"scrollingDelay": 0.5})").scrollingDelay,
            0.5f);
}
