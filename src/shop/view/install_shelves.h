#pragma once

class Scope;

void InstallShelfTags(Scope& application);
void InstallShelves(Scope& map);  // the screen of the shop, with its sections and its button
