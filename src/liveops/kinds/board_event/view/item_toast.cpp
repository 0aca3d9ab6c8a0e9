/*
 * Shows a short toast at an order when it has paid an item, and hides it again after a fixed time.
 */
#include "liveops/kinds/board_event/view/item_toast.h"

#include "catalog/board_item_database.h"
#include "liveops/kinds/new_board/event_board_relays.h"

static constexpr double kToastSeconds = 1.25;

void LiveOpsBoardEventItemToastUIView::Show(std::string_view sprite, int amount) {
  toastIcon_->SetSprite(sprite);
  amountText_->SetText(std::to_string(amount));
  GetObject().SetActive(true);
  animation_->Play("Show");
}

void LiveOpsBoardEventItemToastUIController::Initialize() {
  rewards_ = orders_.OnItemRewarded.Subscribe([this](int itemId, int amount, Vec2 order) {
    LiveOpsBoardEventItemToastUIView& view = *view_.Value();
    // Show comes first, so the object is active and filled when it is moved to the order.
    view.Show(pictures_.GetById(itemId), amount);
    view.GetObject().SetWorldCenter(order);
    show_.Start(HideLater(view));
  });
}

Routine LiveOpsBoardEventItemToastUIController::HideLater(
    Ref<LiveOpsBoardEventItemToastUIView> view) {
  co_await Seconds(kToastSeconds);
  // The view may have gone during the wait, hence the test.
  if (view) view->Hide();
}
