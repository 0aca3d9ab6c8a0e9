/*
 * Presents the shell and the device as one application object. Their events are raised again as
 * the application's own, and its questions and commands are handed straight on to one of the two.
 */
#include "toolkit/view/app_environment.h"

#include "platform/engine/shell/shell.h"

// The handlers capture this, so the object must stay at its address while subscriptions_ holds
// them.
AppEnvironment::AppEnvironment(Shell& shell, Device& device) : shell_(shell), device_(device) {
  subscriptions_ +=
      shell.OnFocusChanged.Subscribe([this](bool hasFocus) { FocusChanged.Raise(hasFocus); });
  subscriptions_ += device.OnLinkOpened.Subscribe(
      [this](const std::string& url) { DeepLinkActivated.Raise(url); });
  // The request goes on by reference, so listeners get the very object the shell raised.
  subscriptions_ +=
      shell.OnCloseAsked.Subscribe([this](CloseRequest& request) { WantsToQuit.Raise(request); });
  subscriptions_ += shell.OnQuitting.Subscribe([this] { Quitting.Raise(); });
}

bool AppEnvironment::IsFocused() const { return shell_.HasFocus(); }
std::string AppEnvironment::PersistentDataPath() const { return device_.DataFolder(); }
std::string AppEnvironment::TemporaryCachePath() const { return device_.CacheFolder(); }
std::string AppEnvironment::AbsoluteURL() const { return device_.LaunchUrl(); }
std::string AppEnvironment::Version() const { return Device::Version(); }
void AppEnvironment::Quit() { shell_.Close(); }
void AppEnvironment::MoveToBackground() { shell_.Minimise(); }
void AppEnvironment::OpenURL(const std::string& url) { device_.OpenUrl(url); }
