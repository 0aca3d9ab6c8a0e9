#pragma once

#include "base/event.h"

class BoardItemModel;

// The item of which the panel under the board speaks; one for each map.
class IBoardItemInfoModel {
 public:
  virtual ~IBoardItemInfoModel() = default;

  virtual BoardItemModel* SelectedItem() const = 0;  // null: none. A sold one stays selected

  Event<> OnSelectedItemChanged;  // look again; also when it is the same
};
