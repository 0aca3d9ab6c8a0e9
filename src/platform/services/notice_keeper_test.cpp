/*
 * Runs the keeper within the test process, against a test desktop and with a shell script as the
 * game. SetUp writes a plan with one notice that is past, one that is due and one that is to come.
 * KeepWhile then blocks in Run, while a second thread plays the desktop and the returning game.
 */
#include "platform/services/notice_keeper.h"

#include <gmock/gmock.h>

#include <chrono>
#include <functional>
#include <thread>

#include "base/testing/temporary_folder.h"
#include "platform/services/testing/test_desktop.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Looks every 5 milliseconds, for 20 seconds at most. A condition that never holds fails the test
// but does not throw, so the calling thread can still be joined.
void WaitFor(const std::function<bool()>& isSo) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (!isSo() && std::chrono::steady_clock::now() < end) {
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
  EXPECT_TRUE(isSo());
}

class NoticeKeeperTest : public testing::Test {
 protected:
  void SetUp() override {
    if (!TestDesktop::IsPossible()) GTEST_SKIP() << "there is no dbus-daemon";
    desktop.emplace();
    // The script writes its arguments to "started", so that file tells whether and how the game
    // was started.
    folder.Write("game", "#!/bin/sh\necho \"$@\" >" + folder.Path("started"));
    const DateTime now = FromUnixTimestamp(std::time(nullptr));
    // There is no keeper beside this game: the test is it.
    NoticeKeeper::Start(start, {{now - TimeSpan::FromHours(1), {3, "Wide awake", "All"}},
                                {now, {5, "Somebody", "asks for soup"}},
                                {now + TimeSpan::FromHours(1), {7, "Later", "Not yet"}}});
  }
  // What the game gets that is there now.
  std::vector<std::string> TakeOver() const {
    std::vector<std::string> titles;
    for (const auto& [time, notice] : NoticeKeeper::TakeOver(start.planFile)) {
      titles.push_back(notice.title);
    }
    return titles;
  }
  // Run returns only when the keeper has ended, so `events` must bring that about, or the test
  // hangs here.
  void KeepWhile(const std::function<void()>& events) {
    std::thread player([&] {
      WaitFor([&] { return desktop->Calls().size() == 2; });
      EXPECT_THAT(desktop->Calls(), ElementsAre("Wide awake|All", "Somebody|asks for soup"));
      events();
    });
    NoticeKeeper::Run(start);
    player.join();
  }

  TemporaryFolder folder;
  std::optional<TestDesktop> desktop;
  const NoticeKeeperStart start{folder.Path("Reminders.json"),
                                {"/bin/sh", folder.Path("game"), "--data", "my saves"}};
};

TEST_F(NoticeKeeperTest, StartsTheGameThatANoticeIsAbout) {
  KeepWhile([&] {
    // The desktop's second notice is the one with id 5, hence "--reminder 5" below; the first is
    // closed by the keeper.
    desktop->Click(2);
    WaitFor([&] { return !folder.Read("started").empty(); });
    EXPECT_THAT(TakeOver(), ElementsAre("Later"));
  });
  EXPECT_THAT(desktop->Calls(), Contains("close 1"));
  EXPECT_EQ(folder.Read("Reminders.json"), "");
  EXPECT_EQ(folder.Read("started"), "--data my saves --reminder 5\n");
}

TEST_F(NoticeKeeperTest, TakesItsNoticesAwayWhenTheGameIsThere) {
  KeepWhile([&] {
    const NoticePlan rest = NoticeKeeper::TakeOver(start.planFile);
    // The new file has another write time. The keeper must close its two notices, which makes four
    // calls with the two shown, and must leave this file alone.
    NoticeKeeper::Start(start, rest);  // it was there for a moment only
    WaitFor([&] { return desktop->Calls().size() == 4; });
    EXPECT_THAT(TakeOver(), ElementsAre("Later"));
  });
  EXPECT_THAT(desktop->Calls(), Contains("close 1"));
  EXPECT_THAT(desktop->Calls(), Contains("close 2"));
  EXPECT_EQ(folder.Read("started"), "");
}

TEST_F(NoticeKeeperTest, HasNothingLeftInABrokenPlan) {
  folder.Write("Reminders.json", R"([{"time":)");
  EXPECT_THAT(TakeOver(), IsEmpty());
  EXPECT_EQ(folder.Read("Reminders.json"), "");
  EXPECT_THAT(TakeOver(), IsEmpty());
}

}  // namespace
