#include "platform/services/desktop_notices.h"

#include <gio/gio.h>
#include <gmock/gmock.h>

#include <chrono>

#include "base/frame_clock.h"
#include "base/log.h"
#include "base/main_thread.h"
#include "base/task_runner.h"
#include "platform/services/testing/test_desktop.h"

using testing::ElementsAre;

namespace {

class DesktopNotices : public testing::Test {
 protected:
  FrameClock clock;
  MainThread mainThread{clock};
  TaskRunner workers{mainThread};
};

TEST_F(DesktopNotices, AreShownClickedAndTakenAway) {
  if (!TestDesktop::IsPossible()) GTEST_SKIP() << "there is no dbus-daemon";
  TestDesktop desktop;
  SessionBusNotices notices(workers, mainThread, {});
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
  SessionBusNotices notices(workers, mainThread, {});
  for (int i = 0; i < 3; ++i) notices.Show({i, "title", "body"});
  notices.TakeAway();
  workers.WaitUntilIdle();
  EXPECT_EQ(lines, 1);
}

}  // namespace
