#pragma once

// How a simulated player goes about it.
struct PlayerKind {
  const char* name;
  bool isCareful = true;    // else he taps any generator, keeps nothing and skips the story
  double slowness = 1;      // of all that he reads and decides
  double longestFrame = 1;  // seconds; while he thinks, time passes in few frames
};

inline constexpr PlayerKind kCarefulPlayer = {.name = "careful"};
inline constexpr PlayerKind kCarelessPlayer = {.name = "careless", .isCareful = false};
inline constexpr PlayerKind kSlowPlayer = {.name = "slow", .slowness = 1.7};
