#pragma once

class Scope;

// Pointer, haptics and the components that answer to them, for the whole application.
void InstallInput(Scope& application);
