#pragma once

#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"
#include "ui/interactable.h"
#include "ui/view/widgets/colored_button_ui.h"

// One pill of the top bar: a picture and a number. Coins and gems are no more than this.
class TopBarElementView : public View, public IInteractable {
 public:
  using View::View;

  Object& ParticlePivot() const { return *particlePivot_; }  // flights aim here; it never bounces
  Image& Icon() const { return *icon_; }
  void SetText(std::string_view text) { text_->SetText(text); }

  bool IsInteractable() const override { return button_ && button_->IsInteractable(); }
  void SetInteractable(bool isInteractable) override;

  Ending PlayBounceAnimation() { return bounce_->Play("FillbarBounce"); }
  double BounceSeconds() const { return bounce_->Length("FillbarBounce"); }
  void PlayShineAnimation();  // with its sparkles
  void StopShineAnimation();

  Event<> OnClick;
  Event<> OnVisibilityChanged;

  void OnCreated() override;
  void OnEnabled() override { OnVisibilityChanged.Raise(); }
  void OnDisabled() override { OnVisibilityChanged.Raise(); }

 protected:
  Part<Text> text_{*this, "text"};
  Part<ClipPlayer> bounce_{*this, "pill"};

 private:
  Part<Object> particlePivot_{*this, "particlePivot"};
  Part<Image> icon_{*this, "icon"};
  Part<ClipPlayer> shine_{*this, "shine"};
  OptionalPart<ButtonBackgroundState> plusButton_{*this, "plusButton"};
  Ref<Button> button_ = GetObject().InChildren<Button>();  // none: it takes no taps
};

class EnergyView : public TopBarElementView {
 public:
  using TopBarElementView::TopBarElementView;

  void SetMaximum(int maximum);
  void SetTimer(std::string_view text) { timer_->SetText(text); }
  void SetTimerActive(bool isActive) { timer_->GetObject().SetActive(isActive); }
  void SetExtraBarsActive(bool isActive);
  void SetInfiniteEnergyActive(bool isActive);  // the tea stands there, and bobs
  void RaiseOnClick() { OnClick.Raise(); }

 private:
  Part<Panel> pill_{*this, "pill"};
  Part<Object> amount_{*this, "amount"};
  Part<Text> maximum_{*this, "maximum"};
  Part<Text> timer_{*this, "timer"};
  Part<Object> tea_{*this, "tea"};
};

class LevelView : public TopBarElementView {
 public:
  using TopBarElementView::TopBarElementView;

  void SetExperienceRatio(float ratio);
  void SetNarrow(bool isNarrow);  // leaves the settings slot to a button

 private:
  // The one beside the star, and the one under it that a narrow pill shows.
  struct Bar {
    Part<Object> fill;
    float fullWidth = fill->size.x;
  };

  Bar bar_{{*this, "fill"}};
  Bar lowBar_{{*this, "lowFill"}};
  Ref<ClipPlayer> shape_ = GetObject().Get<ClipPlayer>();
  bool isNarrow_ = false;
};
