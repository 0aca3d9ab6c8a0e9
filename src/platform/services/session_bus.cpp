/*
 * Sends reminders to the desktop over a D-Bus connection of its own and takes them back. The
 * constructor opens the connection or leaves it null, and then the calls to the desktop do
 * nothing. Show, Close and ListenTo pass through Ask, which blocks the calling thread until an
 * answer, an error or the time limit comes.
 */
#include "platform/services/session_bus.h"

#include <gio/gio.h>

#include <cstdlib>
#include <filesystem>
#include <memory>
#include <string>
#include <utility>

#include "base/log.h"

namespace {

constexpr const char* kPath = "/org/freedesktop/Notifications";
constexpr int kLongestAnswer = 2000;  // milliseconds

// Without one, a connection would start a bus of its own.
bool IsBusThere() {
  // An address that is set but empty counts as no bus, without a look at the folder.
  if (const char* address = std::getenv("DBUS_SESSION_BUS_ADDRESS")) return *address != '\0';
  const char* folder = std::getenv("XDG_RUNTIME_DIR");
  std::error_code ignored;
  return folder && std::filesystem::exists(std::filesystem::path(folder) / "bus", ignored);
}

// A unique_ptr calls its deleter only for a pointer that is not null, so none of these checks for
// it.
struct Free {
  void operator()(GError* error) const { g_error_free(error); }
  void operator()(GVariant* value) const { g_variant_unref(value); }
  void operator()(char* text) const { g_free(text); }
};
template <class T>
using Held = std::unique_ptr<T, Free>;

// The name serves as bus name and as interface. The call takes over arguments that come fresh from
// g_variant_new, so nobody here frees them.
struct Question {
  const char* name;
  const char* path;
  const char* method;
  GVariant* arguments;
};

// Null, and the reason, when nobody answers.
Held<GVariant> Ask(GDBusConnection* bus, const Question& question, Held<GError>& reason) {
  GError* error = nullptr;
  Held<GVariant> answer(g_dbus_connection_call_sync(
      bus, question.name, question.path, question.name, question.method, question.arguments,
      nullptr, G_DBUS_CALL_FLAGS_NONE, kLongestAnswer, nullptr, &error));
  reason.reset(error);
  return answer;
}

}  // namespace

SessionBus::SessionBus() {
  if (!IsBusThere()) {
    LogInfo("There is no desktop that could show reminders.");
    return;
  }
  GError* error = nullptr;
  const Held<char> address(g_dbus_address_get_for_bus_sync(G_BUS_TYPE_SESSION, nullptr, &error));
  if (address) {
    constexpr auto kFlags =
        static_cast<GDBusConnectionFlags>(G_DBUS_CONNECTION_FLAGS_AUTHENTICATION_CLIENT |
                                          G_DBUS_CONNECTION_FLAGS_MESSAGE_BUS_CONNECTION);
    // Here error is still null, as GLib demands, because address is set only when the first call
    // succeeded.
    connection_ =
        g_dbus_connection_new_for_address_sync(address.get(), kFlags, nullptr, nullptr, &error);
  }
  const Held<GError> reason(error);
  if (connection_) {
    // Else the game would end with the bus, unsaved.
    g_dbus_connection_set_exit_on_close(connection_, FALSE);
  } else {
    Complain(reason ? reason->message : nullptr);
  }
}

SessionBus::~SessionBus() {
  if (connection_) g_object_unref(connection_);
}

void SessionBus::Complain(const char* reason) {
  // The old flag comes back: false the first time, which logs, and true from then on.
  if (std::exchange(hasComplained_, true)) return;
  LogInfo("The desktop shows no reminders: {}", reason ? reason : "no answer");
}

std::optional<uint32_t> SessionBus::Show(const DesktopNotice& notice) {
  if (!connection_) return {};
  const Held<char> body(g_markup_escape_text(notice.body.c_str(), -1));
  GVariantBuilder actions;
  // Actions come in pairs of key and label; the key "default" is what ActionInvoked brings back.
  g_variant_builder_init(&actions, G_VARIANT_TYPE("as"));
  g_variant_builder_add(&actions, "s", "default");
  g_variant_builder_add(&actions, "s", "Duskward");
  GVariantBuilder hints;
  g_variant_builder_init(&hints, G_VARIANT_TYPE("a{sv}"));
  g_variant_builder_add(&hints, "{sv}", "desktop-entry", g_variant_new_string("duskward"));
  // The 0 replaces no earlier notice, and -1 leaves the duration to the desktop. Both builders are
  // used up by this call.
  GVariant* arguments = g_variant_new("(susssasa{sv}i)", "Duskward", 0u, "duskward",
                                      notice.title.c_str(), body.get(), &actions, &hints, -1);
  Held<GError> reason;
  const Held<GVariant> answer =
      Ask(connection_, {kNotifications, kPath, "Notify", arguments}, reason);
  // Ask accepts an answer of any type, so the type is checked before g_variant_get reads it.
  if (!answer || !g_variant_is_of_type(answer.get(), G_VARIANT_TYPE("(u)"))) {
    Complain(reason ? reason->message : nullptr);
    return {};
  }
  guint32 number = 0;
  g_variant_get(answer.get(), "(u)", &number);
  return number;
}

void SessionBus::Close(uint32_t number) {
  if (!connection_) return;
  Held<GError> gone;  // closed already
  Ask(connection_, {kNotifications, kPath, "CloseNotification", g_variant_new("(u)", number)},
      gone);
}

void SessionBus::ListenTo(const char* signal) {
  if (!connection_) return;
  // The bus passes broadcast signals only to connections with a matching rule. A handler still has
  // to be attached to Connection().
  const std::string rule =
      std::string("type='signal',interface='") + kNotifications + "',member='" + signal + "'";
  Held<GError> reason;
  const Held<GVariant> answer = Ask(connection_,
                                    {"org.freedesktop.DBus", "/org/freedesktop/DBus", "AddMatch",
                                     g_variant_new("(s)", rule.c_str())},
                                    reason);
  if (!answer) Complain(reason ? reason->message : nullptr);
}
