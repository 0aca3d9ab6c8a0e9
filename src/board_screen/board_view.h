#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "options/game_global_settings.h"
#include "platform/engine/motion/ending.h"
#include "ui/ui_hold.h"
#include "ui/view/closeable_ui.h"

class BoardEntryView;
class BoardItemInfoView;
class ItemSelectionIndicatorUIView;
struct BoardStructureEntry;

// The board's screen: 9 rows of 7 cells, of which a smaller board hides the rest, the panel below
// them, and empty slots for what higher rooms add.
class BoardView : public BaseFullscreenUI {
 public:
  static constexpr int kRows = GameGlobalSettings::Board::SUPPORTED_SLOT_COUNT_HEIGHT;
  static constexpr int kColumns = GameGlobalSettings::Board::SUPPORTED_SLOT_COUNT_WIDTH;

  using BaseFullscreenUI::BaseFullscreenUI;

  std::string UIId() const override { return "board"; }

  // Cells; x of a position is the row, y the column.
  static constexpr int GetMatrixIndex(Vec2Int position) {
    return position.x * kColumns + position.y;
  }
  std::span<const Ref<BoardEntryView>> Entries() const { return entries_; }
  BoardEntryView& GetEntryByPosition(Vec2Int position) const;  // throws outside the 9 x 7
  void BringToFront(BoardEntryView& entry);
  void ResetEntryOrder();
  // Shows one cell above everything in lower layers, for as long as the hold is kept.
  [[nodiscard]] UIHold LiftEntry(BoardEntryView& entry, int layer);

  // Slots. The first two are the strip above the board: 1080 x 276, from y 128 on.
  Object& OrdersContainer() const { return *orders_; }
  Object& SpecialButtonsContainer() const { return *specialButtons_; }
  Object& EventContainer() const { return *event_; }  // the whole screen, behind the cells

  BoardItemInfoView& ItemInfoView() const;
  ItemSelectionIndicatorUIView& ItemSelectionView() const;
  Object& MovementRect() const { return *movementRect_; }  // a dragged item stays in it
  Object& BoardContainer() const { return *boardSizeRect_; }
  Object& CellsContainer() const { return *entriesManager_; }  // slides when rows move

  // Dressing.
  void SetStructure(const BoardStructureEntry& structure);
  void SetBoardSprites(std::string_view boardFrame, std::string_view boardFill);
  void SetColors(bool isAlternate, bool appliesGradient);
  void SetGround(const std::string& ground);    // NAME-dark and NAME-light in turn
  void SetEventBoardActive(bool isEventBoard);  // instead of orders, panel and special buttons

  // The rows of a scrolling board jump to where they were, and then slide home. Meanwhile nothing
  // is seen of them outside the board.
  void ShiftEntries(float rowsDown);
  Ending CallScroll(double seconds);

  void OnCreated() override;

 private:
  int FirstEntryLayer() const;

  Part<Object> defaultGradient_{*this, "defaultGradient"};
  Part<Object> alternateGradient_{*this, "alternateGradient"};
  Part<Object> event_{*this, "event"};
  Part<Object> orders_{*this, "orders"};
  Part<Object> specialButtons_{*this, "specialButtons"};
  Part<Object> boardSizeRect_{*this, "board"};
  Part<Object> boardFrame_{*this, "frame"};
  Part<Object> boardFill_{*this, "fill"};
  Part<Object> window_{*this, "window"};  // around the cells
  Part<Object> entriesManager_{*this, "cells"};
  Part<Object> movementRect_{*this, "movementRect"};
  Part<Object> itemInfo_{*this, "itemInfo"};
  Ref<ItemSelectionIndicatorUIView> selection_;
  std::vector<Ref<BoardEntryView>> entries_;

  Vec2 originalBoardPosition_ = boardSizeRect_->at;
  float slotSize_ = 0;
  Subscription scrolled_;
};
