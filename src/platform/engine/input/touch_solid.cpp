/*
 * Reads from the template whether this element stops fingers or lets them through.
 */
#include "platform/engine/input/touch_solid.h"

#include "platform/engine/scene/templates.h"

void Solid::Read(const Attributes& attributes) { isSolid_ = attributes.Flag("solid", true); }
