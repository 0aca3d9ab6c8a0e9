#pragma once

class Scope;

// Lets templates name the widgets.
void InstallWidgets(Scope& application);
