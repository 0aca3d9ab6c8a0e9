#pragma once

class Scope;

// Layers, widgets and the popups that need no game: also for programs that show only a part of it.
void InstallScreenParts(Scope& application);
