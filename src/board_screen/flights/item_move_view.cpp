/*
 * Draws an item at the place of a flight and lends such views from a pool. Follow binds a view to
 * its flight, and LateUpdate then copies position and scale from it in each frame. When the
 * FlyingView that Take returned is dropped, the view despawns and is wiped for its next use.
 */
#include "board_screen/flights/item_move_view.h"

#include <algorithm>
#include <utility>

#include "board/flights/flight_space.h"
#include "board/flights/item_move_instance_model.h"
#include "platform/engine/scene/stage.h"
#include "ui/view/persistent_ui_view.h"

void ItemMoveView::Follow(std::shared_ptr<const ItemMoveInstanceModel> flight, float scale) {
  flight_ = std::move(flight);
  // Equal scales switch off any growth or shrinking left over from an earlier flight.
  scale_ = arrivalScale_ = scale;
  entry_->SetInteractable(false);
  GetObject().SetSiblingIndex(static_cast<int>(GetObject().Parent()->Children().size()) - 1);
  GetObject().SetActive(true);
  SetUpdating(true);
  // Placed at once, so that the view is not drawn where its last flight ended.
  LateUpdate();
}

void ItemMoveView::ScaleOnTheWay(float arrivalScale, double seconds) {
  arrivalScale_ = arrivalScale;
  scalingSince_ = GetStage().Clock().Time();
  scalingSeconds_ = seconds;
}

void ItemMoveView::OnDespawn() {
  flight_ = nullptr;
  GetObject().SetActive(false);
  entry_->Reset();
  entry_->ClearItemVisual();
  entry_->ResetItemSize();
}

// The flight has moved earlier in this frame, and nothing is drawn yet.
void ItemMoveView::LateUpdate() {
  if (!flight_) return;
  const double elapsed = GetStage().Clock().Time() - scalingSince_;
  // Runs from 0 to 1 and stays there: 0.125 s of 0.5 s gives 0.25, so a scale going from 1 to 0.5
  // stands at 0.875. With zero seconds the comparison fails and nothing is divided by zero.
  const float share = elapsed < scalingSeconds_ ? static_cast<float>(elapsed / scalingSeconds_) : 1;
  // A flight that does not swell may never say its size.
  const float scale =
      Lerp(scale_, arrivalScale_, share) * std::max(flight_->SizeMultiplier(), 1.0f);
  GetObject().scale = {scale, scale};
  GetObject().SetWorldCenter(FlightToScreen(flight_->MovePosition()));
}

ItemMoveViewPool::ItemMoveViewPool(const PersistentUIView& ui)
    : container_(ui.GetObject().AddChild("ItemMoveViewPool")),
      pool_("Board/BoardItemMoveView", 0, *container_) {}

ItemMoveViewPool::~ItemMoveViewPool() {
  // The container hangs under the persistent UI and may have been destroyed with it already.
  if (container_) container_->Destroy();
}

FlyingView ItemMoveViewPool::Take() {
  auto& view = pool_.GetElement<ItemMoveView>();
  return {&view, {view}};
}

int ItemMoveViewPool::ShownCount() const {
  return static_cast<int>(container_->Collect<ItemMoveView>(false).size());
}
