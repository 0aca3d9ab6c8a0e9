/*
 * Films one day of a simulated player. The save of that morning is put into a new game, the day is
 * played in short frames, and a camera that listens to each drawn frame writes a screenshot
 * whenever enough real time has passed. Mornings met on the way are kept in the folder, so that a
 * later film with the same kind of player can begin from the nearest one. The save has to be in
 * place before the player and the camera are attached. Thrown and logged errors end in one list,
 * which decides the result.
 */
#include "app/testing/player/film_run.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <exception>
#include <filesystem>
#include <fstream>
#include <set>

#include "app/testing/player/simulated_player.h"
#include "app/testing/text_places.h"
#include "platform/engine/drawing/painter.h"

namespace fs = std::filesystem;

namespace {

constexpr double kLongestFilmFrame = 1.0 / 15;

// Watches from the first frame of each start on. A picture is named by its number, the sitting, the
// minute and second of play, and what the player has touched last.
class Camera {
 public:
  Camera(SimulatedPlayer& player, std::string folder, double secondsApart)
      : player_(player), folder_(std::move(folder)), secondsApart_(secondsApart) {
    fs::create_directories(folder_);
    // Each start has its own stage, so the subscription is made anew and replaces the earlier one.
    // With due_ back at 0, the first frame is taken without a wait.
    player.game.installers.application.push_back([this](Scope&) {
      due_ = 0;
      drawn_ = player_.game.Engine().stage.OnDrawn.Subscribe([this] { Look(); });
    });
    touched_ = player.OnTouching.Subscribe([this](const Habit* habit) { touch_ = habit->name; });
  }

 private:
  void Look() {
    const double now = player_.game.Engine().clock.RealTime();
    if (now < due_) return;
    // Counts from this frame and not from the time that was due, so a late frame is not followed
    // by a burst: at 2 seconds apart, a picture at 2.05 puts the next at 4.05 or later.
    due_ = now + secondsApart_;
    const int second = static_cast<int>(player_.SecondsPlayed());
    // The seventh picture, in the first sitting after 125 seconds of play, is "0007 1 02.05
    // starts" if nothing was touched yet. The leading zeros keep the files in order when they are
    // sorted by name.
    const std::string name = fmt::format("{:04} {} {:02}.{:02} {}", ++pictures_,
                                         player_.Sittings() + 1, second / 60, second % 60, touch_);
    player_.game.Engine().stage.painter->SaveScreenshot(fmt::format("{}/{}.png", folder_, name));
    for (const std::string& text : TextsBeyondTheirPlace(player_.game.Engine().stage.Root())) {
      if (!texts_.insert(text).second) continue;
      std::ofstream(folder_ + "/texts.txt", std::ios::app) << name << ": " << text << "\n";
    }
  }

  SimulatedPlayer& player_;
  const std::string folder_;
  const double secondsApart_;
  Subscription drawn_, touched_;
  double due_ = 0;
  int pictures_ = 0;
  std::string touch_ = "starts";
  std::set<std::string> texts_;  // that reached beyond their place
};

// What the player has when a day begins is kept for the next film.
class Mornings {
 public:
  Mornings(std::string folder, const PlayerKind& kind) : folder_(std::move(folder)), kind_(kind) {}

  // Plays up to there without a picture, from the last morning that is known.
  void Begin(TestGame& game, int day) const {
    // Day 1 needs no save, so the search ends there at the latest.
    int known = day;
    while (known > 1 && !fs::exists(Data(known))) --known;
    if (known < day) {
      TestGame earlier;
      Take(earlier, known);
      SimulatedPlayer player(earlier, kind_, known);
      // The body raises known before the loop's last part copies the save. From morning 3 to day 5
      // he plays day 3 and keeps morning 4, then plays day 4 and keeps morning 5.
      for (; known < day; fs::copy(earlier.folder.Path("data"), Data(known), kWhole)) {
        player.PlayDay();
        fs::create_directories(Data(++known));
      }
    }
    Take(game, day);
  }

 private:
  static constexpr fs::copy_options kWhole = fs::copy_options::recursive;

  std::string Data(int day) const {
    return fmt::format("{}/mornings/{} {}", folder_, kind_.name, day);
  }
  void Take(TestGame& game, int day) const {
    game.BeginAsStranger();
    // The clock has to fit the save: morning 4 lies three days after the start. Day 1 advances by
    // nothing and copies nothing.
    game.clock.Advance(TimeSpan::FromDays(day - 1));
    if (day > 1) fs::copy(Data(day), game.folder.Path("data"), kWhole);
  }

  const std::string folder_;
  const PlayerKind& kind_;
};

}  // namespace

int RunFilm(const std::vector<std::string>& arguments) {
  const int day = arguments.size() > 0 ? std::stoi(arguments[0]) : 1;
  PlayerKind kind = PlayerKindsNamed(arguments.size() > 1 ? arguments[1] : kShopper.name).front();
  const std::string folder = arguments.size() > 2 ? arguments[2] : "build/film";
  const double secondsApart = arguments.size() > 3 ? std::stod(arguments[3]) : 2;

  setenv("DUSKWARD_SHOTS", folder.c_str(), 1);  // else the game has no display
  TestGame game;
  // Unset before Begin may create a second game, which has to play its days without a display.
  unsetenv("DUSKWARD_SHOTS");
  Mornings(folder, kind).Begin(game, day);
  // The camera can look once a frame at most, so a frame must not outlast the distance between
  // pictures: for 0.05 seconds apart the frame is 0.05, not 1/15. The mornings were played before
  // this, with the kind's own frame.
  kind.longestFrame = std::min(kLongestFilmFrame, secondsApart);
  SimulatedPlayer player(game, kind);
  const Camera camera(player, fmt::format("{}/day {}", folder, day), secondsApart);
  std::vector<std::string> faults;
  try {
    player.PlayDay();
  } catch (const std::exception& error) {
    // A stuck player does not end the run here: the errors logged until then are still added and
    // printed.
    faults.push_back(error.what());
  }
  for (const std::string& error : game.Errors()) faults.push_back("logged: " + error);
  for (const std::string& fault : faults) fmt::print(stderr, "FAULT {}\n", fault);
  return faults.empty() ? 0 : 1;
}
