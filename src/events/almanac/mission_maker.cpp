/*
 * Turns the settings into missions and keeps no state between calls; chance comes solely from the
 * given random provider. A day's list grows in steps: orders, drawn currency tasks, merges for the
 * room left, then repeats. The premium marks come last, because they go by position in the
 * finished list. ZidezadePassEventMissionsModel stores the result and tracks its progress.
 */
#include "events/almanac/mission_maker.h"

#include <algorithm>
#include <cmath>

#include "base/log.h"
#include "toolkit/random.h"

namespace {

using Mission = ZidezadePassMissionInstance;
using enum ZidezadePassMissionType;

// Gives each value a random key, sorts by key and copies the first count values. Equal keys keep
// their input order. A count of zero or less gives an empty list, which callers rely on when there
// is no room left.
template <class T>
std::vector<T> Shuffled(const std::vector<T>& values, IRandomProvider& random, int count) {
  // The pointers lead into the caller's list, so only the chosen values are copied.
  std::vector<std::pair<float, const T*>> keys;
  for (const T& value : values) keys.emplace_back(random.Value(), &value);
  std::ranges::stable_sort(keys, {}, &std::pair<float, const T*>::first);
  std::vector<T> shuffled;
  for (const auto& [key, value] : keys) {
    if (std::ssize(shuffled) >= count) break;
    shuffled.push_back(*value);
  }
  return shuffled;
}

// Halves go to the even neighbour.
int RoundedTo(int interval, int points) {
  // Also keeps a zero interval out of the division below.
  if (interval < 1) return points;
  // At interval 10, 45 points are 4.5 steps and become 40, while 55 are 5.5 steps and become 60.
  // Small sums can fall to nothing: 4 points become 0.
  const float steps = static_cast<float>(points) / static_cast<float>(interval);
  return static_cast<int>(std::nearbyint(steps)) * interval;
}

Mission OrderMission(const ZidezadePassOrderMissionSettings& settings, int interval,
                     IRandomProvider& random) {
  // With 2 and 5 the draw gives 2, 3 or 4. A draw of 3 at 15 points each makes 45 before rounding.
  const int orders = random.Range(settings.ordersMin, settings.ordersMax);
  return {.missionType = Order,
          .requirement = orders,
          .pointsRewarded = RoundedTo(interval, orders * settings.pointRate)};
}

void AddCurrencyMissions(const ZidezadePassCurrencyMissionCatalogSettings& settings,
                         IRandomProvider& random, std::vector<Mission>& missions) {
  // The draw comes before the currency check, so a skipped entry still uses up one of the
  // maxOfType places.
  for (const auto& each : Shuffled(settings.missions, random, settings.maxOfType)) {
    if (each.currencyType != CurrencyType::Soft && each.currencyType != CurrencyType::Hard) {
      LogError("A task asks for currency {}, which nobody counts.",
               static_cast<int>(each.currencyType));
      continue;
    }
    missions.push_back(
        {.missionType = each.currencyType == CurrencyType::Hard ? HardCurrency : SoftCurrency,
         .requirement = each.quantityAsked,
         .pointsRewarded = each.pointsRewarded,
         .transactionType = each.transactionType});
  }
}

}  // namespace

std::vector<Mission> MakeDailyMissions(const ZidezadePassDailyMissionsSettings& settings,
                                       const std::vector<int>& availableItems,
                                       IRandomProvider& random) {
  std::vector<Mission> missions;
  if (const auto& orders = settings.orderMissions) {
    for (int i = 0; i < orders->maxOfType; ++i) {
      missions.push_back(OrderMission(*orders, settings.pointsRewardedRoundInterval, random));
    }
  }
  if (settings.currencyMissions) AddCurrencyMissions(*settings.currencyMissions, random, missions);

  // Counts afresh at each call, as the list grows in between. The size is cast to int so that an
  // overfull list gives a negative number instead of wrapping round.
  const auto stillMissing = [&] {
    return settings.maxGeneratedPerDay - static_cast<int>(missions.size());
  };
  // A copy, because entries are removed for this player while the settings stay as they are.
  auto merges = settings.itemMergeMissions;
  std::erase_if(merges, [&](const ZidezadePassItemMergeMissionSettings& each) {
    return std::ranges::find(availableItems, each.itemId) == availableItems.end();
  });
  for (const auto& each : Shuffled(merges, random, stillMissing())) {
    missions.push_back({.missionType = ItemMerge,
                        .spriteId = each.itemId,
                        .requirement = each.quantityAsked,
                        .pointsRewarded = each.pointsRewarded});
  }
  // Has to come before the filling up, which needs at least one task to repeat.
  if (missions.empty()) {
    LogError("List needs at least one entry to call Random()");
    return {};
  }

  // With 2 tasks and 5 wanted, count is 3: three copies of the list make 6 candidates, of which 3
  // are drawn. One task may thus be repeated several times, and there are enough candidates for
  // whatever count is missing.
  if (const int count = stillMissing(); count > 0) {
    std::vector<Mission> copies;
    for (int i = 0; i < count; ++i) copies.insert(copies.end(), missions.begin(), missions.end());
    const std::vector<Mission> repeats = Shuffled(copies, random, count);
    missions.insert(missions.end(), repeats.begin(), repeats.end());
  }

  int premium = settings.maxPremiumActive;
  // With 3 visible and 2 premium tasks, indices 2 and 3 are marked: the last visible one and the
  // one behind it. With none visible, marking starts at index 0.
  for (int i = std::max(0, settings.maxVisibleMissions - 1); i < std::ssize(missions); ++i) {
    if (premium-- > 0) missions[i].isPremiumMission = true;
  }
  return missions;
}

// The isMonthlyMission flag is what tells a real task from a blank one in the missions model.
Mission MakeMonthlyMission(const ZidezadePassMonthlyMissionSettings& settings) {
  return {.missionType = AnyMerges,
          .requirement = settings.mergeAmountNeeded,
          .pointsRewarded = settings.pointsRewarded,
          .isMonthlyMission = true};
}
