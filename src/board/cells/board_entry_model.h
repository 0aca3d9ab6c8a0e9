#pragma once

#include <memory>
#include <vector>

#include "base/event.h"
#include "base/ref.h"
#include "board/cells/board_item_model.h"
#include "board/flights/flight_space.h"

// One cell of the board. It lives until the next board is loaded, and any listener may load one:
// keep a cell as an EntryRef, and look again after raising an event.
class BoardEntryModel : public Referable {
 public:
  explicit BoardEntryModel(BoardEntryData& data) : data_(data) {}

  Vec2Int Position() const { return data_.position; }  // x is the row, y the column
  const BoardEntryData& Data() const { return data_; }

  bool HasItem() const { return item_ != nullptr; }
  BoardItemModel* Item() const { return item_.get(); }  // null: the cell is empty
  // Whoever changes a cell announces it afterwards, through BoardActions.
  BoardItemModel& SetItem(std::unique_ptr<BoardItemModel> item);  // ends what stood there
  std::unique_ptr<BoardItemModel> ClearItem();                    // dropping the answer ends it

  void Initialize(FlightAnchor place) { place_ = std::move(place); }  // by its view
  Vec2 WorldPosition() const { return PlaceOf(place_); }

  // Lessons limit with these what the player can do.
  bool IsDraggable() const { return isDraggable_; }
  void SetDraggable(bool isDraggable) { isDraggable_ = isDraggable; }
  bool IsInteractable() const { return isInteractable_; }
  void SetInteractable(bool isInteractable);

  Event<> OnInteractableStateChanged;

 private:
  BoardEntryData& data_;
  std::unique_ptr<BoardItemModel> item_;
  FlightAnchor place_;
  bool isDraggable_ = true;
  bool isInteractable_ = true;
};

using EntryRef = Ref<BoardEntryModel>;
using EntryList = std::vector<BoardEntryModel*>;  // for the moment only
