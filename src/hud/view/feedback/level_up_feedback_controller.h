/*
 * Declares the controller that holds new levels until their turn comes and then celebrates them.
 * The event handlers fill levelUps_ and starsInTheAir_, and the static routines, which reach both
 * through `self`, use them up: request_ carries the asking for a turn, celebration_ the show
 * itself.
 */
#pragma once

#include <deque>
#include <vector>

#include "base/coroutine_runner.h"
#include "toolkit/lazy.h"
#include "ui/priority_trigger.h"
#include "values/generic_reward_settings.h"

class BoardItemDatabase;
class CollectAnnouncer;
class FullscreenFeedbackRewardView;
class IBoardModel;
class ICameraManager;
class ILevelModel;
class IPriorityTriggerManager;
class ISoundEffectsModel;
class ItemDragModel;
class ItemProgressionModel;
class LevelUpFeedbackView;
class OpenBoardModel;
class RewardSprites;
class RewardUtils;
struct CollectibleArrivals;

// Celebrates each new level; several of them one after the other, in one turn. The rewards are
// paid already: here they only fly.
class LevelUpFeedbackController {
 public:
  LevelUpFeedbackController(const ILevelModel& model, const ILazy<Ref<LevelUpFeedbackView>>& view,
                            IPriorityTriggerManager& queue, ICameraManager& cameras,
                            CollectAnnouncer& announcer, ISoundEffectsModel& sounds,
                            OpenBoardModel& boardButton, const IBoardModel& board,
                            const ItemDragModel& drags, ItemProgressionModel& itemPage,
                            const BoardItemDatabase& pictures, const RewardSprites& rewardPictures,
                            const RewardUtils& rewardRows, const CollectibleArrivals& arrivals,
                            ICoroutineRunner& runner);

  void Initialize();  // after the level has told what it is at the start of the map

 private:
  // The rewards are those that RewardUtils::Existing has let through; the tiles are matched to
  // them by index.
  struct LevelUpInstance {
    int level = 0;
    std::vector<GenericRewardSettings> rewards;
  };

  static Routine AskForTurn(LevelUpFeedbackController& self);
  // Takes the turn by value, so it lives in the routine until that gives it up.
  static Routine Celebrate(LevelUpFeedbackController& self, PriorityTurn turn);
  static Routine WaitForFreeSky(LevelUpFeedbackController& self);
  static Routine CelebrateLevel(LevelUpFeedbackController& self, LevelUpInstance levelUp);
  // Both arguments are held by the routine itself, since it runs on beside CelebrateLevel.
  static Routine Unfold(Ref<LevelUpFeedbackView> view,
                        std::vector<Ref<FullscreenFeedbackRewardView>> tiles);
  // The info button works as long as the caller keeps the Subscription; its callback captures this
  // controller.
  Subscription ShowReward(FullscreenFeedbackRewardView& tile, const GenericRewardSettings& reward);

  // Held by reference, like the others down to arrivals_, so they must all outlive the controller.
  const ILevelModel& model_;
  const ILazy<Ref<LevelUpFeedbackView>>& view_;
  IPriorityTriggerManager& queue_;
  ICameraManager& cameras_;
  CollectAnnouncer& announcer_;
  ISoundEffectsModel& sounds_;
  OpenBoardModel& boardButton_;
  const IBoardModel& board_;
  const ItemDragModel& drags_;
  ItemProgressionModel& itemPage_;
  const BoardItemDatabase& pictures_;
  const RewardSprites& rewardPictures_;
  const RewardUtils& rewardRows_;
  const CollectibleArrivals& arrivals_;
  int starsInTheAir_ = 0;  // flights of experience

  std::deque<LevelUpInstance> levelUps_;
  PriorityTrigger trigger_{PriorityTriggerType::LevelUp};
  // Kept apart from celebration_, so that a level that comes during a celebration can still ask
  // for a turn.
  UniqueCoroutine request_;
  UniqueCoroutine celebration_;
  // The last member is destroyed first: the events are let go before the queue and the routines
  // that their handlers use.
  Subscriptions subscriptions_;
};
