/*
 * Declares the views of the Almanac: the widgets of the book, its popups, the overlay for earned
 * points and the badge. Each Part ties a member to an object of the layout by name, so the names
 * here and in the layout have to agree; OptionalPart is for objects that a layout may lack. Some
 * views hide their parts behind methods such as Show, while others leave them public for a
 * controller to fill. Values go in through these, and taps come back as button events.
 */
#pragma once

#include <vector>

#include "events/view/event_screen.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/input/scroll_area.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/text/text.h"
#include "ui/view/widgets/base_hud_button.h"
#include "ui/view/widgets/fill_bars.h"

struct ZidezadePassEventSkinDatabaseEntry;

// How a side of a page stands.
struct PageSideLook {
  // Also shows the button to collect and its background, and makes the icons smaller.
  bool isReady = false;  // it can be taken
  // Fades the icons and shows the claimed background. Show draws each flag by itself and does not
  // check one against another, so the caller has to keep claimed and ready apart.
  bool isClaimed = false;
  bool isLocked = false;  // only with the other edition
};

// What one side of a page gives.
class ZidezadePassEventIconBoxUIView : public View {
 public:
  using View::View;

  void SetIcons(const std::vector<std::string>& sprites);  // more than there is room for stay out
  void Show(const PageSideLook& look);
  Button& CollectButton() const { return *collectButton_; }
  // Asks the object itself, so the answer follows the last call of Show.
  bool IsCollectButtonActive() const { return collectButton_->GetObject().IsActive(); }
  void CallCollectButtonAnimation();  // calls for attention, if it can be taken
  void PlayStarShow();                // it was reached since the last visit
  const Event<>& OnCollectButtonClicked() const { return collectButton_->OnClick; }

 private:
  Part<Object> itemIcons_{*this, "itemIcons"};
  Part<Button> collectButton_{*this, "collectButton"};
  Part<Object> collectBgObj_{*this, "collectBgObj"};
  Part<Object> claimedBgObj_{*this, "claimedBgObj"};
  // Absent where the layout has no lock; Show tests it before use.
  OptionalPart<Object> lockObj_{*this, "lockObj"};
  Part<Object> glowingStar_{*this, "glowingStar"};
  // Comes from the view's own object and not from a named part, so the clip player has to sit on
  // the root of the layout.
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
};

// The middle of a page, on the bookmark.
class ZidezadePassEventPointsEntryUIView : public View {
 public:
  using View::View;

  // In the order of progress: still ahead, being filled now, already passed.
  enum class Mark { Later, Current, Reached };
  // Numbers count from 1, and that first one is drawn without a divider. The points arrive as
  // finished text, and the fill is the ratio given to the bar.
  void Show(Mark mark, int number, const std::string& points, float fill);
  Object& ParticlePivot() const { return *particlePivot_; }

 private:
  Part<Object> dividerContainer_{*this, "dividerContainer"};
  Part<FillBar> bar_{*this, "bar"};
  Part<Object> lockedState_{*this, "lockedState"};
  Part<Object> unlockedState_{*this, "unlockedState"};
  Part<Object> completedMarkObj_{*this, "completedMarkObj"};
  Part<Object> progressMarkObj_{*this, "progressMarkObj"};
  Part<Object> particlePivot_{*this, "particlePivot"};
  Part<Text> rewardNumberText_{*this, "rewardNumberText"};
  Part<Text> pointsText_{*this, "pointsText"};
};

// A task: on the string, below it for the month, or among those that were done.
class ZidezadePassMissionCardUIView : public View {
 public:
  using View::View;

  void SetTimer(const std::string& time);  // empty: hidden

  // Public, because the card only holds these parts and other code writes the task into them.
  Part<Panel> background{*this, "background"};
  Part<Image> itemImage{*this, "itemImage"};
  Part<Text> descriptionText{*this, "descriptionText"};
  Part<TextContinuousFillBarUI> progressFillBar{*this, "progressFillBar"};
  Part<Text> pointsText{*this, "pointsText"};
  // One class serves several layouts, so this part and the optional ones after it may be missing
  // and have to be tested before use, as SetTimer does with its text.
  OptionalPart<Object> itemFrame{*this, "itemFrame"};
  OptionalPart<Button> itemInfoButton{*this, "itemInfoButton"};
  OptionalPart<Object> progressBarLock{*this, "progressBarLock"};
  OptionalPart<Button> premiumButton{*this, "premiumButton"};

 private:
  OptionalPart<Text> timerText_{*this, "timerText"};
};

// A card with no task on it, just a time. Its timer is a required part, so it is set without the
// test that the task card needs.
class ZidezadePassEmptyMissionCardUIView : public View {
 public:
  using View::View;
  void SetTimer(const std::string& time) { timerText_->SetText(time); }

 private:
  Part<Text> timerText_{*this, "timerText"};
};

// The open book. A page is not one object here: its left side, its middle and its right side lie
// in three separate containers, which have to be filled in the same order to line up.
class ZidezadePassEventRewardTrackUIView : public EventScreen {
 public:
  using EventScreen::EventScreen;
  std::string UIId() const override { return "zidezade-pass-event-reward-track-fullscreen"; }

