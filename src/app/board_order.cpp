/*
 * Fixes the order in which features take their turns at each stage of a board's life. Each list
 * names types, InTurn turns them into keys with names, and InstallBoardOrder hands one list per
 * stage to BoardSteps. A type may stand in several lists: BoardFlights has a turn at Leave, Open
 * and Close.
 */
#include "app/board_order.h"

#include <vector>

#include "board/board_steps.h"

template <class... T>
static std::vector<BoardSteps::Turn> InTurn() {
  // The order of the template arguments becomes the order of the turns. The constants below hold
  // this function, not its result, so no vector is built until InstallBoardOrder calls them.
  return {{KeyOf<T>(), NameOf<T>()}...};
}

// By the types under which the steps are added. The lists stand outside all functions and
// namespaces, for there `class Name` would declare another class.
// clang-format off
static constexpr auto kChooseSteps = InTurn<
    class IBoardItemSettingsProvider,
    class FirstBoardSettingsProvider,
    class EncyclopediaSettingsProvider,
    class IFeatureUnlockModel>;

static constexpr auto kAttachSteps = InTurn<
    class RewardInventoryModel,
    class ItemDiscoveryModel,
    class EncyclopediaModel>;

static constexpr auto kLeaveSteps = InTurn<
    class ItemDragModel,
    class BoardFlights,
    class BoardEventItemMoveModel,
    class BoardChangeNotifierModel>;

static constexpr auto kLoadSteps = InTurn<
    class BoardActions,
    class SourceRefreshModel,
    class SourceItemManagerModel,
    class ItemSaleManagerModel,
    class ChestManagerModel,
    class BubbleItemManagerModel,
    class ItemSelectionModel,
    class MergeableHelperModel,
    class RewardedTrackManagerModel,
    class BoardEventVisualsManagerModel,
    class SimpleRewardedTrackManagerModel,
    class AlternativeSourceManagerModel,
    class TradingManagerModel,
    class ResourceManagerModel,
    class LiveOpsBoardScrollingManagerModel,
    class SourceAcceleratorItemManagerModel,
    class CachedItems>;

// ItemDiscoveryModel needs no `class` here, since kAttachSteps has declared it; moving the lists
// around can break that.
static constexpr auto kEnterSteps = InTurn<
    class PendingRewards,
    ItemDiscoveryModel>;

static constexpr auto kOpenSteps = InTurn<
    MergeableHelperModel,
    class BottomBarModel,
    BoardFlights,
    class GameVitalsManagerModel>;

static constexpr auto kCloseSteps = InTurn<
    MergeableHelperModel,
    BottomBarModel,
    BoardFlights,
    GameVitalsManagerModel,
    ItemDragModel,
    ItemSaleManagerModel>;
// clang-format on

void InstallBoardOrder(Scope& models) {
  BoardSteps& steps = models.Get<BoardSteps>();
  steps.SetOrder(BoardStage::Choose, kChooseSteps());
  steps.SetOrder(BoardStage::Attach, kAttachSteps());
  steps.SetOrder(BoardStage::Leave, kLeaveSteps());
  steps.SetOrder(BoardStage::Load, kLoadSteps());
  steps.SetOrder(BoardStage::Enter, kEnterSteps());
  steps.SetOrder(BoardStage::Open, kOpenSteps());
  steps.SetOrder(BoardStage::Close, kCloseSteps());
}
