#pragma once

#include <map>
#include <memory>

#include "base/event.h"
#include "base/ref.h"

// The slot on an event's board where one item is traded. The event owns the rules of the trade.
class TradingInterfaceModel : public Referable {
 public:
  TradingInterfaceModel(int boardId, int charges, int tradeableItemId)
      : boardId_(boardId), charges_(charges), tradeableItemId_(tradeableItemId) {}

  int BoardId() const { return boardId_; }
  int TradeableItemId() const { return tradeableItemId_; }
  int Charges() const { return charges_; }
  bool IsEmpty() const { return charges_ < 1; }

  void AddCharges(int amount);
  void RemoveCharges(int amount);
  void Interact() { OnInterfaceInteracted.Raise(this); }

  Event<Ref<TradingInterfaceModel>> OnInterfaceInteracted;
  Event<> OnStatusUpdated;  // it was empty, or is now

 private:
  int boardId_;
  int charges_;
  int tradeableItemId_;
};

// At most one of them for each board.
class TradingManagerModel {
 public:
  void CreateInterface(int boardId, int charges, int tradeableItemId);  // one that is there stays
  void RemoveInterface(int boardId) { slots_.erase(boardId); }
  TradingInterfaceModel* RequestInterface(int boardId) const;  // null: it has none

  void ChangeBoard(int boardId) { active_ = RequestInterface(boardId); }
  TradingInterfaceModel* ActiveInterface() const { return active_.Get(); }

  Event<Ref<TradingInterfaceModel>> OnInterfaceInteracted;

 private:
  struct Slot {
    std::unique_ptr<TradingInterfaceModel> model;
    Subscription taps;
  };

  Ref<TradingInterfaceModel> active_;
  std::map<int, Slot> slots_;
};
