#include <gmock/gmock.h>

#include <map>

#include "app/testing/books/books.h"
#include "app/testing/books/killer.h"
#include "app/testing/player/simulated_player.h"
#include "app/testing/test_game.h"
#include "economy/wallets/wallets.h"

namespace {

class NothingIsLost : public testing::Test {
 protected:
  NothingIsLost() { game.BeginAsStranger(); }

  ICurrencyWalletModel& Coins() {
    return game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet();
  }

  TestGame game;
  SimulatedPlayer player{game};
  const Books books{player};
};

TEST_F(NothingIsLost, InThreeDaysWithTenKills) {
  const Killer killer(player, 10, 3, 1);
  for (int day = 0; day < 3; ++day) player.PlayDay();
  EXPECT_EQ(killer.KillsLeft(), 0);
  EXPECT_THAT(books.Faults(), testing::IsEmpty());
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

// Whatever a touch changes must ask for a save itself: no later action comes to its help.
TEST_F(NothingIsLost, RightAfterAnyKindOfTouch) {
  std::map<const Habit*, int> kills;
  int framesToGo = -1;
  Subscriptions watching;
  watching += player.OnTouched.Subscribe([&](const Habit* habit) {
    if (kills[habit] < Rounds(2, 12)) framesToGo = 1 + 2 * kills[habit]++;
  });
  watching += player.OnFrame.Subscribe([&] {
    if (--framesToGo == 0) game.Kill();
  });
  for (int day = 0; day < Rounds(0, 20); ++day) player.PlayDay();
  player.PlaySitting();
  EXPECT_GE(kills.size(), 10);
  EXPECT_THAT(books.Faults(), testing::IsEmpty());
}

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

}  // namespace
