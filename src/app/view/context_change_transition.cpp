/*
 * Drives a loading screen whose bar moves even while the real load reports little. Load looks at
 * the progress each frame and aims the interpolation at an invented or the real value; the
 * interpolation reports back through UpdateProgress, which sets bar, percentage, morning clip and
 * tips together. FinishLoading stops all that and lets the clip run out by itself. The
 * subscription made in OnEnabled lasts until EndLoading.
 */
#include "app/view/context_change_transition.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numeric>

#include "options/game_global_settings.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/scene/scenes.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "platform/engine/shell/device.h"
#include "toolkit/random.h"

using LoadingBarSettings = GameGlobalSettings::ContextChangeTransition;

ContextChangeTransition::ContextChangeTransition(Object& object)
    : View(object),
      availableTips_(LoadingBarSettings::NUMBER_OF_TIPS),
      interpolation_(*this, GetStage().Clock()) {
  std::iota(availableTips_.begin(), availableTips_.end(), 1);
}

void ContextChangeTransition::Read(const Attributes& attributes) {
  morningClip_ = attributes.Text("morning");
}

void ContextChangeTransition::OnCreated() {
  const ClipSet* clips = Service<Motions>().clips.FindClips(morningClip_);
  // Without such a clip morning_ stays empty, and the screen works without it.
  if (clips && clips->Find("")) morning_.emplace(*clips->Find(""), GetObject());
  version_->SetText(Device::Version());
  UpdateProgress(0);
}

void ContextChangeTransition::OnEnabled() {
  progressChanged_ =
      interpolation_.OnValueChanged.Subscribe([this](float value) { UpdateProgress(value); });
  loadingBarContainer_->SetActive(true);
  loadingRoutine_.Start(Load());
}

void ContextChangeTransition::FinishLoading() {
  EndLoading();
  // The same routine holder is used again, so the load has to be stopped before this.
  if (morning_) loadingRoutine_.Start(FinishMorning());
}

void ContextChangeTransition::EndLoading() {
  loadingRoutine_.Stop();
  interpolation_.StopInterpolation();
  progressChanged_ = {};
  loadOperation_ = nullptr;
  loadingBarContainer_->SetActive(false);
}

// The screen may stay for a while, and what comes after it shows the day.
Routine ContextChangeTransition::FinishMorning() {
  constexpr float kSeconds = 1;
  // Goes on from the value last shown: from 0.7 the clip needs another 0.3 seconds.
  for (float progress = lastUpdatedProgress_; progress < 1;) {
    co_await NextFrame();
    progress += static_cast<float>(GetStage().Clock().DeltaTime()) / kSeconds;
    morning_->Show(std::min(progress, 1.0f));
  }
}

Routine ContextChangeTransition::Load() {
  startTime_ = GetStage().Clock().RealTime();
  currentFakeProgress_ = TakeNextFakeProgress();
  while (loadingProgress_ < 1) {
    // As long as there is no load operation, progress counts as 0 and the bar follows invented
    // targets.
    ChooseNextTarget(loadOperation_ ? loadOperation_->Progress() : 0);
    co_await NextFrame();
  }
}

void ContextChangeTransition::ChooseNextTarget(float progress) {
  const LoadingState lastState = currentState_;
  loadingProgress_ = progress;
  // With an invented target of 0.5, a real progress of 0.2 is Fake and 0.6 is Default.
  currentState_ = progress < currentFakeProgress_ ? LoadingState::Fake : LoadingState::Default;

  if (currentState_ == LoadingState::Fake) {
    if (interpolation_.IsRunning()) return;
    MoveBar(currentFakeProgress_, LoadingBarSettings::FAKE_INTERPOLATION_DURATION);
    // Taken as soon as the bar sets out, so real progress is measured against the target after the
    // one the bar is heading for.
    currentFakeProgress_ = TakeNextFakeProgress();
    return;
  }
  if (lastState == LoadingState::Fake) {
    fakeSeconds_ = GetStage().Clock().RealTime() - startTime_;
    // Ends the slow invented move, so that MoveBar below starts afresh from where the bar stands.
    interpolation_.StopInterpolation();
  }
  if (interpolation_.IsRunning()) return interpolation_.UpdateEnd(loadingProgress_);
  MoveBar(loadingProgress_, CatchUpSeconds());
}

float ContextChangeTransition::TakeNextFakeProgress() {
  currentFakeProgressStep_ += LoadingBarSettings::FAKE_PROGRESS_STEP;
  // Each step adds less than the one before, and the curve nears the maximum without passing it:
  // at a step sum of 1 it is at about 63% of it.
  return LoadingBarSettings::MAX_FAKE_INTERPOLATION_VALUE *
         (1 - std::exp(-currentFakeProgressStep_));
}

void ContextChangeTransition::MoveBar(float target, float seconds) {
  interpolation_.UpdateInterpolationValues(lastUpdatedProgress_, target, seconds);
  interpolation_.StartInterpolation();
}

// As long as the load has kept the player waiting, but never a minute.
float ContextChangeTransition::CatchUpSeconds() const {
  // 7.8 seconds give 7, 65 give 5, and both 0.4 and 60 give the minimum of 1.
  return std::max(std::floor(std::fmod(static_cast<float>(fakeSeconds_), 60.0f)), 1.0f);
}

void ContextChangeTransition::UpdateProgress(float progress) {
  lastUpdatedProgress_ = progress;
  loadingBar_->SetFill(progress);
  progressText_->SetText(fmt::format("{}%", std::lround(progress * 100)));
  if (morning_) morning_->Show(progress);

  constexpr int kTips = LoadingBarSettings::NUMBER_OF_TIPS;
  const auto displayedTips = kTips - std::ssize(availableTips_);
  // Spreads the tips evenly over the bar: with 4 tips they would come at 0, 0.25, 0.5 and 0.75. A
  // call shows one at most, so a jump catches up over the next calls.
  if (displayedTips < kTips && progress >= static_cast<float>(displayedTips) / kTips) ShowNextTip();
}

void ContextChangeTransition::ShowNextTip() {
  const int index = Service<IRandomProvider>().Range(0, static_cast<int>(availableTips_.size()));
  const auto tip = availableTips_.begin() + index;
  textTips_->SetTerm(fmt::format("Main/splash_tips_{}", *tip));
  // Removed so that no tip comes twice, and only after its number was read, since erasing
  // invalidates the iterator.
  availableTips_.erase(tip);
}
