#include "platform/services/desktop_notices.h"

#include <gio/gio.h>

#include <cstdlib>
#include <deque>
#include <filesystem>
#include <functional>
#include <map>
#include <mutex>
#include <optional>

#include "base/log.h"
#include "base/main_thread.h"
#include "base/task_runner.h"

namespace {

constexpr const char* kName = "org.freedesktop.Notifications";
constexpr const char* kPath = "/org/freedesktop/Notifications";
constexpr int kLongestAnswer = 2000;  // milliseconds

// Without one, a connection would start a bus of its own.
bool IsBusThere() {
  if (const char* address = std::getenv("DBUS_SESSION_BUS_ADDRESS")) return *address != '\0';
  const char* folder = std::getenv("XDG_RUNTIME_DIR");
  std::error_code ignored;
  return folder && std::filesystem::exists(std::filesystem::path(folder) / "bus", ignored);
}

struct Free {
  void operator()(GError* error) const { g_error_free(error); }
  void operator()(GVariant* value) const { g_variant_unref(value); }
  void operator()(GDBusConnection* bus) const { g_object_unref(bus); }
  void operator()(char* text) const { g_free(text); }
};
template <class T>
using Held = std::unique_ptr<T, Free>;

}  // namespace

// Used by one worker at a time, in the order in which the game has asked. Clicks come in on a
// thread of the bus.
class SessionBusNotices::Bus : public std::enable_shared_from_this<Bus> {
 public:
  using Job = std::function<void(Bus&)>;

  Bus(MainThread& mainThread, SessionBusNotices& owner)
      : mainThread_(&mainThread), owner_(&owner) {}

  void Add(Job job) {
    const std::lock_guard lock(lock_);
    jobs_.push_back(std::move(job));
  }

  void DoNext() {
    const std::lock_guard turn(turn_);
    Job job;
    {
      const std::lock_guard lock(lock_);
      job = std::move(jobs_.front());
      jobs_.pop_front();
    }
    if (Connect()) job(*this);
  }

  void Show(const DesktopNotice& notice) {
    const Held<char> body(g_markup_escape_text(notice.body.c_str(), -1));
    GVariantBuilder actions;
    g_variant_builder_init(&actions, G_VARIANT_TYPE("as"));
    g_variant_builder_add(&actions, "s", "default");
    g_variant_builder_add(&actions, "s", "Duskward");
    GVariantBuilder hints;
    g_variant_builder_init(&hints, G_VARIANT_TYPE("a{sv}"));
    g_variant_builder_add(&hints, "{sv}", "desktop-entry", g_variant_new_string("duskward"));
    const Held<GVariant> answer =
        Call(kName, kPath, kName, "Notify",
             g_variant_new("(susssasa{sv}i)", "Duskward", 0u, "duskward", notice.title.c_str(),
                           body.get(), &actions, &hints, -1));
    if (!answer) return;
    guint32 shown = 0;
    g_variant_get(answer.get(), "(u)", &shown);
    const std::lock_guard lock(lock_);
    shown_[shown] = notice.id;
  }

  void TakeAway() {
    std::map<guint32, int> shown;
    {
      const std::lock_guard lock(lock_);
      shown.swap(shown_);
    }
    for (const auto& [number, id] : shown) {
      Call(kName, kPath, kName, "CloseNotification", g_variant_new("(u)", number));
    }
  }

  void Leave() {
    const std::lock_guard lock(lock_);
    mainThread_ = nullptr;
  }

 private:
  bool Connect() {
    if (bus_ || isAway_) return bus_ != nullptr;
    isAway_ = true;
    if (!IsBusThere()) {
      LogInfo("There is no desktop that could show reminders.");
      return false;
    }
    GError* error = nullptr;
    const Held<char> address(g_dbus_address_get_for_bus_sync(G_BUS_TYPE_SESSION, nullptr, &error));
    if (address) {
      constexpr auto kFlags =
          static_cast<GDBusConnectionFlags>(G_DBUS_CONNECTION_FLAGS_AUTHENTICATION_CLIENT |
                                            G_DBUS_CONNECTION_FLAGS_MESSAGE_BUS_CONNECTION);
      bus_.reset(
          g_dbus_connection_new_for_address_sync(address.get(), kFlags, nullptr, nullptr, &error));
    }
    if (!bus_) {
      const Held<GError> reason(error);
      LogInfo("The desktop shows no reminders: {}", reason ? reason->message : "no answer");
      return false;
    }
    // Else the game would end with the bus, unsaved.
    g_dbus_connection_set_exit_on_close(bus_.get(), FALSE);
    using Self = std::weak_ptr<Bus>;
    g_dbus_connection_add_filter(bus_.get(), HandleMessage, new Self(weak_from_this()),
                                 [](gpointer self) { delete static_cast<Self*>(self); });
    Call("org.freedesktop.DBus", "/org/freedesktop/DBus", "org.freedesktop.DBus", "AddMatch",
         g_variant_new("(s)",
                       "type='signal',interface='org.freedesktop.Notifications',"
                       "member='ActionInvoked'"));
    return true;
  }

  // Null, and logged once, when the desktop does not answer.
  Held<GVariant> Call(const char* name, const char* path, const char* interface, const char* method,
                      GVariant* arguments) {
    GError* error = nullptr;
    Held<GVariant> answer(g_dbus_connection_call_sync(bus_.get(), name, path, interface, method,
                                                      arguments, nullptr, G_DBUS_CALL_FLAGS_NONE,
                                                      kLongestAnswer, nullptr, &error));
    const Held<GError> reason(error);
    if (!answer && !hasComplained_) {
      hasComplained_ = true;
      LogInfo("The desktop shows no reminders: {}", reason ? reason->message : "no answer");
    }
    return answer;
  }

  static GDBusMessage* HandleMessage(GDBusConnection*, GDBusMessage* message, gboolean isIncoming,
                                     gpointer self) {
    const char* member = g_dbus_message_get_member(message);
    const char* interface = g_dbus_message_get_interface(message);
    GVariant* body = g_dbus_message_get_body(message);
    const bool isClick =
        isIncoming && member && interface && body && std::string_view(member) == "ActionInvoked" &&
        std::string_view(interface) == kName && g_variant_is_of_type(body, G_VARIANT_TYPE("(us)"));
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

  std::mutex turn_;  // held by the worker that talks to the bus
  Held<GDBusConnection> bus_;
  bool isAway_ = false;  // looked for once
  bool hasComplained_ = false;

  std::mutex lock_;
  std::deque<Job> jobs_;
  std::map<guint32, int> shown_;  // the desktop's number of each, and its id
  MainThread* mainThread_;        // null: nobody listens any more
  SessionBusNotices* owner_;
};

SessionBusNotices::SessionBusNotices(ITaskRunner& workers, MainThread& mainThread)
    : workers_(workers), bus_(std::make_shared<Bus>(mainThread, *this)) {}

SessionBusNotices::~SessionBusNotices() { bus_->Leave(); }

void SessionBusNotices::Show(const DesktopNotice& notice) {
  bus_->Add([notice](Bus& bus) { bus.Show(notice); });
  work_ = workers_.Run([bus = bus_] { bus->DoNext(); });
}

void SessionBusNotices::TakeAway() {
  bus_->Add([](Bus& bus) { bus.TakeAway(); });
  work_ = workers_.Run([bus = bus_] { bus->DoNext(); });
}
