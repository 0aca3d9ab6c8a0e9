/*
 * Lets a simulated player play while the game is killed, the disk fills up or a second device
 * takes over, and checks that his belongings survive. Books are kept on the player from outside,
 * and their Faults name what no deed explains. The tests subscribe to the player's touches, starts
 * and frames to place the trouble at an exact moment. The last test does without player and books
 * and compares two snapshots of Belongings instead.
 */
#include <gmock/gmock.h>

#include <map>

#include "app/testing/books/books.h"
#include "app/testing/books/hardships.h"
#include "app/testing/books/killer.h"
#include "app/testing/live_event_moves.h"
#include "app/testing/player/simulated_player.h"
#include "app/testing/test_game.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/wallets/wallets.h"

namespace {

class NothingIsLost : public testing::Test {
 protected:
  NothingIsLost() { game.BeginAsStranger(); }

  // Looked up anew at each call, so that no reference is kept across a restart.
  ICurrencyWalletModel& Coins() {
    return game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet();
  }

  // The order matters: the player is built from the game, and the books from the player.
  TestGame game;
  SimulatedPlayer player{game};
  const Books books{player};
};

TEST_F(NothingIsLost, InThreeDaysWithTenKills) {
  const Killer killer(player, 10, 3, 1);
  for (int day = 0; day < 3; ++day) player.PlayDay();
  // Had the kills not all happened, the empty list of faults would prove little.
  EXPECT_EQ(killer.KillsLeft(), 0);
  EXPECT_THAT(books.Faults(), testing::IsEmpty());
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

// His game goes on from the one device to the other and back, whatever the disk and the network do.
TEST(NothingIsLostOnTwoDevices, WithKillsOutagesAndFullDisks) {
  const TemporaryFolder backend;
  // Both devices' books share this one shelf, so that a game begun on the one can be followed on
  // the other.
  const auto shelf = std::make_shared<BookShelf>();
  // Members are built in the order they are declared, so the books find a finished player. The
  // backend folder is declared outside and outlives both devices.
  struct Device {
    explicit Device(int number, const TemporaryFolder& backend, std::shared_ptr<BookShelf> shelf)
        : game(number), books(player, std::move(shelf)) {
      game.BeginAsStranger();
      game.backendFolder = backend.Path("backend");
    }
    TestGame game;
    SimulatedPlayer player{game};
    const Books books;
    const Hardships hardships{player, 1};
    const Killer killer{player, 5, 1, 1};
  };
  Device phone(1, backend, shelf);
  Device tablet(2, backend, shelf);
  phone.player.PlaySitting();
  // With the sitting before it this makes phone, tablet, phone, so the game has to travel both
  // ways.
  for (Device* device : {&tablet, &phone}) {
    device->game.clock.Advance(TimeSpan::FromHours(5));
    device->player.PlaySitting();
  }
  for (const Device* device : {&phone, &tablet}) {
    EXPECT_THAT(device->books.Faults(), testing::IsEmpty());
    // The hardships cause errors of their own; any other kind still fails.
    EXPECT_THAT(device->game.Errors(), testing::Each(testing::Truly(Hardships::IsToBeExpected)));
  }
  // Without a takeover the devices would have played two separate games, and nothing would be
  // tested.
  EXPECT_GT(phone.books.GamesTakenOver() + tablet.books.GamesTakenOver(), 0);
}

// What was written last still counts, and the game tells him so.
TEST_F(NothingIsLost, ButWhatAFullDiskRefused) {
  int coins = 0;
  const Subscription trouble = player.OnTouched.Subscribe([&](auto) {
    const int step = player.Steps();
    if (step == 40 || step == 160) {
      // The save has to be done before the disk is filled: coins must be what the disk holds, as
      // the next start is measured by it.
      step == 40 ? game.journey.Wait(6) : game.SaveNow();  // at rest it saves without a word
      game.fullDisk.Fill();
      coins = Coins().Current();
    }
    if (step == 120 || step == 150 || step == 200) game.Kill();
  });
  const Subscription start = player.OnStarted.Subscribe([&] {
    if (game.fullDisk.IsFull()) EXPECT_EQ(Coins().Current(), coins);
  });
  // The test makes this first start itself, so it also has to announce it.
  game.Start();
  player.OnStarted.Raise();
  ASSERT_TRUE(player.PlayUntil([&] { return player.Steps() == 125; }, 600));
  // Filled at step 40 and killed at 120, the game falls back once. With room again, the kill at
  // 150 costs nothing. Filled at 160 and killed at 200, it falls back a second time.
  EXPECT_EQ(books.TimesSetBack(), 1);
  game.fullDisk.MakeRoom();
  ASSERT_TRUE(player.PlayUntil([&] { return player.Steps() == 155; }, 600));
  EXPECT_EQ(books.TimesSetBack(), 1);
  ASSERT_TRUE(player.PlayUntil([&] { return player.Steps() == 205; }, 600));
  EXPECT_EQ(books.TimesSetBack(), 2);
  EXPECT_THAT(books.Faults(), testing::IsEmpty());
}

// Each begins with the same save, and what it has changed is gone again.
TEST_F(NothingIsLost, InManyStartsWithAFullDisk) {
  const Subscription trouble = player.OnTouched.Subscribe([&](auto) {
    if (player.Steps() == 40) game.fullDisk.Fill();
    // Every touch from here on ends in a kill, so the same save is loaded again and again until
    // step 150.
    if (player.Steps() >= 120) game.Kill();
  });
  game.Start();
  player.OnStarted.Raise();
  ASSERT_TRUE(player.PlayUntil([&] { return player.Steps() == 150; }, 600));
  EXPECT_GE(books.TimesSetBack(), 1);
  EXPECT_THAT(books.Faults(), testing::IsEmpty());
}

// Whatever a touch changes must ask for a save itself: no later action comes to its help.
TEST_F(NothingIsLost, RightAfterAnyKindOfTouch) {
  std::map<const Habit*, int> kills;
  int framesToGo = -1;
  Subscriptions watching;
  watching += player.OnTouched.Subscribe([&](const Habit* habit) {
    // The first touch of a habit is followed by a kill after 1 frame, the next after 3, then 5, as
    // long as Rounds allows. The lookup also enters the habit in the map, which is counted at the
    // end.
    if (kills[habit] < Rounds(2, 12)) framesToGo = 1 + 2 * kills[habit]++;
  });
  watching += player.OnFrame.Subscribe([&] {
    // Starting from -1 the count only sinks and does not meet 0 until a touch sets it anew.
    if (--framesToGo == 0) game.Kill();
  });
  for (int day = 0; day < Rounds(0, 20); ++day) player.PlayDay();
  player.PlaySitting();
  EXPECT_GE(kills.size(), 10);
  EXPECT_THAT(books.Faults(), testing::IsEmpty());
}

// Tests the books themselves: coins from nowhere and an exchanged save must both be found, and
// nothing else.
TEST_F(NothingIsLost, UnnoticedByTheBooks) {
  using testing::HasSubstr;
  std::string oldSave;
  const Subscription mischief = player.OnTouched.Subscribe([&](auto) {
    if (player.Steps() == 20) oldSave = game.SaveOnDisk();
    if (player.Steps() == 30) Coins().Earn(3, CurrencyEarnSource::Hack);
    if (player.Steps() != 40) return;
    game.Kill();
    game.folder.Write("data/GameSaves/ActiveSave.json", oldSave);
    std::filesystem::remove(game.folder.Path("data/GameSaves/ActiveSave.json.changes"));
  });
  game.Start();
  player.OnStarted.Raise();
  ASSERT_TRUE(player.PlayUntil([&] { return player.Steps() == 40; }, 300));
  EXPECT_THAT(books.Faults(), testing::ElementsAre(HasSubstr("+3 coins that no deed explains"),
                                                   HasSubstr("after a restart")));
}

// Its pictures are his for as long as it is there. At the next start after its last day it still
// waits for its farewell, and holds nothing any more.
TEST(NothingIsLostOfAnAlbum, ThatHasEndedWhileTheGameWasClosed) {
  TestGame game;
  OpenToEverybody(game, 1900);
  game.Start();
  auto& rewardBox = game.Get<RewardInventoryModel>();
  rewardBox.QueueCardPack(3);
  ASSERT_TRUE(rewardBox.ForceRemove());
  game.SaveNow();
  const Belongings before = Belongings::Of(game);
  const int album = game.Get<LiveOpsManagerModel>().RunningLiveOps().front()->Uid();
  ASSERT_EQ(before.eventPoints.at(album), 4);
  // First a plain restart that may change nothing, then one after the album's last day.
  for (const int days : {0, 13}) {
    game.Kill();
    game.clock.Advance(TimeSpan::FromDays(days));
    game.Start();
    EXPECT_THAT(Belongings::Of(game).DifferencesFrom(before), testing::IsEmpty()) << days;
  }
  // The points are gone, yet the comparison above found no difference: the end of an album does
  // not count as a loss.
  EXPECT_FALSE(Belongings::Of(game).eventPoints.contains(album));
}

}  // namespace
