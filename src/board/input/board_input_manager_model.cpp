/*
 * Stands between the raw clicks and drags of InputModel and the rules of the items. A touch on an
 * item selects its cell; a drag start that is allowed is kept in dragStart_, and the drag end that
 * follows is judged against it. Listeners get the verdict together with both cells.
 */
#include "board/input/board_input_manager_model.h"

#include "board/cells/board_item_generator.h"
#include "board/input/input_model.h"
#include "board/input/item_selection_model.h"
#include "ui/toast_notification_type.h"

namespace {
bool IsOutOfReach(const BoardItemModel& item) { return item.IsRegionLocked() || item.IsHidden(); }
}  // namespace

BoardInputManagerModel::BoardInputManagerModel(InputModel& input, ItemSelectionModel& selection,
                                               const BoardItemGenerator& generator)
    : selection_(selection), generator_(generator) {
  subscriptions_ += input.OnDragStart.Subscribe([this](auto& entry) { HandleDragStart(entry); });
  subscriptions_ += input.OnDragEnd.Subscribe([this](auto& entry) { HandleDragEnd(entry); });
  subscriptions_ += input.OnClick.Subscribe([this](auto& entry) { HandleClick(entry); });
}

void BoardInputManagerModel::HandleClick(const EntryRef& entry) {
  if (!entry || !entry->HasItem()) return;
  selection_.SelectEntry(*entry);
  OnClick.Raise(entry);
}

void BoardInputManagerModel::HandleDragStart(const EntryRef& entry) {
  if (!entry || !entry->HasItem()) return;
  selection_.SelectEntry(*entry);
  const BoardItemModel* item = entry ? entry->Item() : nullptr;
  // The selection comes before this check, so a locked item can be selected though it cannot be
  // dragged.
  if (!item || item->IsLocked() || item->IsRegionLocked()) return;
  dragStart_ = entry;
  OnDragStart.Raise(entry, !item->IsObstacle());
}

void BoardInputManagerModel::HandleDragEnd(const EntryRef& target) {
  // InputModel may raise a second end for one drag, when another finger ended it before the
  // release. That one finds no start and is ignored.
  if (!dragStart_) return;
  DragEnd drop{dragStart_, target};
  if (target) {
    const BoardItemModel* item = target->Item();
    drop.isValidClick = item && item->IsObstacle() && !IsOutOfReach(*item);
    drop.isValidMovement = MayDropOn(*target);
  }
  // dragStart_ is emptied only afterwards, so IsDragging still holds while the listeners run.
  OnDragEnd.Raise(drop);
  dragStart_ = {};
}

bool BoardInputManagerModel::MayDropOn(const BoardEntryModel& target) {
  const BoardItemModel* dragged = dragStart_->Item();
  if (!dragged) return false;  // it has gone from under the finger
  const BoardItemModel* item = target.Item();
  if (!item) return true;
  if (IsOutOfReach(*item) || item->IsObstacle()) return false;

  const bool isSameItem = item->Id() == dragged->Id();
  // A locked item takes nothing but its twin, and no twin that is in a bubble.
  if (item->IsLocked() && (!isSameItem || dragged->IsBubble())) return false;
  if (const auto refusal = RefusalOfDrop(*dragged, *item)) {
    OnInvalidInputTriggered.Raise(*refusal);
    return false;
  }
  return target.IsDraggable() || isSameItem;
}

// The next level may also be missing from the catalog.
std::optional<ToastNotificationType> BoardInputManagerModel::RefusalOfDrop(
    const BoardItemModel& dragged, const BoardItemModel& target) const {
  // An item let go over its own cell has its own id; at the top level it would otherwise be
  // refused as a merge, with a toast.
  if (&dragged == &target) return {};
  const bool areTwins = dragged.Id() == target.Id() && !dragged.IsBubble() && !target.IsBubble();
  if (areTwins && !generator_.HasNextItem(target.Id())) return ToastNotificationType::MergeMaxLevel;
  return target.RefuseDrop(dragged);
}
