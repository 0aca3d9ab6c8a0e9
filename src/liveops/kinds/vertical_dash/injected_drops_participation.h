/*
 * Describes which item an event adds to generator drops and how often, and runs the exchange of
 * those items for points. The settings are plain data, while the model keeps only references to
 * them, to the event and to the services, so all of these must outlive it. Calls go from Setup to
 * Start and then to Stop or CleanUp, which stops the model itself.
 */
#pragma once

#include <optional>
#include <vector>

#include "catalog/board_item_settings.h"
#include "liveops/live_op.h"

class BoardEntryIndexer;
class IBoardItemSettingsProvider;
class IBoardModel;
class ICollectibleItemManagerModel;
class IItemRemoverManager;
class IRandomProvider;
class SourceItemDropInjector;

struct LiveOpsInjectedDropsParticipationSettings : BaseLiveOpsParticipationSettings {
  // Compared with a fresh random number for each draw, so 0.25 yields an item about once in four.
  float dropRate = {};                                      // of taps, from 0 to 1
  int itemId = {};                                          // what falls out
  std::vector<BoardItemType> validSourceTypes = {};         // of these generators
  // These ids decide what is removed at the end, and their points what it pays, so a level that is
  // absent here is neither looked for nor used in the exchange.
  std::vector<BoardItemSettings> collectibleSettings = {};  // its whole family, with its points

  // Derived from the dropped item, so that the two can't disagree.
  int CollectibleFamily() const { return GetItemCategory(itemId); }

  bool operator==(const LiveOpsInjectedDropsParticipationSettings&) const = default;
  using Self = LiveOpsInjectedDropsParticipationSettings;
  static constexpr auto fields = Fields(
      BaseLiveOpsParticipationSettings::fields, Field{"dropRate", &Self::dropRate, AtLeast(0)},
      Field{"itemId", &Self::itemId}, Field{"validSourceTypes", &Self::validSourceTypes},
      Field{"collectibleSettings", &Self::collectibleSettings});
};

// Generators of the main board also drop things of the event, which are merged and collected for
// points. What is left of them at the end counts as if it had been merged as far as it goes.
class LiveOpsInjectedDropsParticipationModel : public BaseLiveOpsParticipationModel {
 public:
  LiveOpsInjectedDropsParticipationModel(const LiveOpsInjectedDropsParticipationSettings& settings,
                                         const LiveOpsData& event, LiveOpsPointsWalletModel& points,
                                         SourceItemDropInjector& drops, IRandomProvider& random,
                                         ICollectibleItemManagerModel& collectibles,
                                         IBoardItemSettingsProvider& catalog,
                                         IItemRemoverManager& remover,
                                         const BoardEntryIndexer& indexer, const IBoardModel& board)
      : settings_(settings),
        event_(event),
        points_(points),
        drops_(drops),
        random_(random),
        collectibles_(collectibles),
        catalog_(catalog),
        remover_(remover),
        indexer_(indexer),
        board_(board) {}

  int CollectibleFamily() const { return settings_.CollectibleFamily(); }

  void Setup() override;
  void Start() override;
  void Stop() override;
  void CleanUp() override;

 private:
  std::optional<int> TryInjectItemDrop(BoardItemType source);
  void HandleCollected(const BoardItemSettings& item);
  // Gives one id for each item taken, duplicates included, since each adds its own value.
  std::vector<int> TakeLeftovers();
  // Adds up the values of the items, then changes the sum into points from the highest level down.
  int PointsFor(const std::vector<int>& itemIds) const;

  const LiveOpsInjectedDropsParticipationSettings& settings_;
  const LiveOpsData& event_;
  LiveOpsPointsWalletModel& points_;
  SourceItemDropInjector& drops_;
  IRandomProvider& random_;
  ICollectibleItemManagerModel& collectibles_;
  IBoardItemSettingsProvider& catalog_;
  IItemRemoverManager& remover_;
  const BoardEntryIndexer& indexer_;
  const IBoardModel& board_;
  // Kept in memory only: it guards this model against a second CleanUp, and a new model starts
  // without it.
  bool isCleanedUp_ = false;
  // Its callback captures this, so it is cancelled in Stop.
  Subscription collected_;
};
