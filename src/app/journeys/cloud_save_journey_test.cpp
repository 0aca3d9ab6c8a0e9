/*
 * Plays one player's game on a phone and a tablet that share a backend folder, and checks which
 * game, coins, gems and gifts each device ends up with. A typical test earns something on one
 * device, closes it, which sends what is still unsent, and then starts the other. There the newer
 * game is either taken over unasked or the question comes up and is answered with one of two
 * parcels. Each device has its own clock, which the tests move on by hand before they earn or
 * start again. Where nothing may be sent, the write times of the copies in the backend are
 * compared before and after.
 */
#include <gmock/gmock.h>

#include "app/testing/buying_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/shop_moves.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "base/files.h"
#include "board/cells/board_entry_model.h"
#include "board/cells/board_item_model.h"
#include "board/changes/board_entry_indexer.h"
#include "economy/energy/energy.h"
#include "economy/rewards/reward_manager.h"
#include "economy/wallets/wallets.h"
#include "features/cloud_save/cloud_save_model.h"
#include "items/generators/source_item_model.h"
#include "online/cloud/sent_saves.h"
#include "online/firebase_auth_handler.h"
#include "options/game_settings_model.h"
#include "platform/services/backend_app.h"
#include "shop/bundles/daily_bundle_manager_model.h"
#include "shop/purchases/user_iap_data.h"
#include "toolkit/clocks.h"
#include "toolkit/compression.h"

using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// The value of "rewards" is itself JSON packed into a string, hence the escaped quotes. The amount
// of 7 is what the gift tests expect on top of the gems.
constexpr const char* kSevenGems = R"({"rewards": "[{\"currencyReward\": )"
                                   R"({\"currencyType\": 1, \"currencyAmount\": 7}}]"})";

// A player with two devices. Each has a folder of its own, and both know the same backend.
class CloudSaveJourney : public testing::Test {
 protected:
  CloudSaveJourney() { phone.backendFolder = tablet.backendFolder = backend.Path("backend"); }
  // Runs after each test, also after one that a failed ASSERT has cut short, and so checks the
  // errors of both devices without a line in the tests. A test that provokes errors sets
  // forgivesErrors.
  ~CloudSaveJourney() override {
    if (forgivesErrors) return;
    EXPECT_THAT(phone.Errors(), IsEmpty());
    EXPECT_THAT(tablet.Errors(), IsEmpty());
  }

  static void Start(TestGame& game) {
    game.Start();
    StoryMoves(game).SkipActs();
    game.journey.Wait(2.5);
  }
  static void Earn(TestGame& game, int coins) {
    // The coins are put straight into the wallet and no finger touches the screen, so the model
    // has to be told that somebody plays.
    game.Get<CloudSaveModel>().NotePlay();
    game.Get<IWalletsProvider>()
        .GetSoftCurrencyWallet(MapId::Map0)
        .Earn(coins, CurrencyEarnSource::Hack);
    game.SaveNow();
    game.journey.Wait(1);
  }
  static int Coins(TestGame& game) {
    return game.Get<IWalletsProvider>().GetSoftCurrencyWallet(MapId::Map0).Current();
  }
  static bool WaitForQuestion(TestGame& game) {
    const bool isAsked = game.WaitUntil([&] { return game.journey.IsShown("cloudSaveInfo"); }, 20);
    game.journey.Wait(0.6);
    return isAsked;
  }
  // Does not wait for a reload. Whoever takes the cloud's game has to call WaitForReload next,
  // before asking the new game for anything.
  static void Answer(TestGame& game, const std::string& parcel) {
    game.journey.Press(parcel + "/button");
    game.journey.Wait(0.6);
    game.journey.Press("confirmButton");
  }

