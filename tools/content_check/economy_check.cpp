/*
 * Checks the rewards for levels and for daily visits, and the priority list of the reward box.
 * Both kinds of rewards go through NeedPayable with the item ids of the main board, and the
 * priority list is compared with the RewardSource enum. The three checks share nothing but the
 * Content, which collects their reports in the order of the calls.
 */
#include <algorithm>
#include <set>
#include <string>

#include "checks.h"
#include "rewards.h"
#include "value_at.h"
#include "values/reward_source.h"

namespace json = boost::json;

namespace {

constexpr char kLevels[] = "Settings/Remote/level-progression-settings.json";
constexpr char kMornings[] = "Settings/Remote/daily-rewards-settings.json";
constexpr char kRewardBox[] = "Settings/Remote/reward-inventory-settings.json";

void CheckLevels(Content& content) {
  const std::set<int> items = IdsOfMainBoard(content);
  std::set<int> levels;
  for (const json::value& level : ValueAt<json::array>(content.Json(kLevels), "/levels")) {
    levels.insert(ValueAt<int>(level, "/level"));
    NeedPayable(content, kLevels, ValueAt<json::array>(level, "/rewards"), items);
  }
  // Levels are expected from 2 on. With 2 and 4 in the file the highest is 4 and level 3 is
  // reported; without any levels the loop still reports level 2.
  const int highest = levels.empty() ? 2 : *levels.rbegin();
  for (int level = 2; level <= highest; ++level) {
    if (levels.contains(level)) continue;
    content.Report(kLevels, "level " + std::to_string(level) + " is missing");
  }
}

void CheckRewardBox(Content& content) {
  const auto priority = ValueAt<json::array>(content.Json(kRewardBox), "/priority");
  for (const EnumName& source : EnumNames<RewardSource>::all) {
    // The list may give a source by its name or by its number.
    const auto isListed = [&](const json::value& listed) {
      return listed == json::value(source.name) || listed == json::value(source.value);
    };
    if (source.name == "Invalid" || std::ranges::any_of(priority, isListed)) continue;
    content.Report(kRewardBox,
                   "what comes from " + std::string(source.name) + " would wait for ever");
  }
}

void CheckMornings(Content& content) {
  const std::set<int> items = IdsOfMainBoard(content);
  const json::value mornings = content.Json(kMornings);
  for (const char* track : {"/weeklyRewardSettings", "/monthlyRewardSettings"}) {
    int last = 0;
    for (const json::value& morning : ValueAt<json::array>(mornings, track)) {
      const int day = ValueAt<int>(morning, "/day");
      // The week must run 1, 2, 3 without a gap. The month may skip days but not repeat one or go
      // back: 7, 14, 14 fails at the third.
      const bool isNext =
          std::string(track) == "/weeklyRewardSettings" ? day == last + 1 : day > last;
      if (!isNext) {
        content.Report(kMornings, "day " + std::to_string(day) + " comes after day " +
                                      std::to_string(last) + " in " + track);
      }
      // Moves on even after a report, so that a single gap is named once and not again for the
      // days that follow.
      last = day;
      NeedPayable(content, kMornings, ValueAt<json::array>(morning, "/rewards"), items);
    }
  }
}

}  // namespace

void CheckEconomy(Content& content) {
  CheckLevels(content);
  CheckMornings(content);
  CheckRewardBox(content);
}
