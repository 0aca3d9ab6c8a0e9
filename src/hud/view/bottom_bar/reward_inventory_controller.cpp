/*
 * Shows the next waiting reward in the reward box, with its picture and the number that wait.
 * SyncView reads all of it from the model, so the events need only say that something has changed.
 * An added item is stored until a flight ends that was not bound for the top bar, while a removal
 * redraws at once. Enable makes the first drawing and subscribes; ChangeRewardInventory moves the
 * work to another view and enables it again.
 */
#include "hud/view/bottom_bar/reward_inventory_controller.h"

#include <algorithm>

#include "board/reward_box/reward_inventory_model.h"
#include "catalog/board_item_database.h"
#include "catalog/card_pack_database.h"
#include "hud/collectible_arrivals.h"
#include "hud/view/bottom_bar_view.h"
#include "options/game_global_settings.h"

namespace {

// Items of these categories fly to a counter, so their landing must not release a refresh of the
// box.
bool FliesToTopBar(int category) {
  using Categories = GameGlobalSettings::ItemCategories;
  return std::ranges::count(Categories::SOFT_CURRENCY_CATEGORIES, category) ||
         std::ranges::count(Categories::HARD_CURRENCY_CATEGORIES, category) ||
         std::ranges::count(Categories::ENERGY_CATEGORIES, category) ||
         std::ranges::count(Categories::EXPERIENCE_CATEGORIES, category);
}

}  // namespace

RewardInventoryController::RewardInventoryController(RewardInventoryModel& model,
                                                     BottomBarView& bar,
                                                     const CollectibleArrivals& arrivals,
                                                     const BoardItemDatabase& pictures,
                                                     const CardPackDatabase& packs)
    : model_(model),
      arrivals_(arrivals),
      pictures_(pictures),
      packs_(packs),
      shelf_(bar.RewardInventoryPivot()),
      mainView_(bar.RewardInventory()),
      view_(mainView_) {
  shelf_->SetActive(true);  // the map before may have ended on an event's board
  // Anchored on the shelf and not on the view, which SyncView switches off when nothing waits.
  model.SetTransform(AnchorAt(*shelf_));
}

void RewardInventoryController::Enable() {
  SyncView();
  const auto refresh = [this](const auto&...) { SyncView(); };
  // Dropped first, so that a second Enable does not double the callbacks, and the click is taken
  // from the view that is current now.
  subscriptions_.Drop();
  subscriptions_ += arrivals_.OnMovementFinished.Subscribe(
      [this](int category) { HandleMovementFinished(category); });
  subscriptions_ += model_.OnItemAdded.Subscribe([this](int id, bool isInstant) {
    // An instant item is stored as well, since ImmediateUpdate works on what is stored.
    pendingRefreshes_.Store(id);
    if (isInstant) ImmediateUpdate();
  });
  subscriptions_ += model_.OnItemRemoved.Subscribe(refresh);
  subscriptions_ += model_.OnItemDeleted.Subscribe(refresh);
  // The click does not redraw anything itself; that is left to the removal events above.
  subscriptions_ += view_->OnClick.Subscribe([this] { model_.Remove(); });
}

void RewardInventoryController::ChangeRewardInventory(Ref<RewardInventoryView> eventView) {
  // Switched off before view_ changes, because SyncView touches only the current view and would
  // leave the old one showing.
  if (view_) view_->GetObject().SetActive(false);
  view_ = eventView ? eventView : mainView_;
  shelf_->SetActive(!eventView);
  model_.SetTransform(AnchorAt(eventView ? eventView->GetObject() : *shelf_));
  Enable();
}

void RewardInventoryController::HandleMovementFinished(int category) {
  if (!FliesToTopBar(category)) pendingRefreshes_.Update();
}

void RewardInventoryController::SyncView() {
  const std::optional<WaitingReward> next = model_.TryPeek();
  view_->GetObject().SetActive(next.has_value());
  if (!next) return;
  // The id alone does not tell which database it belongs to; the source does.
  const bool isPack = next->source == RewardSource::CardPacks;
  view_->SetIcon(isPack ? packs_.GetPackSpriteById(next->id) : pictures_.GetById(next->id));
  view_->PlayRewardAvailableAnimation();
  view_->SetNotification(model_.Count());
}
