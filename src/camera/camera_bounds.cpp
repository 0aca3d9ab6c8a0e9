/*
 * Does the arithmetic of the ground box that limits the camera, and builds such boxes from two
 * markers in a template. LargestZoom and PlacesAt belong together: a zoom above the first makes
 * the second return a min beyond its max. The database finds an id's template, creates and
 * refreshes its manager, and returns that one again while it exists.
 */
#include "camera/camera_bounds.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/error.h"
#include "platform/engine/scene/camera.h"
#include "platform/engine/scene/scenes.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

static constexpr float kScreenAspect = kScreenSize.x / kScreenSize.y;

Vec3 CameraBounds::Center() const {
  return {(min.x + max.x) / 2, (min.y + max.y) / 2, (min.z + max.z) / 2};
}

Vec3 CameraBounds::Size() const { return {max.x - min.x, max.y - min.y, max.z - min.z}; }

bool CameraBounds::Contains(const Vec3& position) const {
  return min.x <= position.x && position.x <= max.x && min.z <= position.z && position.z <= max.z;
}

Vec3 CameraBounds::Clamp(const Vec3& position) const {
  // A marker may stand a little off: std::clamp wants its limits in order.
  const auto clamp = [](float value, float low, float high) {
    // When the limits are reversed, the low one wins: 5 between 3 and 2 gives 3.
    return std::max(low, std::min(value, high));
  };
  return {clamp(position.x, min.x, max.x), clamp(position.y, min.y, max.y),
          clamp(position.z, min.z, max.z)};
}

std::string CameraBounds::ToString() const {
  return fmt::format("Min=({}, {}, {}), Max=({}, {}, {})", min.x, min.y, min.z, max.x, max.y,
                     max.z);
}

float CameraBounds::LargestZoom(float heights) const {
  // A zoom is half the height seen. For an area 40 wide and 16 deep, an aspect of 2 and `heights`
  // of 1, this is min(20, 16) / 2 = 8.
  return std::min(Size().x / kScreenAspect, Size().z / heights) / 2;
}

CameraBounds CameraBounds::PlacesAt(float zoom, float heights) const {
  const float halfWidth = zoom * kScreenAspect;
  const float halfHeight = zoom * heights;
  // In that same area, a zoom of 8 leaves 40 - 32 = 8 units to move in x, and a single place in z.
  return {{min.x + halfWidth, min.y, min.z + halfHeight},
          {max.x - halfWidth, max.y, max.z - halfHeight}};
}

void CameraBoundsManager::RefreshBounds() {
  const Vec3 bottom = GroundPlace(*safeBottom_);
  const Vec3 top = GroundPlace(*safeTop_);
  // Only x is put in order, so either marker may be the left one; y and z rely on safeBottom being
  // the lower and nearer.
  safeArea_.min = {std::min(bottom.x, top.x), bottom.y, bottom.z};
  safeArea_.max = {std::max(bottom.x, top.x), top.y, top.z};
}

CameraBoundsDatabaseSettings::CameraBoundsDatabaseSettings(const Resources& resources,
                                                           Templates& templates, Scenes& scenes)
    : table_(resources), templates_(templates), scenes_(scenes) {}

ICameraBounds& CameraBoundsDatabaseSettings::GetCameraBounds(CameraBoundsId id) {
  // A new id gets an empty entry here, so a call that throws below leaves nothing made and the
  // next call tries again.
  Ref<CameraBoundsManager>& made = made_[id];
  if (made) return *made;
  const CameraBoundsTable* table = table_.Instance();
  if (!table) throw InvalidOperationError("there are no camera bounds");
  const auto entry = std::ranges::find(table->entries, id, &CameraBoundsDatabaseEntry::id);
  if (entry == table->entries.end()) throw InvalidOperationError("no camera bounds of this id");
  made = templates_.Create<CameraBoundsManager>(entry->bounds, scenes_.Active());
  // Until this runs, the new manager's safe area is all zeros.
  made->RefreshBounds();
  return *made;
}
