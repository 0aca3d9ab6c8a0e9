/*
 * Starts one of the long test runs by its name and hands it the words that follow. The run's
 * result becomes the exit code: 0 if all is well, 1 for faults or an exception, and 2 if no run
 * has that name, after a list of them all.
 */
#include <fmt/format.h>

#include <algorithm>
#include <exception>
#include <string>
#include <vector>

#include "app/testing/books/book_runs.h"
#include "app/testing/broken_settings/settings_run.h"
#include "app/testing/player/events_run.h"
#include "app/testing/player/film_run.h"
#include "app/testing/player/pace_run.h"
#include "base/log.h"

namespace {

struct LongRun {
  std::string_view name;
  const char* what;
  int (*run)(const std::vector<std::string>& arguments);  // 0: all is as it should be
};

constexpr LongRun kLongRuns[] = {
    {"pace", "[SEEDS or FIRST-LAST] [KIND]: from a new save to the last quest", RunPace},
    {"events", "[SEEDS [DAYS [KIND]]]: how far players come in the timed events", RunEvents},
    {"film", "[DAY [KIND [FOLDER [SECONDS]]]]: one day in pictures, two seconds apart", RunFilm},
    {"kills", "[SEED [KILLS [KIND [DAYS]]]]: thirty days with kills, and their books", RunKills},
    {"hardships", "[SEED [KILLS [KIND [DAYS]]]]: on two devices, with outages and full disks",
     RunHardships},
    {"settings", "[start or live [EVERY [PROCESSES [NAME]]]]: each setting broken in each way",
     RunSettings},
    {"year", "[SEED [DAYS [closed, background or \"left on\"]]]: does anything grow?", RunYear},
};

}  // namespace

int main(int count, char** words) {
  // Without a word the search is for an empty name, which no row has, so the list is printed.
  const auto run = std::ranges::find(kLongRuns, count > 1 ? words[1] : "", &LongRun::name);
  if (run == std::end(kLongRuns)) {
    for (const LongRun& each : kLongRuns) fmt::print("long_runs {} {}\n", each.name, each.what);
    return 2;
  }
  ShowLogOnTerminal(false);
  try {
    // A row was found, so there are at least two words and words + 2 is within the array or at its
    // end. "long_runs film" passes an empty list, "long_runs film 3" passes "3".
    return run->run({words + 2, words + count});
  } catch (const std::exception& error) {
    // Also reached by a word that std::stoi cannot read as a number.
    fmt::print(stderr, "{}\n", error.what());
    return 1;
  }
}
