/*
 * Declares the application interface's implementation on top of a shell and a device. It keeps
 * plain references to both, so they must outlive it.
 */
#pragma once

#include "toolkit/application.h"

class Device;
class Shell;

class AppEnvironment : public IApplication {
 public:
  AppEnvironment(Shell& shell, Device& device);

  bool IsFocused() const override;
  std::string PersistentDataPath() const override;
  std::string TemporaryCachePath() const override;
  std::string AbsoluteURL() const override;
  std::string Version() const override;
  void Quit() override;
  void MoveToBackground() override;
  void OpenURL(const std::string& url) override;

 private:
  Shell& shell_;
  Device& device_;
  /* Destroyed before the inherited events that the handlers raise. */
  Subscriptions subscriptions_;
};
