#pragma once

#include <array>

#include "base/ref.h"

// Something that shows a part of the board, or answers to it.
class BoardPresenter : public Referable {
 public:
  virtual ~BoardPresenter() = default;

  virtual void InitializeBoard() {}  // a board was built: the first one, or one switched to
  virtual void Enable() {}           // the board opens
  virtual void Disable() {}          // it closes
};

// The places in the list. Their orders of building and of opening stand in board_presenter.cpp.
enum class BoardPresenterId {
  OrderBar,
  Selection,
  InfoPanel,
  Sale,
  Flights,
  Hover,
  Drag,
  Region,
  MergeHelperBounce,
  MergeHelperHand,
  BubbleAnimation,
  TimeBooster,
  SuperCharge,
  EventWidgets,
  EventPanel,
  EncyclopediaBadge,
  RewardedTrack,
};

// All presenters of the board. One from a higher room joins when it is started:
//
//   presenters_.Join(BoardPresenterId::OrderBar, *this);
//
// It leaves when it dies; an empty place is skipped.
class BoardPresenters {
 public:
  // Who comes late is told at once that the board is built, or open.
  void Join(BoardPresenterId place, BoardPresenter& presenter);

  // For the board's controller.
  void InitializeBoard();
  void Enable();
  void Disable();

 private:
  static constexpr int kPlaceCount = static_cast<int>(BoardPresenterId::RewardedTrack) + 1;

  BoardPresenter* At(BoardPresenterId place) const;

  std::array<Ref<BoardPresenter>, kPlaceCount> presenters_;
  bool isBuilt_ = false;
  bool isEnabled_ = false;
};
