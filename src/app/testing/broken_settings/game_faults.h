#pragma once

#include <string>
#include <vector>

#include "app/testing/broken_settings/played_game.h"

// What is wrong with a game, beside one of the same player with the shipped settings.
std::vector<std::string> FaultsOf(const PlayedGame& game, const PlayedGame& usual);

// What he gets for nothing, or for less than usual: whoever writes settings may mean it.
std::vector<std::string> GiftsOf(const PlayedGame& game, const PlayedGame& usual);
