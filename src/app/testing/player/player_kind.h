#pragma once

#include <string_view>
#include <vector>

#include "platform/engine/shell/shell.h"

// How a simulated player goes about it.
struct PlayerKind {
  const char* name;
  bool isCareful = true;  // else he taps any generator, keeps nothing and skips the story
  bool shops = false;     // else he spends no gem, and takes only what costs an ad
  int dollarsAMonth = 0;  // of real money, at most
  double slowness = 1;    // of all that he reads and decides
  double longestFrame = Shell::kLongestFrame;  // while he thinks, time passes in few frames
};

inline constexpr PlayerKind kCarefulPlayer = {.name = "careful"};
inline constexpr PlayerKind kCarelessPlayer = {.name = "careless", .isCareful = false};
inline constexpr PlayerKind kSlowPlayer = {.name = "slow", .slowness = 1.7};
inline constexpr PlayerKind kShopper = {.name = "shopper", .shops = true};
inline constexpr PlayerKind kCustomer = {.name = "customer", .shops = true, .dollarsAMonth = 20};

std::vector<PlayerKind> PlayerKindsNamed(std::string_view name);  // no name: those who buy nothing
