#pragma once

#include <vector>

#include "platform/engine/drawing/image.h"

// The rim of a big wheel. It turns while the "motor" below it is there, and each "cabin" hangs
// straight down: <BigWheel sprite="wheel-rim" secondsPerTurn="20">
class BigWheel : public Image {
 public:
  explicit BigWheel(Object& object) : Image(object) { SetUpdating(true); }

  void Read(const Attributes& attributes) override;
  void OnCreated() override;
  void Update() override;

 private:
  float secondsPerTurn_ = 1;
  Ref<Object> motor_;
  std::vector<Ref<Object>> cabins_;
};
