/*
 * Plays many games side by side, each with one broken setting, and compares them with a game of
 * the same day that has none. One simulated player first plays up to each day in kDays, and the
 * trials of a day begin from a copy of his data folder. For each day SettingsRun plays the
 * unbroken game, then takes the cases from SettingBreaker and has a TrialPool run them; Judge
 * counts and prints what it hears. Faults decide the result of the run, gifts are merely reported.
 */
#include "app/testing/broken_settings/settings_run.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <thread>

#include "app/testing/books/result_table.h"
#include "app/testing/broken_settings/game_faults.h"
#include "app/testing/broken_settings/setting_breaker.h"
#include "app/testing/broken_settings/trial_pool.h"
#include "app/testing/player/simulated_player.h"

namespace {

constexpr double kSecondsOfPlay = 150;

constexpr int kUsualDay = 15;
// Clovers and lost boxes have their weekends.
int DayFor(const std::string& key) {
  if (key.starts_with("findings")) return 13;
  return key.starts_with("dash") ? 20 : kUsualDay;
}
// Must hold each day that DayFor can return, or those settings are not tried, and must rise, as
// one player plays on from morning to morning.
constexpr int kDays[] = {13, kUsualDay, 20};

struct Wish {
  bool isLive = false;
  int every = 1;
  int places = static_cast<int>(std::thread::hardware_concurrency());
  std::string part;  // of the names of the cases that are wanted

  // The arguments go by position, so a part needs the three before it: live 10 8 dash plays every
  // tenth case with dash in its name, on 8 places.
  static Wish From(const std::vector<std::string>& arguments) {
    Wish wish;
    if (arguments.size() > 0) wish.isLive = arguments[0] == "live";
    if (arguments.size() > 1) wish.every = std::stoi(arguments[1]);
    if (arguments.size() > 2) wish.places = std::stoi(arguments[2]);
    if (arguments.size() > 3) wish.part = arguments[3];
    return wish;
  }
};

// His game as it lies on the disk on the days that are wanted.
void KeepMornings(const TemporaryFolder& mornings) {
  TestGame game;
  game.BeginAsStranger();
  SimulatedPlayer player(game, kCustomer);
  for (const int day : kDays) {
    while (player.Days() < day - 1) player.PlayDay();
    std::filesystem::copy(game.folder.Path("data"), mornings.Path(std::to_string(day)),
                          std::filesystem::copy_options::recursive);
  }
}

class SettingsRun {
 public:
  explicit SettingsRun(const Wish& wish) : wish_(wish) { KeepMornings(mornings_); }

  void Play(int day) {
    const TrialPlan plan = {.data = mornings_.Path(std::to_string(day)),
                            .day = day,
                            .seconds = kSecondsOfPlay,
                            .isLive = wish_.isLive};
    TrialPool pool(plan, wish_.places);
    pool.Add({}, [this](const PlayedGame& game) { usual_ = game; });
    // Judge compares with usual_, so that game has to be over before the first broken one is
    // added.
    pool.Finish();
    for (const BoundSetting& setting : BoundSettings()) {
      if (DayFor(setting.key) == day) Try(setting, pool);
    }
    pool.Finish();
  }

  bool Finish() const {
    ResultTable table;
    table.Add("broken settings", found_);
    table.Add("played", played_);
    table.Add("with gifts", generous_);
    table.Add("with faults", broken_);
    table.Print();
    return broken_ == 0;
  }

 private:
  void Try(BoundSetting setting, TrialPool& pool) {
    const RemoteTexts events = AllEventsAtOnce();
    if (const auto event = events.find(setting.key); event != events.end()) {
      setting.text = event->second;
    }
    const SettingBreaker breaker(setting);
    // Numbers lists those for which Make has a value, hence the plain dereference.
    for (const int number : breaker.Numbers()) {
      const BrokenSetting broken = *breaker.Make(number);
      const std::string name = fmt::format("{}: {}", broken.key, broken.mistake);
      // Cases without the wanted part aren't counted in found_, so with every at 3 the 3rd, 6th
      // and 9th matching ones are played, counted on across the days.
      if (name.find(wish_.part) == name.npos || ++found_ % wish_.every != 0) continue;
      ++played_;
      pool.Add({{broken.key, broken.text}},
               [this, name](const PlayedGame& game) { Judge(name, game); });
    }
  }
  void Judge(const std::string& name, const PlayedGame& game) {
    const std::vector<std::string> gifts = GiftsOf(game, usual_);
    generous_ += !gifts.empty();
    if (!gifts.empty()) fmt::print("gift {}: {}\n", name, fmt::join(gifts, "; "));
    const std::vector<std::string> faults = FaultsOf(game, usual_);
    if (faults.empty()) return;
    ++broken_;
    fmt::print("FAULT {}: {}\n", name, fmt::join(faults, "; "));
    for (const std::string& exception : game.exceptions) fmt::print("  {}\n", exception);
    std::fflush(stdout);
  }

  const Wish wish_;
  const TemporaryFolder mornings_;
  PlayedGame usual_;  // of that day
  // The pool calls Judge from within Add and Finish, on this thread, so the counts need no lock.
  int found_ = 0;
  int played_ = 0;
  int generous_ = 0;
  int broken_ = 0;
};

}  // namespace

int RunSettings(const std::vector<std::string>& arguments) {
  SettingsRun run(Wish::From(arguments));
  for (const int day : kDays) run.Play(day);
  return run.Finish() ? 0 : 1;
}
