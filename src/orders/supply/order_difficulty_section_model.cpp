/*
 * Keeps a buffer of orders of one difficulty and refills it by the clock. The saved lastBufferTime
 * starts the running period; a coroutine checks it twice a second, ends when the buffer is full,
 * and is started again by Replenish(). Taken slots are not stored but counted anew from the shown
 * and staged orders. So an order that was handed out has to be in one of those lists before
 * Replenish() runs, or its slot would be filled twice.
 */
#include "orders/supply/order_difficulty_section_model.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "base/log.h"
#include "board/active_board.h"
#include "orders/choice/order_difficulty_scaler_settings.h"
#include "orders/kinds/order_pool_factory.h"
#include "orders/open_orders.h"
#include "progress/quest_progress.h"
#include "toolkit/clocks.h"
#include "toolkit/saved_moments.h"

static constexpr double kBufferCheckSeconds = 0.5;

OrderDifficultySectionModel::OrderDifficultySectionModel(
    OrderDifficultySectionData& data, const OrderDifficultySectionSettings& settings,
    const OrderSectionServices& services)
    : data_(data), settings_(settings), services_(services), replenishment_(services.runner) {
  // A new section is long overdue.
  if (data_.lastBufferTime == DateTime()) {
    data_.lastBufferTime = services_.clock.UtcNow() - TimeSpan::FromDays(365);
  }
}

int OrderDifficultySectionModel::AvailableSlots() const {
  // Restored orders can outnumber the slots of a new table: three orders with maxSlots at 2 give
  // 0, not -1.
  return std::max(0, settings_.maxSlots - static_cast<int>(OrdersInSlots().size()));
}

OrderRecord OrderDifficultySectionModel::GetNextOrder() {
  if (data_.orderBuffer.empty()) return GenerateOrder();
  return TakeOrderRecord(data_.orderBuffer, *data_.orderBuffer.front());
}

void OrderDifficultySectionModel::Replenish() {
  if (!replenishment_.IsRunning()) replenishment_.Start(KeepBufferFilled(*this));
}

void OrderDifficultySectionModel::EmptyBuffer() {
  data_.orderBuffer.clear();
  // The period starts anew, so the buffer refills order by order instead of catching up at once.
  data_.lastBufferTime = services_.clock.UtcNow();
  Replenish();
}

void OrderDifficultySectionModel::LogActiveOrders() const {
  LogInfo("[{0}] \nMax Active orders: {1}.\nDifficulty Range: {2} - {3}\nBuffer count: {4}",
          NameOf(settings_.difficulty), settings_.maxSlots,
          settings_.difficultyLowerThreshold * ScaleFactor(),
          settings_.difficultyUpperThreshold * ScaleFactor(), BufferCount());
  for (const OrderData* order : OrdersInSlots()) {
    LogInfo("Difficulty:{0} ({1})\nItems:{2}", order->difficultyScore, NameOf(order->Section()),
            fmt::join(order->itemObjectives, ","));
  }
}

Routine OrderDifficultySectionModel::KeepBufferFilled(OrderDifficultySectionModel& self) {
  while (self.BufferAvailableSize() > 0) {
    // Meanwhile lastBufferTime stays as it is, so the periods that pass here are caught up
    // afterwards.
    if (!self.services_.activeBoard.IsAlt()) self.GenerateWhatIsDue();
    co_await Seconds(kBufferCheckSeconds);
  }
}

// One order for each period that has passed, as far as there is room.
void OrderDifficultySectionModel::GenerateWhatIsDue() {
  const DateTime now = services_.clock.UtcNow();
  data_.lastBufferTime = TrustedStart(data_.lastBufferTime, now);
  const double period = std::max<double>(settings_.bufferReplenishingTimer, kBufferCheckSeconds);
  // With a period of 240, 500 seconds give 2 orders, or 1 if Capacity() is 1. The remaining 20
  // seconds are lost, as the period restarts from now.
  const double due = std::floor((now - data_.lastBufferTime).TotalSeconds() / period);
  if (due >= 1) GenerateOntoBuffer(static_cast<int>(std::min<double>(due, Capacity())));
}

void OrderDifficultySectionModel::GenerateOntoBuffer(int count) {
  for (int i = 0; i < count; ++i) {
    // Set before the attempt, so that a failed one also waits a whole period instead of trying
    // again at the next check.
    data_.lastBufferTime = services_.clock.UtcNow();
    OrderRecord order = GenerateOrder();
    if (!order) return;
    data_.orderBuffer.push_back(std::move(order));
    OnOrderBufferGenerated.Raise();
  }
}

OrderRecord OrderDifficultySectionModel::GenerateOrder() {
  const float scale = ScaleFactor();
  return services_.pool.GenerateRandomOrderData(settings_.difficulty,
                                                settings_.difficultyLowerThreshold * scale,
                                                settings_.difficultyUpperThreshold * scale);
}

float OrderDifficultySectionModel::ScaleFactor() const {
  return services_.scaler->ScaleFactor(services_.quests.CompletedQuestCount());
}

std::vector<const OrderData*> OrderDifficultySectionModel::OrdersInSlots() const {
  std::vector<const OrderData*> orders;
  // The type does not matter: any shown order whose Section() matches takes a slot.
  for (const auto& order : services_.shown.list) orders.push_back(&order->Data());
  for (const OrderRecord& order : services_.staged) orders.push_back(order.Get());
  std::erase_if(
      orders, [this](const OrderData* order) { return order->Section() != settings_.difficulty; });
  return orders;
}
