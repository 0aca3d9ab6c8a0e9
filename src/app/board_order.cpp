#include "app/board_order.h"

#include "board/board_steps.h"

namespace {
template <class... T>
std::vector<TypeKey> InTurn() {
  return {KeyOf<T>()...};
}
}  // namespace

// By the types under which the steps are added. A row without a step is skipped.
// clang-format off
void InstallBoardOrder(Scope& models) {
  BoardSteps& steps = models.Get<BoardSteps>();

  steps.SetOrder(BoardStage::Choose, InTurn<
      class IBoardItemSettingsProvider,
      class FirstBoardSettingsProvider,
      class IEncyclopediaSettingsProvider,
      class IFeatureUnlockModel>());

  steps.SetOrder(BoardStage::Attach, InTurn<
      class RewardInventoryModel,
      class ItemDiscoveryModel,
      class IEncyclopediaModel>());

  steps.SetOrder(BoardStage::Leave, InTurn<
      class ItemDragModel,
      class BoardFlights,
      class BoardEventItemMoveModel,
      class BoardChangeNotifierModel>());

  steps.SetOrder(BoardStage::Load, InTurn<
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
      class ICardPackHelperModel,
      class SimpleRewardedTrackManagerModel,
      class AlternativeSourceManagerModel,
      class TradingManagerModel,
      class ResourceManagerModel,
      class LiveOpsBoardScrollingManagerModel,
      class SourceAcceleratorItemManagerModel,
      class CachedItems>());

  steps.SetOrder(BoardStage::Enter, InTurn<
      class PendingRewards,
      ItemDiscoveryModel>());

  steps.SetOrder(BoardStage::Open, InTurn<
      MergeableHelperModel,
      class BottomBarModel,
      BoardFlights,
      class IGameVitalsManagerModel>());

  steps.SetOrder(BoardStage::Close, InTurn<
      MergeableHelperModel,
      BottomBarModel,
      BoardFlights,
      IGameVitalsManagerModel,
      ItemDragModel,
      ItemSaleManagerModel>());
}
// clang-format on
