#include <algorithm>
#include <set>
#include <string>

#include "checks.h"
#include "rewards.h"
#include "values/reward_source.h"

namespace json = boost::json;

namespace {

constexpr char kLevels[] = "Settings/Remote/level-progression-settings.json";
constexpr char kRewardBox[] = "Settings/Remote/reward-inventory-settings.json";

void CheckLevels(Content& content) {
  const std::set<int> items = IdsOfMainBoard(content);
  std::set<int> levels;
  for (const json::value& level : ValueAt<json::array>(content.Json(kLevels), "/levels")) {
    levels.insert(ValueAt<int>(level, "/level"));
    for (const json::value& reward : ValueAt<json::array>(level, "/rewards")) {
      if (PaysSomething(reward, items)) continue;
      content.Report(kLevels, "there is no such reward: " + json::serialize(reward));
    }
  }
  const int highest = levels.empty() ? 2 : *levels.rbegin();
  for (int level = 2; level <= highest; ++level) {
    if (levels.contains(level)) continue;
    content.Report(kLevels, "level " + std::to_string(level) + " is missing");
  }
}

void CheckRewardBox(Content& content) {
  const auto priority = ValueAt<json::array>(content.Json(kRewardBox), "/priority");
  for (const EnumName& source : EnumNames<RewardSource>::all) {
    const auto isListed = [&](const json::value& listed) {
      return listed == json::value(source.name) || listed == json::value(source.value);
    };
    if (source.name == "Invalid" || std::ranges::any_of(priority, isListed)) continue;
    content.Report(kRewardBox,
                   "what comes from " + std::string(source.name) + " would wait for ever");
  }
}

}  // namespace

void CheckEconomy(Content& content) {
  CheckLevels(content);
  CheckRewardBox(content);
}
