/*
 * Implements the panel around an event's board and the widgets on it. FillIn makes a widget for
 * each place that the template has, keeps it in the panel and enters it in the shared
 * BoardEventWidgets, through which presenters reach it. Calls come in through the widget
 * interfaces and end in texts, sprites and clips; clicks go the other way, from a button through
 * Relay to the widget's own event. As the panel owns the widgets, the shared entries are only good
 * while it lives.
 */
#include "liveops/kinds/board_event/view/board_event_view.h"

#include <fmt/core.h>

#include <algorithm>

#include "board_screen/encyclopedia/encyclopedia_views.h"
#include "board_screen/event_boards/family_progression_rewarded_track_view.h"
#include "hud/view/reward_inventory_view.h"
#include "liveops/kinds/board_event/board_event_visuals.h"
#include "liveops/view/reward_element.h"

static constexpr char kClick[] = "button";

// What the widget that is clicked tells its presenter.
static Subscription Relay(const View& view, std::string_view button, const Event<>& onClick) {
  // The Part is needed only to find the button and may go at once. The lambda keeps a reference to
  // the widget's event, so the widget must stay at its address and hold the subscription no longer
  // than it lives.
  return Part<Button>(view, button)->OnClick.Subscribe([&onClick] { onClick.Raise(); });
}

AlternativeSourceView::AlternativeSourceView(const View& view)
    : clips_(view.GetObject().Get<ClipPlayer>()),
      levels_(view, "levels"),
      currencyText_(view, "currencyText"),
      click_(Relay(view, kClick, OnClick)) {}

void AlternativeSourceView::SetLevel(int level) {
  const auto& views = levels_->Children();
  const int last = static_cast<int>(views.size()) - 1;
  for (int index = 0; index <= last; ++index) {
    // Levels count from 1 and children from 0. With three children, level 2 shows index 1, while
    // level 0 gives index 0 and level 5 gives index 2. With no children the loop does not run, so
    // clamp never gets an upper bound of -1.
    views[index]->SetActive(index == std::clamp(level - 1, 0, last));
  }
}

void AlternativeSourceView::PlayLevelUpgrade() {
  // The clip player is optional: a template without one changes level with no animation.
  if (clips_) clips_->Play("LevelUpgrade");
}

ResourceView::ResourceView(const View& view)
    : amountText_(view, "amountText"), icon_(view, "icon"), click_(Relay(view, kClick, OnClick)) {}

TradingView::TradingView(const View& view)
    : clips_(view.GetObject().Get<ClipPlayer>()),
      itemIcon_(view, "itemIcon"),
      click_(Relay(view, kClick, OnClick)) {}

void TradingView::SyncState(bool isEmpty) {
  if (clips_) clips_->Play(isEmpty ? "EmptyAnimation" : "FullAnimation");
}

RewardTrackView::RewardTrackView(const View& view, const LiveOpsRewardPictures& pictures)
    : pictures_(pictures),
      slider_(view, "slider"),
      inProgress_(view, "inProgress"),
      completed_(view, "completed"),
      progressText_(view, "progressText"),
      levelText_(view, "levelText"),
      particlesRect_(view, "particlesRect"),
      nextReward_(view, "nextReward"),
      nextRewardIcon_(view, "nextRewardIcon"),
      nextRewardAmount_(view, "nextRewardAmount"),
      infoButton_(view, "infoButton"),
      click_(Relay(view, "infoButton", OnInfoButtonClicked)) {}

// The texts keep their last values. SetAsInProgress sets every part touched here again, so the
// track can go back from completed.
void RewardTrackView::SetAsCompleted() {
  slider_->SetFillRatio(1);
  inProgress_->SetActive(false);
  completed_->SetActive(true);
  nextReward_->SetActive(false);
}

