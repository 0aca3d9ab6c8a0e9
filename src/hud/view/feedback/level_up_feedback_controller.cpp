/*
 * Turns level changes into celebrations over the whole screen. Initialize queues each level with
 * its rewards; AskForTurn registers the trigger, and the turn that comes of it starts Celebrate,
 * which waits for flying stars and drags and then empties levelUps_ through CelebrateLevel. There
 * Unfold plays the entrance beside the wait for a tap, and the tap sends the rewards flying from
 * their tiles.
 */
#include "hud/view/feedback/level_up_feedback_controller.h"

#include <algorithm>
#include <utility>

#include "board/board.h"
#include "board/discovery/item_progression_model.h"
#include "board/flights/flight_space.h"
#include "board/input/item_drag_model.h"
#include "camera/camera_manager.h"
#include "catalog/board_item_database.h"
#include "economy/collect_announcer.h"
#include "economy/level/level.h"
#include "economy/rewards/reward_sprites.h"
#include "economy/view/reward_rows/reward_utils.h"
#include "hud/collectible_arrivals.h"
#include "hud/view/feedback/fullscreen_feedback_view.h"
#include "options/game_global_settings.h"
#include "platform/engine/scene/stage.h"
#include "sound/sound_effects_model.h"
#include "ui/hud_button_model.h"
#include "ui/priority_trigger_manager.h"

static bool IsExperience(int category) {
  return std::ranges::count(GameGlobalSettings::ItemCategories::EXPERIENCE_CATEGORIES, category) >
         0;
}

LevelUpFeedbackController::LevelUpFeedbackController(
    const ILevelModel& model, const ILazy<Ref<LevelUpFeedbackView>>& view,
    IPriorityTriggerManager& queue, ICameraManager& cameras, CollectAnnouncer& announcer,
    ISoundEffectsModel& sounds, OpenBoardModel& boardButton, const IBoardModel& board,
    const ItemDragModel& drags, ItemProgressionModel& itemPage, const BoardItemDatabase& pictures,
    const RewardSprites& rewardPictures, const RewardUtils& rewardRows,
    const CollectibleArrivals& arrivals, ICoroutineRunner& runner)
    : model_(model),
      view_(view),
      queue_(queue),
      cameras_(cameras),
      announcer_(announcer),
      sounds_(sounds),
      boardButton_(boardButton),
      board_(board),
      drags_(drags),
      itemPage_(itemPage),
      pictures_(pictures),
      rewardPictures_(rewardPictures),
      rewardRows_(rewardRows),
      arrivals_(arrivals),
      request_(runner),
      celebration_(runner) {}

void LevelUpFeedbackController::Initialize() {
  subscriptions_ += model_.OnLevelChange.Subscribe(
      [this](int level, const std::vector<GenericRewardSettings>& rewards) {
        levelUps_.push_back({level, rewardRows_.Existing(rewards)});
        // Two levels in one frame share one request: the second only joins levelUps_.
        if (!request_.IsRunning()) request_.Start(AskForTurn(*this));
      });
  // The bool adds 1 or 0, so flights of other categories leave the counter alone. Start and finish
  // have to be counted by the same test, or it would never come back to 0.
  subscriptions_ += arrivals_.OnMovementStarted.Subscribe(
      [this](int category) { starsInTheAir_ += IsExperience(category); });
  subscriptions_ += arrivals_.OnMovementFinished.Subscribe(
      [this](int category) { starsInTheAir_ -= IsExperience(category); });
  subscriptions_ += trigger_.OnTriggered.Subscribe(
      [this](PriorityTurn turn) { celebration_.Start(Celebrate(*this, std::move(turn))); });
}

// A frame later: whoever has caused the level asks for his own turn first.
Routine LevelUpFeedbackController::AskForTurn(LevelUpFeedbackController& self) {
  co_await NextFrame();
  // Nothing may be left by now, if a celebration that was still running has taken the new level
  // too.
  if (!self.levelUps_.empty()) self.queue_.RegisterTrigger(self.trigger_);
}

