/*
 * Declares the views of the race window, from a single bar up to the window that holds the four
 * pages. Each view binds its parts by name and offers either small setters or the public parts
 * themselves, which its controller fills in directly. A competitor's view contains a bar, and most
 * of its other parts are looked up inside that bar. The window view keeps its four pages side by
 * side and shows the one that fits its state. The announcement between two rounds is a popup of
 * its own, apart from those pages.
 */
#pragma once

#include "liveops/view/state.h"
#include "platform/engine/drawing/image.h"
#include "toolkit/view/fill_bar_tween.h"
#include "ui/view/popup_ui.h"

struct LiveOpsAvatarDatabaseEntry;

// The trail behind a barrow. Its height stands for the points, and the barrow on its upper end.
class CompetitionTrackFillBar : public View, public IFillBar {
 public:
  using View::View;

  // The amount as it was last set, not worked out from the height, so the minimum size does not
  // distort it.
  float FillAmount() const override { return fillAmount_; }
  void SetFillAmount(float amount) override;
  // Swaps the fill that is seen; the amount and the height stay as they are.
  void SetState(bool isCompleted);

  void Read(const Attributes& attributes) override;

 private:
  // The two fills take the same place and always get the same height; SetState shows one of them.
  Part<Object> inProgressFill_{*this, "inProgressFill"};
  Part<Object> completedFill_{*this, "completedFill"};
  Part<Object> upperEnd_{*this, "upperEnd"};
  float fillAmount_ = 0;
  // The height of the bar at an amount of 0. It comes from the attributes, and a change takes
  // effect with the next SetFillAmount.
  float minSize_ = 0;
};

// One lane with its barrow.
class LiveOpsCompetitorView : public View {
 public:
  using View::View;

  void SetupPlayer(bool isPlayer, std::string_view name, const LiveOpsAvatarDatabaseEntry& avatar);
  // On a lane of this share of its width all is smaller, but not what is written. So names reach
  // over the lanes beside them, and every other one stands lower.
  void FitInto(float share, bool isNameLower);
  void SetPointsText(std::string_view text) { pointsText_->SetText(text); }
  // Jumps to the amount at once, while CallFillBarTween hands it to the tween as a target.
  void SetFillBar(float amount) { bar_->SetFillAmount(amount); }
  void CallFillBarTween(float amount);
  void SetPlacement(std::string_view icon);  // none: no medal
  // CallResetTweens takes this back, both the clip and the completed fill.
  void CallRoundCompleteTweens(bool isPlayer);
  void CallResetTweens();

  // The event belongs to the badge's button, so this reference is good only as long as the view
  // is.
  const Event<>& OnBadgeClick() const { return badge_->OnClick; }
  Object& RewardsPivot() const { return *rewardsPivot_; }

 private:
  // Must stay the first member: the parts below are looked up in *bar_ while the view is
  // constructed, and members are initialized in the order of their declaration.
  Part<CompetitionTrackFillBar> bar_{*this, "bar"};
  Part<CompetitionTrackFillBarTween> fillTween_{*bar_, "fillTween"};
  // The same object that the bar itself moves. The bar sets its position and FitInto its scale, so
  // neither overwrites the other.
  Part<Object> upperEnd_{*bar_, "upperEnd"};
  Part<ClipPlayer> animation_{*bar_, "barrow"};
  Part<Image> portrait_{*bar_, "portrait"};
  Part<Image> portraitBackground_{*bar_, "portraitBackground"};
  Part<Image> portraitFrame_{*bar_, "portraitFrame"};
  Part<Image> tub_{*bar_, "tub"};
  Part<Text> pointsText_{*bar_, "pointsText"};
  // Hangs on the view and not on the bar, so the name stays in place while the barrow climbs.
  Part<Text> nameText_{*this, "nameText"};
  // The height before any shift, from which FitInto counts. It reads nameText_, so it has to be
  // declared after it.
  const float nameY_ = nameText_->GetObject().at.y;
  Part<Button> badge_{*bar_, "badge"};
  Part<Image> badgeIcon_{*bar_, "badgeIcon"};
  Part<Object> rewardsPivot_{*bar_, "rewardsPivot"};
};

// One place in the row of lanes, or in that of the posts between them.
class LiveOpsCompetitorLayout : public View {
 public:
  using View::View;
  // In the row of lanes the icon marks the player's own; in the row of posts it is the post
  // itself, hidden after the last lane.
  void SetIconActive(bool isActive) { icon_->SetActive(isActive); }

 private:
  Part<Object> icon_{*this, "icon"};
};

class LiveOpsZidezadeClashInProgressStateUIView : public View {
 public:
  using View::View;

  // Returns one view per competitor, in the order of the lanes, so index i is the same competitor
  // in all three rows. The pointers do not own the views. The argument player is an index from 0,
  // not a place.
  std::vector<LiveOpsCompetitorView*> SetupLanes(int count, int player);

  Part<Image> background{*this, "background"};
  Part<Image> trackBackground{*this, "trackBackground"};
  Part<Text> timerText{*this, "timerText"};
  Part<Text> pointsGoalText{*this, "pointsGoalText"};
  Part<Text> descriptionText{*this, "descriptionText"};
  Part<ColoredButtonUI> goToBoardButton{*this, "goToBoardButton"};

