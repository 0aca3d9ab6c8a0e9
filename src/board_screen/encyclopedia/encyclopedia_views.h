/*
 * Wraps the encyclopedia's interface objects in four views that hold no game state: callers push
 * texts, sprites and flags in and subscribe to the clicks coming out. The popup offers containers
 * for rewards and families, a family offers containers for its rows and rewards, and a single item
 * sets its state through one private Show. The badge is a separate view, with its own icon,
 * progress text and dot.
 */
#pragma once

#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/input/scroll_area.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/text/text.h"
#include "ui/view/popup_ui.h"
#include "ui/view/widgets/continuous_fill_bar_tween.h"
#include "ui/view/widgets/fill_bars.h"
#include "ui/view/widgets/item_product_ui_view.h"

// One item: unknown, with its reward waiting, or found.
class EncyclopediaItemEntryUIView : public View {
 public:
  using View::View;

  void SetLevel(int level) { level_->SetText(std::to_string(level)); }
  void ActivateUndiscoveredState() { Show(true, false, false); }
  void ActivateRewardState(std::string_view rewardSprite);
  void ActivateClaimedState(std::string_view itemSprite);
  void ActivateRewardAnimationState();  // the reward leaves, the item appears
  // Worked out anew at each call, so the result follows the image if the layout moves it.
  Vec2 RewardPosition() const { return rewardImage_->GetObject().WorldCenter(); }
  // The reference leads into the reward button, so it must not be kept longer than this view.
  const Event<>& OnRewardClicked() const { return reward_->OnClick; }

 private:
  // Sets each of the three parts on every call, so no state depends on the one before it.
  void Show(bool isClosed, bool hasReward, bool isOpen);

  Part<Object> closed_{*this, "closed"};
  Part<Object> open_{*this, "open"};
  Part<Button> reward_{*this, "reward"};
  Part<Image> item_{*this, "item"};
  Part<Image> rewardImage_{*this, "rewardImage"};
  Part<Text> level_{*this, "level"};
  // Initialised with GetObject(), which works because the View base is constructed before the
  // members.
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
};

class EncyclopediaFamilyEntryUIView : public View {
 public:
  using View::View;

  void SetFamilyName(std::string_view name) { familyName_->SetText(name); }
  Object& RowsContainer() const { return *rows_; }
  Object& RewardsContainer() const { return *rewards_; }

 private:
  Part<Text> familyName_{*this, "familyName"};
  Part<Object> rows_{*this, "rows"};
  Part<Object> rewards_{*this, "rewards"};
};

class EncyclopediaUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;

  std::string UIId() const override { return "encyclopedia"; }
  void SetTitle(std::string_view title) { title_->SetText(title); }
  void SetEncyclopediaIcon(std::string_view sprite) { icon_->SetSprite(sprite); }
  void SetProgress(int current, int goal);  // glides there
  void SetRewardTrackActive(bool isActive) { track_->SetActive(isActive); }
  Object& RewardsContainer() const { return *rewards_; }
  Object& FamiliesContainer() const { return *families_; }
  void ScrollToTop();

 private:
  Part<Text> title_{*this, "title"};
  Part<Object> track_{*this, "track"};
  Part<Image> icon_{*this, "encyclopediaIcon"};
  // Shows the numbers, while glide_ moves the bar; SetProgress has to feed both.
  Part<TextContinuousFillBarUI> fillBar_{*this, "fillBar"};
  Part<ContinuousFillBarTween> glide_{*this, "glide"};
  Part<Object> rewards_{*this, "rewardTrack"};
  Part<Object> families_{*this, "families"};
  Part<ScrollArea> scroll_{*this, "scroll"};
};

// Opens the list from its board.
class EncyclopediaBadgeUIView : public View {
 public:
  using View::View;

  const Event<>& OnClick() const { return button_->OnClick; }
  void SetIcon(std::string_view sprite) { icon_->SetSprite(sprite); }
  // Takes finished text, unlike the popup's SetProgress, which formats its two numbers itself.
  void SetProgress(std::string_view text) { progress_->SetText(text); }
  void SetNotificationActive(bool isActive) { dot_->SetActive(isActive); }

 private:
  Part<Button> button_{*this, "button"};
  Part<Image> icon_{*this, "icon"};
  Part<Text> progress_{*this, "progress"};
  Part<Object> dot_{*this, "dot"};
};
