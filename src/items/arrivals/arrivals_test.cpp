/*
 * Tests how new generators arrive: quests put them into the reward box, and their first free
 * appearance on the board is presented. The first test follows both models through one game, the
 * second carries one save through three games.
 */
#include <gmock/gmock.h>

#include "board/reward_box/reward_inventory_model.h"
#include "items/arrivals/deliverable_source_model.h"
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
  // The same quest is reported again, and the basket must still be in the box only once.
  game.purse.quests.OnQuestRewarded.Raise(5);
  EXPECT_THAT(rewardBox.Items(), ElementsAre(Items::kBasket));
  rewardBox.Remove();
  game.Put({8, 0}, Items::kBasket);
  // Neither an item under a cobweb nor one in a bubble is free, so the hen is not presented yet.
  game.Put({8, 1}, 106002, kCobweb);
  game.PutBubble({8, 2}, Items::kHen);
  EXPECT_THAT(presented, ElementsAre(Items::kBasket));

  // Merging these two makes the hen. It is presented now, and as the player has had it, the quests
  // up to 10 bring no second one.
  game.Put({4, 3}, Items::kHen - 1);
  game.Put({4, 4}, Items::kHen - 1);
  game.Drop({4, 3}, {4, 4});
  game.purse.quests.CompleteUpTo(10);
  EXPECT_FALSE(rewardBox.HasItems());
  EXPECT_THAT(presented, ElementsAre(Items::kBasket, Items::kHen));
}

TEST(NewGenerators, ThatAnUpdateBringsForEarlierQuestsComeOnceToWhoeverNeverHadThem) {
  constexpr int kWithdrawn = 999002;
  BoardSave save;
  std::vector<int> given;
  // Each game takes over the save of the one before. The repeated 12 shows that a mere restart
  // delivers nothing again.
  for (const int quests : {12, 12, 13}) {
    TestItems game(std::move(save));
    game.Change<DeliverableSourceCatalogSettings>([](auto& groups) {
      // With 12 quests done and 13 active, the first two groups are due. The third needs both of
      // its quests, so the toolbox has to wait until 14 is active.
      groups.entries = {{{{.value = 3}}, {Items::kBasket, Items::kHen}},
                        {{{.value = 13}}, {Items::kBoat, kWithdrawn}},
                        {{{.value = 3}, {.value = 14}}, {Items::kToolbox}}};
    });
    game.purse.quests.completed = quests;
    game.Start();
    auto& rewardBox = game.Get<RewardInventoryModel>();
    // Queued in the first game only, while the catalog does not know the id.
    if (given.empty()) (void)rewardBox.QueueItem(0, kWithdrawn, true, RewardSource::Quests);
    while (rewardBox.HasItems()) {
      given.push_back(rewardBox.TryPeek()->id);
      rewardBox.ForceRemove();
    }
    // The catalog now learns the withdrawn id, with a copy of the boat's settings. Its group is
    // due, yet the box must stay empty, since one is already kept for later.
    BoardItemSettings again = *game.purse.catalog.provider.Find(Items::kBoat);
    again.id = kWithdrawn;
    game.purse.catalog.provider.SubscribeItemSettings(1, {again});
    game.purse.quests.OnQuestRewarded.Raise(quests);
    EXPECT_FALSE(rewardBox.HasItems());
    save = game.Close();
  }
  EXPECT_THAT(given, ElementsAre(Items::kBasket, Items::kHen, Items::kBoat, Items::kToolbox));
}