  // So much that it is sent to the cloud.
  void PlayOnThePhone() {
    Start(phone);
    phone.clock.Advance(TimeSpan::FromMinutes(6));
    Earn(phone, 300);
  }
  void GoOnWithItOnTheTablet() {
    // The helper Start would go on to skip the story's acts, but here the question comes up during
    // the start and has to be answered first.
    tablet.journey.Start();
    ASSERT_TRUE(WaitForQuestion(tablet));
    Answer(tablet, "cloudSaveInfo");
    ASSERT_TRUE(tablet.WaitForReload());
  }
  void PlayOnTheTabletAndFindItOnThePhone() {
    tablet.clock.Advance(TimeSpan::FromMinutes(6));
    Earn(tablet, 50);
    // Read before the tablet closes, as this is the number by which the phone's game is recognised
    // below.
    const int coins = Coins(tablet);
    tablet.Close();

    phone.clock.Advance(TimeSpan::FromMinutes(40));
    phone.journey.Start();
    // IsPlaying stands first, so that the wallet is not asked for while the game is still
    // starting.
    EXPECT_TRUE(phone.WaitUntil([&] { return phone.IsPlaying() && Coins(phone) == coins; }, 20));
    EXPECT_FALSE(phone.journey.IsShown("cloudSaveInfo"));
  }

  // Two equal lists mean that no copy was written, added or removed in between. Other files in the
  // backend do not count.
  std::vector<std::filesystem::file_time_type> Copies() const {  // when they were written
    std::vector<std::filesystem::file_time_type> times;
    for (const auto& file :
         std::filesystem::recursive_directory_iterator(backend.Path("backend"))) {
      if (file.path().extension() == ".gzip") times.push_back(file.last_write_time());
    }
    return times;
  }

  bool forgivesErrors = false;
  // Declared before both games, so it is made before them and outlives them.
  const TemporaryFolder backend;
  TestGame phone{1};
  TestGame tablet{2};
};

}  // namespace

TEST_F(CloudSaveJourney, ANewDeviceTakesTheGameOverAndBothPlayOn) {
  Start(phone);
  const int atFirst = Coins(phone);
  phone.clock.Advance(TimeSpan::FromMinutes(6));  // since the first copy
  Earn(phone, 280);
  // These 20 coins come soon after the 280 and may still be unsent when the phone closes. If Close
  // did not wait for them, the tablet would find 280 more than at first instead of 300.
  phone.clock.Advance(TimeSpan::FromMinutes(2));
  Earn(phone, 20);
  phone.backend->delay = 1;
  phone.Close();  // waits until that is sent, too

  tablet.playsOpening = true;
  tablet.journey.Start();
  ASSERT_TRUE(WaitForQuestion(tablet));
  tablet.Shot("cloud-question");
  HudMoves(tablet).Escape();  // there is no way past it
  const double time = tablet.Engine().scope.Get<FrameClock>().Time();
  tablet.journey.Wait(2);
  // Exactly the same time after a wait shows that the game stands still behind the question.
  EXPECT_EQ(tablet.Engine().scope.Get<FrameClock>().Time(), time);
  ASSERT_TRUE(tablet.journey.IsShown("cloudSaveInfo"));

  tablet.journey.Press("localSaveInfo/button");
  tablet.Film("cloud-asks", 8, 3);
  tablet.journey.Wait(0.5);
  tablet.Shot("cloud-replace-cloud");
  // Cancelling leads back to the question with both parcels still to be had, so the other one can
  // be pressed next.
  tablet.journey.Press("cancelButton");
  tablet.journey.Wait(0.5);
  tablet.Shot("cloud-taken-back");
  tablet.journey.Press("cloudSaveInfo/button");
  tablet.journey.Wait(0.5);
  tablet.Shot("cloud-replace-local");
  tablet.journey.Press("confirmButton");
  tablet.Film("cloud-reload", 10, 6);
  tablet.journey.Wait(2);
  // The film has run on through the reload, so the test waits for the game to play and not for the
  // reload itself.
  ASSERT_TRUE(tablet.WaitUntil([&] { return tablet.IsPlaying(); }));
  StoryMoves(tablet).SkipActs();
  tablet.journey.Wait(3);
  EXPECT_EQ(Coins(tablet), atFirst + 300);
  EXPECT_FALSE(tablet.journey.IsShown("cloudSaveInfo"));

  // Both are played, and he keeps the tablet's game.
  Start(phone);
  // The phone now has 307 more than at first and the tablet soon 350, so neither game contains the
  // other and the tablet has to ask.
  Earn(phone, 7);
  tablet.clock.Advance(TimeSpan::FromMinutes(6));
  Earn(tablet, 50);
  ASSERT_TRUE(WaitForQuestion(tablet));
  tablet.Shot("cloud-both-played");
  Answer(tablet, "localSaveInfo");
  tablet.journey.Wait(2);
  // 300 taken over and 50 earned here. The phone's 7 are not added, as one game goes on whole and
  // the two are not mixed.
  EXPECT_EQ(Coins(tablet), atFirst + 350);
  tablet.Close();
  Start(tablet);
  tablet.clock.Advance(TimeSpan::FromMinutes(10));
  Earn(tablet, 1);
  // The choice is settled for good: neither the restart nor more play on the tablet asks about the
  // phone's game again.
  EXPECT_FALSE(tablet.journey.IsShown("cloudSaveInfo"));

  // Now the phone is the one that comes second.
  phone.clock.Advance(TimeSpan::FromMinutes(20));
  Earn(phone, 1);
  ASSERT_TRUE(WaitForQuestion(phone));
  Answer(phone, "cloudSaveInfo");
  ASSERT_TRUE(phone.WaitForReload());
  // The tablet's 300 + 50 + 1. What the phone earned by itself, 7 and 1, is gone with the game
  // that was given up.
  EXPECT_EQ(Coins(phone), atFirst + 351);
}

