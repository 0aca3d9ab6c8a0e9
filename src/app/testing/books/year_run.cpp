/*
 * Plays a simulated player's game for many days, once for each way of leaving it between sittings,
 * and fails if the game gets heavier or slower. While days are played, the player's events make
 * the gauge collect samples. At the end of a month these become medians and the samples are
 * dropped. The last month is then held against the second, or against a fixed limit for what lies
 * on the disk. Progress and faults go to stderr, so that stdout has just the table.
 */
#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <boost/json.hpp>
#include <ctime>
#include <filesystem>
#include <map>

#include "app/testing/books/book_runs.h"
#include "app/testing/books/result_table.h"
#include "app/testing/player/simulated_player.h"
#include "app/testing/test_game.h"
#include "base/testing/heap.h"
#include "platform/engine/scene/object.h"

namespace {

constexpr int kDaysOfAMonth = 30;
constexpr double kLargestSaveInKb = 300;
constexpr double kMostFilesInKb = 11'000;  // the reports fill two files of 5 MB in turn
constexpr double kMostGrowth = 1.1;        // of the memory
constexpr double kMostSlowing = 1.25;      // a busy machine makes that much of a difference

// What becomes of the game between two sittings.
struct Between {
  const char* name;
  bool isClosed = false;
  int hoursOnScreen = 0;  // before it goes to the background
};
// The second is neither closed nor left on: 0 hours mean that no frame passes before he comes
// back.
constexpr Between kBetweens[] = {{"closed", true}, {"background"}, {"left on", false, 4}};

// A worker does it, and each day that was played adds its record to the save.
constexpr char kWriting[] = "writing a KB of the save, µs";
constexpr const char* kTimedHabits[] = {"tap a generator", "merge", "deliver"};

using Figures = OrderedMap<std::string, double>;  // of one month

// Time of the whole process with its threads, so a worker's writing counts and waiting does not.
double ProcessorMicroseconds() { return 1e6 * static_cast<double>(std::clock()) / CLOCKS_PER_SEC; }

int ObjectsBelow(const Object& object) {
  int count = 0;
  for (const auto& child : object.Children()) count += 1 + ObjectsBelow(*child);
  return count;
}

// A KB is 1000 bytes here, as in the other figures.
double KilobytesIn(const std::string& folder) {
  double bytes = 0;
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
    if (file.is_regular_file()) bytes += static_cast<double>(file.file_size());
  }
  return bytes / 1000;
}

// The records that take most of the save, with their KB; `path` leads to `value`.
std::string LargestParts(const boost::json::value& value, const std::string& path = "save") {
  // In characters of JSON. A record is named itself only if none of its parts is this large: with
  // 12000 characters and one part of 7000 that has no large part, just that part is listed, as 7
  // KB. Arrays are not entered.
  constexpr size_t kLarge = 5000;
  const size_t size = boost::json::serialize(value).size();
  std::string parts;
  if (const auto* record = value.if_object()) {
    for (const auto& [name, part] : *record) {
      if (boost::json::serialize(part).size() < kLarge) continue;
      parts += LargestParts(part, fmt::format("{}.{}", path, std::string_view(name)));
    }
  }
  return parts.empty() ? fmt::format(" {} {},", path, size / 1000) : parts;
}

// Takes a player's times and the sizes of his game.
class Gauge {
 public:
  explicit Gauge(SimulatedPlayer& player) : game_(player.game) {
    // The handlers keep `this`, so a gauge must stay where it was made. A touch is timed from
    // OnTouching to OnTouched through touch_, which holds one start at a time.
    subscriptions_ +=
        player.OnTouching.Subscribe([this](auto) { touch_ = ProcessorMicroseconds(); });
    subscriptions_ += player.OnTouched.Subscribe([this](const Habit* habit) {
      samples_[fmt::format("{}, µs", habit->name)].push_back(ProcessorMicroseconds() - touch_);
    });
    subscriptions_ += player.OnLeaving.Subscribe([this] { Measure(); });
  }

  // Needs a measured sitting before it: save_ is empty until then, and an empty text cannot be
  // parsed.
  std::string PartsOfTheSave() const { return LargestParts(boost::json::parse(save_)); }

  // The medians since the last time.
  Figures TakeMonth() {
    Figures figures = {{"save, KB", static_cast<double>(game_.SaveOnDisk().size()) / 1000},
                       {"all its files, KB", KilobytesIn(game_.folder.Path("data"))}};
    const auto add = [&](const std::string& name) {
      std::vector<double>& samples = samples_[name];
      std::ranges::sort(samples);
      // The upper one of two middles: of 4 samples the third. No samples give 0, which
      // WhatHasGrown reports as something he no longer does. The name gets its figure even so, and
      // every month has the same rows.
      figures[name] = samples.empty() ? 0 : samples[samples.size() / 2];
    };
    for (const char* name : {"memory, KB", "scene objects", "frame at rest, µs"}) add(name);
    for (const char* habit : kTimedHabits) add(fmt::format("{}, µs", habit));
    add(kWriting);
    // Per KB, so that a longer save does not look like slower writing. The size has to be in the
    // figures by now.
    figures[kWriting] /= figures["save, KB"];
    samples_.clear();
    return figures;
  }

