#pragma once

#include <string>
#include <vector>

#include "config/remote_facade.h"

// The kinds of reminders; reports and settings hold the numbers.
enum class LocalNotificationType {
  Invalid = -1,
  EnergyFull,
  DailyItems,
  LiveOpsStartThreshold,
  SourceRecharged,
  ChestUnlock,
  LiveOpsEndThreshold,
  NoPlay
};

// One of the texts of a kind. A kind without any stays silent.
struct LocalNotificationEntrySettings {
  int notificationType = {};  // a LocalNotificationType
  std::string title = {};     // terms
  std::string body = {};
  bool persistent = {};     // one that comes too late goes out all the same
  float scheduleTime = {};  // for whoever reads the settings

  bool operator==(const LocalNotificationEntrySettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"notificationType", &LocalNotificationEntrySettings::notificationType},
             Field{"title", &LocalNotificationEntrySettings::title},
             Field{"body", &LocalNotificationEntrySettings::body},
             Field{"persistent", &LocalNotificationEntrySettings::persistent},
             Field{"scheduleTime", &LocalNotificationEntrySettings::scheduleTime});
};

struct RechargeNotificationExcludedSourceSettings {
  int source = {};  // item

  bool operator==(const RechargeNotificationExcludedSourceSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"source", &RechargeNotificationExcludedSourceSettings::source});
};

struct LiveOpsNotificationTimeThresholdSettings {
  std::vector<int> startThresholdNotification = {};  // seconds before it begins
  std::vector<int> endThresholdNotification = {};    // and before it ends

  bool operator==(const LiveOpsNotificationTimeThresholdSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"startThresholdNotification",
                   &LiveOpsNotificationTimeThresholdSettings::startThresholdNotification},
             Field{"endThresholdNotification",
                   &LiveOpsNotificationTimeThresholdSettings::endThresholdNotification});
};

struct SourceTriggerNotificationSettings {
  int questFamily = {};   // of an item that orders ask for
  int sourceFamily = {};  // of the generator that makes it

  bool operator==(const SourceTriggerNotificationSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"questFamily", &SourceTriggerNotificationSettings::questFamily},
             Field{"sourceFamily", &SourceTriggerNotificationSettings::sourceFamily});
};

struct SourceRechargedNotificationSettings {
  std::vector<SourceTriggerNotificationSettings> sourceTrigger = {};
  int maximumSourceNotifications = {};

  bool operator==(const SourceRechargedNotificationSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"sourceTrigger", &SourceRechargedNotificationSettings::sourceTrigger},
             Field{"maximumSourceNotifications",
                   &SourceRechargedNotificationSettings::maximumSourceNotifications});
};

struct LocalNotificationSettings {
  std::vector<LocalNotificationEntrySettings> localNotifications = {};
  // Generators whose recharge the reminder of energy does not wait for.
  std::vector<RechargeNotificationExcludedSourceSettings> rechargeNotificationExcludedSources = {};
  LiveOpsNotificationTimeThresholdSettings liveOpsTimeThreshold = {};
  SourceRechargedNotificationSettings sourceRechargeNotification = {};
  std::vector<int> noPlayTimeNotification = {};  // seconds

  bool operator==(const LocalNotificationSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"localNotifications", &LocalNotificationSettings::localNotifications},
      Field{"rechargeNotificationExcludedSources",
            &LocalNotificationSettings::rechargeNotificationExcludedSources},
      Field{"liveOpsTimeThreshold", &LocalNotificationSettings::liveOpsTimeThreshold},
      Field{"sourceRechargeNotification", &LocalNotificationSettings::sourceRechargeNotification},
      Field{"noPlayTimeNotification", &LocalNotificationSettings::noPlayTimeNotification});
};

using RemoteLocalNotificationSettings =
    RemoteFacade<LocalNotificationSettings, "localNotificationSettings">;
