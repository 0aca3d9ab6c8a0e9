#pragma once

class Scope;

// The steps in which a game session comes to life and ends. The lists behind them say who has which
// turn.

void BuildSession(Scope& session);
void StartSession(Scope& session);        // before there is a map
void ChooseSessionMap(Scope& session);    // for those who have something for each map
void FinishSessionStart(Scope& session);  // while the map is being loaded
void EndSession(Scope& session);          // before anything is destroyed
void EndSessionAfterScreens(Scope& session);
