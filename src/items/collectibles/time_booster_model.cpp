/*
 * Moves the timers of the board's sources and of the energy forward by a number of seconds, and
 * tells whether that would help at all. Both questions walk the source parts on the grid and go
 * from each part to its item. The helpers then decide by item: a locked one is passed over, a
 * chest counts only while it opens, and others go by their refills.
 */
#include "items/collectibles/time_booster_model.h"

#include <algorithm>
#include <vector>

#include "base/error.h"
#include "base/log.h"
#include "economy/energy/energy.h"
#include "items/chests/chest_model.h"
#include "items/generators/auto_source_item_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/item_parts.h"

namespace {

std::vector<BaseSourceItemModel*> RefillsOf(const BoardItemModel& generator) {
  std::vector<BaseSourceItemModel*> refills;
  auto* tapped = generator.Part<ManualSourceItemModel>();
  // A tapped source counts only if it spends energy and recharges; one item can give both kinds of
  // refill.
  if (tapped && tapped->SpendsEnergy() && tapped->IsRechargeable()) refills.push_back(tapped);
  if (auto* hen = generator.Part<AutoSourceItemModel>()) refills.push_back(hen);
  return refills;
}

bool IsWaiting(const BoardItemModel& generator) {
  if (generator.IsLocked()) return false;
  if (auto* chest = generator.Part<ChestModel>()) return chest->IsOpening();
  // Without refills all_of is true, so such an item does not wait.
  return !std::ranges::all_of(RefillsOf(generator), &BaseSourceItemModel::IsFull);
}

void SkipTimeOf(const BoardItemModel& generator, float seconds) {
  if (generator.IsLocked()) return;
  if (auto* chest = generator.Part<ChestModel>()) {
    if (chest->IsOpening()) chest->BoostRechargeTimer(seconds);
    // A chest ends here even when it is not opening, so its refills are never boosted.
    return;
  }
  for (auto* refill : RefillsOf(generator)) refill->BoostRechargeTimer(seconds, true);
}

}  // namespace

bool TimeBoosterModel::IsAnythingWaiting() const {
  return energy_.CurrentEnergy() < energy_.MaxEnergy() ||
         std::ranges::any_of(
             PartsOn<BaseSourceItemModel>(grid_),
             [](const Ref<BaseSourceItemModel>& source) { return IsWaiting(source->Item()); });
}

void TimeBoosterModel::BoostTime(float timeInSeconds) {
  // Exactly 1 passes; anything less throws before a timer has moved.
  if (timeInSeconds < 1) {
    throw InvalidOperationError(
        fmt::format("Boost time must be greater than one. timeInSeconds: {}", timeInSeconds));
  }
  for (const Ref<BaseSourceItemModel>& source : PartsOn<BaseSourceItemModel>(grid_)) {
    // Checked at each step, since boosting an earlier source may have taken this one away.
    if (source) SkipTimeOf(source->Item(), timeInSeconds);
  }
  energy_.BoostEnergyTimer(timeInSeconds);
  OnTimeBoostActivated.Raise();
}
