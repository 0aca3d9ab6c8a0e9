// The events of the weekends: Clover Weekend and Lost & Found.
#include "event_calendar.h"
#include "item_table.h"
#include "options/game_global_settings.h"
#include "rewards.h"
#include "workshop.h"

namespace json = boost::json;

namespace {

constexpr int kCloverFamily = 300;
constexpr int kFourLeafClover = 300001;
constexpr int kByDifficulty = 1;

// The reward is written in the words that ReadRewards knows, so an item must be called as in the
// item table.
struct CloverStep {
  int points;
  const char* reward;
};
constexpr CloverStep kCloverSteps[] = {{5, "15 energy"}, {12, "60 coins"},   {20, "Handbag"},
                                       {34, "2 gems"},   {50, "Cup of tea"}, {100, "Briefcase"},
                                       {160, "5 gems"},  {230, "Raccoon"}};

struct CloverOrder {
  int difficulty;
  int level;
  int amount;
};
constexpr CloverOrder kCloverOrders[] = {{600, 1, 1}, {2400, 1, 2}, {6000, 2, 1}, {12000, 2, 2}};

// A box is premium if it costs gems or has a product. The product is only the ending of the id in
// the store; empty means that it is not sold there.
struct LostBox {
  int gems;
  const char* product;
  const char* contents;
};
// The number of a box is its place in this list, counted from 1. A box put in the middle renumbers
// all behind it.
constexpr LostBox kLostBoxes[] = {{0, "", "20 energy"},
                                  {0, "", "Handbag"},
                                  {10, "", "Briefcase; 60 energy"},
                                  {0, "", "Bucket"},
                                  {0, "box", "60 gems; Stopwatch"},
                                  {0, "", "Present; 20 energy"},
                                  {25, "", "Suitcase; Mirror; 100 energy"},
                                  {0, "trunk", "160 gems; Hourglass; Raccoon"}};

// Announced the day before.
json::object Event(int uid, const EventDate& date) {
  // The first of the three times is the announcement: an event that starts on the 10th is
  // announced on the 9th, at the same time of day.
  return EventOnCalendar(uid, date.balance, date.start - std::chrono::days(1), date.start,
                         date.end);
}

// The number of an event is its first day, 20250110.
json::object Weekends(const std::vector<EventDate>& dates) {
  json::array events;
  for (const EventDate& date : dates) {
    // A calendar date can only be made from whole days, so the time of day is cut off first.
    const std::chrono::year_month_day day = std::chrono::floor<std::chrono::days>(date.start);
    // Year, month and day move to their own digits: 2025 * 10000 + 1 * 100 + 10 is 20250110. Two
    // events of one schedule that start on the same day would get the same number.
    const int uid = static_cast<int>(day.year()) * 10000 +
                    static_cast<int>(static_cast<unsigned>(day.month())) * 100 +
                    static_cast<int>(static_cast<unsigned>(day.day()));
    events.push_back(Event(uid, date));
  }
  return {{"entries", events}};
}

// A schedule with a single event that runs from 2024 to the end of 2099. Both mock schedules use
// it. Its balance 1 is the balanceId that CloverBalance and LostAndFoundBalance write.
json::object Always() {
  constexpr std::chrono::sys_days kFirst = std::chrono::January / 2 / 2024;
  constexpr std::chrono::sys_days kLast = std::chrono::December / 31 / 2099;
  return {{"entries", json::array{Event(1, {kFirst, kLast, 1})}}};
}

json::object AfterQuests(int count) { return {{"unlockType", 0}, {"value", count}}; }

json::object CloverBalance(const std::vector<ItemRow>& items) {
  json::array rewards;
  for (const auto& [points, reward] : kCloverSteps) {
    // The size is still that before this step is added, so the numbers run from 1 to 8, and only
    // the last step, the one for 230 points, is special. A step added at the end takes that over.
    rewards.push_back({{"uid", rewards.size() + 1},
                       {"pointsNeeded", points},
                       {"rewards", ReadRewards(reward, items)},
                       {"isSpecial", rewards.size() + 1 == std::size(kCloverSteps)}});
  }
  return {{"generalSettings",
           {{"eventSkinId", 0},
            {"balanceId", 1},
            {"templateId", 200},
            {"featureUnlockSettings", AfterQuests(8)},
            {"eventName", "dash_event_skin0_title"},
            {"eventDescription", "dash_event_skin0_description"},
            {"eventPointsName", "dash_event_skin0_title"},
            {"eventCompletedMessage", "dash_event_skin0_completed_message"},
            {"eventEndedMessage", "dash_event_skin0_ended_message"},
            {"collectibleId", kFourLeafClover},
            {"collectibleFamilyId", kCloverFamily}}},
          {"rewardSettings", rewards}};
}

// Which clovers an order brings comes from the list above, but what they are worth comes from the
// item table: each item of the clover family needs its "event points" there.
json::object CloversOnOrders(const std::vector<ItemRow>& items) {
  json::array orders, points;
  for (const auto& [difficulty, level, amount] : kCloverOrders) {
    orders.push_back(
        {{"difficultyThreshold", difficulty}, {"collectibleLevel", level}, {"amount", amount}});
  }
  for (const ItemRow& item : items) {
    if (item.family != kCloverFamily) continue;
    points.push_back({{"level", item.level}, {"points", item.Whole("event points")}});
  }
  return {{"orderReward", orders},
          {"collectiblePointsPerLevel", points},
          {"thresholdSettings", {{"type", kByDifficulty}, {"fallbackToDefault", false}}}};
}

json::object LostAndFoundBalance(const std::vector<ItemRow>& items) {
  json::array contents, boxes;
  for (const auto& [gems, product, things] : kLostBoxes) {
    // The box and its contents go into two lists and share this number, which is all that ties
    // them together. It has to be taken before the box is added.
    const int id = static_cast<int>(boxes.size()) + 1;
    // "box" becomes the bundle name of the app with ".scavengerhunt.box" behind it. A box without
    // a product gets an empty id.
    const std::string productId =
        *product ? std::string(GameGlobalSettings::AppBundleInfoSettings::APP_BUNDLE) +
                       ".scavengerhunt." + product
                 : "";
    // The fifth box has a price of 0 gems and is premium all the same, because it has a product.
    boxes.push_back({{"uid", id},
                     {"isPremium", gems > 0 || *product},
                     {"premiumRewardProductId", productId},
                     {"priceInGems", gems}});
    contents.push_back({{"uid", id}, {"rewards", ReadRewards(things, items)}});
  }
  return {{"generalSettings",
           {{"balanceId", 1},
            {"templateId", 300},
            {"featureUnlockSettings", AfterQuests(11)},
            {"eventName", "Main/findings_title"},
            {"interceptEnergyRecoveryScreen", false}}},
          {"rewardSettings", contents},
          {"packSettings", boxes}};
}

}  // namespace

// The item table is read once for all balances. Each event gets its balance, its dates from the
// calendar and a mock schedule; the clovers also get their rules for orders.
void MakeWeekends(const Workshop& workshop) {
  const std::vector<ItemRow> items = ReadItemTable(workshop);
  // The catalogues hold a list of balances, here with just one in it.
  const auto entries = [](const json::object& balance) -> json::object {
    return {{"entries", json::array{balance}}};
  };
  workshop.WriteSettings("dash-event-balance-catalog-settings", entries(CloverBalance(items)));
  workshop.WriteSettings("dash-event-order-collectible-settings", CloversOnOrders(items));
  workshop.WriteSettings("dash-event-schedule-catalog-settings",
                         Weekends(DatesOf(workshop, "clovers")));
  workshop.WriteSettings("dash-event-schedule-catalog-mock-settings", Always());
  workshop.WriteSettings("findings-event-balance-catalog-settings",
                         entries(LostAndFoundBalance(items)));
  workshop.WriteSettings("findings-event-schedule-catalog-settings",
                         Weekends(DatesOf(workshop, "boxes")));
  workshop.WriteSettings("findings-event-schedule-catalog-mock-settings", Always());
}
