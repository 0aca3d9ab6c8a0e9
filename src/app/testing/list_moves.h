#pragma once

#include <vector>

class TestGame;

// Tully's list, but on the main board, of all that lies there: each find pays a gem.
class ListMoves {
 public:
  explicit ListMoves(TestGame& game);  // before the first start

  const std::vector<int>& Items() const { return items_; }
  void Read();  // after each start: the first board of a map has no list until another was loaded
  void Find(int itemId);

 private:
  TestGame& game_;
  std::vector<int> items_;
};
