/*
 * Plays the game for many days with each chosen kind of player and seed, and prints a table of
 * what the events came to. RunEvents() makes a new game for each run, and two watchers gather
 * results while the player plays. EventWatcher keeps an Outcome by event id, from the saved
 * history at the end of a sitting and from live events at each touch. Small functions turn the
 * outcomes into text, and AddMonths() adds the rows by month. An exception or a logged error makes
 * the run fail, but its results are still listed.
 */
#include "app/testing/player/events_run.h"

#include <fmt/format.h>

#include <algorithm>
#include <exception>
#include <functional>
#include <map>

#include "app/testing/books/result_table.h"
#include "app/testing/player/month_watcher.h"
#include "app/testing/player/simulated_player.h"
#include "base/json.h"
#include "events/almanac/almanac_model.h"
#include "events/dash/dash_event_model.h"
#include "events/event_history_data.h"
#include "liveops/kinds/board_event/board_event_interaction.h"
#include "liveops/kinds/collection/card_collection_progression.h"
#include "liveops/kinds/race/race_progression.h"
#include "liveops/kinds/vertical_dash/vertical_dash_interaction.h"
#include "liveops/live_ops_manager_model.h"
#include "liveops/reward_track.h"

namespace {

constexpr int kDays = 85;  // two whole months after the one in which he begins

// What one event has come to, by its id.
struct Outcome {
  DateTime start;
  int all = 0;      // pages or steps
  int reached = 0;  // of them; or boxes
  int points = 0;
  int fullOnDay = 0;  // of the event, from 1; 0: never
};
using Outcomes = std::map<int, Outcome>;

// Looks into the records at the end of each sitting: they keep their points for good. Live events
// leave nothing behind, and may end while he plays, so they are looked at all the time.
class EventWatcher {
 public:
  // The callbacks hold `this`, so the watcher must stay where it was made and must not be copied
  // or moved.
  explicit EventWatcher(SimulatedPlayer& player) : player_(player) {
    subscriptions_ += player.OnStarted.Subscribe([this] { LookAtLiveEvents(); });
    subscriptions_ += player.OnTouching.Subscribe([this](const Habit*) { LookAtLiveEvents(); });
    subscriptions_ += player.OnLeaving.Subscribe([this] {
      Look();
      LookAtLiveEvents();
    });
  }

  Outcomes months, clovers, boxes;
  Outcomes albums, tidies, kites, attics;
  std::map<int, std::string> races;  // where he came in, round by round
  size_t bytes = 0;                  // of the records in the save

 private:
  void LookAtLiveEvents() {
    // Each look overwrites the entry of the event, so when it is gone the last state seen remains.
    // The key is the id of this one run of the event, so a later one gets its own entry.
    for (LiveOpsModel* event : player_.game.Get<LiveOpsManagerModel>().RunningLiveOps()) {
      const int uid = event->Uid();
      auto& progression = event->Progression();
      // An event is sorted by the type of its progression. Those with a simple reward track need a
      // second look, at their interaction, to tell them apart.
      if (auto* album = dynamic_cast<LiveOpsCardCollectionProgressionModel*>(&progression)) {
        albums[uid] = {.all = album->Album().TotalCards(),
                       .reached = album->Album().CurrentProgress()};
      }
      if (const auto* race = dynamic_cast<LiveOpsContestProgressionModel*>(&progression)) {
        // Rounds are joined by a dash: places 2, 1 and 3 become 2-1-3. It stays empty until a
        // round has a place.
        races[uid] = fmt::format("{}", fmt::join(race->PlayerPlacements(), "-"));
      }
      if (auto* track = dynamic_cast<LiveOpsSimpleRewardTrackProgressionModel*>(&progression)) {
        // The index of the next locked reward is also the number already reached: with 10 steps
        // and index 4, rewards 0 to 3 are open. A negative index means that none is locked, so all
        // 10 count.
        const int locked = track->NextLockedRewardIndex();
        const int steps = track->FinalRewardIndex() + 1;
        auto* interaction = &event->Interaction();
        // The cast gives null for another kind of interaction, which becomes false. What is
        // neither upstairs nor a kite day goes to the tidies.
        const bool isUpstairs = dynamic_cast<LiveOpsBoardEventInteractionModel*>(interaction);
        const bool isKiteDay = dynamic_cast<LiveOpsVerticalDashInteractionModel*>(interaction);
        (isUpstairs  ? attics
         : isKiteDay ? kites
                     : tidies)[uid] = {
            .all = steps, .reached = locked < 0 ? steps : locked, .points = event->CurrentPoints()};
      }
    }
  }
  void Look() {
    const auto& history = player_.game.Get<EventHistoryData>();
    // The largest size seen, since the history may also shrink between two sittings.
    bytes = std::max(bytes, ToJson(history).size());
    for (const auto& [id, month] : history.zidezadePassEvents) LookAt(months[id], month);
    for (const auto& [id, weekend] : history.dashEvents) LookAt(clovers[id], weekend);
    for (const auto& [id, weekend] : history.findingsEvents) {
      // Boxes have no total here; `reached` is the index of the pack he has come to.
      boxes[id] = {.start = weekend.dates.startDate, .reached = weekend.cycledPackIndex};
    }
  }
  void LookAt(Outcome& outcome, const TrackEventData& event) {
    outcome.start = event.dates.startDate;
    outcome.points = event.pointsEarned;
    // The rewards can be counted only while this data is there. Without it, the numbers from an
    // earlier sitting stay.
    if (event.pendingEventRewardsData) {
      outcome.all = static_cast<int>(event.Rewards().size());
      outcome.reached = static_cast<int>(std::ranges::count_if(
          event.Rewards(), [&](const EventRewardSettings& each) { return event.IsReached(each); }));
    }
    // This must follow the count above, which sets `all` and might give a lower `reached`.
    if (event.hasCompleted) outcome.reached = outcome.all;  // it may be settled by now
    // Set once, at the first sitting that ends with the event complete; later looks must not move
    // the day.
    if (event.hasCompleted && outcome.fullOnDay == 0) {
      outcome.fullOnDay =
          static_cast<int>((player_.game.clock.UtcNow() - outcome.start).TotalDays()) + 1;
    }
  }

