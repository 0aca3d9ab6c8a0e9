#pragma once

class Scope;

// Whom the toasts and the item panel of a map listen to.
void ListenToRefusals(Scope& map);
void ListenToSelectedItem(Scope& map);
