#pragma once

#include <string>
#include <vector>

class Object;

// Names the texts below `root` that reach beyond what holds them or into another text, for whoever
// looks at the game in a language with longer words.
std::vector<std::string> TextsBeyondTheirPlace(const Object& root);