 private:
  // Runs whenever the player leaves. The heap is read first, before the frames and saves below can
  // add to it.
  void Measure() {
    samples_["memory, KB"].push_back(static_cast<double>(BytesOnTheHeap()) / 1000);
    samples_["scene objects"].push_back(ObjectsBelow(game_.Engine().stage.Root()));
    Time("frame at rest, µs", [this] { game_.journey.Frames(); });
    Time(kWriting, [this] { game_.SaveNow(); });
    save_ = game_.Save().SaveFile()->ToText();
  }

  void Time(const char* name, const std::function<void()>& work) {
    // Five samples a sitting, so that one slow run hardly moves the median.
    for (int i = 0; i < 5; ++i) {
      const double start = ProcessorMicroseconds();
      work();
      samples_[name].push_back(ProcessorMicroseconds() - start);
    }
  }

  TestGame& game_;
  std::map<std::string, std::vector<double>> samples_;
  double touch_ = 0;
  std::string save_;  // as text
  Subscriptions subscriptions_;
};

void LeaveOnScreen(Journey& journey, int hours) {
  constexpr int kSecondsOfAFrame = 20;
  // Four hours are 14400 seconds, or 720 frames of 20 seconds.
  for (int second = 0; second < hours * 3600; second += kSecondsOfAFrame) {
    journey.Frame(kSecondsOfAFrame);
  }
}

// Measured by the second month: the first begins with an empty town, and makes each screen.
double LimitOf(const std::string& figure, double inSecondMonth) {
  if (figure == "save, KB") return kLargestSaveInKb;
  if (figure == "all its files, KB") return kMostFilesInKb;
  // 40 µs in the second month allow 50, and 20000 KB of memory allow 22000.
  return inSecondMonth * (figure.ends_with("µs") ? kMostSlowing : kMostGrowth);
}

std::vector<std::string> WhatHasGrown(const Figures& second, const Figures& last) {
  std::vector<std::string> grown;
  for (const auto& [name, figure] : last) {
    // A figure of 0 is within any limit, so it is reported here and goes no further below.
    if (figure == 0) grown.push_back(name + ": he has not done it for a month");
    if (figure <= LimitOf(name, second.At(name))) continue;
    grown.push_back(fmt::format("{}: from {:.0f} to {:.0f}", name, second.At(name), figure));
  }
  return grown;
}

// Returns the faults.
std::vector<std::string> PlayYear(const Between& between, int seed, int days, ResultTable& table) {
  // The order matters: player and gauge refer to the game, and the gauge to the player's events,
  // so they have to be destroyed before it.
  TestGame game(seed);
  game.BeginAsStranger();
  SimulatedPlayer player(game, kCarefulPlayer, seed);
  player.closesTheGame = between.isClosed;
  Gauge gauge(player);
  const Subscription leaving =
      player.OnLeaving.Subscribe([&] { LeaveOnScreen(game.journey, between.hoursOnScreen); });
  std::vector<Figures> months;
  while (player.Days() < days) {
    player.PlayDay();
    const int daysLeft = days - player.Days();
    // A rest shorter than a month joins the month before it. Of 365 days, day 330 is taken, as 35
    // are left; day 360 is not, as 5 are left; day 365 ends a last month of 35 days.
    if (daysLeft > 0 && (player.Days() % kDaysOfAMonth != 0 || daysLeft < kDaysOfAMonth)) continue;
    months.push_back(gauge.TakeMonth());
    fmt::print(stderr, "{}, day {}:", between.name, player.Days());
    for (const auto& [name, figure] : months.back()) fmt::print(stderr, " {:.0f}", figure);
    fmt::print(stderr, "\n{}\n", gauge.PartsOfTheSave());
  }

  table.Add("first, second and last month", between.name);
  table.Add("days, touches", fmt::format("{}, {}", player.Days(), player.Steps()));
  for (const auto& [name, last] : months.back()) {
    // With 60 days there are two months, and the second is also the last.
    table.Add(name, fmt::format("{:.0f}, {:.0f}, {:.0f}", months[0].At(name), months.at(1).At(name),
                                last));
  }
  std::vector<std::string> faults = WhatHasGrown(months.at(1), months.back());
  // Errors in the log are faults even when no figure has grown.
  for (const std::string& error : game.Errors()) faults.push_back("logged: " + error);
  table.Add("faults", faults.size());
  return faults;
}

}  // namespace

// The arguments are the seed, the days and the name of one way to leave the game, each of which
// may be left out from the end. Returns 0 if nothing was found, else 1.
int RunYear(const std::vector<std::string>& arguments) {
  const int seed = arguments.size() > 0 ? std::stoi(arguments[0]) : 1;
  const int days = arguments.size() > 1 ? std::stoi(arguments[1]) : 365;
  // PlayYear reads months.at(1), which would throw after a single month.
  if (days < 2 * kDaysOfAMonth) throw ArgumentError("two months at least");
  ResultTable table;
  bool isLevel = true;
  for (const Between& between : kBetweens) {
    if (arguments.size() > 2 && arguments[2] != between.name) continue;
    for (const std::string& fault : PlayYear(between, seed, days, table)) {
      fmt::print(stderr, "FAULT {}, seed {}, {}\n", between.name, seed, fault);
      isLevel = false;
    }
  }
  table.Print();
  return isLevel ? 0 : 1;
}
