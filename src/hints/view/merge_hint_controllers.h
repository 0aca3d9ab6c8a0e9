/*
 * Two presenters that show the same suggested pair in different ways, one by moving the items and
 * one by moving the hand. Both hold references to models and controllers that must outlive them,
 * and keep their listening in whileOpen_, which Enable fills and Disable drops.
 */
#pragma once

#include "base/event.h"
#include "board/moves/merge_validator.h"
#include "board_screen/board_presenter.h"

class BoardCells;
class BoardController;
class HelperIndicatorManager;
class IndicatorHandController;
class ItemDragController;
class ItemDragModel;
class MergeableHelperModel;

// Two items that could merge lean towards each other.
class MergeableHelperBounceAnimationController : public BoardPresenter {
 public:
  MergeableHelperBounceAnimationController(const MergeableHelperModel& merges,
                                           const HelperIndicatorManager& hints,
                                           const BoardCells& cells, ItemDragController& drags,
                                           BoardController& board)
      : merges_(merges), hints_(hints), cells_(cells), drags_(drags), board_(board) {}

  void Enable() override;
  void Disable() override;

 private:
  void Show(const MergeablePair& pair);
  // Moves one item of the pair towards the other. Show calls it twice with the roles swapped, so
  // both lean inwards.
  void Nudge(const BoardEntryModel& entry, const BoardEntryModel& partner);

  const MergeableHelperModel& merges_;
  const HelperIndicatorManager& hints_;
  const BoardCells& cells_;
  ItemDragController& drags_;
  BoardController& board_;
  // Nudges of the current pair still under way. Show sets it to zero together with dropping
  // nudges_; one without the other would let an old end count against the new pair.
  int unfinishedNudges_ = 0;
  Subscriptions nudges_;
  Subscriptions whileOpen_;
};

// The hand drags one of them to the other.
class MergeableHelperHandAnimationController : public BoardPresenter {
 public:
  MergeableHelperHandAnimationController(const MergeableHelperModel& merges,
                                         const HelperIndicatorManager& hints,
                                         IndicatorHandController& hand, const ItemDragModel& drags)
      : merges_(merges), hints_(hints), hand_(hand), drags_(drags) {}

  void Enable() override;
  void Disable() override;

 private:
  void Show(const MergeablePair& pair);

  const MergeableHelperModel& merges_;
  const HelperIndicatorManager& hints_;
  IndicatorHandController& hand_;
  const ItemDragModel& drags_;
  Subscriptions whileOpen_;
};
