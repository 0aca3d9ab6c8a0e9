#pragma once

#include <vector>

#include "base/coroutine_runner.h"
#include "config/settings.h"
#include "orders/order_data.h"
#include "orders/supply/order_config_settings.h"

class ActiveBoardChangeNotifier;
class IDateTimeProvider;
class IQuestProgress;
class OrderPoolFactory;
struct OpenOrders;
struct OrderDifficultyScalerSettings;

// What all sections work with.
struct OrderSectionServices {
  OrderPoolFactory& pool;
  const OpenOrders& shown;
  const OrderRecords& staged;
  const ISettings<OrderDifficultyScalerSettings>& scaler;
  const IQuestProgress& quests;
  const ActiveBoardChangeNotifier& activeBoard;
  const IDateTimeProvider& clock;
  ICoroutineRunner& runner;
};

// Keeps some orders of one difficulty ready, and makes a new one now and then. Its slots are taken
// by those of its orders that are shown or staged.
class OrderDifficultySectionModel {
 public:
  OrderDifficultySectionModel(OrderDifficultySectionData& data,
                              const OrderDifficultySectionSettings& settings,
                              const OrderSectionServices& services);

  const OrderDifficultySectionSettings& Settings() const { return settings_; }
  int BufferCount() const { return static_cast<int>(data_.orderBuffer.size()); }
  int AvailableSlots() const;
  bool CanGenerateOrders() const { return AvailableSlots() > 0 && BufferCount() > 0; }

  // From the buffer, else made on the spot; absent when no item fits. Whoever takes it calls
  // Replenish() when it has found its place.
  OrderRecord GetNextOrder();
  void Replenish();
  void FillBuffer() { GenerateOntoBuffer(Capacity()); }
  void EmptyBuffer();

  void LogActiveOrders() const;

  Event<> OnOrderBufferGenerated;

 private:
  static Routine KeepBufferFilled(OrderDifficultySectionModel& self);
  void GenerateWhatIsDue();
  void GenerateOntoBuffer(int count);
  OrderRecord GenerateOrder();
  int BufferAvailableSize() const { return settings_.bufferSize - BufferCount(); }
  int Capacity() const { return BufferAvailableSize() + AvailableSlots(); }
  float ScaleFactor() const;
  std::vector<const OrderData*> OrdersInSlots() const;

  OrderDifficultySectionData& data_;
  const OrderDifficultySectionSettings settings_;
  const OrderSectionServices services_;
  UniqueCoroutine replenishment_;
};
