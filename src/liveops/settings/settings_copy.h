#pragma once

#include "base/named_record.h"
#include "liveops/settings/live_ops_settings.h"

// What an event's record remembers of its settings.
struct LiveOpsSettingsCopy {
  std::optional<Named<LiveOpsScheduleSettings>> scheduleSettings = {};
  std::optional<Named<LiveOpsBalanceSettings>> balanceSettings = {};
  std::optional<Named<LiveOpsTemplateSettings>> templateSettings = {};

  // One that cannot be read is as good as none.
  static LiveOpsSettingsCopy Of(const LiveOpsData& event);
  void Keep(LiveOpsData& event) const;

  static constexpr auto fields =
      Fields(Field{"scheduleSettings", &LiveOpsSettingsCopy::scheduleSettings},
             Field{"balanceSettings", &LiveOpsSettingsCopy::balanceSettings},
             Field{"templateSettings", &LiveOpsSettingsCopy::templateSettings});
};