 private:
  // These three rows are scaled alike in SetupLanes; if one were left out, barrows, lanes and
  // posts would no longer line up.
  Part<Object> competitorsContainer_{*this, "competitorsContainer"};
  Part<Object> trackLayouts_{*this, "trackLayouts"};
  Part<Object> dividerLayouts_{*this, "dividerLayouts"};
};

class LiveOpsZidezadeClashPlacementStateUIView : public View {
 public:
  using View::View;

  // The place counts from 1. With a podium icon no number is shown next to it.
  void SetPlace(int place, std::string_view icon, bool isPodiumIcon);

  Part<Image> background{*this, "background"};
  Part<Image> portrait{*this, "portrait"};
  Part<Text> playerNameText{*this, "playerNameText"};
  Part<Text> resultText{*this, "resultText"};
  Part<Object> rewards{*this, "rewards"};
  Part<Object> duck{*this, "duck"};  // stands where rewards would
  Part<Text> rewardCaptionText{*this, "rewardCaptionText"};
  Part<Object> rewardsContainer{*this, "rewardsContainer"};
  Part<ColoredButtonUI> claimButton{*this, "claimButton"};

 private:
  Part<Image> placeIcon_{*this, "placeIcon"};
  Part<Object> placeContainer_{*this, "placeContainer"};
  Part<Text> placeText_{*this, "placeText"};
};

class LiveOpsZidezadeClashPodiumElementUIView : public View {
 public:
  using View::View;

  void Setup(bool isPlayer, std::string_view name, std::string_view portrait);

 private:
  // Player and rival have a container each, with their own portrait and name. Setup fills both and
  // shows one, so an element can be set up again for somebody else.
  Part<Object> rivalContainer_{*this, "rivalContainer"};
  Part<Image> rivalPortrait_{*this, "rivalPortrait"};
  Part<Text> rivalNameText_{*this, "rivalNameText"};
  Part<Object> playerContainer_{*this, "playerContainer"};
  Part<Image> playerPortrait_{*this, "playerPortrait"};
  Part<Text> playerNameText_{*this, "playerNameText"};
};

class LiveOpsZidezadeClashPodiumStateUIView : public View {
 public:
  using View::View;

  void Raise() { animation_->Play("PodiumFill"); }  // third, second, first

  Part<Image> background{*this, "background"};
  Part<Text> eventCompletedText{*this, "eventCompletedText"};
  Part<Text> podiumResultText{*this, "podiumResultText"};
  Part<ColoredButtonUI> completeButton{*this, "completeButton"};
  Part<LiveOpsZidezadeClashPodiumElementUIView> first{*this, "first"};
  Part<LiveOpsZidezadeClashPodiumElementUIView> second{*this, "second"};
  Part<LiveOpsZidezadeClashPodiumElementUIView> third{*this, "third"};

 private:
  // The clip player sits on the podium's own object, so it is fetched from there and not looked up
  // as a named part.
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
};

class LiveOpsPlacementMedalView : public View {
 public:
  using View::View;

  // The number is hidden on a podium medal, but its text is set all the same.
  void Setup(std::string_view icon, int place, bool isPodiumMedal);

 private:
  Part<Image> icon_{*this, "icon"};
  Part<Text> placeText_{*this, "placeText"};
};

class LiveOpsZidezadeClashContestClosedStateUIView : public View {
 public:
  using View::View;

  Part<Image> background{*this, "background"};
  Part<Image> bigPortrait{*this, "bigPortrait"};
  Part<Text> eventCompletedText{*this, "eventCompletedText"};
  Part<Text> finalProgressText{*this, "finalProgressText"};
  Part<Text> eventClosedText{*this, "eventClosedText"};
  Part<Object> medalsContainer{*this, "medalsContainer"};
  Part<Object> duck{*this, "duck"};
};

enum class LiveOpsZidezadeClashInteractionUIState {
  // Stands for no page. It is -1 so that the real states count from 0.
  Invalid = -1,
  InProgress,
  Placement,
  Podium,
  ContestEnded
};

class LiveOpsZidezadeClashInteractionUIView : public BaseLiveOpsUIState {
 public:
  static constexpr char kTemplate[] = "LiveOps/Race/LiveOpsZidezadeClashInteractionUIState";
  using BaseLiveOpsUIState::BaseLiveOpsUIState;

  // Changes only which page is seen. The contents of a page have to be filled in separately.
  void SetState(LiveOpsZidezadeClashInteractionUIState state);

  Part<Text> titleText{*this, "titleText"};
  Part<LiveOpsZidezadeClashInProgressStateUIView> inProgress{*this, "inProgress"};
  Part<LiveOpsZidezadeClashPlacementStateUIView> placement{*this, "placement"};
  Part<LiveOpsZidezadeClashPodiumStateUIView> podium{*this, "podium"};
  Part<LiveOpsZidezadeClashContestClosedStateUIView> contestClosed{*this, "contestClosed"};
};

// Between two rounds. A tap anywhere closes it.
class LiveOpsClashNewRoundUIView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;
  std::string UIId() const override { return "clash-new-round"; }

  // Sets both texts before it opens, so the popup never appears with those of an earlier round.
  void Show(std::string_view upper, std::string_view lower);

  // Subscribes the button once, at creation, so that showing the popup again does not add a second
  // listener.
  void OnCreated() override;

 private:
  Part<Button> rayCastButton_{*this, "rayCastButton"};
  Part<Text> upperText_{*this, "upperText"};
  Part<Text> lowerText_{*this, "lowerText"};
};
