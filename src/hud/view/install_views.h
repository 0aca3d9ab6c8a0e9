#pragma once

class Scope;

// The half of the door that is seen.
void InstallHudTags(Scope& application);
void InstallHudSessionViews(Scope& session);
void InstallHudMapViews(Scope& map);
void InstallHudControllers(Scope& map);
