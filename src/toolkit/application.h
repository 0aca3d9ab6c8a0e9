#pragma once

#include <string>

#include "base/event.h"

class CloseRequest;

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
  virtual void MoveToBackground() = 0;               // it keeps running
  virtual void OpenURL(const std::string& url) = 0;  // pages and mails only
};
