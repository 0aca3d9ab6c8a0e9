/*
 * Shows the rewards of one Enable call as tiles and lets them fly after a tap. Enable appends a
 * setup to rewardsQueue_, and a single EarnRewardsAnimation empties it in order, awaiting Show and
 * then Earn. The view is reused, so its tiles are filled by index and then switched on or off by
 * count. OnRewardsEarned follows each setup, even one that has no rewards left.
 */
#include "hud/view/feedback/multiple_earned_item.h"

#include <utility>

#include "board/flights/flight_space.h"
#include "economy/collect_announcer.h"
#include "economy/rewards/reward_sprites.h"
#include "economy/view/reward_rows/reward_utils.h"
#include "options/game_global_settings.h"
#include "platform/engine/input/input.h"
#include "platform/engine/scene/templates.h"
#include "platform/engine/text/text.h"
#include "toolkit/view/localization.h"
#include "ui/view/fullscreen_raycast_blocker.h"
#include "ui/view/persistent_ui_view.h"

void MultipleEarnedItemView::SetItemIcon(std::string_view sprite, int index, int amount) {
  // Adds tiles until the index exists: index 2 in an empty container creates three. They stay
  // there for later calls.
  while (index >= std::ssize(tiles_->Children())) {
    Service<Templates>().Create("Hud/EarnedTile", *tiles_);
  }
  Object& tile = *tiles_->Children()[index];
  tile.InChildren<Image>()->SetSprite(sprite);
  const std::string& language = Service<LocalizationProvider>().CurrentLanguage();
  // Set in either case, so a reused tile loses its old number: 3 before and 1 now leaves no text.
  tile.InChildren<Text>()->SetText(
      amount > 1 ? GenericRewardSettings::ToFormattedString(amount, language) : "");
}

void MultipleEarnedItemView::SetItemActiveByRewardCount(int count) {
  int index = 0;
  // Goes through all the tiles, not just the first ones: with five from an earlier call and a
  // count of 3, indexes 3 and 4 are switched off.
  for (const auto& tile : tiles_->Children()) tile->SetActive(index++ < count);
}

Routine MultipleEarnedItemView::OpenRoutine(Ref<MultipleEarnedItemView> self) {
  self->GetObject().SetActive(true);
  self->Service<Input>().MarkNew();
  co_await self->animation_->Play("Show");
  self->overlay_->GetObject().SetActive(true);
}

Routine MultipleEarnedItemView::CloseRoutine(Ref<MultipleEarnedItemView> self) {
  // Comes first, so that no further tap is taken during the hide animation.
  self->overlay_->GetObject().SetActive(false);
  co_await self->animation_->Play("Hide");
  self->ForceClose();
}

// Brings about the end state of CloseRoutine at once, without the animation.
void MultipleEarnedItemView::ForceClose() {
  overlay_->GetObject().SetActive(false);
  GetObject().SetActive(false);
  Service<Input>().MarkNew();
}

MultipleEarnedItemController::MultipleEarnedItemController(
    const ILazy<Ref<MultipleEarnedItemView>>& view, CollectAnnouncer& announcer,
    const RewardSprites& pictures, const RewardUtils& rewardRows, const PersistentUIView& ui,
    FullscreenRaycastBlocker& blocker, ICoroutineRunner& runner)
    : view_(view),
      announcer_(announcer),
      pictures_(pictures),
      rewardRows_(rewardRows),
      center_(ui.CenterScreenPoint()),
      blocker_(blocker),
      animation_(runner) {}

void MultipleEarnedItemController::Enable(std::vector<GenericRewardSettings> rewards,
                                          RewardType type, std::optional<Vec2> origin) {
  // The middle of the screen is read at the call, not when the tiles are shown. An empty list is
  // queued as well, because its call must raise OnRewardsEarned too.
  rewardsQueue_.push_back(
      {rewardRows_.Existing(std::move(rewards)), type, origin.value_or(center_->WorldCenter())});
  if (!animation_.IsRunning()) animation_.Start(EarnRewardsAnimation(*this));
}

Routine MultipleEarnedItemController::EarnRewardsAnimation(MultipleEarnedItemController& self) {
  while (!self.rewardsQueue_.empty()) {
    // Moved into this routine, so that Show and Earn can refer to it across their waits after the
    // queue has dropped it.
    const RewardAnimationSetup setup = std::move(self.rewardsQueue_.front());
    self.rewardsQueue_.pop_front();
    if (setup.rewards.empty()) {
      // An empty setup shows nothing, and its event comes a frame later at the earliest.
      co_await NextFrame();
    } else {
      co_await Show(self, setup);
      co_await Earn(self, setup);
    }
    self.OnRewardsEarned.Raise();
  }
}

Routine MultipleEarnedItemController::Show(MultipleEarnedItemController& self,
                                           const RewardAnimationSetup& setup) {
  const Ref<MultipleEarnedItemView> view = self.view_.Value();
  int count = 0;
  for (const GenericRewardSettings& reward : setup.rewards) {
    view->SetItemIcon(self.pictures_.GetRewardSprite(reward), count++,
                      reward.GetRewardQuantityOrDefault());
  }
  view->SetItemActiveByRewardCount(count);

  bool isTapped = false;
  // Ends with this routine, as the flag that it writes to does.
  const Subscription tap = view->OnOverlayClicked().Subscribe([&isTapped] { isTapped = true; });
  co_await MultipleEarnedItemView::OpenRoutine(view);
  co_await Until([&isTapped] { return isTapped; });
  co_await MultipleEarnedItemView::CloseRoutine(view);
}

Routine MultipleEarnedItemController::Earn(MultipleEarnedItemController& self,
                                           const RewardAnimationSetup& setup) {
  // Held to the end of the routine, so it spans the delay after the flights have been announced.
  const UIHold hold = self.blocker_.Enable(true, "rewards are flying");
  for (const GenericRewardSettings& reward : setup.rewards) {
    self.announcer_.Collect(FlightToGround(ScreenToFlight(setup.origin)), reward, setup.type);
  }
  co_await Seconds(GameGlobalSettings::MultipleEarnedItem::ANIMATION_DELAY);
}
