/*
 * Picks the controllers for what a cell shows by going through one table. A row adds its
 * controller when its cover equals that of the look and its test accepts the item, so an item may
 * get several or none.
 */
#include "board_screen/kinds/item_kind_controller.h"

#include "board_screen/kinds/bubble_item_controller.h"
#include "board_screen/kinds/chest_item_controller.h"
#include "board_screen/kinds/obstacle_item_controller.h"
#include "board_screen/kinds/source_item_controller.h"

namespace {

using KindPointer = std::unique_ptr<ItemKindController>;

// Gives the differing constructors one plain function signature, which the table can hold as a
// pointer.
template <class T>
KindPointer MakeKind(BoardEntryVisualController& cell, BoardItemModel& item) {
  return std::make_unique<T>(cell, item);
}

struct ShownKind {
  CellLook::Cover cover;  // under any other the kind adds nothing
  bool (*applies)(const BoardItemModel& item);
  KindPointer (*make)(BoardEntryVisualController& cell, BoardItemModel& item);
};

// Rows do not exclude each other, and controllers come out in this order. An uncovered manual
// source that is also a chest gets the source's and then the chest's; inside a bubble it gets just
// the bubble's.
constexpr ShownKind kShownKinds[] = {
    {CellLook::Cover::Bubble, [](const BoardItemModel&) { return true; },
     MakeKind<BubbleItemController>},
    {CellLook::Cover::None,
     [](const BoardItemModel& item) { return item.IsManualSource() || item.IsAutoSource(); },
     MakeKind<SourceItemController>},
    {CellLook::Cover::None, [](const BoardItemModel& item) { return item.IsChest(); },
     MakeKind<ChestItemController>},
    {CellLook::Cover::None, [](const BoardItemModel& item) { return item.IsObstacle(); },
     MakeKind<ObstacleItemController>},
};

}  // namespace

std::vector<KindPointer> MakeKindControllers(BoardEntryVisualController& cell, BoardItemModel& item,
                                             const CellLook& look) {
  std::vector<KindPointer> controllers;
  for (const ShownKind& kind : kShownKinds) {
    if (kind.cover == look.cover && kind.applies(item)) {
      controllers.push_back(kind.make(cell, item));
    }
  }
  return controllers;
}