void RewardTrackView::SetAsInProgress(int currentPoints, int goalPoints,
                                      const std::optional<GenericRewardSettings>& nextReward) {
  // A goal of 0 would divide by zero. It counts as 1, so 0 points read "0/1" with an empty bar,
  // and 3 points of 12 read "3/12" with a quarter filled.
  const int goal = std::max(1, goalPoints);
  slider_->SetFillRatio(static_cast<float>(currentPoints) / static_cast<float>(goal));
  inProgress_->SetActive(true);
  completed_->SetActive(false);
  progressText_->SetText(fmt::format("{}/{}", currentPoints, goal));
  nextReward_->SetActive(nextReward.has_value());
  // The reward's part is hidden by now, so its old icon and amount can stay.
  if (!nextReward) return;
  nextRewardIcon_->SetSprite(pictures_.SpriteOf(*nextReward));
  nextRewardAmount_->SetText(nextReward->GetQuantityString());
}

BoardEventHeaderView::BoardEventHeaderView(const View& view)
    : name_(view, "nameText"),
      description_(view, "descriptionText"),
      timer_(view, "timerText"),
      close_(Relay(view, "closeButton", OnEventBoardClose)),
      info_(Relay(view, "infoButton", OnBoardInfoButtonClicked)) {}

void BoardEventHeaderView::SetTexts(std::string_view title, std::string_view description) {
  name_->SetText(title);
  if (description_) description_->SetText(description);
}

void BoardEventView::SetupSprites(const LiveOpsBoardSpriteEntry& sprites) {
  // The pairs refer to the strings in sprites and copy none, which is fine as the array ends with
  // this call.
  const std::pair<std::string_view, const std::string&> grounds[] = {
      {"fullscreenBackground", sprites.fullscreenBG},
      {"headerBackground", sprites.headerBG},
      {"progressBarBackground", sprites.progressBarBG},
      {"bottomBackground", sprites.bottomBG},
      {"boardBackground", sprites.boardBG}};
  for (const auto& [id, sprite] : grounds) {
    const OptionalPart<Image> ground(*this, id);
    if (ground && !sprite.empty()) ground->SetSprite(sprite);
  }
}

void BoardEventView::FillIn(BoardEventWidgets& widgets, const LiveOpsRewardPictures& pictures) {
  // Enters one widget under its place. It is built on the first call only, so filling in again
  // neither makes a second one nor subscribes twice to its button; further arguments go to its
  // constructor after the view.
  const auto add = [this](std::string_view id, auto& widget, auto& place, const auto&... more) {
    const OptionalPart<View> view(*this, id);
    place = nullptr;  // the panel before this one may have had it
    if (!view) return;
    using Widget = typename std::remove_reference_t<decltype(widget)>::element_type;
    if (!widget) widget = std::make_unique<Widget>(*view, more...);
    place = *widget;
  };
  // The header stands on the panel itself and not on a part, so it has no place to look for and is
  // made for every template.
  if (!header_) header_ = std::make_unique<BoardEventHeaderView>(*this);
  widgets.header = *header_;
  add("alternativeSourceView", alternativeSource_, widgets.alternativeSource);
  add("resourceView", resource_, widgets.resource);
  add("progressLineView", progressLine_, widgets.progressLine);
  add("tradingView", trading_, widgets.trading);
  add("rewardTrackView", rewardTrack_, widgets.rewardTrack, pictures);
  // These three are views in the template already, so they are looked up and not built or owned
  // here.
  widgets.familyTrack = OptionalPart<FamilyProgressionRewardedTrackView>(*this, "familyTrack");
  widgets.encyclopediaBadge = OptionalPart<EncyclopediaBadgeUIView>(*this, "encyclopediaBadge");
  widgets.rewardInventory = OptionalPart<RewardInventoryView>(*this, "rewardInventoryView");

  const auto objectOf = [this](std::string_view id) -> Ref<Object> {
    return HasPart(id) ? &FindPart(id) : nullptr;
  };
  widgets.alternativeSourceRect = objectOf("alternativeSourceView");
  widgets.tradeRect = objectOf("tradingView");
  // Points fly to a part inside the track, not to the whole widget as with the two above. Without
  // a track there is no target.
  widgets.rewardTrackRect = rewardTrack_ ? &rewardTrack_->ParticlesRect() : nullptr;
}
