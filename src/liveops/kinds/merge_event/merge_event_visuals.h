/*
 * Describes the look of a merge event as data: icons for its screen and side cards, and a badge
 * for each place that shows points. The entry extends the common one and is fetched by visuals id.
 */
#pragma once

#include "liveops/visuals.h"
#include "ui/card_additional_badge.h"

// The badge that a card or a bubble carries for its points.
struct LiveOpsCardBadge {
  std::string view = {};  // a template
  std::string icon = {};

  bool operator==(const LiveOpsCardBadge&) const = default;
  static constexpr auto fields =
      Fields(Field{"view", &LiveOpsCardBadge::view}, Field{"icon", &LiveOpsCardBadge::icon});
};

struct LiveOpsMergeEventVisualsDatabaseEntry : LiveOpsVisualsDatabaseEntry {
  static constexpr std::string_view kType = "MergeEvent";

  // This and howToEarnIcon are handed to the event's screen when it is set up.
  std::string progressBarIcon = {};
  std::string howToEarnIcon = {};
  LiveOpsCardBadge bubbleBadge = {};
  LiveOpsCardBadge infoPanelBadge = {};
  LiveOpsCardBadge flashSaleBadge = {};
  LiveOpsCardBadge orderBadge = {};
  // Used on the cards for progress and for completion alike.
  std::string sideNotificationIcon = {};

  bool operator==(const LiveOpsMergeEventVisualsDatabaseEntry&) const = default;
  using Self = LiveOpsMergeEventVisualsDatabaseEntry;
  // The base's fields come first; a new member needs its own entry here besides its declaration.
  static constexpr auto fields =
      Fields(LiveOpsVisualsDatabaseEntry::fields, Field{"progressBarIcon", &Self::progressBarIcon},
             Field{"howToEarnIcon", &Self::howToEarnIcon}, Field{"bubbleBadge", &Self::bubbleBadge},
             Field{"infoPanelBadge", &Self::infoPanelBadge},
             Field{"flashSaleBadge", &Self::flashSaleBadge}, Field{"orderBadge", &Self::orderBadge},
             Field{"sideNotificationIcon", &Self::sideNotificationIcon});
};
