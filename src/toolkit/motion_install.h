#pragma once

class Scope;

// Tween components, waits and small animations, for the whole application.
void InstallMotionTools(Scope& application);
