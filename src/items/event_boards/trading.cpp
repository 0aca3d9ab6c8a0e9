/*
 * Keeps one trade slot per board, counts its charges and passes its taps on through the manager.
 * Status is told when the stock leaves zero or is used up, not at each change.
 */
#include "items/event_boards/trading.h"

void TradingInterfaceModel::AddCharges(int amount) {
  // Read before the sum, which would hide that the stock was empty.
  const bool hadNone = charges_ == 0;
  charges_ += amount;
  if (hadNone) OnStatusUpdated.Raise();
}

void TradingInterfaceModel::RemoveCharges(int amount) {
  charges_ -= amount;
  if (IsEmpty()) OnStatusUpdated.Raise();
}

void TradingManagerModel::CreateInterface(int boardId, int charges, int tradeableItemId) {
  Slot& slot = slots_[boardId];
  // A trade that is there keeps its charges and its item.
  if (slot.model) return;
  slot.model = std::make_unique<TradingInterfaceModel>(boardId, charges, tradeableItemId);
  slot.taps = slot.model->OnInterfaceInteracted.Subscribe(
      [this](const Ref<TradingInterfaceModel>& tapped) { OnInterfaceInteracted.Raise(tapped); });
}

TradingInterfaceModel* TradingManagerModel::RequestInterface(int boardId) const {
  const auto slot = slots_.find(boardId);
  return slot == slots_.end() ? nullptr : slot->second.model.get();
}
