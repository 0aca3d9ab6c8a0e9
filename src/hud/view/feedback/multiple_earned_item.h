#pragma once

#include <deque>
#include <optional>
#include <vector>

#include "base/coroutine_runner.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"
#include "toolkit/lazy.h"
#include "values/generic_reward_settings.h"

class CollectAnnouncer;
class FullscreenRaycastBlocker;
class ICloseableUIManager;
class PersistentUIView;
class RewardSprites;
class RewardUtils;

// The pictures of several rewards over the whole screen. It takes a tap once it has opened.
class MultipleEarnedItemView : public View {
 public:
  using View::View;

  // One of a thing has no number.
  void SetItemIcon(std::string_view sprite, int index, int amount = 1);
  void SetItemActiveByRewardCount(int count);
  static Routine OpenRoutine(Ref<MultipleEarnedItemView> self);
  static Routine CloseRoutine(Ref<MultipleEarnedItemView> self);
  void ForceClose();
  const Event<>& OnOverlayClicked() const { return overlay_->OnClick; }

 private:
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
  Part<Button> overlay_{*this, "overlay"};
  Part<Object> tiles_{*this, "itemIcons"};
};

// Shows rewards that were granted together, waits for a tap, and lets them fly.
class MultipleEarnedItemController {
 public:
  MultipleEarnedItemController(const ILazy<Ref<MultipleEarnedItemView>>& view,
                               CollectAnnouncer& announcer, const RewardSprites& pictures,
                               const RewardUtils& rewardRows, const PersistentUIView& ui,
                               FullscreenRaycastBlocker& blocker, ICoroutineRunner& runner);

  // After those that wait already, and without those that the game does not have. `origin` is a
  // place of the screen; without it, the middle.
  void Enable(std::vector<GenericRewardSettings> rewards, RewardType type,
              std::optional<Vec2> origin = {});

  Event<> OnRewardsEarned;  // once for each call

 private:
  struct RewardAnimationSetup {
    std::vector<GenericRewardSettings> rewards;
    RewardType type;
    Vec2 origin;
  };

  static Routine EarnRewardsAnimation(MultipleEarnedItemController& self);
  static Routine Show(MultipleEarnedItemController& self, const RewardAnimationSetup& setup);
  static Routine Earn(MultipleEarnedItemController& self, const RewardAnimationSetup& setup);

  const ILazy<Ref<MultipleEarnedItemView>>& view_;
  CollectAnnouncer& announcer_;
  const RewardSprites& pictures_;
  const RewardUtils& rewardRows_;
  Ref<Object> center_;
  FullscreenRaycastBlocker& blocker_;
  std::deque<RewardAnimationSetup> rewardsQueue_;
  UniqueCoroutine animation_;
};
