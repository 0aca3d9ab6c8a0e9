/*
 * Runs the gift model against a real save on disk, while backend, account and game choice are
 * moved by hand. Each GiftedGame loads the save from its folder and dies without saving, so
 * several in a row over one folder and one backend play a chain of kills and restarts.
 * GemsAfterLooking starts the model, waits for the background work and returns the gems, which the
 * tests compare with what is left at the backend.
 */
#include "economy/gifts/remote_reward_model.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "economy/gifts/remote_reward_handler.h"
#include "economy/testing/test_purse.h"
#include "online/firebase_auth_handler.h"
#include "persistence/testing/save_machine.h"
#include "platform/services/backend_app.h"
#include "platform/services/documents_service.h"
#include "progress/game_choice.h"
#include "toolkit/testing/test_connection.h"

namespace {

// Worth 7 gems and three items: amount 2 gives 101003 twice, and the entry without an amount gives
// 101004 once.
constexpr const char* kSevenGems =
    R"({"note": "sorry", "values": [{"id": 7, "rewards": [
          {"itemReward": {"itemId": 101003, "amount": 2}}, {"itemReward": {"itemId": 101004}},
          {"currencyReward": {"currencyType": 1, "currencyAmount": 7}}]}]})";

// One document, and a line that breaks where the test says.
struct GiftBackend : IFirebaseFirestore, IDocumentsService {
  // DeletionFails refuses and keeps the document, DeletionLost keeps it and never answers,
  // DeletionUnanswered removes it and never answers. The last two look alike to the game, which
  // must cope with both.
  enum class Trouble {
    None,
    Unreachable,
    NoAnswer,
    DeletionFails,
    DeletionLost,
    DeletionUnanswered
  };

  std::optional<std::string> rewards;
  Trouble trouble = Trouble::None;
  int reads = 0;
  // Runs inside each read, so that a test can change things between the question and the answer.
  std::function<void()> whileReading = [] {};

  // Hands over the database at once, so the handler is ready as soon as it is constructed.
  void SetupFirestoreHandler(IFirestoreHandler& handler) override { handler.Initialize(*this); }
  void RemoveFirestoreHandler(IFirestoreHandler&) override {}

  Task<std::optional<JsonValue>> Get(std::string, std::string) override {
    ++reads;
    whileReading();
    if (trouble == Trouble::Unreachable) throw BackendError(kUnavailable, "unreachable");
    // Nobody completes this source, so the read hangs for as long as the game lives.
    if (trouble == Trouble::NoAnswer) co_await TaskSource<>().GetTask();
    if (!rewards) co_return std::nullopt;
    co_return JsonValue(JsonValue::Object{{"rewards", *rewards}});
  }
  Task<> Delete(std::string, std::string) override {
    if (trouble == Trouble::DeletionFails) throw BackendError(kInternalError, "refused");
    if (trouble != Trouble::DeletionLost) rewards = {};
    if (trouble != Trouble::None) co_await TaskSource<>().GetTask();
  }
};

// Only id and state matter to the gifts; the other overrides return empty results.
struct GiftAccount : IFirebaseAuth {
  const std::string& FirebaseId() const override { return id; }
  AuthState State() const override { return state; }
  std::optional<BackendUser> SignedInUser() const override { return {}; }
  Task<bool> SignInAsync(ISocialAuthProvider&) override { return {}; }
  Task<> SignOut() override { return {}; }
  Task<bool> LinkCredentials(AuthCredential, CredentialPromise, CredentialPromise) override {
    return {};
  }
  Task<> UnlinkProvider(std::string) override { return {}; }
  Task<std::vector<std::string>> GetConnectedProviders(std::string) override { return {}; }

  std::string id = "pell";
  AuthState state = AuthState::Connected;
};

// Setting isSettled tells nobody; a test has to raise OnSettled itself.
struct ChoiceByHand : IGameChoice {
  bool IsSettled() const override { return isSettled; }
  bool isSettled = true;
};

// One start of a game with a real save. It ends as if killed: without saving.
struct GiftedGame {
  GiftedGame(const TemporaryFolder& folder, GiftBackend& backend)
      : machine(folder.Path()), handler(backend) {}

