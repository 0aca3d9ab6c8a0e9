#pragma once

#include <string>

#include "base/event.h"

class IIdentifiableUI {
 public:
  virtual ~IIdentifiableUI() = default;
  virtual std::string UIId() const = 0;  // the screen's name in analytics
};

// A screen that the player opens and closes.
class ICloseable : public IIdentifiableUI {
 public:
  Event<ICloseable&> OnClose;

  virtual bool CanClose() const = 0;
  virtual bool IsOpen() const = 0;
  virtual int Layer() const { return 0; }  // a screen in a higher one covers it
  virtual void Close() = 0;                // asks; harmless while it is closed
  virtual void OnClosed() = 0;             // hides it
  virtual bool GoBack() { return false; }  // the back key: true if it has left one of its pages
};
