/*
 * Draws one cell of the item page from its entry. The state decides what is seen and whether it
 * can be tapped: Discovered alone can, as the highlighted item is the one whose page is open.
 */
#include "board_screen/item_page/item_progression_entry_view.h"

#include <fmt/format.h>

static constexpr Vec2 kTrayCellSize = {156, 156};
static constexpr Vec2 kDropCellSize = {120, 120};

void ItemProgressionEntryView::OnCreated() {
  Listen(button_->OnClick.Subscribe([this] { OnInfoButtonClick.Raise(itemId_); }));
}

void ItemProgressionEntryView::Show(const ItemProgressionEntry& entry, bool isOnTray,
                                    bool hasArrow) {
  using enum ItemProgressionEntry::State;
  const bool isKnown = entry.state != Locked;
  // The click handler reads this when it fires, so a cell that is reused reports its new item.
  itemId_ = entry.itemId;
  GetObject().name = fmt::format("item-{}", entry.itemId);
  GetObject().size = isOnTray ? kTrayCellSize : kDropCellSize;

  ground_->SetSkin(isKnown ? "cell-light" : isOnTray ? "tray-unknown" : "cell-unknown");
  unknown_->SetActive(!isKnown);
  unknown_->Get<Text>()->SetStyle(isOnTray ? "unknown-tray" : "unknown");
  icon_->SetSprite(entry.sprite);
  level_->SetText(entry.level);
  highlight_->SetActive(entry.state == Highlight);
  arrow_->SetActive(hasArrow);
  button_->SetInteractable(entry.state == Discovered);
}
