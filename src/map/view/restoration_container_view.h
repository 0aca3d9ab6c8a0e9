#pragma once

#include "platform/engine/scene/view.h"

// Something at a place that stands there from one quest to another: <Image since="4" until="11"/>
// Quests are counted in their order, 0 is the beginning; without `until` it stays for good.
class RestorationLook : public Component {
 public:
  using Component::Component;
  void ShowAfter(int quest);
  void Read(const Attributes& attributes) override;

 private:
  int since_ = 0;
  int until_ = 0;
};

// A place of the map with all its looks, from the ruin to the last quest that works on it.
class RestorationContainerView : public View {
 public:
  using View::View;
  void OnCreated() override { ShowAfter(0); }
  void ShowAfter(int quest);  // that was completed last
};
