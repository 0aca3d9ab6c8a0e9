#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/view.h"

// One item of a family's row, and the bar behind it.
struct FamilyTrackStep {
  std::string sprite;
  bool isLocked = false;
  bool hasBar = false;
  bool isBarFull = false;
  bool hasKey = false;
};

class LiveOpsBoardEventProgressEntryView : public View {
 public:
  using View::View;

  void Show(const FamilyTrackStep& step);
  void SetVisuals(std::string_view barSprite, std::string_view barBackground, Color lockedColor);

  Routine TriggerAndWaitFillBarAnimation();
  Routine TriggerAndWaitMilestoneAchievedAnimation();

 private:
  Part<Image> unlockedIcon_{*this, "unlockedIcon"};
  Part<Image> lockedIcon_{*this, "lockedIcon"};
  Part<Image> progressBar_{*this, "progressBar"};
  Part<Image> progressBarBackground_{*this, "progressBarBackground"};
  Part<Object> key_{*this, "key"};
};

// The row in which an event's board shows how far one family has come.
class FamilyProgressionRewardedTrackView : public View {
 public:
  using View::View;

  void Show(std::span<const FamilyTrackStep> steps);  // makes the entries that it lacks
  LiveOpsBoardEventProgressEntryView& Entry(size_t index) const { return *entries_.at(index); }

 private:
  Part<Object> container_{*this, "container"};
  std::vector<Ref<LiveOpsBoardEventProgressEntryView>> entries_;
};
