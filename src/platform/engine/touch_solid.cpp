/*
 * Takes isSolid_ from the "solid" attribute, with true as the fallback.
 */
#include "platform/engine/touch_solid.h"

#include "platform/engine/templates.h"

void Solid::Read(const Attributes& attributes) { isSolid_ = attributes.Flag("solid", true); }
