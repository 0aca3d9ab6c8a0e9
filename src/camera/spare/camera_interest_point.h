#pragma once

#include <vector>

#include "base/fields.h"
#include "base/geometry.h"

// Named places of the camera. Most have a twin that shows them in the middle of the screen.
enum class CameraInterestPoint {
  // clang-format off
  ManagementCenterUI, EntranceUI,
  Workstation1UI, Workstation2UI, Workstation3UI, Workstation4UI, Workstation5UI,
  Workstation6UI, Workstation7UI, Workstation8UI, Workstation9UI, Workstation10UI,
  ManagementCenterCentered, EntranceCentered,
  Workstation1Centered, Workstation2Centered, Workstation3Centered, Workstation4Centered,
  Workstation5Centered, Workstation6Centered, Workstation7Centered, Workstation8Centered,
  Workstation9Centered, Workstation10Centered, Workstation11Centered, Workstation12Centered,
  Workstation13Centered, Workstation14Centered, Workstation15Centered,
  Workstation11UI = 31, Workstation12UI, Workstation13UI, Workstation14UI, Workstation15UI,
  City = 1000,
  // clang-format on
};

bool IsCentered(CameraInterestPoint point);
CameraInterestPoint ToCentered(CameraInterestPoint point);  // throws when it has no twin

struct CameraPosition {
  CameraInterestPoint id = {};
  Vec3 position = {};
  float zoomDistance = {};

  static constexpr auto fields =
      Fields(Field{"id", &CameraPosition::id}, Field{"position", &CameraPosition::position},
             Field{"zoomDistance", &CameraPosition::zoomDistance});
};

struct CameraPositionDatabase {
  static constexpr const char* kName = "CameraPositionDatabase";
  std::vector<CameraPosition> entries = {};

  const CameraPosition& GetByInterestPoint(CameraInterestPoint id) const;  // throws without one

  static constexpr auto fields = Fields(Field{"entries", &CameraPositionDatabase::entries});
};
