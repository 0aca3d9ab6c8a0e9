/*
 * Hands out generated orders from the difficulty sections in turn, either at once or staged with a
 * random delay. The sections are built once, as soon as the pool can generate orders; until then
 * the loops over them do nothing. Staged orders live in the saved data, where the sections count
 * them as taken slots. A coroutine looks for due ones and raises OnStagedOrderDelayEnded until
 * TakeDueOrder() or ForceGetNextOrder() has taken them, and it ends when none is left.
 */
#include "orders/supply/order_difficulty_section_manager_model.h"

#include <algorithm>

#include "economy/unlocks/feature_segmenter.h"
#include "orders/kinds/order_pool_factory.h"
#include "orders/order_errors.h"
#include "toolkit/clocks.h"
#include "toolkit/random.h"
#include "toolkit/saved_moments.h"

static constexpr double kDelayCheckSeconds = 0.5;

OrderDifficultySectionManagerModel::OrderDifficultySectionManagerModel(
    OrderDifficultySectionManagerData& data, const ISettings<OrderConfigSettings>& config,
    IFeatureSegmenterModel& segmenter, IRandomProvider& random, OrderPoolFactory& pool,
    const OpenOrders& shown, const ISettings<OrderDifficultyScalerSettings>& scaler,
    const IQuestProgress& quests, const ActiveBoardChangeNotifier& activeBoard,
    const IDateTimeProvider& clock, ICoroutineRunner& runner)
    : data_(data),
      config_(config),
      segmenter_(segmenter),
      random_(random),
      services_{pool, shown, data.stagedDelayedOrders, scaler, quests, activeBoard, clock, runner},
      staging_(runner) {}

void OrderDifficultySectionManagerModel::Initialize() {
  if (services_.pool.CanGenerateOrders()) return BuildSections();
  subscriptions_ += services_.pool.OnCanGenerateOrdersChanged.Subscribe([this] {
    // The event can come again, and a second build would put two sections on the same saved data.
    // Without a table isEnabled_ stays false, so the next event tries again.
    if (isEnabled_) return;
    BuildSections();
    FillOrderBuffers();
    Replenish();
  });
}

void OrderDifficultySectionManagerModel::RestoreDelayedOrders() {
  if (isEnabled_) staging_.Start(EvaluateDelays(*this));
}

int OrderDifficultySectionManagerModel::StagedDelayedOrdersCount() const {
  return static_cast<int>(data_.stagedDelayedOrders.size());
}

OrderRecord OrderDifficultySectionManagerModel::ForceGetNextOrder() {
  // The longest staged goes first, its delay cut short; then a section with a buffered order. When
  // no section is ready, one with room has an empty buffer and makes its order on the spot.
  OrderRecords& staged = data_.stagedDelayedOrders;
  if (!staged.empty()) return TakeOrderRecord(staged, *staged.front());
  if (auto* section = NextReadySection()) return section->GetNextOrder();
  if (auto* section = HardestSectionWithRoom()) return section->GetNextOrder();
  LogOrderFault("Couldn't find any available model to get next order.");
  return {};
}

void OrderDifficultySectionManagerModel::Replenish() {
  for (const auto& section : sections_) section->Replenish();
}

bool OrderDifficultySectionManagerModel::TryStageNextDelayedOrder() {
  OrderDifficultySectionModel* section = NextReadySection();
  if (!section) return false;
  // Not absent here: a ready section has an order in its buffer.
  OrderRecord order = section->GetNextOrder();
  const float delay = random_.Range(section->Settings().delayMin, section->Settings().delayMax);
  // For a staged order createdAt is the moment it is due: staged at 12:00:00 with a delay of 20,
  // it gets 12:00:20.
  order->createdAt = services_.clock.UtcNow() + TimeSpan::FromSeconds(delay);
  data_.stagedDelayedOrders.push_back(std::move(order));

  // After the push, when the order counts as taking a slot. Before it the slot would look free,
  // and the buffer could get one order too many.
  section->Replenish();
  if (!staging_.IsRunning()) staging_.Start(EvaluateDelays(*this));
  return true;
}

