/*
 * Chooses the device call for a kind of feedback, and keeps the log of a device that cannot
 * vibrate. The model asks FeedbackImpl, which calls the device; the silent one turns each request
 * into a short text.
 */
#include "toolkit/haptics.h"

#include <fmt/ranges.h>

#include <utility>

#include "base/error.h"
#include "base/log.h"

namespace {

constexpr size_t kRemembered = 32;

}  // namespace

void SilentHapticsDevice::Vibrate(const std::vector<int>& onOffMilliseconds) {
  Remember(fmt::format("{} ms", fmt::join(onOffMilliseconds, " ")));
}

void SilentHapticsDevice::SystemFeedback(HapticStrength strength) {
  // In the order of HapticStrength, whose value is the index.
  constexpr const char* kNames[] = {"light", "medium", "heavy"};
  Remember(kNames[static_cast<int>(strength)]);
}

void SilentHapticsDevice::Remember(std::string what) {
  if (!std::exchange(hasLogged_, true)) LogInfo("this device does not vibrate");
  // The 33rd request pushes out the oldest.
  if (recent_.size() == kRemembered) recent_.erase(recent_.begin());
  recent_.push_back(std::move(what));
}

void HapticsManagerModel::Vibrate(FeedbackType type) {
  if (!hapticsEnabled_) return;
  switch (type) {
    case FeedbackType::Empty:
      return;
    case FeedbackType::Default:
      return implementations_.Default();
    case FeedbackType::Light:
      return implementations_.Light();
    case FeedbackType::Medium:
      return implementations_.Medium();
    case FeedbackType::Heavy:
      return implementations_.Heavy();
    case FeedbackType::Pop:
      return implementations_.Pop();
    case FeedbackType::Peek:
      return implementations_.Peek();
    case FeedbackType::Nope:
      return implementations_.Nope();
  }
  // Reached only by a number that is no FeedbackType. It is logged and not thrown, so the caller
  // goes on.
  const ArgumentError error(fmt::format("Invalid feedback type: {}", static_cast<int>(type)));
  LogException(std::make_exception_ptr(error), "haptics");
}
