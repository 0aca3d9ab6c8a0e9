/*
 * Holds one fixed row of data for each CellEffect: its view template, the pivot it hangs on, the
 * clip it loops and its tint. KindOf finds a row by using the enum value as index, so the table
 * must follow the order of the enum, which is checked when the code is compiled.
 */
#include "board_screen/cells/cell_effect.h"

#include <iterator>

namespace {

// These tints tell the four merge flashes apart, which share the template MergeShowEffectUIView.
constexpr Color kMergeGold = {1, 0.76f, 0.2f, 1};
constexpr Color kGeneratorBlue = {0.3f, 0.76f, 1, 1};
constexpr Color kPartialLime = {0.7f, 0.86f, 0.2f, 1};
constexpr Color kCompleteGreen = {0.25f, 0.83f, 0.48f, 1};

using enum CellPivot;

// A row without a loop shows a still view until a clip is played on it; one without a tint gets
// kWhite, which leaves the template's colours alone.
constexpr CellEffectKind kCellEffectKinds[] = {
    {CellEffect::SourceGlow, "SourceGlowEffectUIView", Lights, "SourceGlowAnimation"},
    {CellEffect::SourceEnergy, "SourceEnergyEffectUIView", Lights, "SourceEnergyAnimation"},
    {CellEffect::GenerationTimer, "SourceItemGenerationTimerUIView", Lights},
    {CellEffect::ChestTimer, "SourceItemGenerationTimerUIView", Lights},
    {CellEffect::SpecialGlow, "SpecialGlowEffectUIView", Lights, "SpecialGlowAnimation"},
    {CellEffect::ChestReady, "ChestReadyEffectUIView", Overlay},
    {CellEffect::ChestReadyGlow, "ChestReadyGlowEffectUIView", Lights, "ChestGlowLoop"},
    {CellEffect::LockedItem, "LockedItemEffectUIView", Overlay},
    {CellEffect::LockedItemBackground, "LockedItemEffectBackgroundUIView", Underlay},
    {CellEffect::Uncovering, "UncoveringEffectUIView", Flashes},
    {CellEffect::ObstacleItem, "ObstacleItemEffectUIView", Overlay},
    {CellEffect::ObstacleStageTransition, "ObstacleStageTransitionEffectUIView", Flashes},
    {CellEffect::Backpack, "BackpackItemUIView", Lights, "BackpackIconIdle"},
    {CellEffect::SourceAccelerator, "SourceAcceleratorEffectUIView", Lights,
     "SourceAcceleratorIdle"},
    {CellEffect::QuestItemCheck, "QuestItemCheckUIView", Overlay},
    {CellEffect::QuestItemBackground, "QuestItemBackgroundUIView", Underlay},
    {CellEffect::CollectibleGlow, "CollectibleGlowEffectUIView", Underlay},
    {CellEffect::MaxLevelIndicator, "MaxLevelIndicatorUIView", Overlay},
    {CellEffect::Godray, "GodrayEffectUIView", Underlay, "GodrayRotation"},
    {CellEffect::Illumination, "IlluminationCellEffectUIView", Underlay},
    {CellEffect::MergeShow, "MergeShowEffectUIView", Underlay, {}, kMergeGold},
    {CellEffect::MergeSourceShow, "MergeShowEffectUIView", Underlay, {}, kGeneratorBlue},
    {CellEffect::MergePartialOrderShow, "MergeShowEffectUIView", Underlay, {}, kPartialLime},
    {CellEffect::MergeCompleteOrderShow, "MergeShowEffectUIView", Underlay, {}, kCompleteGreen},
    {CellEffect::Bubble, "BubbleItemView", Lights, "BubbleFloatAnimation"},
    {CellEffect::RegionCover, "RegionCoverUIView", Overlay},
};

// Swapping ChestReady and ChestReadyGlow, for instance, fails at index 5. The size is compared as
// well, since a table that ends early would pass the loop. A new effect belongs before
// RegionCover, from which kCellEffectCount is derived: 25 + 1 = 26.
constexpr bool StandInTheOrderOfTheirNames() {
  for (int index = 0; index < std::ssize(kCellEffectKinds); ++index) {
    if (kCellEffectKinds[index].effect != static_cast<CellEffect>(index)) return false;
  }
  return std::ssize(kCellEffectKinds) == kCellEffectCount;
}
static_assert(StandInTheOrderOfTheirNames());

}  // namespace

const CellEffectKind& KindOf(CellEffect effect) {
  // There is no range check; the effect must be one of the named values.
  return kCellEffectKinds[static_cast<int>(effect)];
}
