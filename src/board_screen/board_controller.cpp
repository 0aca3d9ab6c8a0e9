/*
 * Runs the board's screen through three phases: Build() fits view, cells and presenters to the
 * current board, Enable() opens them, and Disable() closes them. Closing normally starts at the
 * view, whose OnClose event leads to Disable(), so most handlers only ask the view to close. The
 * flag isEnabled_ makes repeated calls harmless and decides what the destructor must undo.
 * Subscriptions to the board's changes last only while the screen is open, and those to the
 * buttons, the view and the switch of boards as long as the controller.
 */
#include "board_screen/board_controller.h"

#include "board/active_board.h"
#include "board/board.h"
#include "board/board_visuals.h"
#include "board/cells/board_item_model.h"
#include "board/input/item_drag_model.h"
#include "board/input/item_selection_model.h"
#include "board_screen/board_presenter.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_cells.h"
#include "hud/bottom_bar_model.h"
#include "options/game_settings_model.h"
#include "progress/order_needs.h"
#include "sound/sound_effects_model.h"

BoardController::BoardController(
    IBoardModel& board, BoardView& view, BoardCells& cells, BoardPresenters& presenters,
    const IBoardChangeNotifierModel& changes, const ActiveBoardChangeNotifier& activeBoard,
    const BoardVisualsProvider& visuals, const ItemSelectionModel& selection,
    const ItemDragModel& drags, const IOrderNeeds& orders, const IGameSettingsModel& settings,
    IBottomBarModel& bottomBar, ICameraManager& camera, ISoundEffectsModel& sounds)
    : board_(board),
      view_(view),
      cells_(cells),
      presenters_(presenters),
      changes_(changes),
      activeBoard_(activeBoard),
      visuals_(visuals),
      selection_(selection),
      drags_(drags),
      orders_(orders),
      settings_(settings),
      bottomBar_(bottomBar),
      camera_(camera),
      sounds_(sounds) {}

// The camera outlives the map.
BoardController::~BoardController() {
  // The lock on the camera is a member and goes after this body, so the order is the same as in
  // Disable(): first the swap, then the lock.
  if (isEnabled_) camera_.SwapToWorldCamera();
}

void BoardController::Initialize() {
  const OpenBoardModel& button = bottomBar_.OpenBoard();
  subscriptions_ += button.OnToggleInteraction.Subscribe([this] { HandleToggleInteraction(); });
  subscriptions_ += button.OnOpenInteraction.Subscribe([this] { Enable(); });
  subscriptions_ += button.OnCloseInteraction.Subscribe([this] { view_.Close(); });
  subscriptions_ += view_.OnClose.Subscribe([this] { Disable(); });
  subscriptions_ += activeBoard_.OnChange.Subscribe([this] { HandleChange(); });
  // The first board is built here while the screen is still closed, so that Enable() finds its
  // cells ready.
  Build();
}

void BoardController::HandleApproachAnimationFinished() {
  cells_.ResetSiblingIndexes();
  // A drag may be under way when a hint ends, so its highlight is set again once the cells are
  // back in order. The drag is read only after the check that there is one.
  if (drags_.IsDraggingItem()) cells_.HighlightSimilarEntries(*drags_.Instance()->DragStartEntry());
}

// Runs only while the screen is disabled. The cells are built for the structure given to the view
// just before, and the presenters follow once cells and measurements are there. OnBoardDisplayed
// comes last, so its listeners meet a finished board.
void BoardController::Build() {
  const BoardStructureEntry& structure = visuals_.GetBoardStructureEntry();
  view_.SetStructure(structure);
  cells_.Build();
  board_.SetBoardMeasurements();
  presenters_.InitializeBoard();
  board_.OnBoardDisplayed.Raise(structure.isAlternativeBoard);
}

