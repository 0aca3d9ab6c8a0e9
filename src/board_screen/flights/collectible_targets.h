#pragma once

#include "base/event.h"
#include "base/geometry.h"
#include "base/ref.h"
#include "catalog/board_item_settings.h"

class ActiveBoardChangeNotifier;
class BoardView;
class BottomBarView;
class ICloseableUIManager;
class Object;
class TopBarView;
struct BoardEventWidgets;

bool IsLiveOpsCollectible(const BoardItemSettings& item);
CollectibleType CounterTypeOf(int categoryId);  // None: no counter of the top bar takes it

// Knows where on the screen a collected thing belongs.
class CollectibleTargets {
 public:
  CollectibleTargets(const TopBarView& topBar, const BottomBarView& bottomBar,
                     const BoardView& board, const BoardEventWidgets& widgets,
                     const ICloseableUIManager& screens,
                     const ActiveBoardChangeNotifier& activeBoard);

  Object* Of(const BoardItemSettings& item, bool autoCollect, int boardId) const;  // may be null
  Object* RewardInventory() const;
  Object& PointAt(Vec2 place);  // where setbacks go; there is only one

  // The board's button gives way to its double while items fly there.
  void Expect(const Ref<Object>& target) const;
  void Receive(const Ref<Object>& target) const;

 private:
  Object* CounterOf(int categoryId) const;
  Object* OfEventItem(const BoardItemSettings& item) const;
  bool IsBoardSeen() const;
  Object* BoardButton() const;

  const TopBarView& topBar_;
  const BottomBarView& bottomBar_;
  const BoardView& board_;
  const BoardEventWidgets& widgets_;
  const ICloseableUIManager& screens_;
  const ActiveBoardChangeNotifier& activeBoard_;
  Ref<Object> point_;
  Subscription lastArrival_;
};