// He comes home, and the phone has the game that he has played on the tablet.
TEST_F(CloudSaveJourney, APhoneThatNobodyHasTouchedFollowsTheTabletUnasked) {
  PlayOnThePhone();
  // Nothing is earned on the phone after its last copy, so it has nothing to lose and may follow
  // without a question.
  phone.Close();
  GoOnWithItOnTheTablet();
  PlayOnTheTabletAndFindItOnThePhone();
}

// The finger that pressed "Save now" leaves after the copy, and he may close the window, too.
TEST_F(CloudSaveJourney, APhoneClosedRightAfterSaveNowFollowsTheTabletUnasked) {
  PlayOnThePhone();
  phone.Close();
  GoOnWithItOnTheTablet();
  tablet.Close();

  for (const bool closesWindow : {false, true}) {
    SCOPED_TRACE(closesWindow);
    Start(phone);
    phone.journey.Press("SettingsButtonUIView/button");
    phone.journey.Wait(0.6);
    phone.journey.Press("saveButton");
    phone.journey.Wait(2);
    if (closesWindow) phone.journey.Press("SettingsUIView/closeButton");
    // In both passes the last touch comes after the copy was made. It must not count as play that
    // the cloud does not know, or the phone would ask later.
    phone.journey.Wait(1);
    phone.Close();

    tablet.clock.Advance(TimeSpan::FromMinutes(20));
    Start(tablet);
    PlayOnTheTabletAndFindItOnThePhone();
    // The helper leaves the phone running, and the next pass starts it anew.
    phone.Close();
  }
}

// Meanwhile his energy and his generators refill, and he runs in a race.
TEST_F(CloudSaveJourney, ALookIntoSomeWindowsIsNotSent) {
  // Written before the first start, so that the phone begins in the middle of a game with shop,
  // generators and events.
  phone.folder.Write("data/GameSaves/ActiveSave.json",
                     *ReadFile("src/app/testing/broken_settings/third_week.json"));
  forgivesErrors = true;  // its events are in no calendar
  phone.clock.Advance(TimeSpan::FromHours(14 * 24 + 8));
  ShopMoves shop{phone};
  Start(phone);
  // Energy and generators are emptied so that something really refills during the look into the
  // windows. With full ones the test would prove less.
  EXPECT_TRUE(phone.Get<IEnergyModel>().Consume(60));
  for (const BoardEntryModel* cell : phone.Get<BoardEntryIndexer>().ManualSourceEntries()) {
    BaseSourceItemModel& generator = *SourceOf(*cell->Item());
    generator.EmptyCharges();
    generator.ResetRechargeTimer();
  }
  phone.clock.Advance(TimeSpan::FromMinutes(6));
  Earn(phone, 300);
  phone.Close();
  // Taken after the close, which still sends the 300 coins. From here on nothing is earned or
  // bought.
  const auto before = Copies();
  phone.clock.Advance(TimeSpan::FromMinutes(20));
  Start(phone);
  shop.Open();
  phone.journey.Wait(250);
  shop.Close();
  // The settings are opened and closed again without pressing the save button, which would send a
  // copy.
  phone.journey.Press("SettingsButtonUIView/button");
  phone.journey.Wait(0.6);
  phone.journey.Press("SettingsUIView/closeButton");
  phone.journey.Wait(1);
  phone.Close();
  EXPECT_EQ(Copies(), before);
}

