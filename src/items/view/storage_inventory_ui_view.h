#pragma once

#include <string>
#include <vector>

#include "items/view/inventory_entry_ui_view.h"
#include "platform/engine/input/scroll_area.h"
#include "ui/interactable.h"
#include "ui/view/popup_ui.h"
#include "ui/view/widgets/colored_button_ui.h"

// The back room: a tray of slots, and a button that sorts them.
class StorageInventoryUIView : public AnimatedCloseableUI, public IInteractable {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;
  std::string UIId() const override { return "storageInventory"; }

  InventoryEntryUIView& Entry(int slot);  // made when it is first asked for
  void SetMaxUpgradesActive(bool isActive);
  void ResetScroll() { scroll_->SetPosition({}); }
  void Show(int slot) { scroll_->Show(Entry(slot).GetObject()); }

  // Whether slots can be bought.
  bool IsInteractable() const override { return isInteractable_; }
  void SetInteractable(bool isInteractable) override;

  Event<int> OnEntryClick;  // the slot
  Event<> OnBuyClick;
  Event<> OnSortClick;

  void OnCreated() override;
  void OnClosed() override;

 private:
  Part<ScrollArea> scroll_{*this, "scroll"};
  Part<ColoredButtonUI> sort_{*this, "sort"};
  Part<Object> maxUpgrades_{*this, "maxUpgrades"};
  std::vector<Ref<InventoryEntryUIView>> entries_;
  bool isInteractable_ = true;
};
