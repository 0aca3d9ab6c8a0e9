/*
 * Checks how rewards are paid, from the choice of one part to the board, source and events that go
 * with it. Most cases run on a fresh TestPurse, whose wallets, energy and reward box are read
 * after the grant. The last one looks up the pictures for amounts of energy and experience
 * instead.
 */
#include <gmock/gmock.h>

#include "base/error.h"
#include "economy/rewards/amount_sprite_databases.h"
#include "economy/testing/test_purse.h"

using testing::ElementsAre;

namespace {

GenericRewardSettings CoinReward(int amount, MapId map = MapId::Map0) {
  return {.currencyReward = {{CurrencyType::Soft, amount, map}}};
}

}  // namespace

// The mixed reward pays its 5 coins into the wallet of Map1, while the item and the 10 energy are
// dropped. The empty reward beside it still raises its own event, hence "one" twice before "all".
TEST(Rewards, PayOnlyTheirFirstPartAndIntoTheirOwnMapsWallet) {
  TestPurse purse;
  GenericRewardSettings mixed = CoinReward(5, MapId::Map1);
  mixed.itemReward = {101000, 1};
  mixed.energyReward = {10};
  std::string told;
  Subscriptions events;
  events += purse.rewards.OnRewardGranted.Subscribe([&] { told += "one "; });
  events += purse.rewards.OnRewardsGranted.Subscribe([&] { told += "all"; });
  purse.rewards.GrantRewards({mixed, {}}, false, RewardType::Quest, RewardSource::Quests);

  EXPECT_EQ(purse.wallets.GetSoftCurrencyWallet(MapId::Map1).Current(), 5);
  EXPECT_EQ(purse.Coins().Current(), 0);
  EXPECT_EQ(purse.energy.CurrentEnergy(), 100);
  EXPECT_TRUE(purse.rewardBox.entries.empty());
  EXPECT_EQ(told, "one one all");
}

// The item comes first and its queue throws, so the 5 coins arrive only if GrantRewards goes on
// after a failure.
TEST(Rewards, AreNotLostWhenOneAmongThemIsBroken) {
  struct BrokenQueues : RecordedRewardQueues {
    bool QueueItem(int, int, bool, RewardSource) override { throw Error("the box is stuck"); }
  } box;
  TestPurse purse;
  // A manager of its own, since the purse's would not use the broken box. It shares the purse's
  // wallets, so the coins can be read there.
  RewardManagerModel rewards(purse.wallets, purse.level, purse.energy, box, purse.analytics);
  rewards.GrantRewards({{.itemReward = {{101000, 1}}}, CoinReward(5)}, false, RewardType::Quest,
                       RewardSource::Quests);
  EXPECT_EQ(purse.Coins().Current(), 5);
}

TEST(Rewards, SendItemsToTheBoardOfTheGrantThenOfTheRewardAndPacksToTheShownOne) {
  using Entry = RecordedRewardQueues::Entry;
  using enum RewardSource;
  TestPurse purse;
  const auto grant = [&](const GenericRewardSettings& reward, std::optional<int> board) {
    purse.rewards.GrantReward(reward, false, RewardType::Other, Quests, board);
  };
  // No board from either side: both pieces land on board 0.
  grant({.itemReward = {{1, 2}}}, {});
  // The reward's own board 5 is used, and the item's source replaces Quests.
  grant({.itemReward = {{2, 1, Encyclopedia}}, .boardId = 5}, {});
  grant({.itemReward = {{3, 1}}, .boardId = 5}, 6);
  // The pack is recorded with board 0 although the grant says 6, as QueueCardPack is given no
  // board.
  grant({.genericLiveOpsReward = {{.eventCardPackId = 4}}}, 6);
  // Live-ops settings without a pack leave no entry.
  grant({.genericLiveOpsReward = GenericLiveOpsRewardsSettings()}, 6);
  EXPECT_THAT(purse.rewardBox.entries,
              ElementsAre(Entry{0, 1, Quests}, Entry{0, 1, Quests}, Entry{5, 2, Encyclopedia},
                          Entry{6, 3, Quests}, Entry{0, 4, CardPacks}));
}

// Five coins are granted but four sources are heard: the last grant is silent, and OnEarn is not
// raised for it.
TEST(Rewards, CountAsOrdersOnlyWhenOrdersPayThem) {
  TestPurse purse;
  std::vector<CurrencyEarnSource> earnedAs;
  const Subscription earned = purse.Coins().OnEarn.Subscribe(
      [&](int, CurrencyEarnSource source, SourcePosition) { earnedAs.push_back(source); });
  for (const RewardSource source : {RewardSource::Orders, RewardSource::SpecialOrders,
                                    RewardSource::Tutorial, RewardSource::DailyRewards}) {
    purse.rewards.GrantReward(CoinReward(1), false, RewardType::Other, source);
  }
  purse.rewards.GrantReward(CoinReward(1), true, RewardType::Other, RewardSource::Orders);
  using enum CurrencyEarnSource;
  EXPECT_THAT(earnedAs, ElementsAre(Orders, Orders, Tutorial, Unknown));
}

// The three calls share one purse. The first takes 20 gems and leaves 30; the second asks for 31,
// more than there is, and takes none; in the third the coin reward wins, so the setback is not
// applied.
TEST(Rewards, ASetbackTakesAllOfItsCurrencyOrNothingAndLosesAgainstAReward) {
  TestPurse purse;
  const auto decide = [&](std::optional<GenericRewardSettings> reward, int gems) {
    const GenericSetbackSettings setback = {.currencySetback = {{CurrencyType::Hard, gems}}};
    purse.rewards.GrantOutcome({reward, setback}, false, RewardType::Choices,
                               RewardSource::Choices);
    return purse.Gems().Current();
  };
  EXPECT_EQ(decide({}, 20), 30);
  EXPECT_EQ(decide({}, 31), 30);
  EXPECT_EQ(decide(CoinReward(1), 20), 30);
}

TEST(Rewards, ExperienceIsShownAsTheLargestItemThatIsWorthNoMoreButEnergyIsNeverAnItem) {
  const Resources assets({"assets"});
  const auto energy = LoadDatabase<EnergySpriteDatabase>(assets);
  // The same picture for 1, 10 and 100: the amount makes no difference in these assets.
  EXPECT_EQ(energy.GetByEnergyReward({1}), "26a1");
  EXPECT_EQ(energy.GetByEnergyReward({10}), "26a1");
  EXPECT_EQ(energy.GetByEnergyReward({100}), "26a1");
  EXPECT_EQ(LoadDatabase<ExperienceSpriteDatabase>(assets).GetByExperienceReward({16}), "1f31f");
  const EnergySpriteDatabase small = {{{"small", 1, 5}}};
  // An amount that no entry covers throws instead of giving an empty name.
  EXPECT_THROW(small.GetByEnergyReward({7}), InvalidOperationError);
}
