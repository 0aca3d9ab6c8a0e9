/*
 * Adds the pictures and the tint of the race screen to those that every event has, under a type
 * name by which the screen asks for them.
 */
#pragma once

#include "liveops/visuals.h"

struct LiveOpsZidezadeClashVisualsDatabaseEntry : LiveOpsVisualsDatabaseEntry {
  static constexpr std::string_view kType = "ZidezadeClash";

  // Shared by the placement, podium and contest end panels, so it has to suit all three.
  std::string resultBackgroundSprite = {};  // once a race is over
  std::string competitorsLayoutBackgroundSprite = {};
  std::string competitorsLayoutBackgroundColorTint = {};  // "#F3D3A0"; none: white

  bool operator==(const LiveOpsZidezadeClashVisualsDatabaseEntry&) const = default;
  using Self = LiveOpsZidezadeClashVisualsDatabaseEntry;
  static constexpr auto fields = Fields(
      LiveOpsVisualsDatabaseEntry::fields,
      Field{"resultBackgroundSprite", &Self::resultBackgroundSprite},
      Field{"competitorsLayoutBackgroundSprite", &Self::competitorsLayoutBackgroundSprite},
      Field{"competitorsLayoutBackgroundColorTint", &Self::competitorsLayoutBackgroundColorTint});
};
