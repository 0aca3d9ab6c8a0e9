#pragma once

#include <optional>
#include <vector>

#include "base/date_time.h"
#include "base/enum_names.h"
#include "base/fields.h"

// By what players are told apart. Settings say how each tag is earned and lost.
enum class PlayerCategory {
  Invalid = -1,
  NoBuyer,
  DormantBuyerWeek,
  DormantBuyerMonth,
  BuyerWeek,
  BuyerMonth,
  SpenderWeek,
  SpenderMonth,
  WhaleWeek,
  WhaleMonth,
  Uncategorized
};

// A tag that the player holds. Times are seconds.
struct PlayerTagData {
  int tagUid = {};  // a PlayerCategory
  int sessionsOnCurrentCategory = {};
  int timeOnCurrentCategory = {};
  int expirationTimer = {};  // of that time; -1: the tag never ends by itself
  DateTime lastEvaluationTime = {};
  int counter = {};                                // what has happened that counts for the tag
  std::optional<int> counterExpirationTimer = {};  // until the counter begins anew
  DateTime counterLastEvaluationTime = {};
  int counterTarget = {};

  bool Active() const { return counter >= counterTarget; }

  bool operator==(const PlayerTagData&) const = default;
  static constexpr auto fields =
      Fields(Field{"tagUid", &PlayerTagData::tagUid},
             Field{"sessionsOnCurrentCategory", &PlayerTagData::sessionsOnCurrentCategory},
             Field{"timeOnCurrentCategory", &PlayerTagData::timeOnCurrentCategory},
             Field{"expirationTimer", &PlayerTagData::expirationTimer},
             Field{"lastEvaluationTime", &PlayerTagData::lastEvaluationTime},
             Field{"counter", &PlayerTagData::counter},
             Field{"counterExpirationTimer", &PlayerTagData::counterExpirationTimer},
             Field{"counterLastEvaluationTime", &PlayerTagData::counterLastEvaluationTime},
             Field{"counterTarget", &PlayerTagData::counterTarget});
};

struct PlayerCategorizationBehaviourData {
  std::vector<PlayerTagData> currentTags = {};
  int iapsBought = {};
  DateTime dateOfLastIAP = {};
  bool defaultTagsInitialized = {};

  bool operator==(const PlayerCategorizationBehaviourData&) const = default;
  static constexpr auto fields = Fields(
      Field{"currentTags", &PlayerCategorizationBehaviourData::currentTags},
      Field{"iaPsBought", &PlayerCategorizationBehaviourData::iapsBought},
      Field{"dateOfLastIAP", &PlayerCategorizationBehaviourData::dateOfLastIAP},
      Field{"defaultTagsInitialized", &PlayerCategorizationBehaviourData::defaultTagsInitialized});
};
