#include <fmt/format.h>

#include <exception>

#include "app/testing/books/book_runs.h"
#include "app/testing/books/books.h"
#include "app/testing/books/killer.h"
#include "app/testing/books/result_table.h"
#include "app/testing/player/simulated_player.h"
#include "app/testing/test_game.h"

namespace {

constexpr int kDaysOfKills = 30;

int SumOf(const Goods& goods, int good) { return goods.contains(good) ? goods.at(good) : 0; }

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

// Returns the faults.
std::vector<std::string> PlayWithKills(const PlayerKind& kind, int seed, int kills,
                                       ResultTable& table) {
  TestGame game(seed);
  game.BeginAsStranger();
  SimulatedPlayer player(game, kind, seed);
  const Books books(player);
  const Killer killer(player, kills, kDaysOfKills, seed);
  std::vector<std::string> faults;
  try {
    while (player.Days() < kDaysOfKills || killer.KillsLeft() > 0) player.PlayDay();
  } catch (const std::exception& error) {
    faults.push_back(error.what());
  }
  faults.insert(faults.end(), books.Faults().begin(), books.Faults().end());
  for (const std::string& error : game.Errors()) faults.push_back("logged: " + error);

  table.Add("", kind.name);
  table.Add("days, touches", fmt::format("{}, {}", player.Days(), player.Steps()));
  table.Add("frames checked", books.FramesChecked());
  table.Add("kills", kills - killer.KillsLeft());
  for (const char* moment : Killer::kMoments) {
    table.Add(fmt::format("- in a {}", moment), killer.KillsIn(moment));
  }
  table.Add("kills that cost the last frame", books.LastFramesLost());
  AddSums(table, books.Totals());
  table.Add("faults", faults.size());
  table.Add("the save's digest", GetSHA256Hash(game.SaveOnDisk()).substr(0, 12));
  return faults;
}

}  // namespace

int RunKills(const std::vector<std::string>& arguments) {
  const int seed = arguments.size() > 0 ? std::stoi(arguments[0]) : 1;
  const int kills = arguments.size() > 1 ? std::stoi(arguments[1]) : 1000;
  ResultTable table;
  bool isSound = true;
  for (const PlayerKind& kind : PlayerKindsNamed(arguments.size() > 2 ? arguments[2] : "")) {
    for (const std::string& fault : PlayWithKills(kind, seed, kills, table)) {
      fmt::print(stderr, "FAULT {}, seed {}, {}\n", kind.name, seed, fault);
      isSound = false;
    }
  }
  table.Print();
  return isSound ? 0 : 1;
}
