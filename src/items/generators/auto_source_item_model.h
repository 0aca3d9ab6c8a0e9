#pragma once

#include "items/generators/source_item_model.h"

// A generator that drops by itself and for nothing: a hen.
class AutoSourceItemModel final : public BaseSourceItemModel {
 public:
  AutoSourceItemModel(BoardItemModel& item, const SourceServices& services);

  std::optional<int> CreateItem() override;

  void Initialize() override;
  void Enable() override;

  Event<> OnCreateRequest;  // it has something to lay

 private:
  void HandleRecharged() override;

  bool isBeingPlaced_ = false;
};
