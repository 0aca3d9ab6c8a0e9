#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/scene_transitions.h"
#include "app/view/interpolation_utils.h"
#include "base/coroutine_runner.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/motion/clip.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"
#include "toolkit/view/term_text.h"

// The loading screen's picture: a bar that never stalls, tips, and a clip that follows the bar, so
// that the morning comes with it, and ends by itself when the bar goes early.
//   <ContextChangeTransition morning="Scenes/Morning"> … </ContextChangeTransition>
class ContextChangeTransition : public View, public IContextChangeTransition {
 public:
  explicit ContextChangeTransition(Object& object);

  void SetupLoad(std::shared_ptr<const SceneLoad> load) override { loadOperation_ = load; }
  void FinishLoading() override;

  void Read(const Attributes& attributes) override;
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { EndLoading(); }

 private:
  // Until the load itself is further, the bar follows a curve that grows ever slower.
  enum class LoadingState { Default, Fake };

  Routine Load();
  void EndLoading();
  Routine FinishMorning();
  void ChooseNextTarget(float progress);
  float TakeNextFakeProgress();
  void MoveBar(float target, float seconds);
  float CatchUpSeconds() const;
  void UpdateProgress(float progress);
  void ShowNextTip();

  Part<Object> loadingBarContainer_{*this, "loadingBarContainer"};
  Part<Image> loadingBar_{*this, "loadingBar"};
  Part<Text> progressText_{*this, "progressText"};
  Part<TermText> textTips_{*this, "textTips"};
  Part<Text> version_{*this, "version"};
  std::string morningClip_;
  std::optional<BoundClip> morning_;

  std::vector<int> availableTips_;
  std::shared_ptr<const SceneLoad> loadOperation_;
  float lastUpdatedProgress_ = 0;
  float loadingProgress_ = 0;
  float currentFakeProgress_ = 0;
  float currentFakeProgressStep_ = 0;
  LoadingState currentState_ = LoadingState::Fake;
  double startTime_ = 0;  // real time
  double fakeSeconds_ = 0;

  UniqueCoroutine loadingRoutine_{*this};
  InterpolationUtils interpolation_;
  Subscription progressChanged_;
};
