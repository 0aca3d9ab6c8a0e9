/*
 * Finds a view's parts by id, depth first among the objects below it, and words the errors for
 * parts that are absent or of another kind.
 */
#include "platform/engine/scene/view.h"

#include "base/error.h"

namespace {

Object* FindOwnPart(const Object& object, std::string_view id) {
  for (const auto& child : object.Children()) {
    // Compared before the skip: a nested view is itself a part of this one, though what lies below
    // it is not.
    if (child->name == id) return child.get();
    if (child->Get<View>()) continue;  // what stands in there is its own
    if (Object* found = FindOwnPart(*child, id)) return found;
  }
  return nullptr;
}

}  // namespace

Object& View::FindPart(std::string_view id) const {
  if (Object* found = FindOwnPart(GetObject(), id)) return *found;
  throw ArgumentError(GetObject().name + " has no part \"" + std::string(id) + "\"");
}

bool View::HasPart(std::string_view id) const { return FindOwnPart(GetObject(), id) != nullptr; }

void View::ThrowWrongPart(std::string_view id) const {
  throw ArgumentError("the part \"" + std::string(id) + "\" of " + GetObject().name +
                      " is of another kind");
}
