#pragma once

#include <string_view>

#include "base/geometry.h"

// What a cell can show besides its item.
enum class CellEffect {
  SourceGlow,
  SourceEnergy,
  GenerationTimer,
  ChestTimer,
  SpecialGlow,
  ChestReady,
  ChestReadyGlow,
  LockedItem,
  LockedItemBackground,
  Uncovering,
  ObstacleItem,
  ObstacleStageTransition,
  Backpack,
  SourceAccelerator,
  QuestItemCheck,
  QuestItemBackground,
  CollectibleGlow,
  MaxLevelIndicator,
  Godray,
  Illumination,
  MergeShow,
  MergeSourceShow,
  MergePartialOrderShow,
  MergeCompleteOrderShow,
  Bubble,
  RegionCover,
};
inline constexpr int kCellEffectCount = static_cast<int>(CellEffect::RegionCover) + 1;

// Where in a cell something hangs. What never rests stands above what does, so that the painter
// can keep the still part of the board.
enum class CellPivot {
  Underlay,  // between ground and item
  Overlay,   // still marks; they move with the item
  Lights,    // marks that glow or float; they move with the item too
  Flashes,   // over everything, and the item's clips leave them alone
};

struct CellEffectKind {
  CellEffect effect;
  std::string_view viewTemplate;
  CellPivot pivot;
  std::string_view loop = {};  // the clip that it plays in step with all others of its kind
  Color tint = kWhite;
};

const CellEffectKind& KindOf(CellEffect effect);
