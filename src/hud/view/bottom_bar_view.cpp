/*
 * Swaps the two layouts of the bar, so that after each call one is on and the other off.
 */
#include "hud/view/bottom_bar_view.h"

void BottomBarView::ToggleOpenBoard(bool isOpen) {
  worldLayout_->SetActive(!isOpen);
  boardLayout_->SetActive(isOpen);
}
