#pragma once

class Scope;

// The steps in which the program comes to life. The lists behind them say who has which turn.

void BuildServices(Scope& services);  // before the save is read
void BuildServicesOverSave(Scope& services);
void StartServices(Scope& services);
void FinishServicesStart(Scope& services);  // behind all gates
