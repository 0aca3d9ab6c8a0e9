#pragma once

#include "platform/engine/motion/easing.h"
#include "platform/engine/scene/view.h"

class SideNotificationCardUIView;

// The row in which side cards stand. On the board it lies between orders and cells, on the map
// below the badges at the left edge.
class SideNotificationUIView : public View {
 public:
  using View::View;

  Object& CardSpawn() const { return *cardSpawn_; }
  const Curve& HideAnimationCardCurve() const { return hideCurve_; }
  const Curve& BackToAppearAnimationCardCurve() const { return backCurve_; }

  void StandOnBoard(Object& container);
  void StandBelow(Object& badges);

  void Read(const Attributes& attributes) override;

 private:
  Part<Object> cardSpawn_{*this, "cardSpawn"};
  const Vec2 placeOnBoard_ = GetObject().at;
  Curve hideCurve_;
  Curve backCurve_;
};
