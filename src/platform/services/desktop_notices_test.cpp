#include "platform/services/desktop_notices.h"

#include <gio/gio.h>
#include <gmock/gmock.h>

#include <chrono>
#include <memory>
#include <mutex>
#include <thread>

#include "base/frame_clock.h"
#include "base/log.h"
#include "base/main_thread.h"
#include "base/task_runner.h"

using testing::ElementsAre;

namespace {

// A session bus of the test's own, with a desktop that notes what it is asked for.
class Desktop {
 public:
  Desktop() : bus_(g_test_dbus_new(G_TEST_DBUS_NONE)) {
    g_test_dbus_up(bus_);
    thread_ = std::thread([this] { Serve(); });
    while (!isReady_) std::this_thread::yield();
  }
  ~Desktop() {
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
    g_dbus_connection_emit_signal(connection_, nullptr, "/org/freedesktop/Notifications",
                                  "org.freedesktop.Notifications", "ActionInvoked",
                                  g_variant_new("(us)", notice, "default"), nullptr);
  }

 private:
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
          static_cast<Desktop*>(self)->isReady_ = true;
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
    auto& self = *static_cast<Desktop*>(data);
    const std::scoped_lock lock(self.lock_);
    guint32 number = 0;
    if (std::string_view(method) == "Notify") {
      const char* title = nullptr;
      const char* body = nullptr;
      g_variant_get_child(arguments, 3, "&s", &title);
      g_variant_get_child(arguments, 4, "&s", &body);
      self.calls_.push_back(std::string(title) + "|" + body);
      g_dbus_method_invocation_return_value(call, g_variant_new("(u)", ++self.lastNotice_));
    } else {
      g_variant_get(arguments, "(u)", &number);
      self.calls_.push_back("close " + std::to_string(number));
      g_dbus_method_invocation_return_value(call, nullptr);
    }
  }

  GTestDBus* bus_;
  std::thread thread_;
  std::atomic<bool> isReady_ = false;
  GMainLoop* loop_ = nullptr;
  GDBusConnection* connection_ = nullptr;
  std::mutex lock_;
  std::vector<std::string> calls_;
  guint32 lastNotice_ = 0;
};

class DesktopNotices : public testing::Test {
 protected:
  FrameClock clock;
  MainThread mainThread{clock};
  TaskRunner workers{mainThread};
};

TEST_F(DesktopNotices, AreShownClickedAndTakenAway) {
  const std::unique_ptr<char, decltype(&g_free)> daemon(g_find_program_in_path("dbus-daemon"),
                                                        g_free);
  if (!daemon) GTEST_SKIP() << "there is no dbus-daemon";
  Desktop desktop;
  SessionBusNotices notices(workers, mainThread);
  std::vector<int> clicked;
  const auto clicks = notices.OnClicked.Subscribe([&](int id) { clicked.push_back(id); });
  notices.Show({3, "Click.", "Fish & <b>chips"});
  notices.Show({0, "Wide awake", "All"});
  workers.WaitUntilIdle();
  EXPECT_THAT(desktop.Calls(), ElementsAre("Click.|Fish &amp; &lt;b&gt;chips", "Wide awake|All"));

  desktop.Click(7);  // another program's
  desktop.Click(1);
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
  while (clicked.empty() && std::chrono::steady_clock::now() < end) mainThread.Drain();
  EXPECT_THAT(clicked, ElementsAre(3));

  notices.TakeAway();
  workers.WaitUntilIdle();
  EXPECT_THAT(desktop.Calls(), testing::Contains("close 1"));
  EXPECT_THAT(desktop.Calls(), testing::Contains("close 2"));
}

TEST_F(DesktopNotices, AreMissedOnlyOnceWithoutADesktop) {
  g_unsetenv("DBUS_SESSION_BUS_ADDRESS");
  g_setenv("XDG_RUNTIME_DIR", "/nowhere", TRUE);
  int lines = 0;
  const LogListener log([&](const LogEntry&) { ++lines; });
  SessionBusNotices notices(workers, mainThread);
  for (int i = 0; i < 3; ++i) notices.Show({i, "title", "body"});
  notices.TakeAway();
  workers.WaitUntilIdle();
  EXPECT_EQ(lines, 1);
}

}  // namespace
