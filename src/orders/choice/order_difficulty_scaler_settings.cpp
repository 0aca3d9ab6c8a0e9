/*
 * Finds the factor for a number of completed quests, and drops entries with a factor that cannot
 * be used when the settings are read.
 */
#include "orders/choice/order_difficulty_scaler_settings.h"

#include "orders/order_errors.h"

float OrderDifficultyScalerSettings::ScaleFactor(int completedQuests) const {
  const OrderDifficultyScalerEntrySettings* reached = nullptr;
  for (const OrderDifficultyScalerEntrySettings& entry : entries) {
    if (entry.questAmountThreshold > completedQuests) continue;
    // The entries may stand in any order: the highest threshold reached wins, and of equal
    // thresholds the later entry.
    if (!reached || entry.questAmountThreshold >= reached->questAmountThreshold) reached = &entry;
  }
  return reached ? reached->scaleFactor : 1;
}

void OrderDifficultyScalerSettings::OnDeserialized() {
  std::erase_if(entries, [](const OrderDifficultyScalerEntrySettings& entry) {
    if (entry.scaleFactor > 0) return false;
    LogOrderFault("Difficulty scale factor must be greater than 0.");
    return true;
  });
}
