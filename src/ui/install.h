#pragma once

class Scope;

// Also for programs that show only a part of the game.
void InstallScreenParts(Scope& application);
void InstallScreenStack(Scope& session);
