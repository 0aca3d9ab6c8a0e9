/*
 * Plays simulated players through many kills and reports whether their books still add up.
 * RunKills gives each kind of player one game, while RunHardships gives him two devices with a
 * common backend and book shelf, and adds full disks and outages. Both hand a play function to
 * Run, which calls it for each kind, collects the rows in one table and prints the faults. The
 * exit code is 1 if there was a fault. All lots are drawn from seeds that come from the plan.
 */
#include <fmt/format.h>

#include <algorithm>
#include <exception>
#include <memory>
#include <set>

#include "app/testing/books/book_runs.h"
#include "app/testing/books/books.h"
#include "app/testing/books/gem_buyer.h"
#include "app/testing/books/hardships.h"
#include "app/testing/books/killer.h"
#include "app/testing/books/result_table.h"
#include "app/testing/player/simulated_player.h"
#include "app/testing/test_game.h"

namespace {

constexpr int kUsualDays = 30;

struct Plan {
  int seed = 1;
  int kills = 1000;
  std::string kind;
  int days = kUsualDays;

  // The arguments go by position: seed, kills, kind, days. Those left out at the end keep their
  // defaults, and std::stoi throws on a text that does not begin with a number.
  static Plan From(const std::vector<std::string>& arguments) {
    Plan plan;
    if (arguments.size() > 0) plan.seed = std::stoi(arguments[0]);
    if (arguments.size() > 1) plan.kills = std::stoi(arguments[1]);
    if (arguments.size() > 2) plan.kind = arguments[2];
    if (arguments.size() > 3) plan.days = std::stoi(arguments[3]);
    return plan;
  }
};

using Faults = std::vector<std::string>;

int SumOf(const Goods& goods, int good) { return goods.contains(good) ? goods.at(good) : 0; }

// Only goods with a number above zero count as items here.
int ItemsAmong(const Goods& goods) {
  int items = 0;
  for (const auto& [good, amount] : goods) items += good > 0 ? amount : 0;
  return items;
}

void AddSums(ResultTable& table, const Account& account) {
  const auto add = [&](const std::string& name, int got, int given) {
    table.Add(name + ": got - given = left", fmt::format("{} - {} = {}", got, given, got - given));
  };
  for (const int good : {kCoins, kGems, kEnergy}) {
    add(NameOfGood(good), SumOf(account.got, good), SumOf(account.given, good));
  }
  add("items", ItemsAmong(account.got), ItemsAmong(account.given));
}

void AddPlay(ResultTable& table, const SimulatedPlayer& player, const Books& books,
             const Killer& killer, int kills) {
  table.Add("days, touches", fmt::format("{}, {}", player.Days(), player.Steps()));
  table.Add("frames checked", books.FramesChecked());
  table.Add("kills", kills - killer.KillsLeft());
  for (const char* moment : Killer::kMoments) {
    table.Add(fmt::format("- in a {}", moment), killer.KillsIn(moment));
  }
  table.Add("kills that cost the last frame", books.LastFramesLost());
}

Faults PlayWithKills(const PlayerKind& kind, const Plan& plan, ResultTable& table) {
  TestGame game(plan.seed);
  game.BeginAsStranger();
  SimulatedPlayer player(game, kind, plan.seed);
  // Made before the buyer and the killer, so that the books are the first of the three to
  // subscribe to the player's frames.
  const Books books(player);
  const GemBuyer buyer(player, plan.seed);
  const Killer killer(player, plan.kills, plan.days, plan.seed);
  Faults faults;
  Faults unpaid;
  // FaultsIn needs a running game, so it is asked whenever the player leaves. Each answer replaces
  // the one before: a sale paid out in the meantime drops off the list.
  const Subscription leaving = player.OnLeaving.Subscribe([&] { unpaid = buyer.FaultsIn(books); });
  // An exception ends the play but becomes a fault, so the table still shows how far he came.
  try {
    while (player.Days() < plan.days || killer.KillsLeft() > 0) player.PlayDay();
  } catch (const std::exception& error) {
    faults.push_back(error.what());
  }
  faults.insert(faults.end(), unpaid.begin(), unpaid.end());
  faults.insert(faults.end(), books.Faults().begin(), books.Faults().end());
  for (const std::string& error : game.Errors()) faults.push_back("logged: " + error);

  table.Add("", kind.name);
  AddPlay(table, player, books, killer, plan.kills);
  table.Add("purchases begun", buyer.Purchases());
  AddSums(table, books.Totals());
  table.Add("faults", faults.size());
  table.Add("the save's digest", GetSHA256Hash(game.SaveOnDisk()).substr(0, 12));
  return faults;
}

// One of the player's devices, with all that befalls it.
struct Device {
  // Seed 1 gives the devices 2 and 3, seed 2 gives them 4 and 5, so no two plans share a lot.
  // Kills and days are halved in whole numbers: 1000 and 30 become 500 and 15 for each device, and
  // 7 kills become 3.
  Device(int number, const PlayerKind& kind, const Plan& plan, const std::string& backend,
         const std::shared_ptr<BookShelf>& shelf)
      : game(plan.seed * 2 + number),
        player(game, kind, plan.seed * 2 + number),
        books(player, shelf),
        hardships(player, plan.seed * 2 + number),
        buyer(player, plan.seed * 2 + number),
        killer(player, plan.kills / 2, plan.days / 2, plan.seed * 2 + number) {
    game.BeginAsStranger();
    game.backendFolder = backend;
  }

