/*
 * Maps the subType of a points entry in JSON to the settings struct built for it. Invalid has no
 * row, so no struct stands for it; a new source needs one here.
 */
#include "liveops/kinds/event_points/event_points_settings.h"

const JsonKinds& KindsOf(const LiveOpsBasePointsSettings*) {
  using enum LiveOpsEventPointsParticipationPointsType;
  using Base = LiveOpsBasePointsSettings;
  static constexpr JsonKind kinds[] = {
      JsonKind::Of<Base, LiveOpsItemGenerationPointsSettings>(ItemGeneration),
      JsonKind::Of<Base, LiveOpsFlashSalePointsSettings>(FlashSale),
      JsonKind::Of<Base, LiveOpsBubbleAcquisitionPointsSettings>(BubbleAcquisition),
      JsonKind::Of<Base, LiveOpsOrderCompletionPointsSettings>(OrdersCompletion)};
  static constexpr JsonKinds table = {kinds, "subType", RefuseStepType};
  return table;
}
