#pragma once

#include "base/geometry.h"
#include "base/ref.h"
#include "base/routine.h"

class Object;
class ScrollArea;

// The content's position that brings the pivot of the target to where the content's own stands at
// position 0. Along an axis that does not scroll it stays as it is.
Vec2 GetPositionToScroll(const ScrollArea& scroll, const Object& target);

// Moves the content evenly and ends exactly at the target. Without a time nothing moves.
Routine SmoothScrollRoutine(Ref<ScrollArea> scroll, Vec2 targetPosition, float scrollTime = 0.5f);
