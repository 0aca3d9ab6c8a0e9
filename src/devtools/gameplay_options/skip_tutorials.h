#pragma once

class Scope;

// Notes every lesson as learnt. The game takes it up when it is loaded next.
void SkipTutorials(Scope& map);