// That brings new orders and prices by itself, before he is signed in.
TEST_F(CloudSaveJourney, AStartOnTheNextDayIsNotSent) {
  PlayOnThePhone();
  phone.clock.Advance(TimeSpan::FromMinutes(2));
  Earn(phone, 20);
  phone.Close();  // which sends it
  const auto before = Copies();
  phone.clock.Advance(TimeSpan::FromDays(1));
  phone.journey.Start();
  // The backend comes into being during the start. The delay has to be set as soon as it is there,
  // so that the new day's changes are made before its answers arrive.
  ASSERT_TRUE(phone.WaitUntil([this] { return phone.backend; }));
  phone.backend->delay = 1;
  ASSERT_TRUE(phone.WaitUntil([this] { return phone.IsPlaying(); }));
  phone.journey.Wait(5);
  // A touch alone, with nothing earned, must not turn the new day's own changes into something
  // worth sending.
  phone.Get<CloudSaveModel>().NotePlay();  // a touch
  phone.Close();
  EXPECT_EQ(Copies(), before);
}

// He buys in the first minute after a copy, and closes the game.
TEST_F(CloudSaveJourney, WhatIsBoughtIsOnHisOtherDeviceAtOnce) {
  BuyingMoves onPhone{phone}, onTablet{tablet};
  PlayOnThePhone();
  phone.Close();
  GoOnWithItOnTheTablet();
  tablet.Close();
  phone.clock.Advance(TimeSpan::FromMinutes(20));
  Start(phone);
  // This coin makes a fresh copy, 20 minutes after the last play. The purchase follows ten seconds
  // later and must not wait its turn behind it.
  Earn(phone, 1);
  const int gems = onPhone.Gems();
  phone.clock.Advance(TimeSpan::FromSeconds(10));
  onPhone.Buy("hardcurrency.jar", StoreAnswer::Buy());
  phone.journey.Wait(1);
  EXPECT_EQ(onPhone.Gems(), gems + 220);
  phone.Close();

  tablet.clock.Advance(TimeSpan::FromMinutes(30));
  // The tablet was left untouched since it took the game over, so it follows unasked and the
  // helper Start is enough.
  Start(tablet);
  EXPECT_EQ(onTablet.Gems(), gems + 220);
}

// Each device sells something to a game that the other one has left behind.
TEST_F(CloudSaveJourney, WhatHeHasPaidForIsHisOnceInWhicheverGameGoesOn) {
  BuyingMoves onPhone{phone}, onTablet{tablet};
  PlayOnThePhone();
  // The phone stays open with the game the tablet has just taken over. Once the tablet earns its
  // 50 coins, the phone's game is the one left behind.
  GoOnWithItOnTheTablet();
  StoryMoves(tablet).SkipActs();
  tablet.clock.Advance(TimeSpan::FromMinutes(6));
  Earn(tablet, 50);
  const int gems = onTablet.Gems();

  phone.clock.Advance(TimeSpan::FromMinutes(10));
  onPhone.Buy("hardcurrency.jar", StoreAnswer::Buy());
  ASSERT_TRUE(WaitForQuestion(phone));
  Answer(phone, "cloudSaveInfo");
  ASSERT_TRUE(phone.WaitForReload());
  phone.journey.Wait(1);
  // The jar was bought in the game that has just been given up. Its 220 gems come as one card in
  // the game taken from the cloud, on top of the tablet's gems.
  EXPECT_EQ(onPhone.TakeCards(), 1);
  EXPECT_EQ(onPhone.Gems(), gems + 220);

  tablet.clock.Advance(TimeSpan::FromMinutes(20));
  onTablet.Buy("hardcurrency.pocketful", StoreAnswer::Buy());
  ASSERT_TRUE(WaitForQuestion(tablet));
  // This time the local game stays, and the phone's jar has to be added to it: 80 from here and
  // 220 from there, 300 in all.
  Answer(tablet, "localSaveInfo");
  tablet.journey.Wait(1);
  onTablet.TakeCards();
  EXPECT_EQ(onTablet.Gems(), gems + 220 + 80);  // both, and without a restart

  phone.clock.Advance(TimeSpan::FromMinutes(30));
  Earn(phone, 1);
  ASSERT_TRUE(WaitForQuestion(phone));
  Answer(phone, "cloudSaveInfo");
  ASSERT_TRUE(phone.WaitForReload());
  phone.journey.Wait(1);
  // No card, as the tablet's game already holds both purchases. Paying the phone's own jar out
  // once more would give 520 instead of 300.
  EXPECT_EQ(onPhone.TakeCards(), 0);
  EXPECT_EQ(onPhone.Gems(), gems + 220 + 80);
}

