#pragma once

#include <memory>
#include <vector>

#include "orders/supply/order_difficulty_section_model.h"

class IFeatureSegmenterModel;
class IRandomProvider;

// The sections of the player's table: they take turns in handing out orders, and an order may be
// staged, to be shown a little later. A new table waits for the next map.
class OrderDifficultySectionManagerModel {
 public:
  OrderDifficultySectionManagerModel(OrderDifficultySectionManagerData& data,
                                     const ISettings<OrderConfigSettings>& config,
                                     IFeatureSegmenterModel& segmenter, IRandomProvider& random,
                                     OrderPoolFactory& pool, const OpenOrders& shown,
                                     const ISettings<OrderDifficultyScalerSettings>& scaler,
                                     const IQuestProgress& quests,
                                     const ActiveBoardChangeNotifier& activeBoard,
                                     const IDateTimeProvider& clock, ICoroutineRunner& runner);

  void Initialize();
  void RestoreDelayedOrders();

  bool IsEnabled() const { return isEnabled_; }  // from when generated orders start
  int StagedDelayedOrdersCount() const;

  // At once, whatever it takes; absent when no section has room or no item fits. Whoever takes it
  // calls Replenish() when it has found its place.
  OrderRecord ForceGetNextOrder();
  void Replenish();
  bool TryStageNextDelayedOrder();
  OrderRecord TakeDueOrder();  // absent: no staged order's delay is over

  void FillOrderBuffers();
  void EmptyOrderBuffers();
  void LogActiveOrders() const;

  Event<> OnStagedOrderDelayEnded;  // until the order is taken
  Event<> OnOrderBufferGenerated;

 private:
  void BuildSections();
  OrderDifficultySectionModel* NextReadySection();
  OrderDifficultySectionModel* HardestSectionWithRoom() const;
  static Routine EvaluateDelays(OrderDifficultySectionManagerModel& self);
  const OrderData* FindDueOrder() const;
  void LimitDelays();

  OrderDifficultySectionManagerData& data_;
  const ISettings<OrderConfigSettings>& config_;
  IFeatureSegmenterModel& segmenter_;
  IRandomProvider& random_;
  const OrderSectionServices services_;
  std::vector<std::unique_ptr<OrderDifficultySectionModel>> sections_;
  size_t nextTurn_ = 0;
  bool isEnabled_ = false;
  UniqueCoroutine staging_;
  Subscriptions subscriptions_;
};
