/*
 * Adds to the given scope the classes that events with their own board draw on: board access, item
 * generation, rows, scrolling, debugger hooks and item toasts.
 */
#include "liveops/kinds/new_board/install_boards.h"

#include "base/scope.h"
#include "liveops/kinds/new_board/board_event_item_generator.h"
#include "liveops/kinds/new_board/board_scrolling.h"
#include "liveops/kinds/new_board/event_board_relays.h"
#include "liveops/kinds/new_board/event_boards.h"

void InstallEventBoards(Scope& map) {
  map.Add<EventBoards>();
  map.Add<BoardEventItemGeneratorHelperModel>();
  map.Add<BoardRows>();
  map.Add<LiveOpsNewBoardScrollingEvaluator>();
  map.Add<LiveOpsDebuggerHelperModel>();
  map.Add<LiveOpsItemToastListener>();
}