// The store approves it only after the phone was closed, and pays it into the older game.
TEST_F(CloudSaveJourney, WhatIsApprovedLateIsHisOnceInTheNewerGame) {
  BuyingMoves onPhone{phone}, onTablet{tablet};
  Start(phone);
  phone.clock.Advance(TimeSpan::FromMinutes(6));
  // With this answer the purchase is still open when the phone closes, and it is settled at the
  // phone's next start.
  onPhone.Buy("hardcurrency.jar", StoreAnswer::Named("BuyLater"));
  phone.journey.Wait(1);
  Earn(phone, 300);
  phone.Close();
  GoOnWithItOnTheTablet();
  tablet.clock.Advance(TimeSpan::FromMinutes(6));
  Earn(tablet, 50);
  // Coins and gems of the tablet's game are what the phone must have later, and the gems with the
  // jar's 220 on top.
  const int coins = Coins(tablet);
  const int gems = onTablet.Gems();
  tablet.Close();

  phone.clock.Advance(TimeSpan::FromMinutes(10));
  phone.journey.Start();
  ASSERT_TRUE(WaitForQuestion(phone));
  Answer(phone, "cloudSaveInfo");
  ASSERT_TRUE(phone.WaitForReload());
  phone.journey.Wait(1);
  EXPECT_EQ(onPhone.TakeCards(), 1);
  EXPECT_EQ(Coins(phone), coins);
  EXPECT_EQ(onPhone.Gems(), gems + 220);
  // An entry left over here could be paid again at the next start, which the restart below checks
  // as well.
  EXPECT_TRUE(phone.Get<UserIAPData>().pendingPurchases.empty());
  phone.Close();
  Start(phone);
  EXPECT_EQ(onPhone.Gems(), gems + 220);
  phone.clock.Advance(TimeSpan::FromMinutes(6));
  Earn(phone, 1);
  phone.Close();

  tablet.clock.Advance(TimeSpan::FromMinutes(20));
  tablet.journey.Start();
  EXPECT_TRUE(tablet.WaitUntil([&] { return tablet.IsPlaying() && Coins(tablet) == coins + 1; }));
  EXPECT_EQ(onTablet.Gems(), gems + 220);
}

TEST_F(CloudSaveJourney, ANewGameGetsAllThatHeHasEverBoughtInOneParcel) {
  BuyingMoves onPhone{phone}, onTablet{tablet};
  Start(phone);
  // The answer holds for all three purchases, as Buy is called without one below.
  onPhone.Store().SetAnswer(StoreAnswer::Buy());
  for (const char* product : {"hardcurrency.jar", "bundle.lunch", "bundle.lunch"}) {
    onPhone.Buy(product);
    onPhone.TakeCards();
  }
  phone.clock.Advance(TimeSpan::FromMinutes(6));
  Earn(phone, 300);
  phone.Close();

  tablet.clock.Advance(TimeSpan::FromDays(1));
  tablet.journey.Start();
  ASSERT_TRUE(WaitForQuestion(tablet));
  // Read while the question is still open, so these are the gems of the tablet's own new game
  // before anything is made good.
  const int gems = onTablet.Gems();
  Answer(tablet, "localSaveInfo");
  tablet.journey.Wait(2);
  tablet.Shot("cloud-purchases");
  EXPECT_EQ(onTablet.TakeCards(), 1);
  // 220 for the jar and 60 for each of the two lunches make 340, handed over in one card and not
  // in three.
  EXPECT_EQ(onTablet.Gems(), gems + 220 + 2 * 60);
  const auto& bundles = tablet.Get<DailyBundleManagerModel>();
  const int lunch = bundles.DailyBundles()[0].settings.bundleId;
  // The lunches made good above do not use up the tablet's own offers, so it starts with 2. Each
  // purchase takes one, and buying at 0 leaves it at 0.
  for (const int left : {2, 1, 0, 0}) {
    EXPECT_EQ(bundles.GetAvailableAmount(lunch), left);
    onTablet.Buy("bundle.lunch", StoreAnswer::Buy());
    onTablet.TakeCards();
  }
}

