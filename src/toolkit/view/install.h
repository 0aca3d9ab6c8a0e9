#pragma once

class Scope;

// All of it is for the whole application.

// Texts in the player's language, downloads, and what templates say about layouts, scroll areas,
// terms, links and the safe area.
void InstallUi(Scope& application);
// Pointer, haptics and the components that answer to them.
void InstallInput(Scope& application);
// Tween components, waits, small animations and the random source that varies them.
void InstallMotionTools(Scope& application);
// The first scene, the pools and the bundles from outside.
void InstallViews(Scope& application);
