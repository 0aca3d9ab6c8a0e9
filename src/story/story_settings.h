#pragma once

class Scope;

// Offers the catalogs of acts, threads, bubbles and dialogs, each in the telling of the player.
void AddStorySettings(Scope& services);
