#pragma once

#include <memory>
#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/motion/tween.h"
#include "platform/engine/text/text.h"
#include "ui/view/poolable_ui_view.h"

// A small card with "3/8" or a tick. Its part "visual" slides in from beyond the left edge: for a
// card that stands there, from initialMovePos="-138 25". It goes back there, and its neighbours
// close the gap.
class SideNotificationCardUIView : public PoolableUIView {
 public:
  using PoolableUIView::PoolableUIView;

  void SetNotificationText(std::string_view text) { notificationText_->SetText(text); }
  void SetNotificationSprite(std::string_view sprite, bool isComplete);
  void SetActiveCompleteState(bool isComplete);

  void ResetCard();  // in its full size, standing still
  void Appear(double delay, double seconds);
  void Hide(double seconds, const Curve& curve);
  void BackToAppear(const Curve& curve);  // takes as long as it has been hiding
  void TryPlayingCheckAnimation();        // when it is complete and stands still

  bool IsAnimating() const { return move_ != Move::None; }
  bool IsAppearing() const { return move_ == Move::Appearing; }
  bool IsHiding() const { return move_ == Move::Hiding; }
  bool IsComplete() const { return isComplete_; }
  Vec2 PivotPosition() const {
    return pivot_->WorldCenter();
  }  // what its event pays flies from here

  void Read(const Attributes& attributes) override;
  void OnDespawn() override;

 private:
  enum class Move { None, Appearing, Hiding, ComingBack };

  void Play(Move move, std::shared_ptr<ValueTween> tween);
  void GoTo(Move move, float presence, double seconds, const Curve& curve);
  void SetPresence(float presence);
  Vec2 PlaceBeyondEdge() const;
  void StopAnimations();

  Part<Object> visual_{*this, "visual"};
  Part<Object> pivot_{*this, "pivot"};
  Part<Object> inProgressState_{*this, "inProgressState"};
  Part<Object> completeState_{*this, "completeState"};
  Part<Image> inProgressImage_{*this, "inProgressNotificationImage"};
  Part<Image> completeImage_{*this, "completeNotificationImage"};
  Part<Text> notificationText_{*this, "notificationText"};
  Part<ClipPlayer> check_{*this, "check"};

  const Vec2 size_ = GetObject().size;
  const Vec2 finalMovePos_ = visual_->at;
  Vec2 initialMovePos_;
  float presence_ = 1;  // 0: gone, and takes no room
  bool isComplete_ = false;
  Move move_ = Move::None;
  double moveStart_ = 0;
  std::shared_ptr<ValueTween> tween_;
  Subscription tweenEnd_;
};
