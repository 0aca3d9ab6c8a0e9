/*
 * Holds what is saved of the Almanac: the month with its points, rewards and daily and monthly
 * tasks. Each record carries a list that pairs its members with names, next to a comparison over
 * all members. The month builds on TrackEventData and adds what has still to be shown to the
 * player.
 */
#pragma once

#include <optional>
#include <vector>

#include "base/enum_names.h"
#include "base/named_record.h"
#include "economy/resets/reset_type_data.h"
#include "events/event_track.h"

enum class ZidezadePassMissionType {
  Invalid = -1,
  ItemMerge,
  Order,
  AnyMerges,
  HardCurrency,
  SoftCurrency
};
template <>
struct EnumNames<ZidezadePassMissionType> {
  using enum ZidezadePassMissionType;
  // A new kind of task needs its pair here too, or it has no name.
  static constexpr EnumName all[] = {
      {"Invalid", Invalid},     {"ItemMerge", ItemMerge},       {"Order", Order},
      {"AnyMerges", AnyMerges}, {"HardCurrency", HardCurrency}, {"SoftCurrency", SoftCurrency}};
};

enum class TransactionType { Invalid = -1, Earn, Spend };
template <>
struct EnumNames<TransactionType> {
  using enum TransactionType;
  static constexpr EnumName all[] = {{"Invalid", Invalid}, {"Earn", Earn}, {"Spend", Spend}};
};

// One task, and how far the player has got with it.
struct ZidezadePassMissionInstance {
  // The empty braces give 0, which is ItemMerge and not Invalid.
  ZidezadePassMissionType missionType = {};
  int spriteId = {};  // the item that is asked for, if any
  int progress = {};  // goes on beyond what is required
  int requirement = {};
  int pointsRewarded = {};
  bool isMonthlyMission = {};
  bool isPremiumMission = {};  // moves only for those with the hardback edition
  // Reads the two numbers declared above it, which are initialised first. A task with nothing
  // filled in counts as completed, since 0 >= 0.
  bool isCompleted = progress >= requirement;
  // Empty braces leave it without a value; a bare TransactionType would start as 0, which is Earn.
  std::optional<TransactionType> transactionType = {};

  // Keeps the flag in step with the numbers: 3 of 5 advanced by 4 becomes 7 of 5 and completed.
  // Writing progress directly would leave the flag as it was.
  void Advance(int steps) {
    progress += steps;
    OnDeserialized();
  }
  // Overwrites whatever flag came with the data, so the two numbers decide.
  void OnDeserialized() { isCompleted = progress >= requirement; }

  bool operator==(const ZidezadePassMissionInstance&) const = default;
  // A member added to the struct is compared without further work, but it has to be entered here
  // by hand.
  static constexpr auto fields =
      Fields(Field{"missionType", &ZidezadePassMissionInstance::missionType},
             Field{"spriteId", &ZidezadePassMissionInstance::spriteId},
             Field{"progress", &ZidezadePassMissionInstance::progress},
             Field{"requirement", &ZidezadePassMissionInstance::requirement},
             Field{"pointsRewarded", &ZidezadePassMissionInstance::pointsRewarded},
             Field{"isMonthlyMission", &ZidezadePassMissionInstance::isMonthlyMission},
             Field{"isPremiumMission", &ZidezadePassMissionInstance::isPremiumMission},
             Field{"isCompleted", &ZidezadePassMissionInstance::isCompleted},
             Field{"transactionType", &ZidezadePassMissionInstance::transactionType});
};

struct ZidezadePassEventVisuals {
  int skinId = {};

  bool operator==(const ZidezadePassEventVisuals&) const = default;
  static constexpr auto fields = Fields(Field{"skinId", &ZidezadePassEventVisuals::skinId});
};

// One month of the Almanac.
struct ZidezadePassEventData : TrackEventData {
  int pointsPendingToShow = {};  // kept for old saves
  // This counter and the next grow along with the points earned and go back to 0 when the book is
  // opened.
  int orderPointsPendingToShow = {};
  int missionsPointsPendingToShow = {};
  Named<ResetTypeData> resetTypeData = {};
  std::optional<std::vector<ZidezadePassMissionInstance>> totalDailyMissions = {};
  ZidezadePassMissionInstance monthlyMission = {};
  ZidezadePassEventVisuals visuals = {};
  int monthlyMissionIndex = {};
  // The highest milestone recorded so far, in points; a new one must exceed it to be celebrated.
  int lastUnlockedMilestonePoints = {};
  int milestonePointsPendingToShow = {};  // 0: none
  bool hasShownTrackForTheFirstTime = {};

  bool operator==(const ZidezadePassEventData&) const = default;
  // Members inherited through TrackEventData, from eventId to templateId, are listed along with
  // those declared here.
  static constexpr auto fields = Fields(
      Field{"eventId", &ZidezadePassEventData::eventId},
      Field{"eventStatus", &ZidezadePassEventData::eventStatus},
      Field{"hasParticipated", &ZidezadePassEventData::hasParticipated},
      Field{"hasCompleted", &ZidezadePassEventData::hasCompleted},
      Field{"dates", &ZidezadePassEventData::dates},
      Field{"pendingEventRewardsData", &ZidezadePassEventData::pendingEventRewardsData},
      Field{"pointsEarned", &ZidezadePassEventData::pointsEarned},
      Field{"pointsRequiredMultiplier", &ZidezadePassEventData::pointsRequiredMultiplier},
      Field{"templateId", &ZidezadePassEventData::templateId},
      Field{"pointsPendingToShow", &ZidezadePassEventData::pointsPendingToShow},
      Field{"orderPointsPendingToShow", &ZidezadePassEventData::orderPointsPendingToShow},
      Field{"missionsPointsPendingToShow", &ZidezadePassEventData::missionsPointsPendingToShow},
      Field{"resetTypeData", &ZidezadePassEventData::resetTypeData},
      Field{"totalDailyMissions", &ZidezadePassEventData::totalDailyMissions},
      Field{"monthlyMission", &ZidezadePassEventData::monthlyMission},
      Field{"visuals", &ZidezadePassEventData::visuals},
      Field{"monthlyMissionIndex", &ZidezadePassEventData::monthlyMissionIndex},
      Field{"lastUnlockedMilestonePoints", &ZidezadePassEventData::lastUnlockedMilestonePoints},
      Field{"milestonePointsPendingToShow", &ZidezadePassEventData::milestonePointsPendingToShow},
      Field{"hasShownTrackForTheFirstTime", &ZidezadePassEventData::hasShownTrackForTheFirstTime});
};
