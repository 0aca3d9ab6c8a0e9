#pragma once

class Scope;

// What the board asks of the special items: how each kind is made, and who answers a tap or a drop.
void AddItemKinds(Scope& map);
void AddItemRules(Scope& map);
