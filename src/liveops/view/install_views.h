/*
 * Declares the installers for live events: tags for the application, controllers for the screens.
 */
#pragma once

class Scope;

void InstallLiveOpsTags(Scope& application);
void InstallLiveOpsScreens(Scope& screens);
