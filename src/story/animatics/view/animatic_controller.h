#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "toolkit/lazy.h"

class AnimaticManagerModel;
class AnimaticView;
class CloseGamePopupUIController;
struct AnimaticTimelineAssetDatabase;

// Shows a picture story. A tap brings the next picture, or the end after the last. It stands still
// while the player is asked whether he leaves.
class AnimaticController {
 public:
  AnimaticController(AnimaticManagerModel& model, const ILazy<Ref<AnimaticView>>& view,
                     const AnimaticTimelineAssetDatabase& timelines,
                     const CloseGamePopupUIController& quitPopup)
      : model_(model), view_(view), timelines_(timelines), quitPopup_(quitPopup) {}

  void Initialize();
  double Length() const;  // of the one that plays
  bool IsPaused() const { return isPaused_; }
  void EndAnimatic();

 private:
  AnimaticView& View();
  void HandleAnimaticStart(int animaticId);
  void SetPaused(bool isPaused);
  void CatchUpWithCaptions();
  void SetDialogTerms();

  AnimaticManagerModel& model_;
  const ILazy<Ref<AnimaticView>>& view_;
  const AnimaticTimelineAssetDatabase& timelines_;
  const CloseGamePopupUIController& quitPopup_;
  bool isPlaying_ = false;
  bool isPaused_ = false;  // also before one begins
  int captionsShown_ = 0;
  Subscriptions subscriptions_;
};
