#pragma once

#include <functional>
#include <map>

class BoardEntryModel;

// Who is asked about a tap. BoardItemClickManager knows when.
enum class TapAnswer { SurpriseBox, Chest, Obstacle, Source, Order, Backpack, Collectible };

// Who is asked about a drop on another item, in this order and before a merge is tried.
enum class DropAnswer { Backpack, Scissor, Mirror };

// What the special items answer to the player. Each adds its row when it is installed, decides by
// itself whether an item is of its kind, and says true when it has dealt with it.
class ItemRules {
 public:
  using Tap = std::function<bool(BoardEntryModel& entry)>;
  using Drop = std::function<bool(BoardEntryModel& origin, BoardEntryModel& destination)>;
  // Lays a bubble on a free cell near a merge, or answers null. It does not announce the change.
  using BubbleMaker = std::function<BoardEntryModel*(BoardEntryModel& merged)>;

  void Add(TapAnswer who, Tap answer) { taps_[who] = std::move(answer); }
  void Add(DropAnswer who, Drop answer) { drops_[who] = std::move(answer); }
  void SetBubbleMaker(BubbleMaker maker) { bubbleMaker_ = std::move(maker); }

  bool AnswerTap(TapAnswer who, BoardEntryModel& entry) const;
  bool AnswerDrop(BoardEntryModel& origin, BoardEntryModel& destination) const;
  BoardEntryModel* TryCreateBubble(BoardEntryModel& merged) const;

 private:
  std::map<TapAnswer, Tap> taps_;
  std::map<DropAnswer, Drop> drops_;
  BubbleMaker bubbleMaker_;
};
