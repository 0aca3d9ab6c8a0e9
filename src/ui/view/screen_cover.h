#pragma once

class Input;
class Object;

// Something that stands on no stack takes all touches in front of this screen: a celebration, a
// balloon, a waiting store. Without a screen: in front of the map. Stories don't count there, for
// whoever watches one may leave the game.
bool IsCovered(const Object* screen, const Input& input);