OrderRecord OrderDifficultySectionManagerModel::TakeDueOrder() {
  const OrderData* due = FindDueOrder();
  return due ? TakeOrderRecord(data_.stagedDelayedOrders, *due) : OrderRecord();
}

void OrderDifficultySectionManagerModel::FillOrderBuffers() {
  for (const auto& section : sections_) section->FillBuffer();
}

void OrderDifficultySectionManagerModel::EmptyOrderBuffers() {
  for (const auto& section : sections_) section->EmptyBuffer();
}

void OrderDifficultySectionManagerModel::LogActiveOrders() const {
  LogInfo("Staged Delayed Orders: {0}", StagedDelayedOrdersCount());
  for (const auto& section : sections_) section->LogActiveOrders();
}

void OrderDifficultySectionManagerModel::BuildSections() {
  const auto config = config_.Value();
  const auto* table = segmenter_.GetSegmentSettings(config->segmentedDifficultySections);
  if (!table) return LogError("The order settings hold no table of difficulty sections.");
  for (auto& [difficulty, saved] : data_.difficultySections) {
    const OrderDifficultySectionSettings* settings = table->Find(difficulty);
    if (!settings) {
      LogWarning("Could not find settings for DifficultySection {0}", NameOf(difficulty));
      continue;
    }
    // On the heap, because the section's coroutine refers to it and must find it in place when the
    // vector grows.
    sections_.push_back(std::make_unique<OrderDifficultySectionModel>(saved, *settings, services_));
    subscriptions_ += sections_.back()->OnOrderBufferGenerated.Subscribe(
        [this] { OnOrderBufferGenerated.Raise(); });
  }
  isEnabled_ = true;
}

// The first ready one after that which served last.
OrderDifficultySectionModel* OrderDifficultySectionManagerModel::NextReadySection() {
  // The turn also moves past sections that are not ready. With three sections, the turn at 1 and
  // only 2 ready, it returns 2 and leaves the turn at 0. When none is ready, the turn ends where
  // it began.
  for (size_t tries = 0; tries < sections_.size(); ++tries) {
    OrderDifficultySectionModel& section = *sections_[nextTurn_];
    nextTurn_ = (nextTurn_ + 1) % sections_.size();
    if (section.CanGenerateOrders()) return &section;
  }
  return nullptr;
}

OrderDifficultySectionModel* OrderDifficultySectionManagerModel::HardestSectionWithRoom() const {
  OrderDifficultySectionModel* hardest = nullptr;
  for (const auto& section : sections_) {
    if (section->AvailableSlots() == 0) continue;
    if (!hardest || section->Settings().difficulty > hardest->Settings().difficulty) {
      hardest = section.get();
    }
  }
  return hardest;
}

Routine OrderDifficultySectionManagerModel::EvaluateDelays(
    OrderDifficultySectionManagerModel& self) {
  while (self.StagedDelayedOrdersCount() > 0) {
    self.LimitDelays();
    // Raised once a pass while an order is due, so one that finds no place is offered again half a
    // second later.
    if (self.FindDueOrder()) self.OnStagedOrderDelayEnded.Raise();
    co_await Seconds(kDelayCheckSeconds);
  }
}

const OrderData* OrderDifficultySectionManagerModel::FindDueOrder() const {
  const DateTime now = services_.clock.UtcNow();
  for (const OrderRecord& order : data_.stagedDelayedOrders) {
    // The first in the list, which need not be the one due longest.
    if (order->createdAt <= now) return order.Get();
  }
  return nullptr;
}

// After the clock was set back, an order would wait for the whole difference.
void OrderDifficultySectionManagerModel::LimitDelays() {
  // A delay drawn from this table is at most its own section's delayMax, so the longest of them
  // cuts none short.
  float longest = 0;
  for (const auto& section : sections_) longest = std::max(longest, section->Settings().delayMax);
  const DateTime now = services_.clock.UtcNow();
  for (OrderRecord& order : data_.stagedDelayedOrders) {
    order->createdAt = TrustedEnd(order->createdAt, now, TimeSpan::FromSeconds(longest));
  }
}
