#include "liveops/kinds/event_points/event_points_settings.h"

#include "base/error.h"

const JsonKinds& KindsOf(const LiveOpsBasePointsSettings*) {
  using enum LiveOpsEventPointsParticipationPointsType;
  using Base = LiveOpsBasePointsSettings;
  static constexpr JsonKind kinds[] = {
      JsonKind::Of<Base, LiveOpsItemGenerationPointsSettings>(ItemGeneration),
      JsonKind::Of<Base, LiveOpsFlashSalePointsSettings>(FlashSale),
      JsonKind::Of<Base, LiveOpsBubbleAcquisitionPointsSettings>(BubbleAcquisition),
      JsonKind::Of<Base, LiveOpsOrderCompletionPointsSettings>(OrdersCompletion)};
  static constexpr JsonKinds table = {
      kinds, "subType", [](std::string_view name) -> const JsonKind& {
        throw InvalidOperationError("Invalid step type. Type: " + std::string(name));
      }};
  return table;
}
