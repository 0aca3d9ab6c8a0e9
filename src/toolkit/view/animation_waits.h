#pragma once

#include <string>

#include "base/ref.h"
#include "base/routine.h"

class Animator;
class ClipPlayer;

// Routines that play something and end with it. They also end when what plays is hidden or
// destroyed.

// Without a name: the default clip, and until no clip plays.
Routine PlayAndWait(Ref<ClipPlayer> player, std::string clip = {});

// Switches the animator on and waits as long as the clip of its first layer lasts, whatever speed
// it has, and at least two frames.
Routine PlayAndWait(Ref<Animator> animator, std::string stateName, int layer = 0,
                    float normalizedTime = 0);
Routine PlayAndDisable(Ref<Animator> animator, std::string stateName, int layer = 0,
                       float normalizedTime = 0);

// Of the present state's clip; 0, and an error in the log, when it has none.
float GetClipDuration(const Animator& animator, int layerIndex);
