/*
 * Shows an icon beside a text or a number that can run to a new value over time.
 */
#pragma once

#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

// A number with its picture, which counts up and down.
class DemoCounter : public View {
 public:
  using View::View;

  void SetIcon(std::string_view sprite) { icon_->SetSprite(sprite); }
  // Leaves shown_ alone, so Amount and the next count do not know of this text.
  void SetText(std::string_view text) { amount_->SetText(text); }
  void SetAmount(int amount);
  // During a count this is the number of the moment, not the end.
  int Amount() const { return shown_; }
  void CountTo(int end, double seconds);

  Object& Icon() const { return icon_->GetObject(); }

 private:
  static Routine Count(Ref<DemoCounter> self, int end, double seconds);

  Part<Image> icon_{*this, "icon"};
  Part<Text> amount_{*this, "amount"};
  int shown_ = 0;
  RunHandle counting_;
};
