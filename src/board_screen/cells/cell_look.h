#pragma once

#include <cstdint>

class BoardItemModel;

// All that decides which pictures a cell shows; while it stays the same the cell is left alone.
struct CellLook {
  enum class Cover { None, Region, Bubble, Hidden, Cobweb };

  uint64_t uniqueId = 0;  // 0: the cell is empty
  int itemId = 0;
  Cover cover = Cover::None;
  int hiddenItemId = 0;
  int itemIdInside = 0;  // of a bag that holds something
  bool isActiveAccelerator = false;
  bool usesEffects = false;

  bool IsEmpty() const { return itemId == 0; }
  bool operator==(const CellLook&) const = default;
};

CellLook LookOf(const BoardItemModel* item, bool usesEffects);
