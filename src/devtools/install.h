#pragma once

class Scope;

// Whoever starts the game asks for the DebugPanelView, so that the panel can be opened.
void InstallDebugPanel(Scope& application);
