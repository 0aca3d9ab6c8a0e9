/*
 * Runs the screen on which the player opens boxes one after another. The model's signals open,
 * refresh and close it; a tap on the front box goes through Buy to the model or to a store
 * purchase. Earned rewards come back through ShowEarned, which empties the front box, and MoveUp
 * then brings the next one. The view is made at the first opening, so whatever may run earlier
 * checks view_ first.
 */
#include "events/findings/view/findings_event_ui_controller.h"

#include <algorithm>

#include "board/discovery/item_progression_model.h"
#include "events/findings/view/findings_event_views.h"
#include "hud/view/feedback/multiple_earned_item.h"
#include "sound/sound_effects_model.h"
#include "toolkit/time_formatter.h"
#include "toolkit/view/localization.h"
#include "ui/view/fullscreen_raycast_blocker.h"
#include "values/currency_info.h"

void FindingsEventUIController::Initialize() {
  subscriptions_ += model_.OnDisplayScreen.Subscribe([this](float delay) {
    // A request that comes while an opening is still waiting is dropped, so it does not restart
    // the delay.
    if (!opening_.IsRunning()) opening_.Start(OpenLater(*this, delay));
  });
  subscriptions_ += model_.OnDisplayEarnedItem.Subscribe(
      [this](const FoundBox& box) { ShowEarned(box.rewards); });
  subscriptions_ += model_.OnEventInstanceUpdated.Subscribe([this] { Close(); });
  subscriptions_ += model_.OnEventTimeStepUpdated.Subscribe([this] {
    // CanClose() is false from the payment until the next box has moved in; a sync in between
    // would fill the emptied box too early.
    if (IsViewActive() && view_->CanClose()) SyncView();  // the store may have opened
  });
}

Routine FindingsEventUIController::OpenLater(FindingsEventUIController& self, float delay) {
  if (delay > 0) co_await Seconds(delay);
  // The event may have ended during the delay.
  if (!self.model_.IsEventInProgress()) co_return;
  self.SetupView();
  self.SyncView();
  self.view_->Open();
}

bool FindingsEventUIController::IsViewActive() const {
  return view_ && view_->IsOpen() && model_.IsInstanceActive();
}

void FindingsEventUIController::SetupView() {
  // Called at each opening; without this return the boxes and their subscriptions would be added
  // again.
  if (view_) return;
  view_ = lazyView_.Value();
  subscriptions_ += view_->OnClose.Subscribe([this] { HandleClose(); });
  for (FindingsEventPackUIView* pack : view_->Packs()) {
    Box& box = boxes_.emplace_back();
    box.view = pack;
    for (ItemProductUIView* item : pack->Items()) {
      box.items.push_back(std::make_unique<ItemProductController>(*item, pictures_, boards_));
      subscriptions_ += box.items.back()->OnInfoClick.Subscribe([this](int itemId) {
        if (itemPage_.HasPage(itemId)) itemPage_.Open(itemId);
      });
    }
  }
  subscriptions_ += view_->Packs().front()->PurchaseButton()->OnClick.Subscribe([this] { Buy(); });
}

void FindingsEventUIController::SyncView() {
  view_->timerText->SetText(times_.Format(model_.TimeLeft()));
  bool hasLast = false;
  // Only the answer for the last place survives the loop. With three boxes, miniPack shows when
  // place 2 is filled and the model has a pack for place 3.
  for (size_t i = 0; i < boxes_.size(); ++i) hasLast = SyncBox(boxes_[i], static_cast<int>(i));
  view_->miniPack->SetActive(hasLast && model_.GetPack(static_cast<int>(boxes_.size())));
  view_->noPacksDescription->SetActive(!model_.GetPack());
}

bool FindingsEventUIController::SyncBox(const Box& box, int place) {
  const FindingsEventPackSettings* pack = model_.GetPack(place);
  box.view->GetObject().SetActive(pack != nullptr);
  if (!pack) return false;
  const auto& rewards = model_.GetReward(place)->rewards;
  if (place == 0) {
    shownPack_ = *pack;
    shownRewards_ = rewards;
  }
  for (size_t i = 0; i < box.items.size(); ++i) {
    if (i < rewards.size()) {
      box.items[i]->SetupReward(rewards[i]);
    } else {
      box.items[i]->Disable();
    }
  }
  // At least 1, because a count of 0 means an emptied box and would hide the button as well.
  box.view->SetItemCount(std::max(1, static_cast<int>(rewards.size())));
  box.view->SetArrowActive(model_.GetPack(place + 1));
  SyncPrice(*box.view, *pack, place == 0 && model_.CanOpenCurrentBox());
  return true;
}

