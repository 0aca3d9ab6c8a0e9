#pragma once

#include <optional>
#include <vector>

#include "map/act_id.h"

// What the story remembers: which acts are over, and which look was chosen in them, by its uid.
class IActRecords {
 public:
  virtual ~IActRecords() = default;

  virtual bool IsActComplete(ActId act) const = 0;
  virtual std::optional<int> GetSelectedRestorationOption(ActId act) const = 0;
  virtual std::vector<ActId> ActsWithRestorationOption() const = 0;
  virtual void RegisterRestorationOption(ActId act, int option) = 0;
};
