#pragma once

#include "content.h"

// Each check has a file of its own, and a line in both lists.
void CheckNames(Content& content);  // of pictures, sounds, texts, skins and styles

inline void CheckAll(Content& content) {
  // In any order.
  CheckNames(content);
}
