#pragma once

class Scope;

// All of them change the save. What the player sees of it comes with the next load.
void CompleteActiveQuest(Scope& map);  // this one at once, and pays what it costs
void AdvanceToQuest(Scope& map, int questId);
void CompleteAllQuests(Scope& map);
