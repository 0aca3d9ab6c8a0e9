#pragma once

class Scope;

void InstallShopTags(Scope& application);
void InstallShopSessionViews(Scope& session);
void StartShopSessionViews(Scope& session);
void InstallShopSections(Scope& map);  // before anybody adds one
