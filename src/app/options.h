#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

// What can be said on the command line.
struct Options {
  std::string link;                  // leads somewhere in the game: duskward://cloudSave
  std::string dataFolder;            // empty: as the configuration says
  std::string backendFolder;         // empty: as the configuration says
  bool isHeadless = false;           // no window and no sound
  std::string screenshot;            // a file for a picture of the first playable screen
  std::optional<int> reminder;       // whose click has started the game
  std::vector<std::string> lasting;  // what holds for each start: all but link and reminder
  bool isVerbose = false;
  bool isDeveloper = false;
  bool wantsHelp = false;

  static constexpr const char* kHelp =
      "duskward [LINK] [--data DIR] [--backend DIR] [--headless] [--screenshot FILE] [--verbose]\n"
      "         [--developer] [--reminder ID]\n"
      "  LINK               where to begin: duskward://cloudSave shows the game in the cloud; a\n"
      "                     game that is running already goes there\n"
      "  --data DIR         keep saves and preferences there\n"
      "  --backend DIR      the folder that stands for the online services\n"
      "  --headless         no window and no sound\n"
      "  --screenshot FILE  draw the first playable screen into a PNG file and end;\n"
      "                     without --data a new player's\n"
      "  --verbose          show the log, which is also kept in Logs/ beside the saves\n"
      "  --developer        F1, or a third finger, opens the debug panel\n"
      "  --reminder ID      the reminder whose click starts the game\n";

  // Without the program's name. Throws an ArgumentError for what it does not know.
  static Options Parse(std::span<char* const> arguments);
};
