#pragma once

#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/text/text.h"
#include "ui/view/poolable_ui_view.h"

// A reward as a small row. Each kind of row answers what it has, and ignores the rest.
class IRewardEntryView {
 public:
  virtual ~IRewardEntryView() = default;

  virtual void SetActive(bool isActive) = 0;
  virtual void SetIcon(std::string_view sprite) = 0;
  virtual void SetRewardText(std::string_view text) {}
  virtual void SetRewardTextActive(bool isActive) {}
  virtual void SetInfoButtonActive(bool isActive) {}
  virtual void SetupEmoji(bool useEmoji) {}  // whether a picture in a text stands for the icon
  virtual void SetEmojiIcon(std::string_view tag) {}
  virtual void SetHighlighted(bool isHighlighted) {}

  int itemId = 0;          // that it is, or that stands for it
  Event<int> OnInfoClick;  // with that id
};

// An "icon" and, where the template has them, a "text" and an "info" button.
class RewardEntryView : public PoolableUIView, public IRewardEntryView {
 public:
  using PoolableUIView::PoolableUIView;

  Image& Icon() const { return *icon_; }
  Vec2 Position() const { return icon_->GetObject().WorldCenter(); }

  void SetActive(bool isActive) override { GetObject().SetActive(isActive); }
  void SetIcon(std::string_view sprite) override { icon_->SetSprite(sprite); }
  void SetRewardText(std::string_view text) override;
  void SetRewardTextActive(bool isActive) override;
  void SetInfoButtonActive(bool isActive) override;

  void OnCreated() override;  // a subclass calls it first

 private:
  Part<Image> icon_{*this, "icon"};
  OptionalPart<Text> text_{*this, "text"};
  OptionalPart<Button> info_{*this, "info"};
};
