#pragma once

#include <memory>
#include <optional>
#include <utility>

#include "base/event.h"
#include "base/job_row.h"
#include "platform/services/notice_keeper.h"

class ITaskRunner;
class MainThread;

// Where the player's desktop shows notices.
class IDesktopNotices {
 public:
  virtual ~IDesktopNotices() = default;
  virtual void Show(const DesktopNotice& notice) = 0;
  virtual void TakeAway() = 0;                     // all that this game has shown
  virtual void KeepForLater(NoticePlan plan) = 0;  // to be shown when the game has ended
  virtual NoticePlan TakeBack() = 0;               // what was kept and is still to come

  // The notice whose click has started this game.
  virtual std::optional<int> OpenedBy() const { return {}; }

  Event<int> OnClicked;  // the id
};

// Over the session bus of the desktop, from a worker. Where there is none, nothing is shown: that
// is logged once.
class SessionBusNotices : public IDesktopNotices {
 public:
  SessionBusNotices(ITaskRunner& workers, MainThread& mainThread, NoticeKeeperStart keeper);
  ~SessionBusNotices() override;

  void Show(const DesktopNotice& notice) override;
  void TakeAway() override;
  void KeepForLater(NoticePlan plan) override { later_ = std::move(plan); }
  NoticePlan TakeBack() override { return std::exchange(later_, {}); }
  std::optional<int> OpenedBy() const override { return keeper_.openedBy; }

 private:
  class Bus;

  std::shared_ptr<Bus> bus_;  // a worker may still be at it
  JobRow calls_;
  const NoticeKeeperStart keeper_;
  NoticePlan later_;
};
