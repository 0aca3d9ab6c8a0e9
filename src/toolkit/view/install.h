#pragma once

class Scope;

// All of it is for the whole application.

// Texts in the player's language, and what templates say about layouts, scroll areas, terms, links
// and the safe area.
void InstallUi(Scope& application);
// Pointer, haptics and the components that answer to them.
void InstallInput(Scope& application);
// Tween components, waits and small animations. An IRandomProvider must be there to vary them.
void InstallMotionTools(Scope& application);
// The first scene and the pools.
void InstallViews(Scope& application);
