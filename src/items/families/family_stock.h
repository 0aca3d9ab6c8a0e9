#pragma once

#include <limits>
#include <vector>

// What the player holds of one family and what orders ask of it, in items of level 1.
class FamilyStock {
 public:
  static constexpr int kAllLevels = std::numeric_limits<int>::max();

  void Hold(int itemId) { held_.push_back(itemId); }
  void Owe(int itemId);

  int Credit(int upToLevel = kAllLevels) const;
  int UsedSlots(int upToLevel = kAllLevels) const;
  int Debt() const { return debt_; }
  int Shortfall() const;
  int UsableExcess(int level) const;  // the whole debt counts against it, of whatever level

 private:
  std::vector<int> held_;
  int debt_ = 0;
};
