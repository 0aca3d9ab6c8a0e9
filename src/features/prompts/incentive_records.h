/*
 * Holds what the two questions need from outside the code: remote settings that say when each is
 * due, and data that say whether it was answered. Each record pairs its keys with its members in
 * fields.
 */
#pragma once

#include <optional>

#include "config/remote_facade.h"
#include "ui/popup_trigger_requirements_settings.h"

// When the game asks the player for something; without requirements never.
struct NotificationIncentiveSettings {
  std::optional<PopupTriggerRequirementsSettings> triggerRequirements = {};

  bool operator==(const NotificationIncentiveSettings&) const = default;
  // Key and member are named separately, so a renamed member can keep its key.
  static constexpr auto fields =
      Fields(Field{"triggerRequirements", &NotificationIncentiveSettings::triggerRequirements});
};

struct ReviewIncentiveSettings {
  std::optional<PopupTriggerRequirementsSettings> triggerRequirements = {};

  bool operator==(const ReviewIncentiveSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"triggerRequirements", &ReviewIncentiveSettings::triggerRequirements});
};

using RemoteNotificationIncentiveSettings =
    RemoteFacade<NotificationIncentiveSettings, "notificationIncentiveSettings">;
using RemoteReviewIncentiveSettings =
    RemoteFacade<ReviewIncentiveSettings, "reviewIncentiveSettings">;

// Whether he has answered: he is asked only once.
struct NotificationIncentiveData {
  // Set by an answer and not by the showing, so a popup left open without one may come again.
  bool popupAlreadySeen = {};

  bool operator==(const NotificationIncentiveData&) const = default;
  static constexpr auto fields =
      Fields(Field{"popupAlreadySeen", &NotificationIncentiveData::popupAlreadySeen});
};

struct ReviewIncentiveData {
  // Set once the popup has closed with an answer, yes or no.
  bool popupAlreadySeen = {};

  bool operator==(const ReviewIncentiveData&) const = default;
  static constexpr auto fields =
      Fields(Field{"popupAlreadySeen", &ReviewIncentiveData::popupAlreadySeen});
};
