#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <vector>

#include "app/testing/player/player_mind.h"
#include "board/cells/board_item_model.h"

class BoardEntryModel;

// The board, the cards above it and the back room, as the simulated player takes them in at a
// glance. It holds for one moment.
class BoardSight {
 public:
  using Cell = const BoardEntryModel*;
  using ItemTest = std::function<bool(const BoardItemModel&)>;

  explicit BoardSight(const PlayerMind& he);

  Cell First(const ItemTest& test) const;  // of his own items; null: none
  int Room() const { return static_cast<int>(empty.size()); }
  int Spare(int itemId) const;   // beyond what orders ask for; below 0 they miss it
  int AtHand(int itemId) const;  // the same, without bags and the back room
  Cell TwinFor(int itemId, Cell itself = nullptr) const;  // that he would merge one with
  bool IsWorthFetching(int itemId) const;                 // from a bag or the back room
  std::optional<int> SlotWorthEmptying() const;

  Gesture Tap(Cell cell) const;  // selects it, or uses what is selected
  Gesture Drag(Cell from, Cell to) const;
  Intent PressItsButton(Cell cell) const;  // in the panel, after selecting it

  std::vector<Cell> own;  // free to use
  std::vector<Cell> cobwebbed;
  std::vector<Cell> empty;

 private:
  void Count(const PersistentBoardItemData& item);

  const PlayerMind& he_;
  std::map<int, int> spare_;
  std::map<int, int> atHand_;
  std::set<int> wantedInPairs_;  // by one order; who merged those could never deliver it
};
