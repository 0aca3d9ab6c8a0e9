#pragma once

#include <string>
#include <vector>

// Plays to the day that is asked for, then takes a picture every two seconds. 1: the player was
// stuck, or an error was logged.
int RunFilm(const std::vector<std::string>& arguments);