void FindingsEventUIController::SyncPrice(FindingsEventPackUIView& view,
                                          const FindingsEventPackSettings& pack,
                                          bool canOpen) const {
  const auto& texts = view.Service<LocalizationProvider>();
  switch (FindingsEventModel::GetPurchaseType(&pack)) {
    case FindingsEventPurchaseType::HC:
      return view.SetPrice(CurrencyInfo{pack.priceInGems, CurrencyType::Hard}.ToEmojiString(
                               texts.CurrentLanguage(), 1.25f),
                           ButtonColors::Green, canOpen);
    case FindingsEventPurchaseType::IAP: {
      const IBundlePurchaseModel* purchase = model_.GetPurchaseModel(pack.premiumRewardProductId);
      const IAPProductModel* product = purchase ? purchase->Product() : nullptr;
      // Without a product there is no price to show, and the button stays disabled even if the box
      // could be opened.
      return view.SetPrice(product ? product->PriceText() : "N/A", ButtonColors::Green,
                           canOpen && product);
    }
    default:
      view.SetPrice(texts.GetTranslation("Generic/generic_free"), ButtonColors::Blue, canOpen);
  }
}

// Where new settings have changed the box, he sees it first.
void FindingsEventUIController::Buy() {
  const FindingsEventPackSettings* pack = model_.GetPack();
  // CanOpenCurrentBox() is asked before pack is dereferenced, for GetPack() may return null. If
  // the box was shown at 50 gems and now costs 80, this tap only refreshes the screen and the next
  // one pays.
  if (!model_.CanOpenCurrentBox() || *pack != shownPack_ ||
      model_.GetReward()->rewards != shownRewards_) {
    return SyncView();
  }
  if (FindingsEventModel::GetPurchaseType(pack) != FindingsEventPurchaseType::IAP) {
    return (void)model_.OpenCurrentBox();
  }
  if (auto* purchase = model_.GetPurchaseModel(pack->premiumRewardProductId)) {
    purchase->InitiatePurchase();
  }
}

void FindingsEventUIController::ShowEarned(const std::vector<GenericRewardSettings>& rewards) {
  if (IsViewActive()) {
    view_->SetCanClose(false);  // until the next box is there
    view_->Packs().front()->SetItemCount(0);
    // Subscribed before Enable, so that no end of the flight is missed, and dropped at the first
    // one, so that later rewards do not move the boxes.
    earned_ = earnedItems_.OnRewardsEarned.Subscribe([this] {
      earned_ = {};
      if (IsViewActive()) moving_.Start(MoveUp(*this));
    });
  }
  earnedItems_.Enable(rewards, RewardType::Event);
}

Routine FindingsEventUIController::MoveUp(FindingsEventUIController& self) {
  using Times = GameGlobalSettings::FindingsEvent;
  const UIHold hold = self.blocker_.Enable(true, "the next box comes");
  self.view_->boxes->Play("Disappear");
  co_await Seconds(Times::PACK_DISAPPEAR_INTERVAL);
  // Between the two clips, so the contents change while the boxes are gone. This also gives the
  // front box back the items and the button that ShowEarned hid.
  self.SyncView();
  self.sounds_.PlayPopup();
  self.view_->boxes->Play("MoveIn");
  co_await Seconds(Times::PACK_APPEAR_INTERVAL);
  self.view_->SetCanClose(true);
}

void FindingsEventUIController::HandleClose() {
  if (model_.IsEventCompleted()) model_.End();
}

void FindingsEventUIController::Close() {
  // Stopped before the view is checked, since an opening may be waiting while there is no view
  // yet.
  opening_.Stop();
  if (!view_ || !view_->IsOpen()) return;
  earned_ = {};
  moving_.Stop();
  // A MoveUp that was stopped halfway never reaches its own SetCanClose(true).
  view_->SetCanClose(true);
  view_->Close();
  view_->boxes->Play("MoveIn");  // hidden, they are at their places at once
}
