/*
 * Runs a D-Bus daemon for a test, and a thread that answers on it as the notification service. The
 * constructor returns only when the service owns its name, so a SessionBus made afterwards can
 * reach it. Serve runs the loop, Answer notes each call, and the test reads the notes with Calls
 * or sends a click back with Click.
 */
#pragma once

#include <gio/gio.h>

#include <atomic>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

// A session bus of the test's own, with a desktop that notes what it is asked for.
class TestDesktop {
 public:
  TestDesktop() : bus_(g_test_dbus_new(G_TEST_DBUS_NONE)) {
    // Starts the daemon and sets DBUS_SESSION_BUS_ADDRESS, where SessionBus looks for its bus.
    g_test_dbus_up(bus_);
    // Started in the body, when the members declared after thread_ are ready too.
    thread_ = std::thread([this] { Serve(); });
    while (!isReady_) std::this_thread::yield();
  }
  ~TestDesktop() {
    // The loop ends first and the thread is joined, so Serve has let go of the connection before
    // its bus stops.
    g_main_loop_quit(loop_);
    thread_.join();
    g_test_dbus_stop(bus_);
    g_object_unref(bus_);
    g_unsetenv("DBUS_SESSION_BUS_ADDRESS");
  }

  std::vector<std::string> Calls() {
    const std::scoped_lock lock(lock_);
    return calls_;
  }
  void Click(guint32 notice) {
    // No receiver is named, so the signal reaches the connections that asked for it by a rule.
    g_dbus_connection_emit_signal(connection_, nullptr, "/org/freedesktop/Notifications",
                                  "org.freedesktop.Notifications", "ActionInvoked",
                                  g_variant_new("(us)", notice, "default"), nullptr);
  }

  // Without a dbus-daemon there is none.
  static bool IsPossible() {
    char* daemon = g_find_program_in_path("dbus-daemon");
    const bool isThere = daemon;
    g_free(daemon);
    return isThere;
  }

 private:
  // GLib refuses calls whose arguments do not match this, so Answer can unpack them without
  // checks.
  static constexpr const char* kInterface =
      R"(<node><interface name="org.freedesktop.Notifications">
    <method name="Notify">
      <arg type="s" direction="in"/><arg type="u" direction="in"/><arg type="s" direction="in"/>
      <arg type="s" direction="in"/><arg type="s" direction="in"/><arg type="as" direction="in"/>
      <arg type="a{sv}" direction="in"/><arg type="i" direction="in"/>
      <arg type="u" direction="out"/>
    </method>
    <method name="CloseNotification"><arg type="u" direction="in"/></method>
  </interface></node>)";

  void Serve() {
    GMainContext* context = g_main_context_new();
    // Must come before the registrations below: their callbacks run in the context that is the
    // thread's default at that time.
    g_main_context_push_thread_default(context);
    loop_ = g_main_loop_new(context, FALSE);
    connection_ = g_dbus_connection_new_for_address_sync(
        g_test_dbus_get_bus_address(bus_),
        static_cast<GDBusConnectionFlags>(G_DBUS_CONNECTION_FLAGS_AUTHENTICATION_CLIENT |
                                          G_DBUS_CONNECTION_FLAGS_MESSAGE_BUS_CONNECTION),
        nullptr, nullptr, nullptr);
    GDBusNodeInfo* node = g_dbus_node_info_new_for_xml(kInterface, nullptr);
    static const GDBusInterfaceVTable kTable = {Answer, nullptr, nullptr, {}};
    g_dbus_connection_register_object(connection_, "/org/freedesktop/Notifications",
                                      node->interfaces[0], &kTable, this, nullptr, nullptr);
    const guint name = g_bus_own_name_on_connection(
        connection_, "org.freedesktop.Notifications", G_BUS_NAME_OWNER_FLAGS_NONE,
        [](GDBusConnection*, const char*, gpointer self) {
          // Set when the name is owned and not earlier, since a call before that would find no
          // service.
          static_cast<TestDesktop*>(self)->isReady_ = true;
        },
        nullptr, this, nullptr);
    g_main_loop_run(loop_);
    g_bus_unown_name(name);
    g_dbus_node_info_unref(node);
    g_object_unref(connection_);
    g_main_loop_unref(loop_);
    g_main_context_pop_thread_default(context);
    g_main_context_unref(context);
  }

  static void Answer(GDBusConnection*, const char*, const char*, const char*, const char* method,
                     GVariant* arguments, GDBusMethodInvocation* call, gpointer data) {
    auto& self = *static_cast<TestDesktop*>(data);
    const std::scoped_lock lock(self.lock_);
    guint32 number = 0;
    if (std::string_view(method) == "Notify") {
      const char* title = nullptr;
      const char* body = nullptr;
      g_variant_get_child(arguments, 3, "&s", &title);
      g_variant_get_child(arguments, 4, "&s", &body);
      // The title "Hi" with the body "There" is noted as "Hi|There", and the first notice gets
      // number 1.
      self.calls_.push_back(std::string(title) + "|" + body);
      g_dbus_method_invocation_return_value(call, g_variant_new("(u)", ++self.lastNotice_));
    } else {
      // The interface has just two methods, so this is CloseNotification.
      g_variant_get(arguments, "(u)", &number);
      self.calls_.push_back("close " + std::to_string(number));
      g_dbus_method_invocation_return_value(call, nullptr);
    }
  }

  GTestDBus* bus_;
  std::thread thread_;
  std::atomic<bool> isReady_ = false;
  // The thread sets this and connection_ before isReady_ becomes true; the test's side uses them
  // only afterwards.
  GMainLoop* loop_ = nullptr;
  GDBusConnection* connection_ = nullptr;
  std::mutex lock_;
  std::vector<std::string> calls_;
  guint32 lastNotice_ = 0;
};
