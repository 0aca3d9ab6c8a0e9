/*
 * Builds the tray of slots on demand and turns item clicks into events that carry the slot number.
 * entries_ only grows, and an entry's position in it is its slot. OnClosed ends the slots'
 * animations before the base class finishes closing.
 */
#include "items/view/storage_inventory_ui_view.h"

#include "base/scope.h"
#include "platform/engine/scene/templates.h"

void StorageInventoryUIView::OnCreated() {
  AnimatedCloseableUI::OnCreated();
  Listen(sort_->OnClick.Subscribe([this] { OnSortClick.Raise(); }));
}

InventoryEntryUIView& StorageInventoryUIView::Entry(int slot) {
  // Fills the gap up to the slot asked for: with 3 entries, Entry(5) makes 3, 4 and 5. The slot
  // must not be negative.
  for (int next = static_cast<int>(entries_.size()); next <= slot; ++next) {
    auto& entry = Service<Templates>().Create<InventoryEntryUIView>("Items/InventoryEntryUIView",
                                                                    scroll_->Content());
    entry.GetObject().name = "slot" + std::to_string(next);
    // A slot made late takes over the setting that the earlier ones were given.
    entry.SetBuyButtonInteractable(isInteractable_);
    Listen(entry.OnClick.Subscribe([this, next] { OnEntryClick.Raise(next); }));
    // The slot is left out, because the purchase that follows takes none: the storage model knows
    // which one is on sale.
    Listen(entry.OnClickBuy.Subscribe([this] { OnBuyClick.Raise(); }));
    entries_.push_back(entry);
  }
  return *entries_[slot];
}

void StorageInventoryUIView::SetMaxUpgradesActive(bool isActive) {
  maxUpgrades_->SetActive(isActive);
  sort_->GetObject().SetActive(!isActive);
}

void StorageInventoryUIView::SetInteractable(bool isInteractable) {
  isInteractable_ = isInteractable;
  for (const auto& entry : entries_) entry->SetBuyButtonInteractable(isInteractable);
}

void StorageInventoryUIView::OnClosed() {
  for (const auto& entry : entries_) {
    // A Ref in the list may be empty by the time the popup closes.
    if (entry) entry->DisableAnimation();
  }
  AnimatedCloseableUI::OnClosed();
}
