#pragma once

#include <string>

#include "toolkit/semantic_version.h"

// Today's save as a game of that version would have written it: where the steps of migration find
// something, it stands where it stood then.
std::string TurnBackSave(const std::string& json, const SemanticVersion& version);
