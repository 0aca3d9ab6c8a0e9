#pragma once

class Scope;

// Says whose turn it is when a board is loaded, opened and closed. After all features.
void InstallBoardOrder(Scope& models);
