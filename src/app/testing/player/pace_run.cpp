/*
 * Lets players of each chosen kind play the story to its last quest, one game for each seed, and
 * compares how they fared. TrySeed plays one seed, turns logged errors and missed aims into
 * faults, and adds the Pace to those of its kind. A table then gets one column for each kind, with
 * the median and the range over its players. A player who gets stuck leaves a fault but no Pace,
 * so the figures can rely on thirty paid quests.
 */
#include "app/testing/player/pace_run.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#include <exception>
#include <functional>
#include <limits>

#include "app/testing/books/result_table.h"
#include "app/testing/player/pace.h"
#include "app/testing/player/simulated_player.h"

namespace {

constexpr int kQuestsOfTheStory = 30;
// The ends of story days 2 to 8 are read with at(), which throws if one is absent, so the thirty
// quests have to complete all of them.
constexpr int kDaysOfTheStory = 8;

using Paces = std::vector<Pace>;  // of one kind of player; each has paid all quests
using Figure = std::function<double(const Pace&)>;

Pace PlayTheStory(const PlayerKind& kind, int seed) {
  TestGame game(seed);
  game.BeginAsStranger();
  SimulatedPlayer player(game, kind, seed);
  const PaceWatcher watcher(player);
  // A reference, so that the loop sees what the watcher adds during each day.
  const Pace& pace = watcher.Seen();
  int dryDays = 0;  // in a row
  int allDryDays = 0;
  // Checked between whole days: the last day is played to its end, and may bring more after the
  // last quest.
  while (std::ssize(pace.quests) < kQuestsOfTheStory) {
    const int orders = pace.allPay.orders;
    player.PlayDay();
    // One day without an order makes this 1, an order sets it back to 0, and a second such day in
    // a row makes it 2 and ends the game as stuck. If days 11 and 12 were dry, the message names
    // day 10, the last with an order.
    dryDays = pace.allPay.orders == orders ? dryDays + 1 : 0;
    if (dryDays > 1) throw Error(fmt::format("no order since day {}", player.Days() - dryDays));
    // Adds 0 or 1, since 2 has thrown above, so the sum is the number of dry days.
    allDryDays += dryDays;
  }
  // A copy, because the watcher and its Pace end with this function.
  Pace result = pace;
  result.daysWithoutOrder = allDryDays;
  return result;
}

// "median (least–most)"
std::string Spread(const Paces& paces, const Figure& figure, int decimals = 0) {
  std::vector<double> values;
  for (const Pace& pace : paces) values.push_back(figure(pace));
  std::ranges::sort(values);
  const auto text = [&](double value) { return fmt::format("{:.{}f}", value, decimals); };
  // Compares what would be printed and not the values: 1.96 and 2.04 with one decimal are both
  // "2.0", and a range would say nothing.
  if (text(values.front()) == text(values.back())) return text(values.front());
  // With an even number of values this is the upper of the two in the middle: of eight, the fifth.
  // The list must not be empty.
  return fmt::format("{} ({}–{})", text(values[values.size() / 2]), text(values.front()),
                     text(values.back()));
}

std::string EndsOfStoryDays(const Paces& paces) {
  std::vector<std::string> ends;
  for (int storyDay = 2; storyDay <= kDaysOfTheStory; ++storyDay) {
    const auto end = [&](const Pace& pace) { return pace.endOfStoryDay.at(storyDay); };
    // The result is two whole paces, the first and the last to end this story day, so end is
    // applied to them again. Days 4 and 6 give "4–6".
    const auto [first, last] = std::ranges::minmax(paces, {}, end);
    ends.push_back(end(first) == end(last) ? fmt::format("{}", end(first))
                                           : fmt::format("{}–{}", end(first), end(last)));
  }
  return fmt::format("{}", fmt::join(ends, ", "));
}

// One player delivers too few hard orders for an average of his own.
std::string AveragePay(const Paces& paces, SectionDifficulty section) {
  Pace::Pay sum;
  for (const Pace& pace : paces) {
    if (!pace.pay.contains(section)) continue;
    // Orders and coins are added up before dividing, so a player with many orders weighs more.
    // Three players with 7 orders and 350 coins together give "2 x 50", as both divisions drop the
    // fraction.
    sum.orders += pace.pay.at(section).orders;
    sum.coins += pace.pay.at(section).coins;
  }
  // Average() divides by the number of orders, so none at all needs its own answer.
  if (sum.orders == 0) return "none";
  return fmt::format("{} x {}", sum.orders / std::ssize(paces), sum.Average());
}

double DayOfFirstAnimalGenerator(const Pace& pace) {
  const auto animal = std::ranges::find_if(pace.animals, &Pace::Animal::isGenerator);
  // Infinity sorts behind every real day and so shows up as the greatest value, where a 0 would
  // look like the earliest.
  return animal == pace.animals.end() ? std::numeric_limits<double>::infinity() : animal->day;
}

double DaysPerAnimal(const Pace& pace) {
  // The cast makes this a division of doubles: day 20 with 8 animals gives 2.5. Without an animal
  // it is infinite, and the aim is missed.
  return pace.quests.back().day / static_cast<double>(pace.animals.size());
}

struct PaceRow {
  const char* question;
  std::function<std::string(const Paces&)> answer;
};

PaceRow FigureRow(const char* question, Figure figure, int decimals = 0) {
  // The lambda copies the figure and the decimals, because the row is used after this function has
  // returned.
  return {question, [=](const Paces& paces) { return Spread(paces, figure, decimals); }};
}

PaceRow PayRow(const char* question, SectionDifficulty section) {
  return {question, [=](const Paces& paces) { return AveragePay(paces, section); }};
}

std::vector<PaceRow> PaceRows() {
  using P = const Pace&;
  // The quests are indexed from 0. Quest 5 is reached when the fourth is paid, which is quests[3],
  // and paid itself at quests[4]. Fields, methods and lambdas can stand side by side here, because
  // Figure accepts them all.
  return {
      FigureRow("first quest, seconds", [](P p) { return p.quests[0].secondsPlayed; }),
      FigureRow("quests in the first sitting", &Pace::QuestsOfTheFirstSitting),
      FigureRow(
          "quest 5 reached, minutes", [](P p) { return p.quests[3].secondsPlayed / 60; }, 1),
      FigureRow(
          "quest 5 paid, minutes", [](P p) { return p.quests[4].secondsPlayed / 60; }, 1),
      {"days 2 to 8 end on real day", EndsOfStoryDays},
      FigureRow("longest day of the story, real days", &Pace::LongestStoryDay),
      FigureRow("all quests, day", [](P p) { return p.quests.back().day; }),
      FigureRow(
          "hours played", [](P p) { return p.quests.back().secondsPlayed / 3600; }, 1),
      FigureRow("taps", &Pace::taps),
      FigureRow("merges", &Pace::merges),
      FigureRow("orders", [](P p) { return p.allPay.orders; }),
      FigureRow("level", &Pace::level),
      FigureRow("fewest free cells", &Pace::fewestEmptyCells),
      FigureRow("items sold", &Pace::sales),
      FigureRow("energy left over, first four sittings", &Pace::mostEnergyLeft),
      FigureRow("first animal generator, day", DayOfFirstAnimalGenerator),
      FigureRow("a new animal every … days", DaysPerAnimal, 1),
      FigureRow("longest wait for one, days", &Pace::LongestWaitForAnAnimal),
      PayRow("easy orders x coins", SectionDifficulty::Easy),
      PayRow("medium", SectionDifficulty::Medium),
      PayRow("hard", SectionDifficulty::Hard),
      PayRow("expert", SectionDifficulty::Expert),
      FigureRow(
          "coins per tap", [](P p) { return 1.0 * p.allPay.coins / p.taps; }, 1),
  };
}

struct PaceAim {
  const char* what;
  bool (*isMet)(const Pace&);
};

// Checked for each player by himself, so one who misses an aim is a fault even if the median in
// the table looks good.
constexpr PaceAim kPaceAims[] = {
    {"the first quest is paid in 90 seconds",
     [](const Pace& pace) { return pace.quests[0].secondsPlayed <= 90; }},
    {"quest 5 is paid in the first sitting",
     [](const Pace& pace) { return pace.QuestsOfTheFirstSitting() >= 5; }},
    {"no day of the story takes more than five real days",
     [](const Pace& pace) { return pace.LongestStoryDay() <= 5; }},
    {"a new animal is met every three days or so",
     [](const Pace& pace) {
       // The average alone would let many animals in the first days hide a long wait later, so the
       // longest gap has a limit too.
       return DaysPerAnimal(pace) <= 3.5 && pace.LongestWaitForAnAnimal() <= 5;
     }},
    {"three orders are always there", [](const Pace& pace) { return pace.fewestCards >= 3; }},
    {"he delivers every day", [](const Pace& pace) { return pace.daysWithoutOrder == 0; }},
    {"his energy can be spent in each of the first sittings",
     [](const Pace& pace) { return pace.mostEnergyLeft <= 5; }},
    {"he needs no gem", [](const Pace& pace) { return pace.gemsSpent == 0; }},
};

std::string Summary(const Pace& pace) {
  // With a single Pace the first and the last end are the same, so plain days are printed without
  // ranges. Each animal follows as its day and its item id.
  std::string text = fmt::format("days end {}; animals", EndsOfStoryDays({pace}));
  for (const Pace::Animal& animal : pace.animals) {
    text += fmt::format(" {}:{}", animal.day, animal.itemId);
  }
  return text;
}

// Adds his pace unless he is stuck, and says what was wrong.
std::vector<std::string> TrySeed(const PlayerKind& kind, int seed, Paces& paces) {
  try {
    // If the game throws, nothing is added, and the caller goes on with the next seed.
    paces.push_back(PlayTheStory(kind, seed));
  } catch (const std::exception& error) {
    return {fmt::format("stuck: {}", error.what())};
  }
  fmt::print(stderr, "{}, seed {}: {}\n", kind.name, seed, Summary(paces.back()));
  // A copy that starts with the logged errors. The missed aims join it and leave the Pace as it
  // was.
  std::vector<std::string> faults = paces.back().faults;
  for (const PaceAim& aim : kPaceAims) {
    if (!aim.isMet(paces.back())) faults.push_back(fmt::format("not so: {}", aim.what));
  }
  return faults;
}

void AddColumn(ResultTable& table, const PlayerKind& kind, const Paces& paces) {
  // The number of players who finished, which can be lower than the number of seeds.
  table.Add("players", fmt::format("{} {}", paces.size(), kind.name));
  for (const PaceRow& row : PaceRows()) table.Add(row.question, row.answer(paces));
}

std::pair<int, int> SeedsOf(const std::string& word) {
  const size_t dash = word.find('-');
  // A single number is how many seeds to play: "8" means 1 to 8. In "5-9" std::stoi stops at the
  // dash and reads 5, and the rest gives 9, both included.
  if (dash == std::string::npos) return {1, std::stoi(word)};
  return {std::stoi(word), std::stoi(word.substr(dash + 1))};
}

}  // namespace

int RunPace(const std::vector<std::string>& arguments) {
  const auto [firstSeed, lastSeed] = SeedsOf(arguments.empty() ? "8" : arguments[0]);
  ResultTable table;
  int faults = 0;
  for (const PlayerKind& kind : PlayerKindsNamed(arguments.size() > 1 ? arguments[1] : "")) {
    Paces paces;
    for (int seed = firstSeed; seed <= lastSeed; ++seed) {
      for (const std::string& fault : TrySeed(kind, seed, paces)) {
        fmt::print(stderr, "FAULT {}, seed {}, {}\n", kind.name, seed, fault);
        ++faults;
      }
    }
    // The rows take the first and last of the sorted values, so a kind whose players all got stuck
    // must not get a column.
    if (!paces.empty()) AddColumn(table, kind, paces);
  }
  table.Print();
  fmt::print("\n{} faults\n", faults);
  return faults == 0 ? 0 : 1;
}