  SimulatedPlayer& player_;
  Subscriptions subscriptions_;
};

// A full month shows the day instead of the pages, for the day says more once all are reached.
std::string PagesOf(const Outcome& month) {
  return month.fullOnDay > 0 ? fmt::format("full on day {}", month.fullOnDay)
                             : fmt::format("{} pages", month.reached);
}

std::string StepsOf(const Outcome& event) {
  return fmt::format("{} of {} ({})", event.reached, event.all, event.points);
}

// The map keeps its ids in rising order, and so does the text. `describe` is a plain function
// pointer, so a lambda passed here cannot capture anything. No events give an empty text.
std::string ListOf(const Outcomes& events, std::string (*describe)(const Outcome&)) {
  std::vector<std::string> texts;
  for (const auto& [id, outcome] : events) texts.push_back(describe(outcome));
  return fmt::format("{}", fmt::join(texts, ", "));
}

// Each row holds one text for each month, in order and parted by semicolons. `tell` turns one
// month into that text, so a new row needs just one more add().
void AddMonths(ResultTable& table, const std::vector<MonthOfPlay>& months) {
  const auto add = [&](const std::string& row,
                       const std::function<std::string(const MonthOfPlay&)>& tell) {
    std::vector<std::string> texts;
    for (const MonthOfPlay& month : months) texts.push_back(tell(month));
    table.Add(row, fmt::format("{}", fmt::join(texts, "; ")));
  };
  const auto purse = [](const MonthOfPlay::Purse& purse) {
    return fmt::format("{} - {}, {} left", purse.earned, purse.spent, purse.left);
  };
  add("coins", [&](const MonthOfPlay& month) { return purse(month.coins); });
  add("gems", [&](const MonthOfPlay& month) { return purse(month.gems); });
  add("energy", [](const MonthOfPlay& month) {
    return fmt::format("{}, {} left", month.taps, month.energyLeft);
  });
  add("orders", [](const MonthOfPlay& month) { return std::to_string(month.orders); });
  // The pair holds the days first and then which card it was.
  add("longest that a card stayed, days", [](const MonthOfPlay& month) {
    return fmt::format("{:.1f} for {}", month.oldestCard.first, month.oldestCard.second);
  });
  add("dollars spent", [](const MonthOfPlay& month) {
    std::vector<std::string> texts;
    for (const auto& [product, count] : month.products) {
      texts.push_back(fmt::format("{} x {}", count, product));
    }
    return fmt::format("{:.2f}: {}", month.dollars, fmt::join(texts, ", "));
  });
  add("offers shown", [](const MonthOfPlay& month) { return std::to_string(month.offers); });
  add("quests", [](const MonthOfPlay& month) { return std::to_string(month.quests); });
  // The place in the list is the number of windows, the value is the number of days. Days with 0,
  // 2 and 2 windows give "1 0 2": one without any, none with one, two with two.
  add("windows before he plays, days with 0, 1, 2 … of them", [](const MonthOfPlay& month) {
    std::vector<int> days;
    for (const auto& windows : month.greetings) {
      // One longer than the count, so that the index below exists; the maximum keeps a quieter day
      // from cutting the list short.
      days.resize(std::max(days.size(), windows.size() + 1));
      ++days[windows.size()];
    }
    return fmt::format("{}", fmt::join(days, " "));
  });
  add("seconds until then, median and most", [](const MonthOfPlay& month) {
    // A copy, because the month is const and sorting must not disturb its order.
    auto waits = month.waits;
    std::ranges::sort(waits);
    // Must come before back() and the median, which need at least one wait.
    if (waits.empty()) return std::string("-");
    const auto& [longest, reason] = waits.back();
    // With an even number this is the upper of the two in the middle: of four waits, the third.
    return fmt::format("{:.1f}, {:.1f} for {}", waits[waits.size() / 2].first, longest, reason);
  });
  add("their names", [](const MonthOfPlay& month) {
    // Counts over the whole month how often each window came, sorted by name.
    std::map<std::string, int> times;
    for (const auto& windows : month.greetings) {
      for (const std::string& window : windows) ++times[window];
    }
    std::vector<std::string> texts;
    for (const auto& [window, count] : times) texts.push_back(fmt::format("{}: {}", window, count));
    return fmt::format("{}", fmt::join(texts, ", "));
  });
  add("days with more than three", [](const MonthOfPlay& month) {
    std::vector<std::string> texts;
    // The day goes up for quiet days too, so the number printed is the day's place in the month.
    for (int day = 1; const auto& windows : month.greetings) {
      if (windows.size() > 3) texts.push_back(fmt::format("{}: {}", day, fmt::join(windows, ", ")));
      ++day;
    }
    return fmt::format("{}", fmt::join(texts, " / "));
  });
}

}  // namespace

