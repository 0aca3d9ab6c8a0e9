#pragma once

class TestGame;
struct Installers;

// Popups, windows of events and presents wait in the popup queue for a player who opens the game.
// Most journeys are about something else, so TestGame takes them for him, by finger. How it does
// that is said by the `Greeted` rows of player/habits.cpp, which the simulated player has as well.
// Does nothing where the test wants them itself, and throws when no habit knows how.
void TakeGreetings(TestGame& game);

// Somebody else has the screen, or comes next; or he has joined an event and reads how it goes.
bool IsGreeted(TestGame& game);

// Lets a popup greet the player at each start; with DUSKWARD_GREETED set, in all journeys.
void AddGreeting(Installers& installers);
