#include "items/collectibles/time_booster_model.h"

#include "base/error.h"
#include "base/log.h"
#include "economy/energy/energy.h"
#include "items/chests/chest_model.h"
#include "items/generators/auto_source_item_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/item_parts.h"

static void SkipTimeOf(const BoardItemModel& generator, float seconds) {
  if (generator.IsLocked()) return;
  if (auto* chest = generator.Part<ChestModel>()) {
    if (chest->IsOpening()) chest->BoostRechargeTimer(seconds);
    return;
  }
  auto* tapped = generator.Part<ManualSourceItemModel>();
  if (tapped && tapped->SpendsEnergy() && tapped->IsRechargeable()) {
    tapped->BoostRechargeTimer(seconds, true);
  }
  if (auto* hen = generator.Part<AutoSourceItemModel>()) hen->BoostRechargeTimer(seconds, true);
}

void TimeBoosterModel::BoostTime(float timeInSeconds) {
  if (timeInSeconds < 1) {
    throw InvalidOperationError(
        fmt::format("Boost time must be greater than one. timeInSeconds: {}", timeInSeconds));
  }
  for (const Ref<BaseSourceItemModel>& source : PartsOn<BaseSourceItemModel>(grid_)) {
    if (source) SkipTimeOf(source->Item(), timeInSeconds);
  }
  energy_.BoostEnergyTimer(timeInSeconds);
  OnTimeBoostActivated.Raise();
}
