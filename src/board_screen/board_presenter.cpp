/*
 * Passes the board's building, opening and closing on to the presenters, in fixed orders that do
 * not depend on who joined first. Two flags remember how far the board has come, so that a
 * latecomer can catch up in Join().
 */
#include "board_screen/board_presenter.h"

#include <iterator>

namespace {

using Place = BoardPresenterId;

// A new place must be entered in both lists. The size checks below only compare counts, so a place
// listed twice instead of another would still compile.
constexpr Place kOrderOfBuilding[] = {
    Place::OrderBar,
    Place::Selection,
    Place::InfoPanel,
    Place::Sale,
    Place::Hover,
    Place::Drag,
    Place::Flights,
    Place::Region,
    Place::MergeHelperBounce,
    Place::MergeHelperHand,
    Place::BubbleAnimation,
    Place::TimeBooster,
    Place::SuperCharge,
    Place::EventWidgets,
    Place::EventPanel,
    Place::EncyclopediaBadge,
    Place::RewardedTrack,
};

// They close in this order too.
constexpr Place kOrderOfOpening[] = {
    Place::InfoPanel,       Place::Drag,       Place::Flights,           Place::Selection,
    Place::Hover,           Place::Sale,       Place::MergeHelperBounce, Place::MergeHelperHand,
    Place::BubbleAnimation, Place::OrderBar,   Place::SuperCharge,       Place::TimeBooster,
    Place::EventWidgets,    Place::EventPanel, Place::EncyclopediaBadge, Place::RewardedTrack,
    Place::Region,
};

}  // namespace

void BoardPresenters::Join(BoardPresenterId place, BoardPresenter& presenter) {
  // Whoever held the place before is replaced. A latecomer is built before it is enabled, as in
  // the normal course.
  presenters_[static_cast<int>(place)] = presenter;
  if (isBuilt_) presenter.InitializeBoard();
  if (isEnabled_) presenter.Enable();
}

void BoardPresenters::InitializeBoard() {
  static_assert(std::size(kOrderOfBuilding) == kPlaceCount);
  for (const Place place : kOrderOfBuilding) {
    if (BoardPresenter* presenter = At(place)) presenter->InitializeBoard();
  }
  // Set after the pass, so that on the first build a presenter joining during it, at a place still
  // to come, is told once and not twice.
  isBuilt_ = true;
}

void BoardPresenters::Enable() {
  static_assert(std::size(kOrderOfOpening) == kPlaceCount);
  for (const Place place : kOrderOfOpening) {
    if (BoardPresenter* presenter = At(place)) presenter->Enable();
  }
  isEnabled_ = true;
}

void BoardPresenters::Disable() {
  // Cleared before the pass, so that a presenter joining while the board closes is not enabled.
  isEnabled_ = false;
  for (const Place place : kOrderOfOpening) {
    if (BoardPresenter* presenter = At(place)) presenter->Disable();
  }
}

BoardPresenter* BoardPresenters::At(BoardPresenterId place) const {
  return presenters_[static_cast<int>(place)].Get();
}
