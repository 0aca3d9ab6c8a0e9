/*
 * Fills a list of possible drops: each row is made from a template under the rows container, shows
 * either its open or its closed part, and reports a tap with whatever itemId holds by then.
 */
#include "board_screen/item_page/drop_content_ui_view.h"

#include "platform/engine/scene/templates.h"

void DropContentEntryView::OnCreated() {
  Listen(openState_->OnClick.Subscribe([this] { OnInfoClick.Raise(itemId); }));
}

void DropContentEntryView::Show(bool isDiscovered, std::string_view sprite, bool isLocked) {
  openState_->GetObject().SetActive(isDiscovered);
  closeState_->SetActive(!isDiscovered);
  itemImage_->SetSprite(sprite);
  cobweb_->SetActive(isLocked);
}

DropContentEntryView& DropContentUIView::AddEntry() {
  return Service<Templates>().Create<DropContentEntryView>("Board/DropContentEntryView",
                                                           *rowsContainer_);
}
