#pragma once

class Scope;

// What the program calls and nobody has built yet. Each feature that comes takes its line away.
void InstallStandIns(Scope& application);