Routine LevelUpFeedbackController::Celebrate(LevelUpFeedbackController& self, PriorityTurn turn) {
  // Raised before the wait and outside the loop, so one pair of started and ended encloses all the
  // levels of this turn.
  self.model_.RaiseFeedbackStarted();
  co_await WaitForFreeSky(self);
  while (!self.levelUps_.empty()) {
    LevelUpInstance next = std::move(self.levelUps_.front());
    self.levelUps_.pop_front();
    co_await CelebrateLevel(self, std::move(next));
  }
  // Gives up the turn before the end is told, so the listeners do not run within it.
  turn = {};
  self.model_.RaiseFeedbackEnded();
}

// The stars that have earned the level fly above its screen, and so does what he holds by now.
Routine LevelUpFeedbackController::WaitForFreeSky(LevelUpFeedbackController& self) {
  constexpr double kLongestFlightSeconds = 2;
  const FrameClock& clock = self.view_.Value()->GetStage().Clock();
  // The limit holds for the stars alone: with one still counted after 2 seconds the celebration
  // goes on, while a drag is waited for however long it lasts.
  const double end = clock.Time() + kLongestFlightSeconds;
  while (self.starsInTheAir_ > 0 && clock.Time() < end) co_await NextFrame();
  while (self.drags_.IsDraggingItem()) co_await NextFrame();
}

Routine LevelUpFeedbackController::CelebrateLevel(LevelUpFeedbackController& self,
                                                  LevelUpInstance levelUp) {
  // Kept until the routine ends, so it covers the hide animation too.
  const CameraDragLock stillCamera(self.cameras_);
  const Ref<LevelUpFeedbackView> view = self.view_.Value();
  if (!self.board_.IsOpen()) self.boardButton_.SetInteractable(false);
  view->SetActive(true);
  view->SetLevel(levelUp.level);
  const auto tiles = view->ShowRewardTiles(static_cast<int>(levelUp.rewards.size()));

  bool isTapped = false;
  // Declared after isTapped and so destroyed before it: no callback can write to a flag that is
  // gone.
  Subscriptions taps;
  taps += view->OnClick().Subscribe([&isTapped] { isTapped = true; });
  for (size_t i = 0; i < tiles.size(); ++i) taps += self.ShowReward(*tiles[i], levelUp.rewards[i]);
  self.sounds_.PlayLevelUp();
  // Runs beside this routine, so a tap can end the wait below before the button has appeared.
  const RunHandle unfolding = view->StartCoroutine(Unfold(view, tiles));
  co_await Until([&] { return isTapped || !view; });

  // Otherwise Unfold would go on showing tiles and the button during the hide animation.
  unfolding.Stop();
  self.boardButton_.SetInteractable(true);
  for (size_t i = 0; i < tiles.size(); ++i) {
    // The centre is read before the hide animation plays. It goes from the screen through the
    // flight space to the ground, where Collect takes its origin.
    const Vec3 origin = FlightToGround(ScreenToFlight(tiles[i]->GetObject().WorldCenter()));
    self.announcer_.Collect(origin, levelUp.rewards[i], RewardType::Level);
  }
  co_await view->PlayHideAnimation();
  view->SetActive(false);
}

Routine LevelUpFeedbackController::Unfold(Ref<LevelUpFeedbackView> view,
                                          std::vector<Ref<FullscreenFeedbackRewardView>> tiles) {
  view->PlayStartAnimations();
  co_await Seconds(1);
  for (const Ref<FullscreenFeedbackRewardView>& tile : tiles) {
    const Ending shown = tile->PlayShowAnimation();
    // With three tiles this waits ShowWait twice and then for the whole third clip, so the button
    // follows the last tile. Without tiles it comes right after the first second.
    if (tile == tiles.back()) {
      co_await shown;
    } else {
      co_await Seconds(tile->ShowWait());
    }
  }
  view->PlayButtonShowAnimation();
}

Subscription LevelUpFeedbackController::ShowReward(FullscreenFeedbackRewardView& tile,
                                                   const GenericRewardSettings& reward) {
  const int itemId = reward.GetRewardId();
  const bool hasInfo = reward.itemReward && itemPage_.HasPage(itemId);
  // An id of 0 has no item picture, so the sprite is chosen from the reward itself.
  tile.Setup(itemId == 0 ? rewardPictures_.GetRewardSprite(reward) : pictures_.GetLargeById(itemId),
             reward.GetRewardQuantityOrDefault(), hasInfo);
  return tile.OnInfoClick().Subscribe([this, itemId] { itemPage_.Open(itemId); });
}
