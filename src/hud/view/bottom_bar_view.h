#pragma once

#include "hud/view/open_board_button.h"
#include "hud/view/reward_inventory_view.h"

// The buttons below the map and below the board, and the reward box above it; one for the game
// session. A feature puts its own button (stretch="both") into its slot.
class BottomBarView : public View {
 public:
  using View::View;

  Object& QuestsSlot() const { return *questsSlot_; }    // on the map, 148 x 148
  Object& ShopSlot() const { return *shopSlot_; }        // on the map, 148 x 148
  Object& LooksSlot() const { return *looksSlot_; }      // on the map, 148 x 148
  Object& StorageSlot() const { return *storageSlot_; }  // on the board, 132 x 144

  OpenBoardButton& BoardButton() const { return *boardButton_; }
  BoardButtonAnimatorUIView& BoardButtonAnimator() const { return *boardButtonAnimator_; }
  RewardInventoryView& RewardInventory() const { return *rewardInventory_; }
  Object& RewardInventoryPivot() const { return *rewardShelf_; }  // there also when it is empty

  void ToggleOpenBoard(bool isOpen);

 private:
  Part<Object> worldLayout_{*this, "worldLayout"};
  Part<Object> boardLayout_{*this, "boardLayout"};
  Part<Object> questsSlot_{*this, "questsSlot"};
  Part<Object> shopSlot_{*this, "shopSlot"};
  Part<Object> looksSlot_{*this, "looksSlot"};
  Part<Object> storageSlot_{*this, "storageSlot"};
  Part<OpenBoardButton> boardButton_{*this, "openBoard"};
  Part<BoardButtonAnimatorUIView> boardButtonAnimator_{*this, "boardButtonAnimator"};
  Part<RewardInventoryView> rewardInventory_{*this, "rewardBox"};
  Part<Object> rewardShelf_{*this, "rewardShelf"};
};