// Takes the number of seeds, the days and the name of a player kind, in this order, each of which
// may be left out. Text that is no number throws from stoi before any game begins.
int RunEvents(const std::vector<std::string>& arguments) {
  const int seeds = arguments.size() > 0 ? std::stoi(arguments[0]) : 1;
  const int days = arguments.size() > 1 ? std::stoi(arguments[1]) : kDays;
  ResultTable table;
  bool isSound = true;
  for (const PlayerKind& kind : PlayerKindsNamed(arguments.size() > 2 ? arguments[2] : "")) {
    for (int seed = 1; seed <= seeds; ++seed) {
      // A game of its own for each kind and seed, so no run leaves anything to the next.
      TestGame game(seed);
      game.BeginAsStranger();
      SimulatedPlayer player(game, kind, seed);
      // Both watchers are made before the first day, to miss nothing, and after the player, so
      // that they are destroyed before him.
      const EventWatcher seen(player);
      const MonthWatcher months(player);
      std::vector<std::string> faults;
      // An exception ends this run alone. What was seen until then goes into the table, and the
      // next seed still plays.
      try {
        while (player.Days() < days) player.PlayDay();
      } catch (const std::exception& error) {
        faults.push_back(error.what());
      }
      // Errors that were only logged count as faults too, even if all days were played.
      for (const std::string& error : game.Errors()) faults.push_back("logged: " + error);
      for (const std::string& fault : faults) {
        fmt::print(stderr, "FAULT {}, seed {}, {}\n", kind.name, seed, fault);
        isSound = false;
      }
      // Heads the column of this run; the rows below must be added after it.
      table.Add("", fmt::format("{} {}", kind.name, seed));
      table.Add("days", player.Days());
      table.Add("the Almanac, month by month", ListOf(seen.months, PagesOf));
      table.Add("steps of the clovers", ListOf(seen.clovers, [](const Outcome& weekend) {
                  return fmt::format("{} ({})", weekend.reached, weekend.points);
                }));
      table.Add("lost boxes opened", ListOf(seen.boxes, [](const Outcome& weekend) {
                  return std::to_string(weekend.reached);
                }));
      table.Add("photos of the album", ListOf(seen.albums, [](const Outcome& album) {
                  return fmt::format("{} of {}", album.reached, album.all);
                }));
      table.Add("steps of the Big Tidy", ListOf(seen.tidies, StepsOf));
      table.Add("steps of the kites", ListOf(seen.kites, StepsOf));
      table.Add("steps of the Attic", ListOf(seen.attics, StepsOf));
      std::vector<std::string> races;
      // The dash keeps the place of a race without a finished round.
      for (const auto& [uid, places] : seen.races) races.push_back(places.empty() ? "-" : places);
      table.Add("places in the races", fmt::format("{}", fmt::join(races, ", ")));
      AddMonths(table, months.Months());
      // Rounded up to whole KB: 2049 bytes give 3.
      table.Add("KB of the save", (seen.bytes + 1023) / 1024);
    }
  }
  table.Print();
  // One fault in any run is enough for exit code 1, so a script can tell without reading the
  // table.
  return isSound ? 0 : 1;
}
