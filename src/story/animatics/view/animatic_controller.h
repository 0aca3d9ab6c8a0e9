#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "toolkit/lazy.h"

class AnimaticManagerModel;
class AnimaticView;
struct AnimaticTimelineAssetDatabase;

// Shows a picture story. A tap brings the next picture, or the end after the last.
class AnimaticController {
 public:
  AnimaticController(AnimaticManagerModel& model, const ILazy<Ref<AnimaticView>>& view,
                     const AnimaticTimelineAssetDatabase& timelines)
      : model_(model), view_(view), timelines_(timelines) {}

  void Initialize();
  double Length() const;  // of the one that plays
  void EndAnimatic();

 private:
  AnimaticView& View();
  void HandleAnimaticStart(int animaticId);
  void CatchUpWithCaptions();
  void SetDialogTerms();

  AnimaticManagerModel& model_;
  const ILazy<Ref<AnimaticView>>& view_;
  const AnimaticTimelineAssetDatabase& timelines_;
  bool isPlaying_ = false;
  int captionsShown_ = 0;
  Subscriptions subscriptions_;
};
