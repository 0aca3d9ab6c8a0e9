#pragma once

#include <string>

#include "base/event.h"

class CloseRequest;
class Device;
class Shell;

// What features may know of the program in which they run.
class IApplication {
 public:
  virtual ~IApplication() = default;

  Event<bool> FocusChanged;
  Event<std::string> DeepLinkActivated;  // the link that opened the running game
  Event<CloseRequest&> WantsToQuit;      // may be refused
  Event<> Quitting;

  virtual bool IsFocused() const = 0;
  virtual std::string PersistentDataPath() const = 0;
  virtual std::string TemporaryCachePath() const = 0;
  virtual std::string AbsoluteURL() const = 0;  // the link that started it; empty: none
  virtual std::string Version() const = 0;
  virtual void Quit() = 0;
  virtual void OpenURL(const std::string& url) = 0;  // pages (https) and mails only
};

class AppEnvironment : public IApplication {
 public:
  AppEnvironment(Shell& shell, Device& device);

  bool IsFocused() const override;
  std::string PersistentDataPath() const override;
  std::string TemporaryCachePath() const override;
  std::string AbsoluteURL() const override;
  std::string Version() const override;
  void Quit() override;
  void OpenURL(const std::string& url) override;

 private:
  Shell& shell_;
  Device& device_;
  Subscriptions subscriptions_;
};
