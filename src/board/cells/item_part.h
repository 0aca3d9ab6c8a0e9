#pragma once

#include <optional>

class BoardItemModel;
enum class ToastNotificationType;

// What a special kind adds to an item: a generator's charges, a bag's contents, a bubble's clock.
// It dies with its item, when the saved record may be gone already.
class ItemPart {
 public:
  virtual ~ItemPart() = default;

  virtual void StartAsNew() {}                // once, when its item is made rather than restored
  virtual void Initialize() {}                // each time its item is laid on a cell
  virtual void Enable() {}                    // its item has come free
  virtual void Disable() {}                   // its item has left its cell
  virtual void SetBlocked(bool isBlocked) {}  // whether its item is hidden or behind a cobweb

  virtual bool CanMerge() const { return true; }
  // Asked of the result of a merge, before it is laid on its cell.
  virtual void TakeOver(const BoardItemModel& origin, const BoardItemModel& destination) {}
  // Why another item may not be dropped on this one.
  virtual std::optional<ToastNotificationType> RefuseDrop(const BoardItemModel& dragged) const {
    return {};
  }
};
