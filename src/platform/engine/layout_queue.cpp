/*
 * Keeps a list of requested objects without direct repeats, which Run empties.
 */
#include "platform/engine/layout_queue.h"

#include "platform/engine/object.h"

void LayoutQueue::Request(Object& object) {
  if (requested_.empty() || requested_.back() != Ref<Object>(object)) requested_.push_back(object);
}

void LayoutQueue::Run() { requested_.clear(); }