  // Runs as the initializer of player, so the save is loaded before the members below take their
  // data from it.
  static PlayerData& Load(SaveMachine& machine) {
    machine.Start();
    return *machine.Save().playerData;
  }
  int GemsAfterLooking() {
    gifts.Initialize();
    // The model hands its saves to this background, so the wait covers the writing to disk.
    background.WaitForAll(60);
    return wallets.CurrentHC();
  }

  // The order counts: members are built from top to bottom out of those above them, and destroyed
  // in reverse, so the model goes before the handler, the background and the save it refers to.
  SaveMachine machine;
  Background background{machine.mainThread};
  PlayerData& player = Load(machine);
  TestPurse purse;
  WalletsProviderModel wallets{player, purse.gemSettings};
  RewardManagerModel rewards{wallets, purse.level, purse.energy, purse.rewardBox, purse.analytics};
  FirestoreRemoteRewardHandler handler;
  GiftAccount account;
  TestConnection connection;
  ChoiceByHand choice;
  RemoteRewardModel gifts{handler,
                          account,
                          connection,
                          choice,
                          purse.catalog.provider,
                          rewards,
                          player.remoteRewardData.OrNew(),
                          machine.persistence,
                          background};
};

}  // namespace

TEST(Gifts, WaitForTheConnectionAndTheSignInAndAreFetchedOnce) {
  const TemporaryFolder folder;
  GiftBackend backend;
  backend.rewards = kSevenGems;
  GiftedGame game(folder, backend);
  std::vector<int> shown;
  const Subscription cards = game.gifts.OnGiftGranted.Subscribe(
      [&](const GenericRewardSettings& gift) { shown.push_back(gift.GetRewardId()); });
  game.connection.Set(false);
  game.account.state = AuthState::Connecting;
  game.gifts.Initialize();
  game.connection.Set(true);
  // The line is back, but the sign-in still runs, so nothing may have been read.
  EXPECT_EQ(backend.reads, 0);

  // The assignment in the argument happens before Raise is entered, so the model already finds
  // Connected when it asks for the state.
  game.account.OnAuthStateChange.Raise(game.account.state = AuthState::Connected);
  // The account has been fetched for by now, so this must not lead to a second read.
  game.connection.Set(true);
  game.background.WaitForAll(60);
  EXPECT_EQ(backend.reads, 1);
  EXPECT_FALSE(backend.rewards);
  // The box gets the three single items; the gems are the fourth gift shown, but no entry here.
  EXPECT_EQ(game.purse.rewardBox.entries.size(), 3u);
  EXPECT_THAT(shown, testing::ElementsAre(101003, 101003, 101004, kHardCurrencyItemId));
}

TEST(Gifts, WaitForTheGameThatGoesOnAndAreFetchedForEachAccount) {
  const TemporaryFolder folder;
  GiftBackend backend;
  GiftedGame game(folder, backend);
  const auto settle = [&] {
    game.choice.isSettled = true;
    game.choice.OnSettled.Raise();
    game.background.WaitForAll(60);
  };
  game.choice.isSettled = false;
  game.GemsAfterLooking();
  EXPECT_EQ(backend.reads, 0);
  settle();
  // Settling again for the same account reads nothing new, even though the first read found no
  // document.
  settle();
  EXPECT_EQ(backend.reads, 1);

  backend.rewards = kSevenGems;
  // Read 2, the first for the new account, gives 2 > 2, so the choice is open again when the
  // answer comes and nothing is paid. The next settling leads to read 3, where 3 > 2 keeps it
  // settled and the gems arrive.
  backend.whileReading = [&] { game.choice.isSettled = backend.reads > 2; };
  game.account.id = "the account of his other device";
  settle();
  EXPECT_EQ(game.wallets.CurrentHC(), 0);
  settle();
  EXPECT_EQ(game.wallets.CurrentHC(), 7);
  EXPECT_FALSE(backend.rewards);
}

