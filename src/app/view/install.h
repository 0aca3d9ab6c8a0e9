#pragma once

class Scope;

// The loading screen with all that it may show, and the fade to black.
void InstallLoadingScreen(Scope& application);
