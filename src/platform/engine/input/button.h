#pragma once

#include <string>

#include "platform/engine/input/touch_tap.h"
#include "platform/engine/scene/component.h"

// Tells when it is tapped, and gives way under the finger:
//   <Button skin="green" size="300 110" sound="click" dims="yes" padding="12"/>
// or button="yes" on an element of another kind. It is switched off by `isInteractable` of its
// object, or of one above. One that pays, uses up or decides what can't be taken back says
// costs="yes": it hears no finger until it can have been read. One that says through="yes" leaves
// the finger to what lies behind while it is switched off.
class Button : public Component, public Tappable {
 public:
  using Component::Component;

  Event<> OnClick;  // once a frame at most

  void Click();  // as a tap does, also when it is switched off

  void SetCosts(bool costs) { costs_ = costs; }
  bool IsInteractable() const { return GetObject().isInteractable; }
  void SetInteractable(bool isInteractable);
  void SetDims(bool dims) { dims_ = dims; }  // draws it paler from now on when it is switched off
  void SetPale(bool isPale);                 // it does not feel the finger yet; calls are counted
  void SetSound(std::string name) { sound_ = std::move(name); }

  void Read(const Attributes& attributes) override;
  void OnEnabled() override;
  void OnDisabled() override;
  void Update() override;

  bool OnPress(const Touch& touch) override;
  void OnRelease(const Touch& touch) override { GiveWay(false); }
  void OnExit(const Touch& touch) override { GiveWay(false); }
  bool Costs() const override { return costs_; }
  float TouchPadding() const override { return padding_; }
  bool IsTouchableAt(Vec2) const override { return !isThrough_ || IsInteractable(); }

 protected:
  void OnTap(const Touch& touch) override;

 private:
  static Routine Bounce(Ref<Button> self, float target);
  void GiveWay(bool isPressed);
  void ShowScale(float factor);
  void SetLight(float light);
  void ShowOpacity(float atRest);

  std::string sound_;
  float padding_ = 0;
  bool dims_ = false;
  bool costs_ = false;
  bool isThrough_ = false;
  bool isHeld_ = false;  // pressed, and not hidden since: it may be shown again as another's
  long clickedIn_ = -1;  // frame
  float factor_ = 1;     // by which it is drawn smaller or larger than it stands there
  Vec2 restScale_ = {1, 1};
  Vec2 shownScale_ = {};
  RunHandle bounce_;
  int paleCount_ = 0;
  float light_ = 1;  // its opacity at most
  float restOpacity_ = 1;
  float shownOpacity_ = -1;
};