TEST_F(CloudSaveJourney, ARewardThatComesAfterTheLastTouchGoesAlong) {
  PlayOnThePhone();
  // The coins have to be sent first, so that the reward is the one piece of news left when the
  // phone closes. No touch is noted after it.
  ASSERT_TRUE(phone.WaitUntil([&] { return !phone.Get<SentSaves>().HasNews(); }));
  phone.clock.Advance(TimeSpan::FromMinutes(2));
  phone.Get<IRewardManagerModel>().GrantReward({.currencyReward = {{CurrencyType::Soft, 70}}}, true,
                                               RewardType::Quest, RewardSource::Quests);
  const int coins = Coins(phone);
  phone.Close();
  GoOnWithItOnTheTablet();
  EXPECT_EQ(Coins(tablet), coins);
}

// He comes back for a moment, and the game still looks for a newer one when he closes it.
TEST_F(CloudSaveJourney, WhatHeEarnsDuringALookGoesAlongWhenHeCloses) {
  PlayOnThePhone();
  phone.journey.Wait(5);
  phone.journey.GetShell().SetPaused(true);
  phone.journey.Frames(5);
  phone.clock.Advance(TimeSpan::FromMinutes(2));
  // The return from the pause starts a new look into the cloud. A delay of 1.5 outlasts the wait
  // of 1 in Earn, so the look is still under way when the phone closes.
  phone.backend->delay = 1.5;
  phone.journey.GetShell().SetPaused(false);
  phone.journey.Frames(5);
  Earn(phone, 77);
  const int coins = Coins(phone);
  phone.Close();
  GoOnWithItOnTheTablet();
  EXPECT_EQ(Coins(tablet), coins);
}

TEST_F(CloudSaveJourney, AGiftWaitsUntilItIsClearWhichGameGoesOn) {
  PlayOnThePhone();
  const int gems = BuyingMoves{phone}.Gems();
  // The gift lies under the phone's account, so the path has to be put together while the phone
  // still runs.
  const std::string gift =
      "documents/remoteReward/" + phone.Get<IFirebaseAuth>().FirebaseId() + ".json";
  phone.Close();
  tablet.journey.Start();
  ASSERT_TRUE(WaitForQuestion(tablet));
  tablet.backend->Write(gift, kSevenGems);
  // The question stays unanswered at this first start, which serves to make the tablet know the
  // account. At the second one, the gift and the question meet.
  tablet.Close();
  tablet.journey.Start();  // now it knows at once who plays
  ASSERT_TRUE(WaitForQuestion(tablet));
  Answer(tablet, "cloudSaveInfo");
  ASSERT_TRUE(tablet.WaitForReload());
  tablet.journey.Wait(1);
  EXPECT_EQ(BuyingMoves{tablet}.TakeCards(), 1);
  EXPECT_EQ(BuyingMoves{tablet}.Gems(), gems + 7);
  tablet.clock.Advance(TimeSpan::FromMinutes(20));
  Earn(tablet, 1);
  const int coins = Coins(tablet);
  tablet.Close();

  phone.clock.Advance(TimeSpan::FromMinutes(30));
  phone.journey.Start();
  EXPECT_TRUE(phone.WaitUntil([&] { return phone.IsPlaying() && Coins(phone) == coins; }));
  phone.journey.Wait(2);
  // The gift has come along inside the tablet's game. A card here would mean that it was paid
  // twice.
  EXPECT_EQ(BuyingMoves{phone}.TakeCards(), 0);
  EXPECT_EQ(BuyingMoves{phone}.Gems(), gems + 7);
}

// Each time the phone first has an account of its own, for a moment.
TEST_F(CloudSaveJourney, AGiftFindsWhoeverTakesTwoDevicesInTurn) {
  PlayOnThePhone();
  const std::string gift =
      "documents/remoteReward/" + phone.Get<IFirebaseAuth>().FirebaseId() + ".json";
  phone.Close();
  GoOnWithItOnTheTablet();
  tablet.journey.Wait(2);
  tablet.backend->Write(gift, kSevenGems);  // it has looked already
  tablet.Close();

  phone.journey.Start();
  ASSERT_TRUE(phone.WaitUntil([&] { return phone.IsPlaying(); }));
  phone.journey.Wait(2);
  // The gift was written for the player's account and not taken on the tablet, so the phone must
  // find it there and not under its account of the moment.
  EXPECT_EQ(BuyingMoves{phone}.TakeCards(), 1);
}