  Faults AllFaults() const {
    Faults faults = books.Faults();
    // A set, so an error that is logged again and again is one fault.
    std::set<std::string> errors;
    for (const std::string& error : game.Errors()) {
      if (!Hardships::IsToBeExpected(error)) errors.insert("logged: " + error);
    }
    faults.insert(faults.end(), errors.begin(), errors.end());
    return faults;
  }

  // Members are made in this order, and it matters: the player needs the game, and all that follow
  // need the player. They hold references to each other, so a device must stay where it was built.
  TestGame game;
  SimulatedPlayer player;
  const Books books;
  const Hardships hardships;
  const GemBuyer buyer;
  const Killer killer;
};

// He takes up the one or the other, day by day.
Faults PlayOnTwoDevices(const PlayerKind& kind, const Plan& plan, ResultTable& table) {
  const TemporaryFolder backend;
  const auto shelf = std::make_shared<BookShelf>();
  Device devices[] = {{0, kind, plan, backend.Path("backend"), shelf},
                      {1, kind, plan, backend.Path("backend"), shelf}};
  RandomProvider whim(plan.seed);
  Faults faults;
  Device* last = devices;
  const auto isOver = [&](const Device& device) {
    return device.player.Days() >= plan.days / 2 && device.killer.KillsLeft() == 0;
  };
  try {
    while (!std::ranges::all_of(devices, isOver)) {
      Device* next = &devices[whim.Range(0, 2)];
      // The loop goes on only while one of the two is not over, so the other one must still have
      // something to play.
      if (isOver(*next)) next = &devices[next == devices ? 1 : 0];
      // Sets the clock of the next device to that of the last one, as both belong to one player.
      // If one stands at day 3 and the other at day 1, the latter advances by two days; the same
      // device again advances by nothing.
      next->game.clock.Advance(last->game.clock.UtcNow() - next->game.clock.UtcNow());
      last = next;
      next->player.PlayDay();
    }
  } catch (const std::exception& error) {
    faults.push_back(error.what());
  }
  for (const Device& device : devices) {
    // An exception stops both devices, so either may have kills left.
    const std::string name = device.killer.KillsLeft() == 0 ? "" : "unfinished ";
    const int number = &device == devices ? 1 : 2;
    table.Add("", fmt::format("{}, {}device {}", kind.name, name, number));
    AddPlay(table, device.player, device.books, device.killer, plan.kills / 2);
    table.Add("full disks", device.hardships.FullDisks());
    table.Add("kills that such a disk made dearer", device.books.TimesSetBack());
    table.Add("outages", device.hardships.Outages());
    table.Add("purchases begun", device.buyer.Purchases());
    table.Add("games taken over from the cloud", device.books.GamesTakenOver());
    AddSums(table, device.books.Totals());
    const Faults own = device.AllFaults();
    // An exception from the play is not counted here, since it is not put down to a device, but it
    // is in the list that is returned.
    table.Add("faults", own.size());
    for (const std::string& fault : own) {
      faults.push_back(fmt::format("device {}, {}", number, fault));
    }
  }
  return faults;
}

template <class Play>
int Run(const Plan& plan, const Play& play) {
  ResultTable table;
  bool isSound = true;
  for (const PlayerKind& kind : PlayerKindsNamed(plan.kind)) {
    // Faults are printed after each kind has been played, the table once at the end.
    for (const std::string& fault : play(kind, plan, table)) {
      fmt::print(stderr, "FAULT {}, seed {}, {}\n", kind.name, plan.seed, fault);
      isSound = false;
    }
  }
  table.Print();
  return isSound ? 0 : 1;
}

}  // namespace

int RunKills(const std::vector<std::string>& arguments) {
  return Run(Plan::From(arguments), PlayWithKills);
}

int RunHardships(const std::vector<std::string>& arguments) {
  return Run(Plan::From(arguments), PlayOnTwoDevices);
}
