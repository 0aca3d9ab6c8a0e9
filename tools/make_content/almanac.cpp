// The Almanac: its months, its twenty pages and its tasks.
#include <algorithm>
#include <array>
#include <ctime>
#include <stdexcept>

#include "item_table.h"
#include "options/game_global_settings.h"
#include "workshop.h"

namespace json = boost::json;

namespace {

constexpr int kFirstYear = 2025;
constexpr int kLastYear = 2035;
constexpr int kFirstPage = 1000;
constexpr int kMoreForEachPage = 370;

// What everybody finds on a page; the hardback has two of it, and an animal on every fifth.
constexpr std::array kPages = {"Full battery", "Handbag", "Ring",      "Stopwatch",  "Full battery",
                               "Present",      "Ring",    "Briefcase", "Cup of tea", "Plug",
                               "Scissors",     "Ring",    "Mirror",    "Present",    "Suitcase",
                               "Plug",         "Ring",    "Hourglass", "Hamster",    "Elephant"};
constexpr std::array kAnimals = {"Parrot", "Crab", "Kangaroo", "Dragon"};

struct MonthlyTask {
  int merges;
  int points;
};
constexpr std::array<MonthlyTask, 4> kMonthlyTasks = {
    {{1500, 2000}, {2000, 3000}, {2500, 4000}, {3000, 5000}}};

int IdOf(const std::vector<ItemRow>& items, const std::string& name) {
  const auto item = std::ranges::find(items, name, &ItemRow::name);
  if (item == items.end()) throw std::runtime_error("the Almanac gives a " + name);
  return item->id;
}

json::object OneOf(const std::vector<ItemRow>& items, const std::string& name) {
  return {{"itemReward", {{"itemId", IdOf(items, name)}, {"amount", 1}}}};
}

json::array Pages(const std::vector<ItemRow>& items) {
  json::array pages;
  int points = 0;
  for (size_t i = 0; i < kPages.size(); ++i) {
    points += kFirstPage + static_cast<int>(i) * kMoreForEachPage;
    const bool isFifth = i % 5 == 4;
    json::array premium = {OneOf(items, kPages[i]), OneOf(items, kPages[i])};
    if (isFifth) premium.push_back(OneOf(items, kAnimals[i / 5]));
    pages.push_back({{"uid", i + 1},
                     {"pointsNeeded", points},
                     {"rewards", json::array{OneOf(items, kPages[i])}},
                     {"premiumRewards", premium},
                     {"isSpecial", isFifth}});
  }
  return pages;
}

// Items of the first families that generators drop.
json::array MergeTasks(const std::vector<ItemRow>& items) {
  constexpr size_t kFamilies = 8;
  constexpr size_t kTasks = 2 * kFamilies;
  json::array tasks;
  for (const ItemRow& item : items) {
    if (item.kind != "PrimaryDrop" && item.kind != "SecondaryDrop") continue;
    if (tasks.size() == kTasks) break;
    if (item.level == 3) {
      tasks.push_back({{"itemId", item.id}, {"quantityAsked", 8}, {"pointsRewarded", 400}});
    }
    if (item.level == 4) {
      tasks.push_back({{"itemId", item.id}, {"quantityAsked", 4}, {"pointsRewarded", 600}});
    }
  }
  return tasks;
}

json::object DailyTasks(const std::vector<ItemRow>& items) {
  constexpr int kEarn = 0;
  constexpr int kSpend = 1;
  const auto coins = [](int transaction, int amount, int points) -> json::object {
    return {{"transactionType", transaction},
            {"currencyType", 0},
            {"quantityAsked", amount},
            {"pointsRewarded", points}};
  };
  return {{"maxGeneratedPerDay", 6},
          {"maxPremiumActive", 2},
          {"maxVisibleMissions", 4},
          {"pointsRewardedRoundInterval", 50},
          {"type1", MergeTasks(items)},
          {"type2", {{"maxOfType", 1}, {"ordersMin", 4}, {"ordersMax", 8}, {"pointRate", 100}}},
          {"type3",
           {{"maxOfType", 1},
            {"missions", json::array{coins(kEarn, 1000, 500), coins(kEarn, 1500, 700),
                                     coins(kSpend, 500, 500)}}}}};
}

// In even months there is an edition with more in it beside the usual one.
constexpr int kOddMonths = 1;
constexpr int kEvenMonths = 2;

json::object Balance(const std::vector<ItemRow>& items, int id) {
  const std::string edition = GameGlobalSettings::AppBundleInfoSettings::APP_BUNDLE +
                              std::string(".seasonpass.goldenticket");
  json::array monthly;
  for (const MonthlyTask& task : kMonthlyTasks) {
    monthly.push_back({{"missionOrder", monthly.size()},
                       {"mergeAmountNeeded", task.merges},
                       {"pointsRewarded", task.points}});
  }
  return {{"generalSettings",
           {{"balanceId", id},
            {"standardPremiumPassProductId", edition},
            {"variantPremiumPassProductId", id == kEvenMonths ? edition + ".more" : ""},
            {"templateId", 100},
            {"featureUnlockSettings", {{"unlockType", 0}, {"value", 10}}},
            {"eventName", "Main/season_pass_title"},
            {"eventDescription", "Main/season_pass_start_text"},
            {"eventPointsName", "Main/season_pass_points"},
            {"eventCompletedMessage", "Main/season_pass_completed_message"},
            {"eventEndedMessage", "Main/season_pass_ended_message"},
            {"dailyMissionsToggle", true},
            {"orderPointsToggle", true},
            {"resetSettings", {{"resetType", 0}}}}},
          {"pointsControl", json::array{{{"questUidThreshold", 29}, {"multiplier", 1.1}}}},
          {"rewardSettings", Pages(items)},
          {"dailyMissions", DailyTasks(items)},
          {"monthlyMissions", monthly}};
}

std::string Date(int year, int month, int day, const char* time) {
  char text[40];
  std::snprintf(text, sizeof text, "%04d-%02d-%02dT%s:00Z", year, month, day, time);
  return text;
}

int LastDayOf(int year, int month) {
  std::tm firstOfNext = {};
  firstOfNext.tm_year = year - 1900;
  firstOfNext.tm_mon = month;  // counted from 0: the next one
  firstOfNext.tm_mday = 0;
  firstOfNext.tm_hour = 12;
  timegm(&firstOfNext);
  return firstOfNext.tm_mday;
}

json::object Entry(int uid, int balance, const std::string& preview, const std::string& start,
                   const std::string& end) {
  return {{"uid", uid},
          {"balanceId", balance},
          {"eventDateSettings",
           {{"deadlineSettings",
             {{"previewDay", preview}, {"startingDay", start}, {"endingDay", end}}}}}};
}

json::array Months() {
  json::array months;
  for (int year = kFirstYear; year <= kLastYear; ++year) {
    for (int month = 1; month <= 12; ++month) {
      months.push_back(Entry(year * 100 + month, month % 2 == 0 ? kEvenMonths : kOddMonths,
                             Date(year, month, 1, "05:00"), Date(year, month, 1, "12:00"),
                             Date(year, month, LastDayOf(year, month), "16:00")));
    }
  }
  return months;
}

}  // namespace

void MakeAlmanac(const Workshop& workshop) {
  const std::vector<ItemRow> items = ReadItemTable(workshop);
  workshop.WriteSettings("zidezade-pass-event-balance-catalog-settings",
                         json::object{{"entries", json::array{Balance(items, kOddMonths),
                                                              Balance(items, kEvenMonths)}}});
  workshop.WriteSettings("zidezade-pass-event-schedule-catalog-settings",
                         json::object{{"entries", Months()}});
  const json::object always = Entry(1, kEvenMonths, Date(2024, 1, 1, "05:00"),
                                    Date(2024, 1, 1, "12:00"), Date(2099, 12, 31, "16:00"));
  workshop.WriteSettings("zidezade-pass-event-schedule-catalog-mock-settings",
                         json::object{{"entries", json::array{always}}});
}
