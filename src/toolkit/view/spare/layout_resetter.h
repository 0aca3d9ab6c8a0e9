#pragma once

class Object;

// Arranges all layouts below the object until the next frame, and leaves them as they stand then:
// what comes later costs nothing and moves nothing.
void ResetLayout(Object& object, bool includeInactive = false);
