#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "config/remote_facade.h"
#include "ui/popup_trigger_requirements_settings.h"
#include "values/most.h"

// One survey: gems for a few answers on a page outside the game.
struct UserFeedbackSettings {
  int uid = {};
  int hcReward = {};
  std::string url = {};
  PopupTriggerRequirementsSettings triggerRequirements = {};
  std::optional<int> otherUid = {};  // some settings call it "uid"

  void OnDeserialized() { uid = std::exchange(otherUid, std::nullopt).value_or(uid); }

  bool operator==(const UserFeedbackSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"id", &UserFeedbackSettings::uid},
             Field{"hcReward", &UserFeedbackSettings::hcReward, AtLeast(0), kMostOfACurrency},
             Field{"url", &UserFeedbackSettings::url},
             Field{"triggerRequirements", &UserFeedbackSettings::triggerRequirements},
             Field{"uid", &UserFeedbackSettings::otherUid});
};

struct UserFeedbackCatalogSettings {
  std::vector<UserFeedbackSettings> feedbackPopups = {};  // the first that is due wins

  void OnDeserialized();  // leaves out those that lead to no page

  bool operator==(const UserFeedbackCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"feedbackPopups", &UserFeedbackCatalogSettings::feedbackPopups});
};

using RemoteUserFeedbackSettings =
    RemoteFacade<UserFeedbackCatalogSettings, "userFeedBackSettings">;
