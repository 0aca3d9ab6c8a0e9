#pragma once

#include <map>

#include "base/event.h"
#include "base/fields.h"
#include "base/ref.h"

struct ResourceData {
  int charges = {};

  bool operator==(const ResourceData&) const = default;
  static constexpr auto fields = Fields(Field{"charges", &ResourceData::charges});
};

// The charges that an event earns for the player and that obstacles on its board cost.
class ResourceInterfaceModel : public Referable {
 public:
  ResourceInterfaceModel(int boardId, ResourceData& data) : boardId_(boardId), data_(data) {}

  int BoardId() const { return boardId_; }
  int Charges() const { return data_.charges; }

  void Earn(int amount);
  [[nodiscard]] bool Spend(int amount);  // false: too few, nothing changed
  void Interact() { OnInterfaceInteracted.Raise(); }

  Event<> OnChargesUpdated;
  Event<> OnStatusUpdated;  // it was empty, or is now
  Event<> OnInterfaceInteracted;

 private:
  const int boardId_;
  ResourceData& data_;  // in its event's record
};

class ResourceManagerModel {
 public:
  void CreateInterface(int boardId, ResourceData& data);  // the first stays
  void RemoveInterface(int boardId) { boards_.erase(boardId); }
  void ChangeBoard(int boardId) { active_ = RequestInterface(boardId); }

  ResourceInterfaceModel* RequestInterface(int boardId);
  ResourceInterfaceModel* ActiveInterface() const { return active_.Get(); }  // as of the last load

  Event<Ref<ResourceInterfaceModel>> OnInterfaceInteracted;

 private:
  struct Board {
    Board(int boardId, ResourceData& data) : resource(boardId, data) {}
    ResourceInterfaceModel resource;
    Subscription interactions;
  };

  std::map<int, Board> boards_;
  Ref<ResourceInterfaceModel> active_;
};
