/*
 * Chooses the object on the screen that a collected item flies to. Event items go to their
 * widgets, automatically collected ones to a counter of the top bar, and the rest to the reward
 * inventory or, when their board is not in view, to the board's button. For flights to that
 * button, Expect puts an animated double in its place and Receive wiggles the double at each
 * landing. The real button returns when the double's animation reports its end.
 */
#include "board_screen/flights/collectible_targets.h"

#include <algorithm>
#include <span>
#include <vector>

#include "base/log.h"
#include "board/active_board.h"
#include "board_screen/board_view.h"
#include "board_screen/event_boards/board_event_widgets.h"
#include "hud/view/bottom_bar_view.h"
#include "hud/view/top_bar_view.h"
#include "options/game_global_settings.h"
#include "platform/engine/input/input.h"
#include "platform/engine/input/touch_dimmer.h"
#include "ui/closeable_ui_manager.h"

namespace {

using Categories = GameGlobalSettings::ItemCategories;

struct CountedCategories {
  std::span<const int> categories;
  CollectibleType type;
};
// Searched from the top, so the first row that holds a category decides. A category in none of the
// rows has no counter.
constexpr CountedCategories kCountedCategories[] = {
    {Categories::HARD_CURRENCY_CATEGORIES, CollectibleType::HardCurrency},
    {Categories::SOFT_CURRENCY_CATEGORIES, CollectibleType::SoftCurrency},
    {Categories::EXPERIENCE_CATEGORIES, CollectibleType::Experience},
    {Categories::ENERGY_CATEGORIES, CollectibleType::Energy},
    {Categories::INFINITE_ENERGY_CATEGORIES, CollectibleType::InfiniteEnergy},
    {Categories::TIME_BOOSTER_CATEGORIES, CollectibleType::TimeBooster},
};

bool IsDashCollectible(const BoardItemSettings& item) {
  return item.collectible && item.collectible->dashEventCollectible.value_or(false);
}

}  // namespace

// An item counts as live-ops either by its own liveOpsCollectible or by a live-ops reward inside
// an ordinary collectible. OfEventItem relies on these being the two possible cases.
bool IsLiveOpsCollectible(const BoardItemSettings& item) {
  return item.liveOpsCollectible || (item.collectible && item.collectible->reward &&
                                     item.collectible->reward->genericLiveOpsReward);
}

CollectibleType CounterTypeOf(int categoryId) {
  for (const auto& [categories, type] : kCountedCategories) {
    if (std::ranges::find(categories, categoryId) != categories.end()) return type;
  }
  return CollectibleType::None;
}

// The last initializer completes what Expect begins: Expect fades the button out, and this
// subscription fades it in again once the double has finished its animation.
CollectibleTargets::CollectibleTargets(const TopBarView& topBar, const BottomBarView& bottomBar,
                                       const BoardView& board, const BoardEventWidgets& widgets,
                                       const ICloseableUIManager& screens,
                                       const ActiveBoardChangeNotifier& activeBoard)
    : topBar_(topBar),
      bottomBar_(bottomBar),
      board_(board),
      widgets_(widgets),
      screens_(screens),
      activeBoard_(activeBoard),
      lastArrival_(bottomBar.BoardButtonAnimator().OnBoardItemAnimationFinished.Subscribe(
          [this] { bottomBar_.BoardButton().PlayShowFadeTween(); })) {}

Object* CollectibleTargets::Of(const BoardItemSettings& item, bool autoCollect, int boardId) const {
  // Event items are settled first, so autoCollect does not send them to a counter.
  if (IsDashCollectible(item) || IsLiveOpsCollectible(item)) return OfEventItem(item);
  if (autoCollect) return CounterOf(item.CategoryId());
  // Both conditions are needed. An item of board 2 collected while board 1 is active goes to the
  // button, and so does an item of board 1 while another screen covers it.
  const bool isItsBoardSeen = boardId == activeBoard_.ActiveBoard() && IsBoardSeen();
  return isItsBoardSeen ? RewardInventory() : BoardButton();
}

