#pragma once

class Scope;

void InstallBoardScreenParts(Scope& application);  // the components of its templates
