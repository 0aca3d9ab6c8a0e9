/*
 * Turns the command line into Options in one pass, taking a value along with the option before it.
 */
#include "app/options.h"

#include <cstdlib>
#include <string_view>

#include "base/error.h"
#include "platform/services/notice_keeper.h"

Options Options::Parse(std::span<char* const> arguments) {
  Options options;
  for (size_t i = 0; i < arguments.size(); ++i) {
    // Kept because value() moves i forward. With "--data" at 0 and its folder at 1, first stays 0
    // and i becomes 1, so both are copied into lasting.
    const size_t first = i;
    const std::string_view name = arguments[i];
    const auto value = [&] {
      // An empty argument counts as a missing value.
      if (i + 1 == arguments.size() || *arguments[i + 1] == '\0') {
        throw ArgumentError(std::string(name) + " needs a value");
      }
      return std::string(arguments[++i]);
    };
    if (name == "--data") {
      options.dataFolder = value();
    } else if (name == "--backend") {
      options.backendFolder = value();
    } else if (name == "--headless") {
      options.isHeadless = true;
    } else if (name == "--screenshot") {
      options.screenshot = value();
    } else if (name == "--verbose") {
      options.isVerbose = true;
    } else if (name == "--developer") {
      options.isDeveloper = true;
    } else if (!name.starts_with("-") && name.find("://") != name.npos) {
      options.link = name;
    } else if (name == NoticeKeeper::kClicked) {
      options.reminder = std::atoi(value().c_str());
    } else if (name == "--help") {
      options.wantsHelp = true;
    } else {
      throw ArgumentError("unknown option " + std::string(name));
    }
    // A link and a clicked reminder hold for this start only.
    if (name == options.link || name == NoticeKeeper::kClicked) continue;
    options.lasting.insert(options.lasting.end(), arguments.begin() + first,
                           arguments.begin() + i + 1);
  }
  return options;
}
