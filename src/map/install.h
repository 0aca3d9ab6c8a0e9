#pragma once

class Scope;

// What the templates of maps are made of.
void InstallMap(Scope& application);
// Everything that is heard, beside the player's settings.
void InstallAudio(Scope& services);
// The cameras, and the sounds of the map that is chosen.
void InstallMapSession(Scope& session);
// The view of the map whose scene is active: <MapView>.
void InstallMapViews(Scope& views);
void InstallMapModels(Scope& models);
