#pragma once

class Scope;

void InstallEventBoards(Scope& map);  // what events with a board of their own share
