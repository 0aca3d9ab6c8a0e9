/*
 * Switches one storage slot between stored, for sale and closed, and plays the change that follows
 * a purchase. ShowOnly picks which of the three objects is visible, and the SetAs methods go
 * through it. Clicks are passed on as events without a slot number.
 */
#include "items/view/inventory_entry_ui_view.h"

static constexpr char kLockedHideClip[] = "InventoryEntryLockedHide";
static constexpr char kAvailableShowClip[] = "InventoryEntryAvailableShow";

void InventoryEntryUIView::OnCreated() {
  Listen(available_->OnClick.Subscribe([this] { OnClick.Raise(); }));
  Listen(buy_->OnClick.Subscribe([this] { OnClickBuy.Raise(); }));
}

void InventoryEntryUIView::SetAsAvailable(const StoredItemLook& look) {
  ShowOnly(available_->GetObject());
  // An empty look has no sprite, so its button takes no taps and OnClick is not raised for it.
  available_->SetInteractable(!look.sprite.empty());
  icon_->SetSprite(look.sprite);
  backpack_->SetSprite(look.backpackSprite);
  partlyWanted_->SetActive(look.wanted == QuestItemColor::PartialItemQuest);
  wanted_->SetActive(look.wanted == QuestItemColor::CompleteItemQuest);
  check_->SetActive(look.wanted == QuestItemColor::CompleteItemQuest);
  maxLevel_->SetActive(look.showsMaxLevel);
}

void InventoryEntryUIView::SetAsLocked(std::string_view price) {
  ShowOnly(buy_->GetObject());
  price_->SetText(price);
}

void InventoryEntryUIView::ShowOnly(const Object& state) {
  // Compared by address, so state has to be one of these three; otherwise all of them are hidden.
  for (Object* each : {&available_->GetObject(), &buy_->GetObject(), &*unavailable_}) {
    each->SetActive(each == &state);
  }
}

// The price that shrinks away is only a picture: a second tap on it buys nothing.
Routine InventoryEntryUIView::PlayPurchase(Ref<InventoryEntryUIView> self) {
  // SetAsAvailable has hidden the buy button by now; it comes back for the length of the first
  // clip.
  self->buy_->GetObject().SetActive(true);
  self->buy_->SetInteractable(false);
  co_await self->animation_->Play(kLockedHideClip);
  self->buy_->GetObject().SetActive(false);
  co_await self->animation_->Play(kAvailableShowClip);
}

void InventoryEntryUIView::DisableAnimation() {
  // Stopped first, or the routine could go on to its next clip after this one has been put at its
  // end.
  purchase_.Stop();
  animation_->Play(kAvailableShowClip);
  animation_->SetTime(animation_->Length(kAvailableShowClip));
  animation_->Stop();
}
