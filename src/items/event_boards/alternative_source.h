#pragma once

#include <map>
#include <memory>

#include "base/event.h"
#include "base/ref.h"

// The generator that stands beside an event's board. The event owns its rules and saves its
// numbers.
class AlternativeSourceModel : public Referable {
 public:
  AlternativeSourceModel(int boardId, int charges, int level)
      : boardId_(boardId), charges_(charges), level_(level) {}

  int BoardId() const { return boardId_; }
  int Charges() const { return charges_; }
  int Level() const { return level_; }

  void AddCharges(int amount);
  void RemoveCharges(int amount) { AddCharges(-amount); }  // the caller has looked at the stock
  void SetLevel(int level);
  void Interact() { OnSourceInteracted.Raise(this); }
  void FinishLevelUpgrade() const { OnLevelUpgradeSequenceFinished.Raise(); }

  Event<Ref<AlternativeSourceModel>> OnSourceInteracted;
  Event<> OnChargesUpdated;
  Event<> OnLevelUpdated;
  Event<> OnLevelUpgradeSequenceFinished;  // what has raised the level has arrived

 private:
  int boardId_;
  int charges_;
  int level_;
};

// At most one of them for each board.
class AlternativeSourceManagerModel {
 public:
  void CreateAlternativeSource(int boardId, int charges, int level);  // one that is there stays
  void RemoveAlternativeSource(int boardId) { sources_.erase(boardId); }
  AlternativeSourceModel* RequestAlternativeSource(int boardId) const;  // null: it has none
  bool HasCharges(int boardId) const;

  void ChangeBoard(int boardId) { active_ = RequestAlternativeSource(boardId); }
  AlternativeSourceModel* ActiveSource() const { return active_.Get(); }

  Event<Ref<AlternativeSourceModel>> OnSourceInteracted;
  Event<> OnSourceChargesUpdated;

 private:
  struct Source {
    std::unique_ptr<AlternativeSourceModel> model;
    Subscriptions subscriptions;
  };

  Ref<AlternativeSourceModel> active_;
  std::map<int, Source> sources_;
};
