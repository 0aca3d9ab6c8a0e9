/*
 * The record of one weekend: the general track data, the collectible and the looks.
 * DashKind::FillNew copies these in from the balance, so the texts and the item to clean up can
 * later be read from the record itself.
 */
#pragma once

#include <string>

#include "events/event_track.h"

// The looks and texts of one weekend. The texts are terms.
struct DashEventVisuals {
  int skinId = {};
  std::string titleText = {};
  std::string descriptionText = {};
  std::string completedMessageText = {};
  std::string endedMessageText = {};

  bool operator==(const DashEventVisuals&) const = default;
  static constexpr auto fields = Fields(
      Field{"skinId", &DashEventVisuals::skinId}, Field{"titleText", &DashEventVisuals::titleText},
      Field{"descriptionText", &DashEventVisuals::descriptionText},
      Field{"completedMessageText", &DashEventVisuals::completedMessageText},
      Field{"endedMessageText", &DashEventVisuals::endedMessageText});
};

struct DashEventData : TrackEventData {
  int collectibleId = {};
  // Empty means the usual texts, which DashEventModel::VisualsOf supplies.
  std::optional<DashEventVisuals> visuals = {};

  bool operator==(const DashEventData&) const = default;
  // Names the inherited members one by one too, so a member added to TrackEventData must also be
  // added here to be part of this list.
  static constexpr auto fields = Fields(
      Field{"eventId", &DashEventData::eventId}, Field{"eventStatus", &DashEventData::eventStatus},
      Field{"hasParticipated", &DashEventData::hasParticipated},
      Field{"hasCompleted", &DashEventData::hasCompleted}, Field{"dates", &DashEventData::dates},
      Field{"pendingEventRewardsData", &DashEventData::pendingEventRewardsData},
      Field{"pointsEarned", &DashEventData::pointsEarned},
      Field{"pointsRequiredMultiplier", &DashEventData::pointsRequiredMultiplier},
      Field{"templateId", &DashEventData::templateId},
      Field{"collectibleId", &DashEventData::collectibleId},
      Field{"visuals", &DashEventData::visuals});
};