  void SetupSkin(const ZidezadePassEventSkinDatabaseEntry& skin);

  Part<Text> titleText{*this, "titleText"};
  Part<Text> timerText{*this, "timerText"};
  Part<ScrollArea> scrollRect{*this, "scrollRect"};
  Part<Object> leftIconBoxesContainer{*this, "leftIconBoxesContainer"};
  Part<Object> pointsContainer{*this, "pointsContainer"};
  Part<Object> rightIconBoxesContainer{*this, "rightIconBoxesContainer"};
  Part<Button> goldenTicketActivateButton{*this, "goldenTicketActivateButton"};
  Part<Object> hardbackTitle{*this, "hardbackTitle"};
  Part<Object> missionsView{*this, "missionsView"};
  Part<ScrollArea> missionScrollRect{*this, "missionScrollRect"};
  Part<Object> missionsContainer{*this, "missionsContainer"};
  // A fixed part of the screen, since there is at most one task for the month; it uses the same
  // card class as the others.
  Part<ZidezadePassMissionCardUIView> monthlyMissionView{*this, "monthlyMissionView"};

  // What the lesson lights up.
  Part<Object> missionsRect{*this, "missionsRect"};
  Part<Object> goldenTicketRect{*this, "goldenTicketRect"};

  Event<> OnLeftIconBoxContainerButtonClicked;  // a page was taken, on whichever side

 private:
  Part<Image> background_{*this, "background"};
  // A panel takes a skin where an image takes a sprite, so SetupSkin sets the two backgrounds in
  // different ways.
  Part<Panel> vipColumnBackground_{*this, "vipColumnBackground"};
};

// Adds only its id to the timed screen that it derives from.
class ZidezadePassEventPreviewUIView : public TimedEventScreen {
 public:
  using TimedEventScreen::TimedEventScreen;
  std::string UIId() const override { return "zidezade-pass-event-preview-ui-view"; }
};

class ZidezadePassEventStartUIView : public TimedEventScreen {
 public:
  using TimedEventScreen::TimedEventScreen;
  std::string UIId() const override { return "zidezade-pass-event-start-ui-view"; }

  void SetupSkin(const ZidezadePassEventSkinDatabaseEntry& skin);

  // Public so that the start controller can hand it to JoinBy.
  Part<Button> participateButton{*this, "participateButton"};

 private:
  Part<Panel> background_{*this, "background"};
  Part<Image> portrait_{*this, "portrait"};
  // Visible only when the skin names a sprite for it.
  Part<Image> optionalBGCover_{*this, "optionalBGCover"};
};

class ZidezadePassEventEndUIView : public EventScreen {
 public:
  using EventScreen::EventScreen;
  std::string UIId() const override { return "zidezade-pass-event-end-ui-view"; }

  void Show(bool isCompleted, const std::string& title, const std::string& text);

  // The controller bars closing until this is tapped, and the rewards are granted on the close
  // that follows.
  Part<Button> confirmationButton{*this, "confirmationButton"};
  Part<Text> confirmationText{*this, "confirmationText"};

 private:
  Part<Object> titleGlow_{*this, "titleGlow"};
  Part<Object> contentGlow_{*this, "contentGlow"};
  Part<Image> portrait_{*this, "portrait"};
  Part<Text> titleText_{*this, "titleText"};
  Part<Text> contentText_{*this, "contentText"};
};

// Lies over the open book, and is no screen of its own.
class ZidezadePassEarnedPointsUIView : public View {
 public:
  using View::View;

  // Shown behind whichever panel is open, and hidden while the medal flies.
  Part<Object> dark{*this, "dark"};
  // This, the orders and the milestone are panels of which at most one is visible at a time.
  Part<Object> missions{*this, "missions"};
  // Cards are added here as they are needed and kept for the next showing.
  Part<Object> missionCards{*this, "missionCards"};
  Part<Object> orders{*this, "orders"};
  Part<Text> pointsText{*this, "pointsText"};
  Part<Text> orderPointsDescription{*this, "orderPointsDescription"};
  Part<Object> milestone{*this, "milestone"};
  Part<Text> milestoneText{*this, "milestoneText"};
  // Hidden at the start of each wait, until taps begin to count.
  Part<Object> tapHint{*this, "tapHint"};
  // The name in the layout differs from that of the member, and the binding goes by the string.
  Part<Button> overlay{*this, "pointsOverlay"};
};

class ZidezadePassEventBadgeUIView : public BaseHUDButton {
 public:
  using BaseHUDButton::BaseHUDButton;

  void SetBadgeIcon(const std::string& sprite);
  void Show(bool isPreview, bool hasNews);
  void SetTime(const std::string& time) { timeText_->SetText(time); }

 private:
  // Exactly one of this and the preview is active after Show.
  Part<Object> default_{*this, "default"};
  Part<Object> preview_{*this, "preview"};
  Part<Image> icon_{*this, "icon"};
  Part<Image> previewIcon_{*this, "previewIcon"};
  Part<Text> timeText_{*this, "timeText"};
};
