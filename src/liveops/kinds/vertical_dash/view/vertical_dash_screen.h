/*
 * Shows a ladder of rewards as two lists matched by index, one with the points and bars and one
 * with the rewards. The controller reads the event's model, fills the rows through the view, and
 * plays the animations one after another by awaiting the Ending that each returns. One routine at
 * a time does this, and the controller's updates leave the rows alone while it runs.
 */
#pragma once

#include "liveops/kinds/vertical_dash/vertical_dash_interaction.h"
#include "liveops/view/kind_rows.h"
#include "platform/engine/input/scroll_area.h"
#include "ui/view/widgets/continuous_fill_bar_tween.h"
#include "ui/view/widgets/fill_bars.h"

class FullscreenRaycastBlocker;
class IFadeToBlackSceneTransition;
class LiveOpsRewardPictures;
class MultipleEarnedItemController;
class OpenBoardModel;

// One step of the ladder: the stretch that leads to it, and how many points are missing.
class LiveOpsLadderTrackPointsUIView : public SimpleProgressTrackEntryUIView {
 public:
  using SimpleProgressTrackEntryUIView::SimpleProgressTrackEntryUIView;

  void SetLabel(std::string_view text);  // empty: none
  void SetFirstRewardStarActive(bool isActive) { firstRewardStar_->SetActive(isActive); }
  // Changes the look at once. For the animated way, await FillTheBar, call this, then play the
  // mark, which is hidden until then.
  void SetReached(bool isReached);
  Ending FillTheBar();
  Ending PlayCompletedMarkAnimation();

 private:
  Part<Object> lockedState_{*this, "lockedState"};
  Part<Object> unlockedState_{*this, "unlockedState"};
  Part<Object> completedMark_{*this, "completedMark"};
  Part<Object> firstRewardStar_{*this, "firstRewardStar"};
  // Switched off as a whole when the text is empty, while labelText_ takes only the words.
  Part<Object> label_{*this, "label"};
  Part<Text> labelText_{*this, "labelText"};
  Part<FillBarTween> fillBarTween_{*this, "fillBarTween"};
};

// What it pays.
class LiveOpsLadderRewardsUIView : public PoolableUIView {
 public:
  using PoolableUIView::PoolableUIView;

  // A ladder with a single step is both top and bottom.
  void SetEnds(bool isTop, bool isBottom);
  void SetRewards(const std::vector<GenericRewardSettings>& rewards,
                  const LiveOpsRewardPictures& pictures);  // as many as there is room for
  // Changes the opacity and not the active state, which SetRewards uses for single icons. Passing
  // false also brings back the icons of a row that FadeRewards has emptied.
  void SetTaken(bool isTaken) { icons_->opacity = isTaken ? 0 : 1; }
  Ending FadeRewards();

 private:
  Part<Object> topSection_{*this, "topSection"};
  Part<Object> bottomSection_{*this, "bottomSection"};
  Part<Object> icons_{*this, "icons"};
};

class LiveOpsVerticalDashInteractionUIView : public BaseLiveOpsUIState {
 public:
  static constexpr char kTemplate[] = "LiveOps/LiveOpsVerticalDashInteractionUIState";
  using BaseLiveOpsUIState::BaseLiveOpsUIState;

  // The two halves of one step. The pointers own nothing and refer to children of the view's
  // containers.
  struct Row {
    LiveOpsLadderTrackPointsUIView* points;
    LiveOpsLadderRewardsUIView* rewards;
  };
  // Index 0 is the highest step, whereas the track lists its lowest step first, so callers must
  // turn the index round.
  std::vector<Row> ShowRows(size_t count);  // from the top

  void ShowAtOnce(const Row& row);  // in the middle of the screen, or as near as it goes
  // Like ShowAtOnce it measures where the row lies, so the layout must be finished before the
  // call.
  Ending ScrollTo(const Row& row);

  const Event<>& OnGoToBoardButtonClicked() const { return goToBoardButton_->OnClick; }

  Part<Text> descriptionText{*this, "descriptionText"};
  Part<Text> timerText{*this, "timerText"};

 private:
  // The scroll position that centres the row, held within the ends of the content.
  Vec2 PositionOf(const Row& row) const;

  Part<ScrollArea> scrollRect_{*this, "scrollRect"};
  Part<Object> pointsContainer_{*this, "pointsContainer"};
  Part<Object> ladderContainer_{*this, "ladderContainer"};
  Part<ColoredButtonUI> goToBoardButton_{*this, "goToBoardButton"};
};

// Each step that was reached since the last look is paid, and shown: its bar fills, its rewards
// leave the ladder, and the player takes them.
class LiveOpsVerticalDashInteractionController
    : public LiveOpsInteractionControllerWith<LiveOpsVerticalDashInteractionUIView> {
 public:
  LiveOpsVerticalDashInteractionController(LiveOpsVerticalDashInteractionModel& event,
                                           const LiveOpsRewardPictures& pictures,
                                           MultipleEarnedItemController& earnedItems,
                                           OpenBoardModel& board, FullscreenRaycastBlocker& blocker,
                                           const IFadeToBlackSceneTransition& fade,
                                           const ILocalizationProvider& texts,
                                           const TimeFormatter& times, ICoroutineRunner& runner)
      : event_(event),
        pictures_(pictures),
        earnedItems_(earnedItems),
        board_(board),
        blocker_(blocker),
        fade_(fade),
        texts_(texts),
        times_(times),
        steps_(runner) {}

  // May come in the middle of an animation, and then refreshes only the time and the description.
  void SyncView() override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  using Row = LiveOpsVerticalDashInteractionUIView::Row;

  void ShowTime();
  void ShowDescription();
  // Writes the whole state of the track into the rows and returns them from the top. It resets
  // bars, marks and opacity, so it belongs before or after a step's animation, not within it.
  std::vector<Row> SyncRows();
  Row ReachedRow();  // the highest; the lowest row when there is none

  // The routines keep a reference to the controller across frames and must not outlive it.
  // OnDisable stops them.
  static Routine ShowWhereHeIs(LiveOpsVerticalDashInteractionController& self);
  static Routine ShowNewRewards(LiveOpsVerticalDashInteractionController& self);
  // Plays the step before it is paid, so the rewards have left the ladder when PayAndShow hands
  // them over.
  static Routine ShowStep(LiveOpsVerticalDashInteractionController& self, int step);
  // Lasts until the player has taken the rewards, which keeps the steps from running into one
  // another.
  static Routine PayAndShow(LiveOpsVerticalDashInteractionController& self);

  LiveOpsVerticalDashInteractionModel& event_;
  const LiveOpsRewardPictures& pictures_;
  MultipleEarnedItemController& earnedItems_;
  OpenBoardModel& board_;
  FullscreenRaycastBlocker& blocker_;
  const IFadeToBlackSceneTransition& fade_;
  const ILocalizationProvider& texts_;
  const TimeFormatter& times_;
  // Shared by ShowWhereHeIs and ShowNewRewards, so IsRunning answers for both.
  UniqueCoroutine steps_;
  // The callbacks capture this. They are added in OnEnable and cancelled in OnDisable, so each
  // opening starts with a fresh set.
  Subscriptions listeners_;
};
