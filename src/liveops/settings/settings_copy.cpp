/*
 * Writes an event's remembered settings into its record as JSON text and reads them back, giving
 * an empty copy when there is no text or reading throws.
 */
#include "liveops/settings/settings_copy.h"

#include "base/log.h"

LiveOpsSettingsCopy LiveOpsSettingsCopy::Of(const LiveOpsData& event) {
  if (!event.settingsData.IsThere()) return {};
  try {
    auto copy = FromJson<LiveOpsSettingsCopy>(event.settingsData.Json());
    // The number comes from the record, whatever the text says.
    if (copy.scheduleSettings) copy.scheduleSettings->templateId = event.templateId;
    return copy;
  } catch (const Error&) {  // also when a kind is unknown by now
    LogException(std::current_exception(),
                 fmt::format("reading the saved settings of event {}", event.liveOpsId));
    return {};
  }
}

void LiveOpsSettingsCopy::Keep(LiveOpsData& event) const {
  event.settingsData.SetJson(ToJson(*this));
}
