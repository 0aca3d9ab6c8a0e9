#pragma once

#include <memory>
#include <string>

#include "base/event.h"
#include "base/task.h"

class ITaskRunner;
class MainThread;

struct DesktopNotice {
  int id = -1;  // what kind it is; several may share one
  std::string title;
  std::string body;

  bool operator==(const DesktopNotice&) const = default;
};

// Where the player's desktop shows notices.
class IDesktopNotices {
 public:
  virtual ~IDesktopNotices() = default;
  virtual void Show(const DesktopNotice& notice) = 0;
  virtual void TakeAway() = 0;  // all that this game has shown

  Event<int> OnClicked;  // the id
};

// Over the session bus of the desktop, from a worker. Where there is none, nothing is shown: that
// is logged once.
class SessionBusNotices : public IDesktopNotices {
 public:
  SessionBusNotices(ITaskRunner& workers, MainThread& mainThread);
  ~SessionBusNotices() override;

  void Show(const DesktopNotice& notice) override;
  void TakeAway() override;

 private:
  class Bus;

  ITaskRunner& workers_;
  std::shared_ptr<Bus> bus_;  // a worker may still be at it
  Task<> work_;
};
