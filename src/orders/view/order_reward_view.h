/*
 * Shows one reward of an order card, with icon, amount and highlight, and offers an info button
 * when the reward is a chest.
 */
#pragma once

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"
#include "ui/view/reward_entry_view.h"

// One thing that a card pays.
class OrderRewardView : public View, public IRewardEntryView {
 public:
  using View::View;

  Vec2 Position() const { return icon_->GetObject().WorldCenter(); }
  // Reads the flag that SetChest stores, so SetChest has to come first. A chest's icon is 60 wide
  // in either case; otherwise it is 28 among several rewards and 44 alone.
  void SetLook(bool isOnButton, bool isOneOfSeveral);
  void SetChest(bool isChest);  // it is larger, and tells on request what may be in it
  Ending PlayUnpacked() { return unpacked_->Play(); }  // it lay in a chest
  const Event<>& OnInfoClick() const { return infoButton_->OnClick; }

  void SetActive(bool isActive) override { GetObject().SetActive(isActive); }
  void SetIcon(std::string_view sprite) override { icon_->SetSprite(sprite); }
  void SetRewardText(std::string_view text) override { amount_->SetText(text); }
  void SetHighlighted(bool isHighlighted) override { highlight_->SetActive(isHighlighted); }

 private:
  Part<Image> icon_{*this, "icon"};
  Part<Text> amount_{*this, "amount"};
  Part<Object> highlight_{*this, "highlight"};
  Part<Button> infoButton_{*this, "infoButton"};
  Ref<ClipPlayer> unpacked_ = GetObject().Get<ClipPlayer>();
  bool isChest_ = false;
};
