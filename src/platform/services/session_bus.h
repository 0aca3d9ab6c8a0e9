#pragma once

#include <cstdint>
#include <optional>

#include "platform/services/notice_plan.h"

struct _GDBusConnection;

// The bus of the player's session, over which his desktop shows notices. Calls wait for its answer,
// two seconds at most; what it refuses is logged once.
class SessionBus {
 public:
  static constexpr const char* kNotifications = "org.freedesktop.Notifications";

  SessionBus();  // may be closed at once
  ~SessionBus();
  SessionBus(const SessionBus&) = delete;

  bool IsOpen() const { return connection_ != nullptr; }
  _GDBusConnection* Connection() const { return connection_; }

  std::optional<uint32_t> Show(const DesktopNotice& notice);  // the desktop's number for it
  void Close(uint32_t number);
  void ListenTo(const char* signal);  // ActionInvoked or NotificationClosed

 private:
  void Complain(const char* reason);

  _GDBusConnection* connection_ = nullptr;
  bool hasComplained_ = false;
};
