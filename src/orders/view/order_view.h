#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "base/ordered_map.h"
#include "orders/view/order_item_view.h"
#include "orders/view/order_reward_view.h"
#include "platform/engine/motion/clip_player.h"
#include "ui/card_additional_badge.h"
#include "ui/view/card_additional_badge_ui_view.h"

// The card of an order. It shows who asks or, without portraits, a line of text.
class OrderView : public View, public IInteractable, public Touchable {
 public:
  enum class State { InProgress, Ready, Delivered };

  using View::View;

  int Id() const { return orderId_; }
  Object& CompleteButton() const { return complete_->GetObject(); }
  std::vector<OrderItemView*> Items() const { return items_->Collect<OrderItemView>(false); }
  std::vector<OrderRewardView*> Rewards() const {
    return rewards_->Collect<OrderRewardView>(false);
  }

  void Restore(int orderId, int itemCount);  // for another order
  void SetRewardCount(int count);
  void SetPortraitSprite(std::string_view sprite);
  void SetDescriptionText(std::string_view text);                       // instead
  void SetTimerText(std::string_view text);                             // empty: it has no clock
  void SetAdditionalBadges(const OrderedMap<int, BadgeSetup>& badges);  // the points of events
  Object& BoardEventRewardContainer() const { return *boardEventReward_; }
  void SetPacks(const std::vector<std::string>& sprites);  // envelopes, on the lower edge
  void SetState(State state, bool isSpecial);
  void SetDebugDifficultyText(std::string_view text);  // empty: none

  void Conceal() { body_->opacity = 0; }  // it keeps its place until its first animation
  void ResetState();
  Ending PlayShowAnimation() { return Play("OrderShow"); }
  Ending PlayHideAnimation() { return Play("OrderHide"); }
  Ending PlayReadyToCompleteStartAnimation() { return Play("OrderReadyToCompleteStart"); }
  void PlayReadyToCompleteIdleAnimation();  // unless it shows that already
  void GlideToPlace();                      // from where it stood before the strip was arranged
  void WaitUntilSeen();                     // it stands where a finger may expect another

  bool IsInteractable() const override { return complete_->IsInteractable(); }
  void SetInteractable(bool isInteractable) override;
  void SetItemInfoButtonInteractable(bool isInteractable);
  bool Costs() const override;

  Event<> OnCompleteButtonClicked;
  Event<int> OnItemClicked;
  Event<int> OnRewardInfoClicked;  // its place among the rewards

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void Update() override;

 private:
  void RestInPlace();
  void Arrange();
  void FitIntoWidth();
  Ending Play(std::string_view clip);
  void ShowChildren(Object& row, int count, std::string_view templateName);

  Part<Object> slider_{*this, "slider"};
  Part<Object> body_{*this, "body"};
  Part<ClipPlayer> animation_{*this, "body"};
  Part<Panel> background_{*this, "background"};
  Part<Panel> border_{*this, "border"};
  Part<Object> stars_{*this, "stars"};
  Part<Object> timer_{*this, "timer"};
  Part<Text> timerText_{*this, "timerText"};
  Part<Object> face_{*this, "face"};
  Part<Object> glow_{*this, "glow"};
  Part<Object> sparkles_{*this, "sparkles"};
  Part<Image> portrait_{*this, "portrait"};
  Part<ClipPlayer> shimmer_{*this, "portrait"};
  Part<Text> description_{*this, "description"};
  Part<Object> items_{*this, "items"};
  Part<Object> pay_{*this, "pay"};
  Part<Object> specialOutline_{*this, "specialOutline"};
  Part<Object> rewards_{*this, "rewards"};
  Part<Object> mergeEventBadge_{*this, "mergeEventBadge"};
  Part<Object> boardEventReward_{*this, "boardEventReward"};
  Part<Object> packs_{*this, "packs"};
  Part<Button> complete_{*this, "complete"};
  Part<Button> wholeCard_{*this, "wholeCard"};
  Part<Text> debugDifficulty_{*this, "debugDifficulty"};
  int orderId_ = 0;
  OrderedMap<int, Ref<CardAdditionalBadgeUIView>> additionalBadges_;
  std::optional<float> place_;  // in the strip, when it was last arranged
};
