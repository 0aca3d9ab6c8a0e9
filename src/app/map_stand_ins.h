#pragma once

class Scope;

// What a map listens to and nobody has built yet. Each feature that comes takes its line away.
void InstallMapStandIns(Scope& models);
