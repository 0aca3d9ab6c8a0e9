#pragma once

class Scope;

// Texts in the player's language, downloads, and what templates say about layouts, scroll areas,
// terms, links and the safe area, for the whole application.
void InstallUi(Scope& application);
