#pragma once

#include <memory>

#include "board_screen/event_boards/board_event_widgets.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/text/text.h"
#include "ui/view/widgets/fill_bars.h"

class LiveOpsRewardPictures;
struct LiveOpsBoardSpriteEntry;

// The widgets of a panel. Each stands on a <BoardEventWidget> of its template, where its parts are.

class BoardEventHeaderView : public IBoardEventHeaderView {
 public:
  explicit BoardEventHeaderView(const View& view);  // the panel itself

  void SetTexts(std::string_view title, std::string_view description) override;
  void SetTimer(std::string_view timer) override { timer_->SetText(timer); }

 private:
  Part<Text> name_;
  OptionalPart<Text> description_;
  Part<Text> timer_;
  Subscription close_;
  Subscription info_;
};

// The levels are the children of its part "levels"; beyond the last one, that is shown.
class AlternativeSourceView : public IAlternativeSourceView {
 public:
  explicit AlternativeSourceView(const View& view);

  void SetAmountText(std::string_view text) override { currencyText_->SetText(text); }
  void SetLevel(int level) override;
  void PlayLevelUpgrade() override;

 private:
  Ref<ClipPlayer> clips_;
  Part<Object> levels_;
  Part<Text> currencyText_;
  Subscription click_;
};

class ResourceView : public IResourceView {
 public:
  explicit ResourceView(const View& view);

  void SetAmountText(std::string_view text) override { amountText_->SetText(text); }
  void SetIcon(std::string_view sprite) override { icon_->SetSprite(sprite); }

 private:
  Part<Text> amountText_;
  Part<Image> icon_;
  Subscription click_;
};

class ProgressLineView : public IProgressLineView {
 public:
  explicit ProgressLineView(const View& view) : amountText_(view, "amountText") {}

  void SetAmountText(std::string_view text) override { amountText_->SetText(text); }

 private:
  Part<Text> amountText_;
};

class TradingView : public ITradingView {
 public:
  explicit TradingView(const View& view);

  void SyncState(bool isEmpty) override;
  void SetItemIcon(std::string_view sprite) override { itemIcon_->SetSprite(sprite); }

 private:
  Ref<ClipPlayer> clips_;
  Part<Image> itemIcon_;
  Subscription click_;
};

class RewardTrackView : public IRewardTrackView {
 public:
  RewardTrackView(const View& view, const LiveOpsRewardPictures& pictures);

  void SetAsCompleted() override;
  void SetAsInProgress(int currentPoints, int goalPoints,
                       const std::optional<GenericRewardSettings>& nextReward) override;
  void SetLevelText(std::string_view text) override { levelText_->SetText(text); }
  void SetInfoButtonActive(bool isActive) override { infoButton_->GetObject().SetActive(isActive); }
  Object& ParticlesRect() const { return *particlesRect_; }

 private:
  const LiveOpsRewardPictures& pictures_;
  Part<FillBar> slider_;
  Part<Object> inProgress_;
  Part<Object> completed_;
  Part<Text> progressText_;
  Part<Text> levelText_;
  Part<Object> particlesRect_;  // what brings points flies here
  Part<Object> nextReward_;
  Part<Image> nextRewardIcon_;
  Part<Text> nextRewardAmount_;
  Part<Button> infoButton_;
  Subscription click_;
};

// The panel around an event's board. Its template decides which widgets it has: a ladder, a trade,
// a film of photos, or none of them.
class BoardEventView : public View {
 public:
  using View::View;

  void SetupSprites(const LiveOpsBoardSpriteEntry& sprites);  // where the template has a place
  void FillIn(BoardEventWidgets& widgets, const LiveOpsRewardPictures& pictures);

 private:
  std::unique_ptr<BoardEventHeaderView> header_;
  std::unique_ptr<AlternativeSourceView> alternativeSource_;
  std::unique_ptr<ResourceView> resource_;
  std::unique_ptr<ProgressLineView> progressLine_;
  std::unique_ptr<TradingView> trading_;
  std::unique_ptr<RewardTrackView> rewardTrack_;
};
