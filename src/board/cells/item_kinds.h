#pragma once

#include <functional>
#include <map>
#include <memory>

#include "board/cells/item_part.h"

struct BoardItemSettings;
struct PersistentBoardItemData;

// The parts of one item are made and asked in this order.
enum class ItemKind {
  Chest,
  ManualSource,
  AutoSource,
  Bubble,
  Backpack,
  Scissor,
  Mirror,
  Accelerator,
  SurpriseBox,
  Obstacle,
};

// The table of what makes items special. Each kind adds its row when it is installed; an item of a
// kind without a row is an ordinary one that keeps its records.
class ItemKinds {
 public:
  struct Row {
    // Asked for every new item: gives it this kind's saved record, if it is to have one.
    std::function<void(const BoardItemSettings&, PersistentBoardItemData&)> addRecord;
    // Asked for every new or restored item that is of this kind. May answer null.
    std::function<std::unique_ptr<ItemPart>(BoardItemModel&)> makePart;
  };

  void Add(ItemKind kind, Row row) { rows_[kind] = std::move(row); }
  const std::map<ItemKind, Row>& Rows() const { return rows_; }

 private:
  std::map<ItemKind, Row> rows_;
};
