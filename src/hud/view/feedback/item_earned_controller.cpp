/*
 * Puts bought things on a single card, one after the other. The model's OnShow leads to
 * HandleShow, which moves one item into waiting_; ShowNext then closes the card that stands there,
 * reports it through OnTaken and opens the next. A new item and a tap both go through Advance,
 * which lets just one ShowNext run at a time, while canClose_ decides whether a tap counts.
 */
#include "hud/view/feedback/item_earned_controller.h"

#include <utility>

#include "platform/engine/input/input.h"
#include "sound/sound_effects_model.h"

void BoughtThingView::ShowItem(std::string_view sprite) {
  Show(*itemContainer_, itemIcon_, sprite);
}
void BoughtThingView::ShowIAP(std::string_view sprite) {
  Show(*iapContainer_, iapItemIcon_, sprite);
}
void BoughtThingView::ShowBundle(std::string_view sprite) {
  Show(*bundleCard_, bundleIcon_, sprite);
}
void BoughtThingView::ShowPortraitBundle(std::string_view sprite) {
  Show(*portraitBundleCard_, portraitBundleIcon_, sprite);
}

void BoughtThingView::Show(const Object& place, const Ref<Image>& picture,
                           std::string_view sprite) {
  picture->SetSprite(sprite);
  for (const Ref<Object>& each :
       {itemContainer_, iapContainer_, bundleCard_, portraitBundleCard_}) {
    // Compares addresses, so `place` must be one of the four parts. The other three are switched
    // off, which clears away what an earlier item left on the reused card.
    each->SetActive(each.Get() == &place);
  }
  GetObject().SetActive(true);
}

void EarnedItemView::Setup(const EarnableItem& item) {
  switch (item.type) {
    case EarnableItemType::Currency:
    case EarnableItemType::Energy:
    case EarnableItemType::Event:
      return thing_->ShowIAP(item.sprite);
    case EarnableItemType::InventoryItem:
    case EarnableItemType::BoardItem:
      return thing_->ShowItem(item.sprite);
    case EarnableItemType::Bundle:
      return thing_->ShowBundle(item.sprite);
    case EarnableItemType::PortraitBundle:
      return thing_->ShowPortraitBundle(item.sprite);
  }
}

Ending EarnedItemView::Open() {
  GetObject().SetActive(true);
  return animation_->Play("Show");
}

ItemEarnedController::ItemEarnedController(IItemEarnedModel& model,
                                           const ILazy<Ref<EarnedItemView>>& view,
                                           ISoundEffectsModel& sounds, ICoroutineRunner& runner)
    : model_(model), view_(view), sounds_(sounds), animation_(runner) {
  subscriptions_ += model.OnShow.Subscribe([this] { HandleShow(); });
}

void ItemEarnedController::HandleShow() {
  std::optional<EarnableItem> item = model_.TryGetNextItem();
  if (!item) return;
  waiting_.push_back(*std::move(item));
  Advance();
}

void ItemEarnedController::HandleClick() {
  if (!canClose_) return;
  if (waiting_.empty()) model_.HandleAnimationEnd();
  Advance();
}

void ItemEarnedController::Advance() {
  // Items that come while a card is still opening stay in waiting_; the next tap, or the next new
  // item, brings the first of them.
  if (!animation_.IsRunning()) animation_.Start(ShowNext(*this));
}

// What is asked for while the last card closes comes right after it.
Routine ItemEarnedController::ShowNext(ItemEarnedController& self) {
  // Has to be read before Value(), which creates the view. The tap is subscribed once, however
  // many cards follow.
  const bool isFirst = !self.view_.IsValueCreated();
  const Ref<EarnedItemView> view = self.view_.Value();
  if (isFirst) {
    self.subscriptions_ += view->OnClick().Subscribe([&self] { self.HandleClick(); });
  }
  if (std::exchange(self.isShown_, false)) {
    // With nothing waiting, a tap during the close still reaches HandleAnimationEnd, though
    // Advance leaves the running routine alone.
    self.canClose_ = self.waiting_.empty();
    self.model_.OnTaken.Raise(self.shown_, view->PlaceOfThing());
    co_await view->Close();
    view->GetObject().SetActive(false);
  } else {
    view->Service<Input>().MarkNew();  // the others only take its place
  }
  self.canClose_ = false;
  if (self.waiting_.empty()) co_return view->Service<Input>().MarkNew();

  self.shown_ = std::move(self.waiting_.front());
  self.waiting_.pop_front();
  view->Setup(self.shown_);
  self.sounds_.PlayItemPurchase();
  self.isShown_ = true;
  co_await view->Open();
  self.canClose_ = true;
}
