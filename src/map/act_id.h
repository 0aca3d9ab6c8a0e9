#pragma once

// The number of a story act, such as 2002. Looks are chosen and saved by act, not by quest.
enum class ActId : int {};
constexpr int ToInt(ActId id) { return static_cast<int>(id); }
