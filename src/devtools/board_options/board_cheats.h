#pragma once

class Scope;

// What the debug panel does to the board that is loaded.
void ClearBoard(Scope& map);  // one change for all cells
void AutoMerge(Scope& map);   // until nothing more can merge
// To the reward box, and from there to the first free cell. On a full board it waits in the box.
void PutOntoBoard(Scope& map, int itemId);
void GetAllSources(Scope& map);  // of those that never wear out, two of each family
void GetBubbleItem(Scope& map, int itemId);
