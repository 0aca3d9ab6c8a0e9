// The Almanac: its months, its twenty pages and its tasks.
#include <array>

#include "event_calendar.h"
#include "item_table.h"
#include "options/game_global_settings.h"
#include "rewards.h"
#include "workshop.h"

namespace json = boost::json;

namespace {

constexpr int kFirstYear = 2025;
constexpr int kLastYear = 2035;
constexpr int kFirstPage = 1000;
// Page i, counted from 0, costs 1000 + 370 * i points more than the page before it.
constexpr int kMoreForEachPage = 370;

// What everybody finds on a page; the hardback has two of it, and an animal on every fifth.
constexpr std::array kPages = {"Full battery", "Handbag", "Ring",      "Stopwatch",  "Full battery",
                               "Present",      "Ring",    "Briefcase", "Cup of tea", "Plug",
                               "Scissors",     "Ring",    "Mirror",    "Present",    "Suitcase",
                               "Plug",         "Ring",    "Hourglass", "Hamster",    "Elephant"};
// One for each fifth page: twenty pages need four. Adding five pages calls for another animal.
constexpr std::array kAnimals = {"Parrot", "Crab", "Kangaroo", "Dragon"};

struct MonthlyTask {
  int merges;
  int points;
};
constexpr std::array<MonthlyTask, 4> kMonthlyTasks = {
    {{1500, 2000}, {2000, 3000}, {2500, 4000}, {3000, 5000}}};

// Builds the pages with running totals: the first needs 1000 points, the second 1000 + 1370 =
// 2370, the third 4110 and the last 90300.
json::array Pages(const std::vector<ItemRow>& items) {
  json::array pages;
  int points = 0;
  for (size_t i = 0; i < kPages.size(); ++i) {
    points += kFirstPage + static_cast<int>(i) * kMoreForEachPage;
    // True for i = 4, 9, 14 and 19, where i / 5 picks animals 0 to 3.
    const bool isFifth = i % 5 == 4;
    json::array premium = {ReadReward(kPages[i], items), ReadReward(kPages[i], items)};
    if (isFifth) premium.push_back(ReadReward(kAnimals[i / 5], items));
    pages.push_back({{"uid", i + 1},
                     {"pointsNeeded", points},
                     {"rewards", json::array{ReadReward(kPages[i], items)}},
                     {"premiumRewards", premium},
                     {"isSpecial", isFifth}});
  }
  return pages;
}

// Items of the first families that generators drop.
json::array MergeTasks(const std::vector<ItemRow>& items) {
  // A family can give two tasks, one at level 3 and one at level 4, which makes 16 at most.
  constexpr size_t kFamilies = 8;
  constexpr size_t kTasks = 2 * kFamilies;
  json::array tasks;
  for (const ItemRow& item : items) {
    if (item.kind != "PrimaryDrop" && item.kind != "SecondaryDrop") continue;
    // An item adds at most one task, so testing before each item is enough to stop at exactly 16.
    // Which items get in depends on their order in the table.
    if (tasks.size() == kTasks) break;
    // The higher level asks for half as many items and gives more points: 8 for 400 here, 4 for
    // 600 below.
    if (item.level == 3) {
      tasks.push_back({{"itemId", item.id}, {"quantityAsked", 8}, {"pointsRewarded", 400}});
    }
    if (item.level == 4) {
      tasks.push_back({{"itemId", item.id}, {"quantityAsked", 4}, {"pointsRewarded", 600}});
    }
  }
  return tasks;
}

// Puts together the limits for a day and three types of task: merging items from the table,
// orders, and earning or spending coins.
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
// These two numbers are also the balance ids, by which a month on the calendar refers to its
// edition. Month and MakeAlmanac have to use the same ones.
constexpr int kEvenMonths = 2;

// Both editions share pages, tasks and the standard product; they differ in their id and in the
// variant product, which is the edition's name with ".more" for even months and empty for odd
// ones.
json::object Balance(const std::vector<ItemRow>& items, int id) {
  const std::string edition = GameGlobalSettings::AppBundleInfoSettings::APP_BUNDLE +
                              std::string(".seasonpass.goldenticket");
  json::array monthly;
  for (const MonthlyTask& task : kMonthlyTasks) {
    // The size is read before the task is added, so the order runs from 0 to 3.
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

// The event's id is the year followed by two digits for the month: March 2025 gives 202503 with
// the odd edition, February 2025 gives 202502 with the even one.
json::object Month(int year, int month) {
  using namespace std::chrono;
  const auto thisMonth = std::chrono::year(year) / month;
  // Times are in UTC: 5:00 and 18:00 on the first day, and 16:00 on the last, which the calendar
  // works out, so February 2025 ends on the 28th and February 2028 on the 29th.
  return EventOnCalendar(year * 100 + month, month % 2 == 0 ? kEvenMonths : kOddMonths,
                         sys_days(thisMonth / 1) + 5h, sys_days(thisMonth / 1) + 18h,
                         sys_days(thisMonth / last) + 16h);
}

// Both years are included: 11 years of 12 months make 132 events.
json::array Months() {
  json::array months;
  for (int year = kFirstYear; year <= kLastYear; ++year) {
    for (int month = 1; month <= 12; ++month) months.push_back(Month(year, month));
  }
  return months;
}

}  // namespace

// Reads the item table once and writes three files: the two balances, the monthly schedule, and a
// mock schedule. Both balances must be written, since the schedule refers to them by id.
void MakeAlmanac(const Workshop& workshop) {
  using namespace std::chrono;
  const std::vector<ItemRow> items = ReadItemTable(workshop);
  workshop.WriteSettings("zidezade-pass-event-balance-catalog-settings",
                         json::object{{"entries", json::array{Balance(items, kOddMonths),
                                                              Balance(items, kEvenMonths)}}});
  workshop.WriteSettings("zidezade-pass-event-schedule-catalog-settings",
                         json::object{{"entries", Months()}});
  // A single event from the start of 2024 to the end of 2099, with the even edition, so that the
  // variant product is there whatever the month.
  const json::object always =
      EventOnCalendar(1, kEvenMonths, sys_days(January / 1 / 2024) + 5h,
                      sys_days(January / 1 / 2024) + 12h, sys_days(December / 31 / 2099) + 16h);
  workshop.WriteSettings("zidezade-pass-event-schedule-catalog-mock-settings",
                         json::object{{"entries", json::array{always}}});
}
