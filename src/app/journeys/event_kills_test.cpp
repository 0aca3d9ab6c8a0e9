/*
 * Kills the game shortly after chosen deeds of a simulated player and checks that his books still
 * add up. KillerAroundDeeds listens to the player: a deed may start a countdown in frames, and the
 * kill comes when it runs out. The tests go from seed to seed with a new game each time, until the
 * wanted number of kills is used up or the seeds are. Faults in the books and errors in the log
 * are checked after each seed.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <boost/json.hpp>
#include <functional>
#include <map>
#include <span>
#include <string_view>

#include "app/testing/books/books.h"
#include "app/testing/live_event_moves.h"
#include "app/testing/player/simulated_player.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "platform/storage/resources.h"
#include "toolkit/random.h"

namespace {

// Kills the game within a second after what a player has done about an event.
class KillerAroundDeeds {
 public:
  // The span is kept in the handler without a copy of the names, so the caller's array must
  // outlive this object. The parameter kills hides the member of that name, hence this->kills.
  KillerAroundDeeds(SimulatedPlayer& player, std::span<const std::string_view> deeds, int kills,
                    uint64_t seed)
      : lot_(seed), killsLeft_(kills) {
    subscriptions_ += player.OnTouched.Subscribe([this, deeds](const Habit* habit) {
      // A deed during a countdown is passed over. Otherwise the chance falls with the kills the
      // deed already has: one in 2 at first, one in 3 after four kills, one in 4 after eight.
      if (framesToGo_ > 0 || std::ranges::count(deeds, habit->name) == 0) return;
      // What he does most often is not all that counts.
      if (lot_.Range(0, 2 + this->kills[habit->name] / 4) > 0) return;
      deed_ = habit->name;
      framesToGo_ = 1 + lot_.Range(0, 60);
    });
    subscriptions_ += player.OnFrame.Subscribe([this, &player] {
      // When idle the counter runs on below zero, and it can meet zero only from a countdown that
      // was set. That is why the other handler takes anything not above zero as free.
      if (killsLeft_ == 0 || --framesToGo_ != 0) return;
      --killsLeft_;
      ++this->kills[deed_];
      player.game.Kill();
    });
  }

  int KillsLeft() const { return killsLeft_; }

  std::map<std::string, int> kills;  // by the deed before them

 private:
  RandomProvider lot_;
  int killsLeft_;
  int framesToGo_ = 0;
  std::string deed_;
  // Declared last and so destroyed first, while the members that the handlers use are still there.
  Subscriptions subscriptions_;
};

std::string Tell(const std::map<std::string, int>& kills) {
  std::string told;
  for (const auto& [name, count] : kills) told += fmt::format("{}: {}, ", name, count);
  return told;
}

// A Saturday on which Tully has been up there since yesterday evening.
struct AtticKills {
  explicit AtticKills(uint64_t seed) : game(seed), player(game, kCarefulPlayer, seed) {
    game.clock.Advance(TimeSpan::FromDays(11));
    TownMoves(game).StartAfter(18);
    game.Close();
    game.wantsGreetings = true;  // the books are to see how he answers them
  }

  // Adds up the events whose uid begins with 2000 and the data of board 20, each written out again
  // as JSON. A board that isn't in the save adds nothing.
  int Size() {  // of all that the save holds for it, as text
    const std::string text = game.Save().SaveFile()->ToText();
    const boost::json::value save = boost::json::parse(text);
    const auto& model = save.at("model");
    size_t size = 0;
    for (const auto& [uid, event] :
         model.at("gameSessionData").at("liveOpsManagerData").at("activeLiveOps").as_object()) {
      if (uid.starts_with("2000")) size += boost::json::serialize(event).size();
    }
    const auto& boards =
        model.at("gameContextsData").at("map0").at("indexedBoardContextDatas").as_object();
    if (const auto* attic = boards.if_contains("20")) size += boost::json::serialize(*attic).size();
    return static_cast<int>(size);
  }

  TestGame game;
  SimulatedPlayer player;
  const Books books{player};
};

}  // namespace

// Over its four days, and past its end.
TEST(EventKills, LoseNothingOfTheAttic) {
  constexpr std::string_view kDeeds[] = {
      "go up", "deliver", "use a key", "merge upstairs",         "keep",
      "sweep", "climb",   "go down",   "empty the box upstairs", "answer an event"};
  std::map<std::string, int> kills;
  int left = Rounds(20, 300);
  int largest = 0;
  for (uint64_t seed = 1; left > 0 && seed < 30; ++seed) {
    AtticKills attic(seed);
    KillerAroundDeeds killer(attic.player, kDeeds, std::min(left, 40), seed);
    int points = 0;
    // Measured whenever he leaves, since both values change over the days. When the purse is gone
    // after the event, points keeps the last number seen.
    const Subscription leaving = attic.player.OnLeaving.Subscribe([&] {
      largest = std::max(largest, attic.Size());
      const auto purses = Belongings::Of(attic.game).eventPurses;
      if (purses.contains(20)) points = purses.at(20).points;
    });
    for (int day = 0; day < Rounds(1, 5); ++day) attic.player.PlayDay();
    // Takes off the kills that really happened. With 300 left, 40 are handed out; if 3 of them
    // remain, 37 are taken off and 263 are left for the next seeds. The min must be the same as
    // the one given to the killer.
    left -= std::min(left, 40) - killer.KillsLeft();
    for (const auto& [deed, count] : killer.kills) kills[deed] += count;
    fmt::print("seed {}: {} points, {} kills left\n", seed, points, left);
    EXPECT_GT(points, 5) << seed;
    EXPECT_THAT(attic.books.Faults(), testing::IsEmpty()) << seed;
    EXPECT_THAT(attic.game.Errors(), testing::IsEmpty()) << seed;
  }
  fmt::print("{}largest size {}\n", Tell(kills), largest);
  EXPECT_EQ(left, 0);
  EXPECT_LT(largest, 26'000);
}

// Each prepares a game of its own, until nobody is left to kill.
static void KillAround(std::span<const std::string_view> deeds, int few, int days,
                       const std::function<void(TestGame&)>& prepare) {
  std::map<std::string, int> kills;
  int left = Rounds(few, 300);
  for (uint64_t seed = 1; left > 0 && seed < 30; ++seed) {
    TestGame game(seed);
    // The game is prepared and closed before there is a player, so nothing done here is killed or
    // entered in the books.
    prepare(game);
    game.Close();
    game.wantsGreetings = true;
    SimulatedPlayer player(game, kCarefulPlayer, seed);
    const Books books(player);
    KillerAroundDeeds killer(player, deeds, std::min(left, 40), seed);
    for (int day = 0; day < Rounds(1, days); ++day) player.PlayDay();
    left -= std::min(left, 40) - killer.KillsLeft();
    for (const auto& [deed, count] : killer.kills) kills[deed] += count;
    fmt::print("seed {}: {} kills left\n", seed, left);
    EXPECT_THAT(books.Faults(), testing::IsEmpty()) << seed;
    EXPECT_THAT(game.Errors(), testing::IsEmpty()) << seed;
  }
  fmt::print("{}\n", Tell(kills));
  EXPECT_EQ(left, 0);
}

// On the evening of a race, while there is an album; each order brings an envelope.
TEST(EventKills, LoseNothingOfAlbumAndRace) {
  constexpr std::string_view kDeeds[] = {"deliver", "unpack the reward box", "answer an event"};
  KillAround(kDeeds, 15, 4, [](TestGame& game) {
    constexpr char kAlbum[] = "Settings/Remote/live-ops-balance-catalog-settings-1900.json";
    std::string album = Resources({"assets"}).Read(kAlbum).value();
    constexpr std::string_view kHard = "\"scThreshold\": 4200";
    // Changes the first place where the text occurs. If the file no longer has exactly this text,
    // find gives npos and replace throws, so the test can't go on with the old threshold
    // unnoticed.
    album.replace(album.find(kHard), kHard.size(), "\"scThreshold\": 0");
    game.WriteAsset(kAlbum, album);
    // A week and eleven hours: the same weekday as at the start, but in the evening.
    game.clock.Advance(TimeSpan::FromHours(7 * 24 + 11));
    TownMoves(game).StartAfter(12);
  });
}

// Leaves fall all day; orders bring energy in the afternoon and chests in the evening.
TEST(EventKills, LoseNothingOfKitesBreakfastsAndChests) {
  constexpr std::string_view kDeeds[] = {"tap a generator", "merge",           "collect",
                                         "deliver",         "answer an event", "take a reward"};
  KillAround(kDeeds, 15, 4, [](TestGame& game) {
    // The other events are silenced first, so that they don't mix with the three below. Those run
    // from 8:00 for 22 hours, from 13:00 for 4 and from 18:00 for 4.
    for (const int other : {1300, 1400, 1800, 1900, 2000}) SilenceEvent(game, other);
    BringDaily(game, 1500, 8, 22);
    BringDaily(game, 1600, 13, 4);
    BringDaily(game, 1700, 18, 4);
    TownMoves(game).StartAfter(18);
  });
}
