/*
 * Finds the place in a script from the number of taps on the generator's id, which is all that is
 * kept of the progress.
 */
#include "items/generators/rigged_drops.h"

#include "economy/unlocks/feature_unlock_data.h"

std::optional<int> RiggedItemGenerator::GetRiggedItemId(int sourceId) const {
  const std::optional<RiggedSourceSettings> script = ScriptOf(sourceId);
  if (!script) return {};
  int taps = GetDropCount(sourceId);
  for (const RiggedDrop& run : script->riggedDrops) {
    // With runs of 4 and 2, five taps leave 1 after the first run; that is below 2, so the second
    // answers.
    if (taps < run.amount) return run.id;
    taps -= run.amount;
  }
  return {};
}

int RiggedItemGenerator::GetDropCount(int sourceId) const {
  const int* count = counts_.manualSources.Find(sourceId);
  return count ? *count : 0;
}

std::optional<int> RiggedItemGenerator::TakeSourceInitialStacks(int sourceId) {
  // The id is marked before its script is looked up, so a meeting while scripts are switched off
  // uses up the first time too.
  if (!counts_.discoveredSources.Add(sourceId)) return {};
  const std::optional<RiggedSourceSettings> script = ScriptOf(sourceId);
  if (!script || script->initialStacks <= RiggedSourceSettings::kUsualStacks) return {};
  return script->initialStacks;
}

std::optional<RiggedSourceSettings> RiggedItemGenerator::ScriptOf(int sourceId) const {
  if (!unlocks_.riggedDropsEnabled) return {};
  const auto settings = settings_.Value();
  for (const RiggedSourceSettings& script : settings->riggedSources) {
    if (script.sourceId == sourceId) return script;
  }
  return {};
}
