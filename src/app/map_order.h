#pragma once

class Scope;

// The steps in which a map comes to life. The lists behind them say who has which turn.

void StartMapViews(Scope& views);
// Who is asked for first is made first and hears of everything first.
void BuildMapModels(Scope& models);
void BuildMapControllers(Scope& controllers);
void BuildMapUIControllers(Scope& uiControllers);

void StartMap(Scope& map);
void FinishMapStart(Scope& map);  // before the others hear that the map is ready
void BeginPlay(Scope& map);       // after that
void EndMapModels(Scope& map);
