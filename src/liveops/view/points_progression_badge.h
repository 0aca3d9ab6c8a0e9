/*
 * Declares the card for points progress and the controller that fills it. The view only knows
 * pictures, texts and clips; the controller reads the model and decides when they change. The base
 * class gives the frame, and the controller overrides how the view is made, what is listened to,
 * how it is refreshed and how it leaves. The view comes lazily, through a reference that has to
 * outlive the controller.
 */
#pragma once

#include "liveops/view/badge_ui_controllers.h"
#include "platform/engine/motion/clip_player.h"
#include "ui/view/widgets/continuous_fill_bar_tween.h"
#include "ui/view/widgets/fill_bars.h"

class BoardItemDatabase;
class CollectibleItemMoveController;
class LiveOpsRewardPictures;
struct BoardEventWidgets;
struct CollectibleArrivals;

// A card among the orders: what is collected, how much of it, and what it brings. When there is
// enough it looks like an order that can be delivered.
class AlternativeLiveOpsPointsProgressionBadgeUIView : public BaseLiveOpsBadgeUIView {
 public:
  using BaseLiveOpsBadgeUIView::BaseLiveOpsBadgeUIView;

  void SetCollectibleIcon(std::string_view sprite) { collectibleIcon_->SetSprite(sprite); }
  void SetNextRewardIcon(std::string_view sprite) { nextRewardIcon_->SetSprite(sprite); }
  void SetFillBarText(int current, int goal);
  void CallFillBarTween(float targetAmount);
  void SetAsComplete() { SetComplete(true); }
  void SetAsInProgress() { SetComplete(false); }

  void ResetState();  // undoes what a clip has left behind
  // All clips go through Play, which resets the card first, so they can be started in any order.
  Ending PlayShowAnimation() { return Play("OrderShow"); }
  Ending PlayHideAnimation() { return Play("OrderHide"); }
  Ending PlayReadyToCompleteStartAnimation() { return Play("OrderReadyToCompleteStart"); }
  // The Ending is dropped here because nobody waits for the idle clip, unlike the start clip,
  // which ShowProgress awaits before it.
  void PlayReadyToCompleteIdleAnimation() { Play("OrderReadyToCompleteIdle"); }

 private:
  void SetComplete(bool isComplete);
  Ending Play(std::string_view clip);

  Part<Object> backgroundContainer_{*this, "backgroundContainer"};
  // Bound to the same name as the container above: the clips play on the object whose position,
  // opacity and scale ResetState restores.
  Part<ClipPlayer> animation_{*this, "backgroundContainer"};
  Part<Panel> background_{*this, "background"};
  Part<Object> rays_{*this, "rays"};
  Part<Image> collectibleIcon_{*this, "collectibleIcon"};
  Part<Image> nextRewardIcon_{*this, "nextRewardIcon"};
  Part<TextContinuousFillBarUI> fillBar_{*this, "fillBar"};
  Part<ContinuousFillBarTween> fillBarTween_{*this, "fillBarTween"};
  Part<Object> completeButton_{*this, "completeButton"};
  // Read once when the view is made, before SetComplete can change the skin. It must stay below
  // background_, since members are initialized in the order they are declared.
  const std::string defaultBackground_ = background_->Skin();
};

class AlternativeLiveOpsPointsProgressionBadgeUIController : public BaseLiveOpsBadgeUIController {
 public:
  using View = AlternativeLiveOpsPointsProgressionBadgeUIView;

  AlternativeLiveOpsPointsProgressionBadgeUIController(
      ILiveOpsPointsProgressionBadgeModel& model, const ILazy<Ref<View>>& view,
      const BoardItemDatabase& items, const LiveOpsRewardPictures& rewards,
      const CollectibleItemMoveController& flights, const CollectibleArrivals& arrivals,
      BoardEventWidgets& widgets, ICoroutineRunner& runner)
      : BaseLiveOpsBadgeUIController(model),
        model_(model),
        view_(view),
        items_(items),
        rewards_(rewards),
        flights_(flights),
        arrivals_(arrivals),
        widgets_(widgets),
        progress_(runner) {}

  void Leave() override;

 protected:
  // Also publishes the card as the target for flying points, which Leave takes back.
  BaseLiveOpsBadgeUIView& MakeView() override;
  void Listen(Subscriptions& listeners) override;
  void SyncView() override;

 private:
  void NoteProgress();
  // Takes the controller by reference and outlasts the call that starts it, so Leave has to stop
  // it before the controller goes.
  static Routine ShowProgress(AlternativeLiveOpsPointsProgressionBadgeUIController& self);
  static Routine AwaitCollectibles(AlternativeLiveOpsPointsProgressionBadgeUIController& self);

  ILiveOpsPointsProgressionBadgeModel& model_;
  const ILazy<Ref<View>>& view_;
  const BoardItemDatabase& items_;
  const LiveOpsRewardPictures& rewards_;
  const CollectibleItemMoveController& flights_;
  const CollectibleArrivals& arrivals_;
  BoardEventWidgets& widgets_;
  int currentPoints_ = 0;  // as shown
  // Zero until a goal is noted; NoteProgress relies on that to see that there is no old goal to
  // keep.
  int pointsRequired_ = 0;
  // Declared after the numbers and references the routine uses, so it is destroyed before them.
  UniqueCoroutine progress_;
};