TEST(Gifts, ArePaidExactlyOnceWhereverTheGameIsKilled) {
  using enum GiftBackend::Trouble;
  // Each ordered pair is played, 36 in all, since the second start must cope with what the first
  // left behind.
  const auto troubles = {None,          Unreachable,  NoAnswer,
                         DeletionFails, DeletionLost, DeletionUnanswered};
  for (const GiftBackend::Trouble first : troubles) {
    for (const GiftBackend::Trouble second : troubles) {
      // Prints the pair as two digits: 35 is DeletionFails followed by DeletionUnanswered.
      SCOPED_TRACE(testing::Message() << static_cast<int>(first) << static_cast<int>(second));
      const TemporaryFolder folder;
      GiftBackend backend;
      backend.rewards = kSevenGems;
      for (const GiftBackend::Trouble trouble : {first, second}) {
        backend.trouble = trouble;
        // The game is a temporary and is destroyed at the end of this statement, in whatever state
        // the trouble left it.
        GiftedGame(folder, backend).GemsAfterLooking();
      }
      backend.trouble = None;
      // Whichever start paid, the sum is 7. After DeletionLost twice, for instance, the first
      // start has paid and saved, and the other two find its note and only try to delete.
      EXPECT_EQ(GiftedGame(folder, backend).GemsAfterLooking(), 7);
      EXPECT_FALSE(backend.rewards);

      backend.rewards = kSevenGems;  // the same words again are a new gift
      // 7 and 7 again: the start before has dropped the note, even where the document had vanished
      // without an answer. A note left behind would make this gift look paid.
      EXPECT_EQ(GiftedGame(folder, backend).GemsAfterLooking(), 14);
    }
  }
}

TEST(Gifts, StayAtTheBackendUntilTheyAreOnTheDisk) {
  const TemporaryFolder folder;
  GiftBackend backend;
  backend.rewards = kSevenGems;
  {
    GiftedGame game(folder, backend);
    // Every write to /dev/full fails for want of space, so the link makes the save fail. It is
    // laid after the game has loaded.
    std::filesystem::create_symlink("/dev/full", folder.Path("ActiveSave.json.tmp"));
    game.GemsAfterLooking();
    // The gems exist only in memory here, so deleting the document would lose them.
    EXPECT_TRUE(backend.rewards);
  }
  std::filesystem::remove(folder.Path("ActiveSave.json.tmp"));
  // The gems of the first game died with it, so this is 7 and not 14.
  EXPECT_EQ(GiftedGame(folder, backend).GemsAfterLooking(), 7);
}

TEST(Gifts, AreTakenWholeOrNotAtAll) {
  // Each case holds the text of a document, the gems it must bring and whether it is deleted
  // afterwards. A refused document stays and pays nothing, even where a good gift of 3 stands
  // before the bad one.
  const struct {
    const char* rewards;
    int gems;
    bool isDeleted;
  } cases[] = {
      {R"([{"currencyReward": {"currencyType": 1, "currencyAmount": 3}}])", 3, true},  // old form
      {R"({"values": []})", 0, true},
      {R"([{"currencyReward": {"currencyType": 1, "currencyAmount": 3}},
           {"energyReward": {"amount": 5}}])",
       0, false},
      {R"([{"currencyReward": {"currencyType": 1, "currencyAmount": 3}},
           {"itemReward": {"itemId": 999999}}])",  // of a later version
       0, false},
      {R"([{"currencyReward": {"currencyType": 1, "amount": 3}}])", 0, false},
      {R"([{"currencyReward": {"currencyType": "Ad", "currencyAmount": 3}}])", 0, false},
      {R"([{"currencyReward": {"currencyType": "Soft", "currencyAmount": 3, "mapId": -1}}])", 0,
       false},
      {R"([{"itemReward": {"itemId": 101003, "amuont": 5}}])", 0, false},
      {R"({"values": [{"rewards": [{"itemReward": {"itemId": 101003, "amount": 5000000}}]}]})", 0,
       false},
      {R"({"valuse": []})", 0, false},
      {"no JSON", 0, false},
  };
  for (const auto& each : cases) {
    const TemporaryFolder folder;
    GiftBackend backend;
    backend.rewards = each.rewards;
    EXPECT_EQ(GiftedGame(folder, backend).GemsAfterLooking(), each.gems) << each.rewards;
    // An empty list of values counts as done and is deleted, while a misspelt key keeps the
    // document waiting.
    EXPECT_EQ(!backend.rewards, each.isDeleted) << each.rewards;
  }
}
