#include "platform/services/desktop_notices.h"

#include <gio/gio.h>

#include <map>
#include <mutex>
#include <optional>
#include <string_view>

#include "base/log.h"
#include "base/main_thread.h"
#include "platform/services/session_bus.h"

// Used by one worker at a time. Clicks come in on a thread of the bus.
class SessionBusNotices::Bus : public std::enable_shared_from_this<Bus> {
 public:
  Bus(MainThread& mainThread, SessionBusNotices& owner)
      : mainThread_(&mainThread), owner_(&owner) {}

  void Show(const DesktopNotice& notice) {
    const std::optional<uint32_t> shown = Session().Show(notice);
    const std::lock_guard lock(lock_);
    if (shown) shown_[*shown] = notice.id;
  }

  void TakeAway() {
    std::map<uint32_t, int> shown;
    {
      const std::lock_guard lock(lock_);
      shown.swap(shown_);
    }
    for (const auto& [number, id] : shown) Session().Close(number);
  }

  void Leave() {
    const std::lock_guard lock(lock_);
    mainThread_ = nullptr;
  }

 private:
  SessionBus& Session() {
    if (session_) return *session_;
    session_.emplace();
    if (!session_->IsOpen()) return *session_;
    using Self = std::weak_ptr<Bus>;
    g_dbus_connection_add_filter(session_->Connection(), HandleMessage, new Self(weak_from_this()),
                                 [](gpointer self) { delete static_cast<Self*>(self); });
    session_->ListenTo("ActionInvoked");
    return *session_;
  }

  static GDBusMessage* HandleMessage(GDBusConnection*, GDBusMessage* message, gboolean isIncoming,
                                     gpointer self) {
    const char* member = g_dbus_message_get_member(message);
    const char* interface = g_dbus_message_get_interface(message);
    GVariant* body = g_dbus_message_get_body(message);
    const bool isClick = isIncoming && member && interface && body &&
                         std::string_view(member) == "ActionInvoked" &&
                         std::string_view(interface) == SessionBus::kNotifications &&
                         g_variant_is_of_type(body, G_VARIANT_TYPE("(us)"));
    if (!isClick) return message;
    guint32 number = 0;
    g_variant_get(body, "(u&s)", &number, nullptr);
    if (const auto bus = static_cast<std::weak_ptr<Bus>*>(self)->lock()) bus->HandleClick(number);
    return message;
  }

  // Of other programs' notices, too.
  void HandleClick(guint32 number) {
    const std::lock_guard lock(lock_);
    const auto found = shown_.find(number);
    if (found == shown_.end() || !mainThread_) return;
    mainThread_->Schedule([bus = shared_from_this(), id = found->second] {
      // The owner leaves on this thread.
      if (bus->mainThread_) bus->owner_->OnClicked.Raise(id);
    });
  }

  std::optional<SessionBus> session_;  // looked for once

  std::mutex lock_;
  std::map<uint32_t, int> shown_;  // the desktop's number of each, and its id
  MainThread* mainThread_;         // null: nobody listens any more
  SessionBusNotices* owner_;
};

SessionBusNotices::SessionBusNotices(ITaskRunner& workers, MainThread& mainThread,
                                     NoticeKeeperStart keeper)
    : bus_(std::make_shared<Bus>(mainThread, *this)),
      calls_(workers),
      keeper_(std::move(keeper)),
      later_(NoticeKeeper::TakeOver(keeper_.planFile)) {}

SessionBusNotices::~SessionBusNotices() {
  bus_->Leave();
  if (!later_.empty()) NoticeKeeper::Start(keeper_, later_);
}

void SessionBusNotices::Show(const DesktopNotice& notice) {
  calls_.Add([bus = bus_, notice] { bus->Show(notice); });
}

void SessionBusNotices::TakeAway() {
  calls_.Add([bus = bus_] { bus->TakeAway(); });
}
