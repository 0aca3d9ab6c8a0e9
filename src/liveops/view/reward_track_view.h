/*
 * Declares the screen of a reward track and the entries that stand on it. The screen is passive: a
 * caller sets texts, sprites, progress and the running or ended state, and listens to the button's
 * event. Entries are a view of their own, with a state machine that selects their look by type.
 * PointsContainer gives the caller the place to put them.
 */
#pragma once

#include <string_view>
#include <vector>

#include "platform/engine/drawing/image.h"
#include "toolkit/view/manual_state_machine.h"
#include "ui/view/popup_ui.h"
#include "ui/view/widgets/colored_button_ui.h"
#include "ui/view/widgets/fill_bars.h"

// A ladder of rewards on a screen of its own, for events that want one:
//   <LiveOpsRewardTrackUIView completed="bar-done">
class LiveOpsRewardTrackUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;

  std::string UIId() const override { return "live-ops-reward-track-ui-view"; }
  Object& PointsContainer() const { return *pointsContainer_; }  // of the entries
  const Event<>& OnBackToBoardButtonClicked() const { return participateButton_->OnClick; }

  // Shows the first `count` icons and hides the rest; 0 hides them all.
  void SetRewardsActiveByRewardCount(int count);
  void SetRewardIcon(std::string_view sprite, int index);  // nothing beyond the last one
  void SetEventItemIcon(std::string_view sprite) { eventItemIcon_->SetSprite(sprite); }
  void SetTimer(std::string_view text) { timerText_->SetText(text); }
  // The numbers are handed to the bar as they are, not as a fraction: 12 of 15 reads "12/15".
  void SetProgressRatio(int current, int goal);
  void SetSpeech(std::string_view text) { speechBubbleText_->SetText(text); }
  void SetTitle(std::string_view text) { titleText_->SetText(text); }
  // Brings back the timer and the button and hides the text of the end. It does not touch the
  // bar's skin.
  void SetEventInProgressState() { ShowEnded(false); }
  // Swaps the timer and the button for the text of the end. The bar gets its other skin only when
  // all quests are completed.
  void SetEventEndedState(bool hasCompletedAllQuests);

  void SetPortraitSprite(std::string_view sprite) { portrait_->SetSprite(sprite); }
  void SetFolderSprite(std::string_view sprite) { folder_->SetSprite(sprite); }
  void SetBackgroundSprite(std::string_view sprite) { background_->SetSprite(sprite); }
  void SetRewardBoxSprite(std::string_view sprite) { rewardBox_->SetSprite(sprite); }

  void Read(const Attributes& attributes) override;

 private:
  // Timer and button are shown exactly when the text of the end is not, so the two sides can't be
  // seen together.
  void ShowEnded(bool isOver);

  // Taken from the "completed" attribute, so Read has to run before SetEventEndedState needs it.
  std::string completedBackground_;  // the skin of a full bar

  Part<Object> pointsContainer_{*this, "pointsContainer"};
  Part<Object> rewardIcons_{*this, "rewardIcons"};
  Part<Image> eventItemIcon_{*this, "eventItemIcon"};
  // Its object must carry a Panel too, since SetEventEndedState changes the skin there.
  Part<TextContinuousFillBarUI> progressFillbar_{*this, "progressFillbar"};
  Part<ColoredButtonUI> participateButton_{*this, "participateButton"};
  Part<Text> timerText_{*this, "timerText"};
  Part<Object> timerContainer_{*this, "timerContainer"};
  Part<Object> eventEndedTextContainer_{*this, "eventEndedTextContainer"};
  Part<Text> speechBubbleText_{*this, "speechBubbleText"};
  Part<Text> titleText_{*this, "titleText"};
  Part<Image> portrait_{*this, "portrait"};
  Part<Image> folder_{*this, "folder"};
  Part<Image> background_{*this, "background"};
  Part<Image> rewardBox_{*this, "rewardBox"};
};

// How one of its entries looks.
class BaseLiveOpsPointsEntryUIState : public Component {
 public:
  using Component::Component;
};
// This type and its siblings add no members. They exist to be told apart by type, because
// ChangeState takes the wanted look as its template argument.
struct LiveOpsDefaultPointEntryUIState : BaseLiveOpsPointsEntryUIState {
  using BaseLiveOpsPointsEntryUIState::BaseLiveOpsPointsEntryUIState;
};
struct LiveOpsCurrentPointEntryUIState : BaseLiveOpsPointsEntryUIState {
  using BaseLiveOpsPointsEntryUIState::BaseLiveOpsPointsEntryUIState;
};
struct LiveOpsClaimedPointEntryUIState : BaseLiveOpsPointsEntryUIState {
  using BaseLiveOpsPointsEntryUIState::BaseLiveOpsPointsEntryUIState;
};
struct LiveOpsMissedPointEntryUIState : BaseLiveOpsPointsEntryUIState {
  using BaseLiveOpsPointsEntryUIState::BaseLiveOpsPointsEntryUIState;
};
struct LiveOpsSpecialClaimedPointEntryUIState : BaseLiveOpsPointsEntryUIState {
  using BaseLiveOpsPointsEntryUIState::BaseLiveOpsPointsEntryUIState;
};
struct LiveOpsSpecialUnclaimedPointEntryUIState : BaseLiveOpsPointsEntryUIState {
  using BaseLiveOpsPointsEntryUIState::BaseLiveOpsPointsEntryUIState;
};

// One step of the track: a progress entry that also has reward icons, which follow the same rules
// as the icons of the screen.
class LiveOpsPointsEntryUIView : public SimpleProgressTrackEntryUIView {
 public:
  using SimpleProgressTrackEntryUIView::SimpleProgressTrackEntryUIView;

  // Callers switch the look here. Changing to the claimed type shows the child that carries that
  // component and hides a sibling that carries another.
  ManualStateMachine<BaseLiveOpsPointsEntryUIState>& StateMachine() { return states_; }
  void SetRewardsActiveByRewardCount(int count);
  void SetRewardIcon(std::string_view sprite, int index);

 private:
  Part<Object> rewardIcons_{*this, "rewardIcons"};
  ManualStateMachine<BaseLiveOpsPointsEntryUIState> states_{*this};
};
