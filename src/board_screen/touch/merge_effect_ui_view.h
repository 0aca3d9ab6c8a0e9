#pragma once

#include "platform/engine/scene/view.h"

// The glow where a drop would do something. Its template says how long it `grows` and `shrinks`.
class MergeEffectUIView : public View {
 public:
  using View::View;

  void GrowAt(Object& pivot);
  void Shrink();  // from the size that it has

  void Read(const Attributes& attributes) override;
  void OnCreated() override { SetUpdating(true); }
  void Update() override;

 private:
  float growSeconds_ = 0;
  float shrinkSeconds_ = 0;
  bool isGrowing_ = false;
};
