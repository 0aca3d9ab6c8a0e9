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
      class BoardChangeNotifierModel,
      class ISourceItemManagerModel,
      class IBubbleItemManagerModel,
      class ISourceAcceleratorItemManagerModel,
      class IObstacleItemManagerModel>());

  steps.SetOrder(BoardStage::Load, InTurn<
      class BoardActions,
      class ICollectibleItemManagerModel,
      ISourceItemManagerModel,
      class IStorageInventoryModel,
      class ItemSaleManagerModel,
      class IChestManagerModel,
      IBubbleItemManagerModel,
      class ItemSelectionModel,
      class MergeableHelperModel,
      class RewardedTrackManagerModel,
      class BoardEventVisualsManagerModel,
      class ICardPackHelperModel,
      class IMirrorItemManagerModel,
      class SimpleRewardedTrackManagerModel,
      class IAlternativeSourceManagerModel,
      class ITradingManagerModel,
      class ResourceManagerModel,
      class LiveOpsBoardScrollingManagerModel,
      ISourceAcceleratorItemManagerModel,
      IObstacleItemManagerModel,
      class CachedItems>());

  steps.SetOrder(BoardStage::Enter, InTurn<
      class PendingRewards,
      ItemDiscoveryModel,
      class ISourceRefreshPromptModel>());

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