void BoardController::Enable() {
  if (isEnabled_) return;
  isEnabled_ = true;
  // Listening begins before the board opens, so that changes made by the opening reach the cells.
  ListenToBoard();
  board_.Open();
  view_.Open();
  camera_.SwapToUICamera();
  cameraLock_.emplace(camera_);
  Dress();
  presenters_.Enable();
  // Disable() has emptied the cells, so they are all filled from the model again here.
  SyncView();
  sounds_.PlayOpenBoard();
}

void BoardController::Disable() {
  if (!isEnabled_) return;
  isEnabled_ = false;
  // The board closes while the subscriptions still stand, so changes it makes on the way are still
  // heard. They are dropped before the cells are cleared below, after which no change may fill a
  // cell again.
  board_.Close();
  whileOpen_.Drop();
  camera_.SwapToWorldCamera();
  cameraLock_.reset();
  presenters_.Disable();
  // The cells themselves stay for the next opening, and only what they show is taken away.
  for (const auto& cell : cells_) {
    cell->ClearItem();
    cell->ClearTemporaryEffects();
  }
  sounds_.PlayCloseBoard();
}

void BoardController::Dress() {
  const bool isEventBoard = activeBoard_.IsAlt();
  const BoardSpriteEntry& sprites = visuals_.GetBoardSpriteEntry();
  if (!isEventBoard) view_.SetColors(board_.UseAlternativeBoardEntryBackground(), true);
  view_.SetBoardSprites(sprites.boardFrame, sprites.boardFill);
  view_.SetEventBoardActive(isEventBoard);
  bottomBar_.SetBoardButtonActive(!isEventBoard);
}

void BoardController::ListenToBoard() {
  whileOpen_ += changes_.OnEntriesChanged.Subscribe(
      [this](const EntryChanges& changes) { HandleEntriesChanged(changes); });
  whileOpen_ += selection_.OnEntrySelected.Subscribe(
      [this](const EntryRef& entry) { HandleEntrySelected(entry.Get()); });
  // A cell to which it makes no difference is left alone, so all are asked.
  whileOpen_ += orders_.OnOrderProgress.Subscribe([this](const auto&) { SyncView(); });
  whileOpen_ += orders_.OnOrdersUpdated.Subscribe([this] { SyncView(); });
  whileOpen_ += settings_.OnBoardEffectEnabled.Subscribe([this](bool) { SyncView(); });
}

void BoardController::HandleToggleInteraction() {
  if (!isEnabled_) return Enable();
  view_.Close();
  // Raised only for the toggle. A close through OnCloseInteraction or a switch of boards passes
  // without it.
  board_.OnClosedByPlayer.Raise();
}

// A switch always ends with the new board open.
void BoardController::HandleChange() {
  view_.Close();
  // If the view did close, its OnClose event has been here already and this call returns at once.
  // The old board must be put away before Build() changes the cells.
  Disable();  // also when a screen above it has refused to close
  Build();
  Enable();
}

void BoardController::HandleEntriesChanged(const EntryChanges& changes) {
  for (const EntryChangeData& change : changes) {
    // A changed entry may have no cell on this screen, and is then passed over. The cell ends its
    // performance before it takes on the new state of the model.
    if (BoardEntryController* cell = cells_.GetControllerByModel(change.entry)) {
      cell->EndPerformance();
      cell->SyncView();
    }
  }
}

// What a cobweb holds cannot be lifted, and answers the finger at once.
void BoardController::HandleEntrySelected(const BoardEntryModel* entry) {
  const BoardItemModel* item = entry ? entry->Item() : nullptr;
  // The entry is null when nothing is selected. An item that is locked but not hidden goes on to
  // bounce, while one that is hidden stays still even if it is locked as well.
  if (!item || item->IsHidden() || !item->IsLocked()) return;
  if (BoardEntryController* cell = cells_.GetControllerByModel(entry)) cell->PlayBounceAnimation();
}

void BoardController::SyncView() {
  for (const auto& cell : cells_) cell->SyncView();
}
