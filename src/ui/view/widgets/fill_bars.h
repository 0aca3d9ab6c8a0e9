#pragma once

#include <string_view>

#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"
#include "ui/view/poolable_ui_view.h"

// A bar whose part "fill" shrinks towards its pivot, from the size that it has in the template:
//   <FillBar skin="bar-back" size="200 34">
//     <Object id="fill" skin="bar-fill" pivot="0 0.5" at="0 17" size="200 34"/>
// With vertical="yes" its height changes; with imageFill="yes" an image is cut off instead.
class FillBar : public View {
 public:
  using View::View;

  float FillBarRatio() const { return ratio_; }
  void SetFillRatio(float ratio);  // kept between 0 and 1
  void SetFillSprite(std::string_view sprite);
  void SetFillRatioActive(bool isActive) { fill_->SetActive(isActive); }

  void Read(const Attributes& attributes) override;

 private:
  Part<Object> fill_{*this, "fill"};
  const Vec2 fullSize_ = fill_->size;
  float ratio_ = 1;
  bool isVertical_ = false;
  bool usesImageFill_ = false;
};

// The same, told how much there is of how much.
class ContinuousFillBarUI : public FillBar {
 public:
  using FillBar::FillBar;

  float CurrentValue() const { return FillBarRatio(); }
  void UpdateSlider(float ratio) { SetFillRatio(ratio); }
  virtual void UpdateSlider(float current, float goal);
};

// And with "3/10" in its part "progressText".
class TextContinuousFillBarUI : public ContinuousFillBarUI {
 public:
  using ContinuousFillBarUI::ContinuousFillBarUI;
  using ContinuousFillBarUI::UpdateSlider;

  void UpdateSlider(float current, float goal) override;
  void SetText(std::string_view text) { progressText_->SetText(text); }

 private:
  Part<Text> progressText_{*this, "progressText"};
};

// One stretch of a track.
class SimpleProgressTrackEntryUIView : public PoolableUIView {
 public:
  using PoolableUIView::PoolableUIView;

  void SetBarActive(bool isActive) { bar_->GetObject().SetActive(isActive); }
  void SetFillRatioActive(bool isActive) { bar_->SetFillRatioActive(isActive); }
  void SetBarFillRatio(float ratio) { bar_->SetFillRatio(ratio); }

 private:
  Part<FillBar> bar_{*this, "bar"};
};
