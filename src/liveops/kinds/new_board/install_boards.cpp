#include "liveops/kinds/new_board/install_boards.h"

#include "base/scope.h"
#include "items/event_boards/alternative_source.h"
#include "items/event_boards/trading.h"
#include "liveops/kinds/new_board/board_event_item_generator.h"
#include "liveops/kinds/new_board/event_board_relays.h"
#include "liveops/kinds/new_board/event_boards.h"
#include "liveops/kinds/new_board/new_board_participation.h"

void InstallEventBoards(Scope& map) {
  map.Add<EventBoards>();
  map.AddMadeBy<EventBoardInterfaces>([](Scope& scope) {
    return std::make_unique<EventBoardInterfaces>(EventBoardInterfaces{
        scope.Get<AlternativeSourceManagerModel>(), scope.Get<TradingManagerModel>(),
        scope.Get<ResourceManagerModel>(), scope.Get<LiveOpsBoardScrollingManagerModel>()});
  });
  map.Add<BoardEventItemGeneratorHelperModel>();
  map.Add<BoardRows>();
  map.Add<LiveOpsNewBoardScrollingEvaluator>();
  map.Add<LiveOpsDebuggerHelperModel>();
  map.Add<LiveOpsItemToastListener>();
}
