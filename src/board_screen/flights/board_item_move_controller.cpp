/*
 * Shows an item view for each announced flight and keeps the destination cell vacated until it
 * lands. The flight model decides the route and the timing; the view follows it, and the model's
 * events move the hold to another cell or end the flight. Everything that belongs to one flight
 * sits in its entry of shown_: the pooled view, the hold and the subscriptions. Erasing that entry
 * is thus the whole clean-up, whether the flight arrives or is stopped on its way.
 */
#include "board_screen/flights/board_item_move_controller.h"

#include "board/active_board.h"
#include "board/flights/flight_space.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_cells.h"
#include "board_screen/event_boards/board_event_widgets.h"
#include "options/game_global_settings.h"
#include "ui/view/canvas_sorting.h"

namespace {

// From seconds to the share of the way: a new item starts fast and lands softly.
constexpr std::string_view kItemGenerationSpeedCurve = "0: 0; 0.1: 0.32; 0.5: 1 outSine";
constexpr std::string_view kItemGenerationBoardSlidingCurve = "0: 0; 0.2: 1 outQuad; 0.3: 1";

// On an event board these begin at one of its widgets.
struct WidgetOrigin {
  BoardFlightKind kind;
  Ref<Object> BoardEventWidgets::*widget;
};
// Flight kinds that are not listed keep the points they were announced with.
constexpr WidgetOrigin kWidgetOrigins[] = {
    {BoardFlightKind::Trade, &BoardEventWidgets::tradeRect},
    {BoardFlightKind::AlternativeSource, &BoardEventWidgets::alternativeSourceRect},
};

float SecondsOf(BoardFlightKind kind) {
  using Settings = GameGlobalSettings::BoardAnimationSettings;
  switch (kind) {
    case BoardFlightKind::Push:
      return Settings::PUSH_MOVE_DURATION;
    case BoardFlightKind::Swap:
      return Settings::SWAP_MOVE_DURATION;
    case BoardFlightKind::MergeReward:
      return Settings::MERGE_REWARD_MOVE_DURATION;
    case BoardFlightKind::RewardInventory:
      return Settings::REWARD_INVENTORY_MOVE_DURATION;
    case BoardFlightKind::Storage:
      return Settings::STORAGE_INVENTORY_MOVE_DURATION;
    case BoardFlightKind::Scissor:
      return Settings::ITEM_CUT_MOVE_DURATION;
    case BoardFlightKind::Mirror:
      return Settings::MIRROR_EVOLVE_MOVE_DURATION;
    case BoardFlightKind::SourceGeneration:
    case BoardFlightKind::Trade:
    case BoardFlightKind::AlternativeSource:
      return Settings::SOURCE_MOVE_DURATION;
  }
  // For a value outside the enumerators; the switch has no default, which lets a compiler warn of
  // a kind that was forgotten.
  return Settings::SOURCE_MOVE_DURATION;
}

}  // namespace

BoardItemMoveController::BoardItemMoveController(BoardFlights& flights, const BoardView& view,
                                                 BoardCells& cells, ItemMoveViewPool& pool,
                                                 const CellServices& services,
                                                 const BoardEventWidgets& widgets,
                                                 const ActiveBoardChangeNotifier& activeBoard)
    : flights_(flights),
      view_(view),
      cells_(cells),
      pool_(pool),
      services_(services),
      widgets_(widgets),
      activeBoard_(activeBoard) {}

void BoardItemMoveController::Enable() {
  announcements_ = flights_.OnInstanceModelCreated.Subscribe(
      [this](const BoardFlight& flight) { Show(flight); });
}

void BoardItemMoveController::Disable() {
  // Listening ends first, so that no flight can be shown while the active ones are cleared.
  announcements_ = {};
  flights_.ClearActiveInstances();
}

void BoardItemMoveController::Show(const BoardFlight& flight) {
  ItemMoveInstanceModel& instance = *flight.instance;
  ItemGenerationMoveInstanceModel* generation = flight.Generation();
  // Null for flights that do not bring a new item; the curves, the animation and the landing below
  // depend on it.
  if (generation) {
    generation->SetAnimationSpeedCurves(Curve(kItemGenerationSpeedCurve),
                                        Curve(kItemGenerationBoardSlidingCurve));
  }
  // The points and the curves are set before StartMove, so that the move begins with them.
  if (activeBoard_.IsAlt()) SetOriginOnEventBoard(flight);
  instance.StartMove(SecondsOf(flight.kind));

  // The handlers below keep this place, so it must stay valid while other flights are added and
  // erased.
  const Place shown = shown_.emplace(shown_.end(), pool_, *flight.destination, services_);
  ItemMoveView& view = shown->item.View();
  SetCanvas(view.GetObject(), CanvasId::FullscreenUIOverlays);
  view.Follow(flight.instance, view_.BoardContainer().scale.x);
  shown->item.Copy().ShowItem();
  if (generation) view.Entry().Play(BoardEntryView::kItemGenerationAnimation);
  Await(*shown, flight.destination);

  // A flight can be sent to another cell on its way; the hold then moves along with it.
  shown->subscriptions += instance.OnRouteChanged.Subscribe(
      [this, shown](const EntryRef& destination) { Await(*shown, destination); });
  // One that is caught in the air is on its cell in this very frame, to be lifted from there.
  shown->subscriptions += instance.OnMoveStopped.Subscribe([this, shown] { Land(shown, false); });
  // A generated item squashes on landing only if its destination has changed; other flights do so
  // whenever they are disposed. Land erases the entry with these subscriptions, so it comes last
  // in the handler, and a flight that was stopped does not land a second time when it is disposed.
  shown->subscriptions += instance.OnDisposed.Subscribe([this, shown, &instance, generation] {
    Land(shown, !generation || instance.IsDestinationChanged());
  });
}

// Moves the start of a trade or alternative source flight to its widget, converted from screen to
// flight space. If the event has no such widget, start and end are both the cell, and the item
// appears in place.
void BoardItemMoveController::SetOriginOnEventBoard(const BoardFlight& flight) const {
  for (const auto& [kind, widget] : kWidgetOrigins) {
    if (kind != flight.kind) continue;
    const Vec2 cell = flight.destination->WorldPosition();
    const Ref<Object>& origin = widgets_.*widget;
    flight.instance->SetPoints(origin ? ScreenToFlight(origin->WorldCenter()) : cell, cell);
  }
}

void BoardItemMoveController::Await(Shown& shown, const EntryRef& destination) {
  BoardEntryController* cell = cells_.GetControllerByModel(destination);
  shown.destination = destination;
  // The new hold is taken before the assignment gives back the old one, so a cell that stays the
  // destination is not released in between. A destination without a controller gets an empty hold.
  shown.cell = cell ? cell->Vacate() : UIHold();
}

void BoardItemMoveController::Land(Place shown, bool squashes) {
  // Copied out, because the erase destroys the entry it is read from.
  const EntryRef destination = shown->destination;
  shown_.erase(shown);
  BoardEntryController* cell = cells_.GetControllerByModel(destination);
  // Asked after the erase, when this flight's own hold has been given back. A cell that is still
  // held does not play the landing.
  if (squashes && cell && !cell->IsHeld()) cell->View().Play(BoardEntryView::kLandAnimation);
}
