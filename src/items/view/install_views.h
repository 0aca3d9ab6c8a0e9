/*
 * Declares the item installers, each working on the Scope it is given.
 */
#pragma once

class Scope;

void InstallItemTags(Scope& application);
void InstallItemViews(Scope& map);
void InstallItemControllers(Scope& map);
