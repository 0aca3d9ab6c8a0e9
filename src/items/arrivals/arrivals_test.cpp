#include <gmock/gmock.h>

#include "board/reward_box/reward_inventory_model.h"
#include "items/arrivals/source_reward_model.h"
#include "items/testing/test_items.h"

using testing::ElementsAre;

TEST(NewGenerators, ComeWithTheirQuestUnlessHeHasOneAndArePresentedOnce) {
  TestItems game;
  game.Start();
  auto& rewardBox = game.Get<RewardInventoryModel>();
  std::vector<int> presented;
  const Subscription watch = game.Get<SourceRewardModel>().OnNewSourceRewarded.Subscribe(
      [&](const SourceRewardSettings& source) { presented.push_back(source.sourceId); });

  game.purse.quests.CompleteUpTo(4);
  EXPECT_FALSE(rewardBox.HasItems());
  game.purse.quests.CompleteUpTo(5);
  game.purse.quests.OnQuestRewarded.Raise(5);
  EXPECT_THAT(rewardBox.Items(), ElementsAre(Items::kBasket));
  rewardBox.Remove();
  game.Put({8, 0}, Items::kBasket);
  game.Put({8, 1}, 106002, kCobweb);
  game.PutBubble({8, 2}, Items::kHen);
  EXPECT_THAT(presented, ElementsAre(Items::kBasket));

  game.Put({4, 3}, Items::kHen - 1);
  game.Put({4, 4}, Items::kHen - 1);
  game.Drop({4, 3}, {4, 4});
  game.purse.quests.CompleteUpTo(10);
  EXPECT_FALSE(rewardBox.HasItems());
  EXPECT_THAT(presented, ElementsAre(Items::kBasket, Items::kHen));
}
