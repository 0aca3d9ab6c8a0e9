/*
 * Maps named camera places to their centred twins by arithmetic on the enum's values, and looks up
 * the stored position of a place. The order and numbers of the enum are therefore part of the
 * logic.
 */
#include "camera/spare/camera_interest_point.h"

#include <algorithm>

#include "base/error.h"

bool IsCentered(CameraInterestPoint point) {
  using enum CameraInterestPoint;
  return point >= ManagementCenterCentered && point <= Workstation15Centered;
}

CameraInterestPoint ToCentered(CameraInterestPoint point) {
  using enum CameraInterestPoint;
  // Keeps the distance from the start of a run: Workstation12UI is 32, so 32 - 31 + 24 gives 25,
  // Workstation12Centered.
  const auto twin = [point](CameraInterestPoint first, CameraInterestPoint firstTwin) {
    return CameraInterestPoint{static_cast<int>(point) - static_cast<int>(first) +
                               static_cast<int>(firstTwin)};
  };
  if (point >= ManagementCenterUI && point <= Workstation10UI) {
    return twin(ManagementCenterUI, ManagementCenterCentered);
  }
  if (point >= Workstation11UI && point <= Workstation15UI) {
    return twin(Workstation11UI, Workstation11Centered);
  }
  throw ArgumentError("Invalid CameraInterestPoint");
}

const CameraPosition& CameraPositionDatabase::GetByInterestPoint(CameraInterestPoint id) const {
  // With duplicate ids the first entry wins.
  const auto found = std::ranges::find(entries, id, &CameraPosition::id);
  if (found == entries.end()) throw InvalidOperationError("no camera position of this id");
  return *found;
}
