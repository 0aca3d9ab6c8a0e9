/*
 * Searches from the WorldRoot among the seeker's parents; a seeker without one, or an empty id,
 * gives null.
 */
#include "map/view/world_link.h"

#include "platform/engine/scene/camera.h"

Object* FindInWorld(const Component& seeker, std::string_view id) {
  const WorldRoot* world = seeker.GetObject().InParents<WorldRoot>();
  return world && !id.empty() ? world->GetObject().Find(id) : nullptr;
}
