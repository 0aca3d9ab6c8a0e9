#pragma once

#include <string_view>

#include "platform/engine/scene/component.h"

// The object with that id, anywhere in the world in which `seeker` stands. Null when there is none.
Object* FindInWorld(const Component& seeker, std::string_view id);

template <class T>
T* FindInWorld(const Component& seeker, std::string_view id) {
  const Object* object = FindInWorld(seeker, id);
  return object ? object->Get<T>() : nullptr;
}
