/*
 * Declares the popup's views and the adapter through which a presenter drives them.
 * RewardTrackPopup reaches its view through a lazy value and passes it the content; the popup view
 * keeps a pool of point and entry views, and each of these shows its half of a row. Views find
 * their parts by the ids given here, so the layouts have to use the same ids.
 */
#pragma once

#include <vector>

#include "board_screen/event_boards/board_event_widgets.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/text/text.h"
#include "toolkit/lazy.h"
#include "ui/view/popup_ui.h"
#include "ui/view/widgets/fill_bars.h"

class LiveOpsRewardPictures;

// A step of the ladder in its popup: on the left its number on the bar, on the right its rewards.
class RewardTrackPointUIView : public SimpleProgressTrackEntryUIView {
 public:
  using SimpleProgressTrackEntryUIView::SimpleProgressTrackEntryUIView;

  void Show(const RewardTrackRow& row);

 private:
  Part<Object> lockedState_{*this, "lockedState"};
  Part<Object> unlockedState_{*this, "unlockedState"};
  Part<Text> rewardNumberText_{*this, "rewardNumberText"};
  Part<Object> label_{*this, "label"};
  Part<Text> labelText_{*this, "labelText"};
};

// The right half of a row: its reward icons, the claimed mark, and one of two backgrounds,
// depending on whether the row is claimed.
class RewardTrackEntryUIView : public View {
 public:
  using View::View;

  void Show(const RewardTrackRow& row, const LiveOpsRewardPictures& pictures);
  void SetRewardsBackground(std::string_view claimed, std::string_view unclaimed);

 private:
  Part<Image> claimedBackground_{*this, "claimedBackground"};
  Part<Image> unclaimedBackground_{*this, "unclaimedBackground"};
  Part<Object> icons_{*this, "icons"};
  Part<Object> claimed_{*this, "claimed"};
};

class RewardTrackPopupUIView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;
  std::string UIId() const override { return "reward_track_popup_ui_view"; }

  void SetTitle(std::string_view text) { titleText_->SetText(text); }
  void SetDescription(std::string_view text) { descriptionText_->SetText(text); }
  void SetVisuals(const RewardTrackPopupVisuals& visuals);
  void SetRows(const std::vector<RewardTrackRow>& rows, const LiveOpsRewardPictures& pictures);

 private:
  Part<Text> titleText_{*this, "titleText"};
  Part<Text> descriptionText_{*this, "descriptionText"};
  Part<Image> trackBackground_{*this, "trackBackground"};
  Part<Object> pointsContainer_{*this, "pointsContainer"};
  Part<Object> entriesContainer_{*this, "entriesContainer"};
  // The same index in both lists belongs to the same row, so they must keep equal length.
  std::vector<Ref<RewardTrackPointUIView>> points_;
  std::vector<Ref<RewardTrackEntryUIView>> entries_;
  // Read once at construction, before SetVisuals can replace the sprite, so that an event without
  // a background gets this one back. It must stay below trackBackground_, as members are
  // initialised in the order of declaration.
  const std::string ownBackground_{trackBackground_->Sprite()};
  // A copy, since SetRows needs the entry backgrounds after SetVisuals has returned.
  RewardTrackPopupVisuals visuals_;
};

// The popup as the board's presenter drives it.
class RewardTrackPopup : public IRewardTrackPopupView {
 public:
  RewardTrackPopup(const ILazy<Ref<RewardTrackPopupUIView>>& view,
                   const LiveOpsRewardPictures& pictures)
      : view_(view), pictures_(pictures) {}

  void SetContent(std::string_view title, const RewardTrackPopupVisuals& visuals,
                  const std::vector<RewardTrackRow>& fromTheTop) override;
  void Open() override { view_.Value()->Open(); }
  // Asks first whether the view exists, so that a mere question does not create it.
  bool IsOpen() const override { return view_.IsValueCreated() && view_.Value()->IsOpen(); }

 private:
  // Both are held by reference and must outlive this object.
  const ILazy<Ref<RewardTrackPopupUIView>>& view_;
  const LiveOpsRewardPictures& pictures_;
};
