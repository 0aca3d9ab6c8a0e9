#pragma once

#include "map/view/scenery.h"
#include "platform/engine/motion/easing.h"

// Drives up and down the road: to the river's bank, or over the "planks" once they lie there. It
// waits for the "trafficLight", and stays near the garage until that hangs. Places on the road are
// named by their height.
class Van : public Prop {
 public:
  using Prop::Prop;

  void Read(const Attributes& attributes) override;
  void OnCreated() override;
  void OnEnabled() override;

 private:
  static Routine PractiseUntilTheLightHangs(Ref<Van> self);
  static Routine Commute(Ref<Van> self);
  static Routine Travel(Ref<Van> self, float end, float stopLine);
  static Routine Drive(Ref<Van> self, float end);
  void SetLightGreen(bool isGreen);

  Curve road_;
  float speed_ = 0;  // pixels a second
  float lowest_ = 0;
  float endOfYard_ = 0;
  float bank_ = 0;
  float highest_ = 0;
  float belowLight_ = 0;
  float aboveLight_ = 0;
  bool isGoingUp_ = false;
  Ref<Object> planks_;
  Ref<Object> light_;
};
