#pragma once

#include "liveops/settings/live_ops_settings.h"

// As saves name the types of such members.
template <class T>
struct NamedSettings : T {
  std::string typeName = std::string(NameOf<T>()) + kJsonTypeModule;

  NamedSettings() = default;
  NamedSettings(const T& settings) : T(settings) {}

  static constexpr auto fields = Fields(Field{"$type", &NamedSettings::typeName}, T::fields);
};

// What an event's record remembers of its settings.
struct LiveOpsSettingsCopy {
  std::optional<NamedSettings<LiveOpsScheduleSettings>> scheduleSettings = {};
  std::optional<NamedSettings<LiveOpsBalanceSettings>> balanceSettings = {};
  std::optional<NamedSettings<LiveOpsTemplateSettings>> templateSettings = {};

  // One that cannot be read is as good as none.
  static LiveOpsSettingsCopy Of(const LiveOpsData& event);
  void Keep(LiveOpsData& event) const;

  static constexpr auto fields =
      Fields(Field{"scheduleSettings", &LiveOpsSettingsCopy::scheduleSettings},
             Field{"balanceSettings", &LiveOpsSettingsCopy::balanceSettings},
             Field{"templateSettings", &LiveOpsSettingsCopy::templateSettings});
};
