#pragma once

#include <string_view>
#include <vector>

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"
#include "toolkit/view/term_text.h"

// One reward of a celebration.
class FullscreenFeedbackRewardView : public View {
 public:
  using View::View;

  void Setup(std::string_view sprite, int amount, bool hasPage);
  void Hide();  // it keeps its room in the row
  Ending PlayShowAnimation() { return animation_->Play(kShowAnimation); }
  double ShowWait() const;  // the next one begins before this one has ended
  const Event<>& OnInfoClick() const { return itemInfo_->OnClick; }

 private:
  static constexpr std::string_view kShowAnimation = "LevelUpFeedbackRewardAnimation";

  Part<ClipPlayer> animation_{*this, "tile"};
  Part<Image> itemIcon_{*this, "itemIcon"};
  Part<Text> amount_{*this, "amount"};
  Part<Button> itemInfo_{*this, "itemInfo"};
};

// Celebrates a milestone over the whole screen, with its rewards and one button to go on. The
// button takes taps before it is seen.
class FullscreenFeedbackView : public View {
 public:
  using View::View;

  // As many tiles as that, all still unseen.
  std::vector<Ref<FullscreenFeedbackRewardView>> ShowRewardTiles(int count);

  void SetActive(bool isActive) { GetObject().SetActive(isActive); }
  void PlayStartAnimations();
  Ending PlayButtonShowAnimation() { return buttonFace_->Play("LevelUpFeedbackButtonAnimation"); }
  Ending PlayHideAnimation();
  const Event<>& OnClick() const { return button_->OnClick; }

 private:
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
  Part<Object> rewardContainer_{*this, "rewardContainer"};
  Part<Button> button_{*this, "takeRewards"};
  Part<ClipPlayer> buttonFace_{*this, "buttonFace"};
  Part<TermText> buttonText_{*this, "buttonText"};
  std::vector<Ref<FullscreenFeedbackRewardView>> rewardViews_;  // grows, never shrinks
};

class LevelUpFeedbackView : public FullscreenFeedbackView {
 public:
  using FullscreenFeedbackView::FullscreenFeedbackView;

  void SetLevel(int level) { levelText_->SetText(std::to_string(level)); }

 private:
  Part<Text> levelText_{*this, "levelText"};
};

class AreaUnlockFeedbackView : public FullscreenFeedbackView {
 public:
  using FullscreenFeedbackView::FullscreenFeedbackView;
};
