/*
 * Separates what the game wants to be felt from how a device does it. A HapticsManagerModel takes
 * a kind of feedback, drops it when haptics are off, and otherwise lets FeedbackImpl translate it
 * into a system effect or a pattern of milliseconds for the IHapticsDevice. The device is only
 * referred to, so it must outlive the model.
 */
#pragma once

#include <string>
#include <vector>

#include "base/enum_names.h"

enum class FeedbackType { Empty, Default, Light, Medium, Heavy, Pop, Peek, Nope };

template <>
struct EnumNames<FeedbackType> {
  using enum FeedbackType;
  static constexpr EnumName all[] = {{"Empty", Empty},   {"Default", Default}, {"Light", Light},
                                     {"Medium", Medium}, {"Heavy", Heavy},     {"Pop", Pop},
                                     {"Peek", Peek},     {"Nope", Nope}};
};

// SilentHapticsDevice uses these values as indices into its names, so a new one needs a name
// there.
enum class HapticStrength { Light, Medium, Heavy };

// The part of a phone that vibrates.
class IHapticsDevice {
 public:
  virtual ~IHapticsDevice() = default;
  virtual void Initialize() = 0;
  virtual void Vibrate() = 0;                                           // as the device likes it
  virtual void Vibrate(const std::vector<int>& onOffMilliseconds) = 0;  // once
  virtual void SystemFeedback(HapticStrength strength) = 0;
};

// A desktop cannot vibrate: it remembers what it was last asked for, and says so once.
class SilentHapticsDevice : public IHapticsDevice {
 public:
  void Initialize() override {}
  void Vibrate() override { Remember("default"); }
  void Vibrate(const std::vector<int>& onOffMilliseconds) override;
  void SystemFeedback(HapticStrength strength) override;

  const std::vector<std::string>& Recent() const { return recent_; }

 private:
  void Remember(std::string what);

  std::vector<std::string> recent_;
  // Set by the first request, so that the log is not filled with the same line.
  bool hasLogged_ = false;
};

// What each kind of feedback means for the device.
class FeedbackImpl {
 public:
  explicit FeedbackImpl(IHapticsDevice& device) : device_(device) {}

  void Default() { device_.Vibrate(); }
  void Light() { device_.SystemFeedback(HapticStrength::Light); }
  void Medium() { device_.SystemFeedback(HapticStrength::Medium); }
  void Heavy() { device_.SystemFeedback(HapticStrength::Heavy); }
  void Pop() { device_.Vibrate({50}); }
  void Peek() { device_.Vibrate({100}); }
  // On and off times in turn: three pulses of 50 ms with two pauses between them, 250 ms together.
  void Nope() { device_.Vibrate({50, 50, 50, 50, 50}); }

 private:
  IHapticsDevice& device_;
};

class IHapticsManagerModel {
 public:
  virtual ~IHapticsManagerModel() = default;
  virtual void Initialize() = 0;
  virtual void SetHapticsEnabled(bool enabled) = 0;  // the player's setting
  virtual void Vibrate(FeedbackType type) = 0;
};

class HapticsManagerModel : public IHapticsManagerModel {
 public:
  explicit HapticsManagerModel(IHapticsDevice& device)
      : device_(device), implementations_(device) {}

  void Initialize() override { device_.Initialize(); }
  // Affects later calls of Vibrate only; a vibration already passed to the device is not stopped.
  void SetHapticsEnabled(bool enabled) override { hapticsEnabled_ = enabled; }
  void Vibrate(FeedbackType type) override;

 private:
  IHapticsDevice& device_;
  FeedbackImpl implementations_;
  // Feedback is given until the setting says otherwise.
  bool hapticsEnabled_ = true;
};