TEST_F(CloudSaveJourney, AfterABrokenSaveTheCopyInTheCloudComesBack) {
  forgivesErrors = true;
  PlayOnThePhone();
  const int coins = Coins(phone);
  phone.Close();
  // The backup is spoiled along with the save, so that no local file is left to recover from and
  // the cloud has to help out.
  for (const char* file : {"ActiveSave.json", "ActiveSave.json.bak"}) {
    phone.folder.Write(std::string("data/GameSaves/") + file, "moths");
  }

  phone.journey.Start();
  ASSERT_TRUE(phone.WaitUntil([&] { return phone.journey.IsShown("beginAnewButton"); }));
  phone.journey.Wait(0.5);
  phone.Shot("broken-save");
  phone.journey.Press("beginAnewButton");
  ASSERT_TRUE(phone.WaitForReload());
  // Beginning anew gives the phone a fresh game, which differs from the copy in the cloud, and so
  // the question comes.
  ASSERT_TRUE(WaitForQuestion(phone));
  Answer(phone, "cloudSaveInfo");
  ASSERT_TRUE(phone.WaitForReload());
  EXPECT_EQ(Coins(phone), coins);
  // The unreadable save is kept under another name and not overwritten by the new game.
  EXPECT_EQ(phone.folder.Read("data/GameSaves/ActiveSave.json.broken"), "moths");
}

TEST_F(CloudSaveJourney, AGameWithoutLevelAndPurseIsAskedAboutLikeAnyOther) {
  Start(phone);
  phone.Close();
  for (const auto& file : std::filesystem::recursive_directory_iterator(backend.Path("backend"))) {
    if (file.path().extension() != ".gzip") continue;
    // The stream is a temporary, so the file is emptied, written and closed within this one line,
    // before the tablet reads it.
    std::ofstream(file.path()) << Compress(R"({"version": "1.30.0", "playerData": {}})");
  }
  tablet.journey.Start();
  ASSERT_TRUE(WaitForQuestion(tablet));
  tablet.Shot("cloud-bare");
  EXPECT_EQ(tablet.journey.Label("cloudSaveInfo/date"), "06/10/2025") << "it has no date";
  Answer(tablet, "cloudSaveInfo");
  EXPECT_TRUE(tablet.WaitForReload());
}

TEST_F(CloudSaveJourney, TheSettingsSaveAtOnceAndSayWhen) {
  Start(phone);
  for (const char* language : {"en-US", "pt-BR"}) {
    if (phone.Get<IGameSettingsModel>().ActiveLanguage() != language) {
      phone.Get<IGameSettingsModel>().ChangeLanguage(language);
      ASSERT_TRUE(phone.WaitForReload());
      StoryMoves(phone).SkipActs();
      phone.journey.Wait(2.5);
    }
    phone.journey.Press("SettingsButtonUIView/button");
    phone.journey.Wait(0.6);
    phone.journey.Press("saveButton");
    phone.Film(std::string("cloud-saving-") + language, 3, 2);
    phone.journey.Wait(1);
    phone.Shot(std::string("cloud-panel-") + language);
    // The year with the slash before it stands last whichever way round day and month are written,
    // so one check serves both languages.
    EXPECT_THAT(phone.journey.Label("lastSaveText"), HasSubstr("/2025"));
  }
}

TEST_F(CloudSaveJourney, ALinkShowsTheChoiceInARunningGame) {
  Start(phone);
  Earn(phone, 5);
  // Raised on the device just as if the system had opened the link, with no second device and no
  // newer game involved.
  phone.Engine().device.OnLinkOpened.Raise("duskward://cloudSave");
  ASSERT_TRUE(WaitForQuestion(phone));
  phone.Shot("cloud-link");
  Answer(phone, "cloudSaveInfo");
  ASSERT_TRUE(phone.WaitForReload());
  phone.journey.Wait(5);
  EXPECT_FALSE(phone.journey.IsShown("cloudSaveInfo"));  // the link is answered
}
