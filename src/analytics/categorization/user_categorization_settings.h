/*
 * Holds the table that says how each tag is earned and lost. UserCategorizationSettings lists the
 * categories, and each of these may carry a trigger for coming and one for going, both of the same
 * type. PlayerTagManager finds a category by its uid and asks it for its triggers, which come back
 * as plain pointers, null where a part is absent. The fields members pair the data with the names
 * used outside the code, so a new member needs its entry there.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "config/remote_facade.h"

// On what occasion a tag may come, count up or go.
enum class PlayerCategorizationTriggerType { InAppPurchase, TagTurnedOff, TagExpired };
// A new trigger type needs a row here, or it has no name to be written as in the settings.
template <>
struct EnumNames<PlayerCategorizationTriggerType> {
  static constexpr EnumName all[] = {
      {"InAppPurchase", PlayerCategorizationTriggerType::InAppPurchase},
      {"TagTurnedOff", PlayerCategorizationTriggerType::TagTurnedOff},
      {"TagExpired", PlayerCategorizationTriggerType::TagExpired}};
};

struct TagTriggerSettings {
  // Left out, this is InAppPurchase, the first value of the enum.
  PlayerCategorizationTriggerType counterType = {};
  int counterExpirationTime = {};  // seconds after the last time, then counting begins anew
  // With 2, a tag becomes active at the second count. For going, an amount below 1 needs no count
  // at all.
  int counterAmount = {};          // how often, until the tag is active, or until it goes
  // This target is also compared when counterType is TagExpired, so either of the two targets can
  // then match.
  std::optional<int> targetTurnOffTag = {};  // which other tag has to go for that
  std::optional<int> targetExpiredTag = {};  // … or to end by itself

  bool operator==(const TagTriggerSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"counterType", &TagTriggerSettings::counterType},
             Field{"counterExpirationTime", &TagTriggerSettings::counterExpirationTime},
             Field{"counterAmount", &TagTriggerSettings::counterAmount},
             Field{"targetTurnOffTag", &TagTriggerSettings::targetTurnOffTag},
             Field{"targetExpiredTag", &TagTriggerSettings::targetExpiredTag});
};

struct TurnOnSettings {
  // A tag without this trigger is never counted up and can come only as one of the default tags.
  std::optional<TagTriggerSettings> trigger = {};

  bool operator==(const TurnOnSettings&) const = default;
  static constexpr auto fields = Fields(Field{"trigger", &TurnOnSettings::trigger});
};

struct TurnOffSettings {
  // Without it, no purchase and no other tag takes this one away; it can still end by its time.
  std::optional<TagTriggerSettings> trigger = {};
  // The initial 0 does not mean for ever. PlayerTagManager puts in -1 only where turnOffSettings
  // as a whole is absent.
  int expireDate = {};  // seconds for which the tag stays active; -1: for ever

  bool operator==(const TurnOffSettings&) const = default;
  static constexpr auto fields = Fields(Field{"trigger", &TurnOffSettings::trigger},
                                        Field{"expireDate", &TurnOffSettings::expireDate});
};

struct UserCategorizationCategorySettings {
  // Has to be unique in the table: Find stops at the first match, while evaluation goes through
  // all entries.
  int tagUid = {};
  std::string tagName = {};
  std::optional<TurnOnSettings> turnOnSettings = {};
  std::optional<TurnOffSettings> turnOffSettings = {};

  // Joins two optional levels into one check. The pointer leads into this object and lives no
  // longer than it does.
  const TagTriggerSettings* TurnOnTrigger() const {
    return turnOnSettings && turnOnSettings->trigger ? &*turnOnSettings->trigger : nullptr;
  }
  const TagTriggerSettings* TurnOffTrigger() const {
    return turnOffSettings && turnOffSettings->trigger ? &*turnOffSettings->trigger : nullptr;
  }

  bool operator==(const UserCategorizationCategorySettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"tagUid", &UserCategorizationCategorySettings::tagUid},
             Field{"tagName", &UserCategorizationCategorySettings::tagName},
             Field{"turnOnSettings", &UserCategorizationCategorySettings::turnOnSettings},
             Field{"turnOffSettings", &UserCategorizationCategorySettings::turnOffSettings});
};

struct UserCategorizationSettings {
  // Handed out once per save. A uid that has no category below is skipped.
  std::vector<int> defaultTags = {};  // of every new player
  std::vector<UserCategorizationCategorySettings> userCategorization = {};

  const UserCategorizationCategorySettings* Find(int tagUid) const;

  bool operator==(const UserCategorizationSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"defaultTags", &UserCategorizationSettings::defaultTags},
             Field{"userCategorization", &UserCategorizationSettings::userCategorization});
};

using RemoteUserCategorizationSettings =
    RemoteFacade<UserCategorizationSettings, "userCategorizationSettings">;