// Also behind a window that only dims it: another button stands there in the place of the board's.
bool CollectibleTargets::IsBoardSeen() const {
  if (screens_.CurrentOpen() == &board_) return true;
  if (!board_.IsOpen()) return false;
  // The board may be open without being the current screen. What lies at the button's centre then
  // decides: dimmers are left out, and the first object that remains must belong to the board or
  // to the bottom bar. If nothing remains, the board counts as not seen.
  std::vector<Object*> touched = board_.Service<Input>().ObjectsAt(BoardButton()->WorldCenter());
  std::erase_if(touched, [](const Object* object) { return object->Get<Dimmer>(); });
  return !touched.empty() && (touched.front()->IsBelow(board_.GetObject()) ||
                              touched.front()->IsBelow(bottomBar_.GetObject()));
}

Object* CollectibleTargets::RewardInventory() const {
  // An alternative board uses its own inventory widget if there is one, and otherwise the bottom
  // bar's.
  if (activeBoard_.IsAlt() && widgets_.rewardInventory)
    return &widgets_.rewardInventory->GetObject();
  return &bottomBar_.RewardInventoryPivot();
}

Object& CollectibleTargets::PointAt(Vec2 place) {
  // Made on first use and then moved about. Whoever still holds the object from an earlier call
  // sees it at the new place.
  if (!point_) point_ = board_.GetObject().AddChild("setback");
  point_->SetWorldCenter(place);
  return *point_;
}

void CollectibleTargets::Expect(const Ref<Object>& target) const {
  // The button is recognised by comparing pointers with its particle pivot, so any other target,
  // null included, changes nothing here.
  if (target.Get() != BoardButton()) return;
  bottomBar_.BoardButtonAnimator().ShowBoardItemAnimation();
  bottomBar_.BoardButton().PlayHideFadeTween();
}

void CollectibleTargets::Receive(const Ref<Object>& target) const {
  if (target.Get() == BoardButton()) bottomBar_.BoardButtonAnimator().PlayWiggleAnimation();
}

Object* CollectibleTargets::CounterOf(int categoryId) const {
  switch (CounterTypeOf(categoryId)) {
    case CollectibleType::HardCurrency:
      return &topBar_.HardCurrency().ParticlePivot();
    case CollectibleType::SoftCurrency:
      return &topBar_.SoftCurrency().ParticlePivot();
    case CollectibleType::Experience:
      return &topBar_.Level().ParticlePivot();
    // Energy, infinite energy and time boosters share one counter. A category without a counter
    // falls through to the board's button.
    case CollectibleType::Energy:
    case CollectibleType::InfiniteEnergy:
    case CollectibleType::TimeBooster:
      return &topBar_.Energy().ParticlePivot();
    default:
      return BoardButton();
  }
}

Object* CollectibleTargets::OfEventItem(const BoardItemSettings& item) const {
  if (IsDashCollectible(item)) return widgets_.dashOrder.Get();
  if (item.liveOpsCollectible) {
    return widgets_.liveOpsPointsBadge ? widgets_.liveOpsPointsBadge.Get() : RewardInventory();
  }
  // Of calls this for dash and live-ops items alone, and the other cases have returned above, so
  // collectible, reward and genericLiveOpsReward are all set here.
  const GenericLiveOpsRewardsSettings& reward = *item.collectible->reward->genericLiveOpsReward;
  if (reward.eventLevelUpgradeReward) return widgets_.alternativeSourceRect.Get();
  if (reward.eventProgressionReward) return widgets_.rewardTrackRect.Get();
  LogError("Could not find pivot for collectible item move.");
  // Null is a valid answer for callers: ItemMoveController ends such a flight without showing it.
  return nullptr;
}

Object* CollectibleTargets::BoardButton() const {
  return &bottomBar_.BoardButtonAnimator().ParticlePivot();
}
