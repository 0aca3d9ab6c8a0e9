/*
 * Lets a player do a hundred random things on two devices that share a cloud, and checks that
 * neither purchases nor progress get lost. StepsOf draws the steps from a seed, and Buyer carries
 * them out through kDeeds while keeping books of his own on stories, sales and what the cloud has
 * held. After a step the game is compared with these books by kRules. The first broken rule ends
 * the run, and ShortestStory then repeats it with fewer steps to find those that matter.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <set>

#include "base/testing/rounds.h"
#include "base/testing/temporary_folder.h"
#include "features/cloud_save/cloud_backup_manager.h"
#include "features/cloud_save/testing/cloud_player.h"
#include "shop/testing/buying_game.h"
#include "toolkit/compression.h"
#include "toolkit/random.h"

namespace {

namespace fs = std::filesystem;

// One start of the game, with its shop. Whatever the player does leaves a mark in the save, so each
// game tells its story, and one that has gone on from another begins with that one's.
struct GameWithShop : CloudPlayer {
  // Hangs on the current model, so it is made after CloudPlayer::BeginSession and must be dropped
  // before FinishReload or the destructor takes the model away.
  struct Session {
    explicit Session(GameWithShop& game)
        : shop(game.persistence, game.store, game.device.store, game.device.connection,
               game.calendar, game.entropy, game.device.time.workers),
          backups(*game.model, shop.payments, *game.start, game.device.Account()) {
      subscriptions += shop.payments.OnPurchaseCompleted.Subscribe(
          [&game](const CompletePurchaseData&, bool) { game.Mark(); });
      // Payments are held from the question until OnSettled finds none open, so nothing is paid
      // into a game that may be given up.
      subscriptions += game.model->OnCloudSaveConflict.Subscribe(
          [this](const GameSaveFile&) { hold = shop.payments.HoldPayments(); });
      subscriptions += game.model->OnSettled.Subscribe([this, &game] {
        if (!game.IsAsked()) hold = {};
      });
      (void)shop.Gems();  // opens the wallet, which would look like a deed later
      shop.manager.Initialize();
      shop.BeginPlay();
    }

    UIHold hold;  // ends after the shop, which then pays nothing more
    BuyingSession shop;
    CloudBackupManager backups;
    Subscriptions subscriptions;
  };

  GameWithShop(const std::string& folder, const std::string& backend,
               ManualDateTimeProvider& calendar)
      : CloudPlayer(folder, backend, calendar),
        store(
            folder + "/store.json", StoreAnswer::Buy(),
            [this] { return device.connection.HasConnection(); }, device.time.workers, entropy) {}
  ~GameWithShop() override { session = nullptr; }

  void BeginSession() override {
    CloudPlayer::BeginSession();
    session = std::make_unique<Session>(*this);
    ++Progress();  // each start brings something by itself, and saves it
    (void)persistence.Flush(false);
  }
  // The shop hears of the reload while the old session still stands; Buyer::Pass replaces that
  // later.
  void ReloadWithNewSave(std::optional<GameSaveFile> save) override {
    CloudPlayer::ReloadWithNewSave(std::move(save));
    session->shop.reloads.OnReload.Raise();
  }

  // The save's id serves as the story. A mark appends four digits, so a game at "1234" may become
  // "12345678", and starts_with tells that it has gone on from the first.
  std::string& Story() { return persistence.SaveFile()->model.id; }
  void Mark() {
    isOnlyLooking = false;
    model->NotePlay();
    Story() += entropy.Digits(4);
  }
  void Buy(StoreAnswer answer) {
    Mark();
    store.SetAnswer(answer);
    session->shop.listener.InitiatePurchase(BuyingSession::kPocketful);
  }
  std::set<std::string> Paid() const {  // the store's numbers
    std::set<std::string> numbers;
    for (const CompletePurchaseData& each : session->shop.purchases.completePurchases) {
      if (each.success) numbers.insert(each.storeTransactionId.value_or(""));
    }
    return numbers;
  }
  // The flush is only begun here and needs time to pass afterwards. Coming back writes nothing.
  void SetAway(bool isNowAway) {
    isAway = isNowAway;
    isOnlyLooking = false;
    pauses.ForcePause(isAway);
    if (isAway) (void)persistence.Flush(false);
  }

  TestStore store;
  std::unique_ptr<Session> session;
  Task<> unlinking;
  bool isAway = false;
  // Set when the last thing he did was to look or to press "Save now"; a deed that leaves a mark,
  // leaving and coming back clear it.
  bool isOnlyLooking = false;
};

struct StoryOnly {
  std::string id;
  static constexpr auto fields = Fields(Field{"id", &StoryOnly::id});
};

struct Step {
  int device;
  int deed;
  double seconds;  // until the next one
};

// A player with two devices, of which he has one in his hands, and his bookkeeper.
class Buyer {
 public:
  explicit Buyer(const std::vector<Step>& steps);

  std::string broken;  // the first rule that did not hold
  std::string told;    // what he had done until then

  void Start() {
    device_->game = std::make_unique<GameWithShop>(root_.Path("now/") + device_->name,
                                                   root_.Path("now/backend"), calendar_);
    // Set before Start, so that his wish is already known when the device signs in.
    Game().device.Account().isLinkWanted = [this] { return isLinkWanted; };
    Game().Start();
  }
  // Leaving flushes the save, and the five seconds give it time to arrive. After that, Kill has
  // nothing left to take away.
  void Close() {
    if (!Game().isAway) Game().SetAway(true);
    Pass(5);
    Kill();
  }
  // What is under way reaches neither the disk nor the cloud.
  void Kill() {
    // The copy is made while the game is alive and put back once it has ended, which undoes
    // whatever the ending itself wrote.
    fs::copy(root_.Path("now"), root_.Path("then"), fs::copy_options::recursive);
    device_->game = nullptr;
    fs::remove_all(root_.Path("now"));
    fs::rename(root_.Path("then"), root_.Path("now"));
  }
  // Moves the calendar that both devices share. Unlike Pass, it needs no running game.
  void Wait(int seconds) { calendar_.Advance(TimeSpan::FromSeconds(seconds)); }
  GameWithShop& Game() const { return *device_->game; }

  bool isLinkWanted = true;
  std::set<std::string> mayGiveWay;  // stories that the cloud has had, or that he has given up
  std::set<std::string> givenUp;     // the latter alone
  std::set<std::string> inCloud;     // after the name of the file that has told them
  std::set<std::string> kept;        // and those that he has preferred to another one
  std::set<std::string> sold;        // the store's numbers
  bool IsNewHere() const {           // the game has never met the copy of this account
    const auto& cloud = Game().device.Account().CloudPersistence();
    return !cloud->IsOfThisAccount(Game().persistence.SaveFile()->metadata);
  }
  // Looks through the whole storage for exactly this story; a backup of an earlier stage does not
  // count.
  bool HasBackup(const std::string& story) const {
    for (const auto& file : fs::recursive_directory_iterator(root_.Path("now/backend/storage"))) {
      const std::string name = file.path().filename();
      const bool isBackup = name.starts_with("Backup_") && name.ends_with(".gzip");
      if (isBackup && StoryIn(file) == story) return true;
    }
    return false;
  }

 private:
  std::string StoryIn(const fs::path& file) const {
    const std::string save = root_.Read(fs::relative(file, root_.Path()).string());
    return save.empty() ? "" : FromJson<StoryOnly>(Decompress(save)).id;
  }
  void Do(const Step& step);
  void Pass(double seconds);
  // Notes what the cloud holds at this moment, so it is called after time has passed and again
  // after a reload. The file's name stands before the story, because having been in one account's
  // file says nothing about another's. The rules build their keys in the same order.
  void NoteCloud() {
    if (!Game().device.Account().CloudPersistence()) return;
    const std::string file = Game().CloudFile();
    const std::string story = StoryIn(root_.Path("now/backend/storage/" + file));
    mayGiveWay.insert(story);
    inCloud.insert(file + story);
  }
  void Check(int moment);

  const TemporaryFolder root_;
  ManualDateTimeProvider calendar_;
  // A device without a game is a closed one. device_ is the one in his hands, and Do changes it.
  struct Device {
    const char* name;
    std::unique_ptr<GameWithShop> game = {};
  } devices_[2] = {{"phone"}, {"tablet"}}, *device_ = devices_;
};

// Separate bits, so that a deed can be possible in several states: Closed | Running is 15 and fits
// them all, while Do finds exactly one state at a time.
enum { Closed = 1, Playing = 2, Asked = 4, Away = 8, Running = Playing | Asked | Away };

// A deed is drawn as often as its weight says: the weights add up to 266, so "starts" comes up in
// about 30 of 266 draws. The constructor of Buyer finds deeds by name, so a new name must be
// changed there as well.
constexpr struct {
  std::string_view name;
  int weight;
  int when;
  void (*act)(Buyer& he);
} kDeeds[] = {
    {"starts", 30, Closed, [](Buyer& he) { he.Start(); }},
    {"plays", 25, Playing,
     [](Buyer& he) {
       he.Game().Mark();
       (void)he.Game().persistence.Flush(false);
     }},
    {"looks into a window", 12, Playing | Away,
     [](Buyer& he) {
       he.Game().SetAway(false);
       he.Game().model->NotePlay();
       // Comes last, because SetAway clears it.
       he.Game().isOnlyLooking = true;
     }},
    {"presses \"Save now\" and closes the window", 12, Playing,
     [](Buyer& he) {
       // What the cloud has already is sent once more, in place of whatever is there.
       const std::string& story = he.Game().Story();
       if (he.mayGiveWay.contains(story)) he.kept.insert(story);
       he.Game().model->NotePlay();
       (void)he.Game().persistence.Flush(true);
       he.Game().model->NotePlay();
       he.Game().isOnlyLooking = true;
     }},
    {"buys", 15, Playing, [](Buyer& he) { he.Game().Buy(StoreAnswer::Buy()); }},
    {"buys what is approved later", 4, Playing,
     [](Buyer& he) { he.Game().Buy(StoreAnswer::Named("BuyLater")); }},
    {"takes the other game", 25, Asked,
     [](Buyer& he) {
       // Both books must be written before the reload is checked: mayGiveWay allows the game to be
       // replaced at all, givenUp allows it even if the cloud has never had it.
       he.mayGiveWay.insert(he.Game().Story());
       he.givenUp.insert(he.Game().Story());
       he.Game().model->ApplyCloudSave();
     }},
    {"keeps his game", 25, Asked,
     [](Buyer& he) {
       // Once chosen, this game may not give way even if the cloud has had it before. NoteCloud
       // allows it again when it next finds this story in the cloud.
       he.mayGiveWay.erase(he.Game().Story());
       he.kept.insert(he.Game().Story());
       he.Game().model->DiscardCloudSave();
     }},
    {"leaves", 10, Playing | Asked, [](Buyer& he) { he.Game().SetAway(true); }},
    {"comes back", 14, Away, [](Buyer& he) { he.Game().SetAway(false); }},
    {"closes the game", 10, Running, [](Buyer& he) { he.Close(); }},
    {"has an empty battery", 6, Running,
     [](Buyer& he) {  // the next start cannot know that he was only looking
       if (!he.Game().isOnlyLooking) he.Kill();
     }},
    {"cannot reach the cloud", 20, Running,
     [](Buyer& he) { he.Game().Backend().isOffline = true; }},
    {"has a slow network", 10, Running, [](Buyer& he) { he.Game().Backend().delay = 3; }},
    {"has a good network", 20, Running,
     [](Buyer& he) {
       he.Game().Backend().isOffline = false;
       he.Game().Backend().delay = 0;
     }},
    {"lets his account go", 3, Playing,
     [](Buyer& he) {
       he.isLinkWanted = false;
       he.Game().unlinking = he.Game().device.AuthHandler().UnlinkPlatform(AuthPlatform::PlayGames);
     }},
    {"links his account", 5, Playing,
     [](Buyer& he) {
       he.isLinkWanted = true;
       (void)he.Game().device.AuthHandler().LoginSocial(AuthPlatform::PlayGames, true);
     }},
    {"waits two minutes", 20, Closed | Running, [](Buyer& he) { he.Wait(120); }},
};

// Always follows each step that leaves a game running, WhenAsked needs an open question, and
// BeforeItGivesWay comes when next is set but the old save is still loaded. InTheEnd belongs to
// the last two turns of the constructor.
enum { Always, WhenAsked, BeforeItGivesWay, InTheEnd };

constexpr struct {
  const char* text;
  int moment;
  bool (*holds)(const Buyer& he);
} kRules[] = {
    {"what is paid for is his once", Always,
     [](const Buyer& he) {
       // A purchase brings 80 gems, so two of the store's numbers must make 160. One paid twice or
       // not at all spoils the sum.
       return he.Game().session->shop.Gems() == 80 * std::ssize(he.Game().Paid());
     }},
    {"what is paid for is his in whichever game goes on", InTheEnd,
     [](const Buyer& he) { return he.Game().Paid() == he.sold; }},
    {"the game that he has played or chosen goes on", BeforeItGivesWay,
     [](const Buyer& he) { return he.mayGiveWay.contains(he.Game().Story()); }},
    {"nothing gives way unasked that this account has never had", BeforeItGivesWay,
     [](const Buyer& he) {
       const std::string& own = he.Game().Story();
       // His own story is about to be replaced by next. That is fair if he gave it up himself, or
       // if the very file that next comes from has once held it.
       return he.givenUp.contains(own) || he.inCloud.contains(he.Game().next->metadata->name + own);
     }},
    {"what gives way has a backup", BeforeItGivesWay,
     [](const Buyer& he) {  // but for a choice that is made during an outage
       return he.Game().Backend().isOffline || he.HasBackup(he.Game().Story());
     }},
    {"nobody is asked about a game that his own has gone on from", WhenAsked,
     [](const Buyer& he) {
       const std::string& other = he.Game().model->PendingSave()->model.id;
       // With "1234" in the cloud and "12345678" here, his own game contains the other, and a
       // question would be idle. It is allowed if he once preferred that other story, or if this
       // game has not met the account's copy.
       return !he.Game().Story().starts_with(other) || he.kept.contains(other) || he.IsNewHere();
     }},
    {"whoever has done nothing that the cloud has not is not asked", WhenAsked,
     [](const Buyer& he) {
       const std::string& own = he.Game().Story();
       const std::string& file = he.Game().model->PendingSave()->metadata->name;
       return !he.inCloud.contains(file + own) || he.kept.contains(own) || he.IsNewHere();
     }},
};

// Only the first broken rule is kept. From then on no rule is tried, so they may rely on a game
// that the earlier ones found in order.
void Buyer::Check(int moment) {
  for (const auto& rule : kRules) {
    if (broken.empty() && rule.moment == moment && !rule.holds(*this)) broken = rule.text;
  }
}

// Time may bring a reload, and the session after it may bring another, hence the loop. The rules
// about giving way are checked while the old story can still be read. The session goes before
// FinishReload, which takes away the model it refers to.
void Buyer::Pass(double seconds) {
  Game().Pass(seconds);
  NoteCloud();
  while (Game().next) {
    const auto& backups = Game().start->backups;  // they go on over the reload
    while (!std::ranges::all_of(backups, &Task<>::IsDone)) Game().Pass(1);
    Check(BeforeItGivesWay);
    Game().session = nullptr;
    Game().FinishReload();
    NoteCloud();
  }
  if (Game().IsAsked()) {
    Game().Pass(CloudPlayer::kLongEnough);  // he reads before he answers
    Check(WhenAsked);
  }
  Check(Always);
  // Gathered from both devices over all their starts; the rule at the end compares this set with
  // what a single game has been paid for.
  for (const StoreDelivery& sale : Game().store.Sales()) sold.insert(sale.transactionId);
}

void Buyer::Do(const Step& step) {
  device_ = &devices_[step.device];
  const auto& deed = kDeeds[step.deed];
  const int state = !device_->game     ? Closed
                    : Game().isAway    ? Away
                    : Game().IsAsked() ? Asked
                                       : Playing;
  // A deed that does not fit the state is passed over without a word, so told lists only what he
  // really did, and steps can be left out without making the others invalid.
  if (!broken.empty() || !(deed.when & state)) return;
  told += fmt::format("  {}: {}", device_->name, deed.name);
  told += step.seconds < 1 ? " for a moment\n" : "\n";
  // Even steps without a pause are thus 20 seconds apart on the calendar.
  Wait(20);
  if (state == Playing) {  // time changes a save, too
    ++Game().persistence.SaveFile()->model.analyticsData->totalTimePlayed;
  }
  deed.act(*this);
  // The deed may have closed the game, and Pass needs one.
  if (device_->game) Pass(step.seconds);
}

Buyer::Buyer(const std::vector<Step>& steps) {
  for (const Step& step : steps) Do(step);
  if (!broken.empty()) return;
  // After three turns on each device he has the same game on both.
  const std::string story = told + "  and then he plays on both in turn\n";
  isLinkWanted = true;
  // Turns 0, 2 and 4 are the phone's, the others the tablet's. He takes the other game in turns 0,
  // 1, 4 and 5 and keeps his own in 2 and 3, so both devices give both answers. Where nothing is
  // asked, Do passes over the answer.
  for (int turn = 0; turn < 6; ++turn) {
    const char* answer = turn % 4 < 2 ? "takes the other game" : "keeps his game";
    for (const char* name : {"closes the game", "waits two minutes", "starts", answer, "plays"}) {
      // The search has no end of its own: each name in the list above must be in kDeeds.
      int deed = 0;
      while (kDeeds[deed].name != name) ++deed;
      Do({turn % 2, deed, CloudPlayer::kLongEnough});
    }
    // The first four turns bring the devices together; from the fifth on, the game must have
    // everything that was sold on either.
    if (turn >= 4) Check(InTheEnd);
  }
  // One line stands for all the closing turns, even if a rule broke during them.
  told = story;
}

std::vector<Step> StepsOf(int seed) {
  // Four pauses of ten are long enough for the network. The short ones let the next deed fall into
  // work that is still under way.
  constexpr double kPauses[] = {0, 0.125, 0.25, 0.5, 1, 3, 8, 8, 8, 8};
  std::vector<int> deeds;
  for (int deed = 0; deed < std::ssize(kDeeds); ++deed) {
    // Puts a deed's index in as many times as it weighs, so that an even draw from the list
    // follows the weights.
    deeds.insert(deeds.end(), kDeeds[deed].weight, deed);
  }
  RandomProvider random(seed);
  const auto any = [&random](const auto& list) { return list[random.Range(0, std::ssize(list))]; };
  std::vector<Step> steps(100);
  int device = 0;
  for (Step& step : steps) {
    // Changes hands in about one step of four, so he mostly does several things in a row on one
    // device.
    if (random.Range(0, 4) == 0) device = 1 - device;
    // Values in braces are evaluated from left to right, which fixes the order of the draws for a
    // seed.
    step = {device, any(deeds), any(kPauses)};
  }
  return steps;
}

// Leaves out whatever the rule breaks without.
std::string ShortestStory(std::vector<Step> steps, const std::string& broken) {
  // A change is kept only if the same rule still breaks; another failure would lead to a different
  // story.
  const auto tryWith = [&](const std::vector<Step>& others) {
    if (Buyer(others).broken != broken) return false;
    steps = others;
    return true;
  };
  // From 100 steps it tries to drop 50 at once, then 25, 12, 6, 3 and 1. After a success `at`
  // stays, since the steps behind have moved up to it.
  for (size_t part = steps.size() / 2; part > 0; part /= 2) {
    for (size_t at = 0; at < steps.size();) {
      std::vector<Step> fewer = steps;
      fewer.erase(fewer.begin() + at, fewer.begin() + std::min(at + part, steps.size()));
      if (!tryWith(fewer)) at += part;
    }
  }
  // Gives each step its full pause if the rule breaks all the same. Whatever is still told as "for
  // a moment" has to be that short.
  for (size_t i = 0; i < steps.size(); ++i) {
    std::vector<Step> calmer = steps;
    calmer[i].seconds = CloudPlayer::kLongEnough;
    tryWith(calmer);
  }
  return Buyer(steps).told;
}

}  // namespace

// `--gtest_random_seed=7` begins with that seed.
TEST(TwoDevices, KeepWhatTheirPlayerHasPaidForAndPlayed) {
  const int first = GTEST_FLAG_GET(random_seed);
  // Stops at the first seed that fails.
  for (int seed = first; !HasFailure() && seed < first + Rounds(1, 2000); ++seed) {
    const std::vector<Step> steps = StepsOf(seed);
    const std::string broken = Buyer(steps).broken;
    // The message is put together only when the expectation fails, so a good seed is not played
    // again.
    EXPECT_EQ(broken, "") << "seed " << seed << "\n" << ShortestStory(steps, broken);
  }
}
