/*
 * Sends links to a LinkSocket in the same process and drains the main thread by hand to receive
 * them. One test checks which lines arrive and in what form, the other that the listening thread
 * outlives signals and can still be ended.
 */
#include "app/link_socket.h"

#include <gmock/gmock.h>
#include <signal.h>
#include <unistd.h>

#include <atomic>
#include <csignal>

#include "base/main_thread.h"
#include "base/testing/temporary_folder.h"

using testing::ElementsAre;

namespace {
// Atomic, since the handler runs on the listening thread while the test reads the count.
std::atomic<int> signals = 0;
}  // namespace

TEST(LinkSocket, BringsOneShortLineToTheRunningGame) {
  const TemporaryFolder root;
  // A socket's path holds 108 bytes on Linux, so 150 letters do not fit.
  const std::string folder = root.Path(std::string(150, 'x'));  // longer than a socket's name
  std::filesystem::create_directories(folder);
  EXPECT_FALSE(LinkSocket::Send(folder, "duskward://cloudSave"));

  FrameClock clock;
  MainThread mainThread(clock);
  std::vector<std::string> links;
  const std::string longest = "x://" + std::string(LinkSocket::kLongestLink - 4, 'y');
  for (int start = 0; start < 2; ++start) {  // the second one finds the socket of the first
    const LinkSocket socket(folder, mainThread,
                            [&](const std::string& link) { links.push_back(link); });
    // Of seven lines four arrive. One letter too many, a line without :// and one with a tab are
    // refused, and the last is cut at its line end. As it comes last, its arrival shows that the
    // others have been dealt with.
    for (const std::string& link :
         {std::string("duskward://cloudSave"), longest, longest + "y", std::string("no link"),
          std::string(), std::string("x://a\tb"), std::string("x://last\nx://second line")}) {
      EXPECT_TRUE(LinkSocket::Send(folder, link));
    }
    while (links.empty() || links.back() != "x://last") mainThread.Drain();
    EXPECT_THAT(links, ElementsAre("duskward://cloudSave", longest, "", "x://last"));
    links.clear();
  }
  // The file of the socket is still there, but its listener is gone.
  EXPECT_FALSE(LinkSocket::Send(folder, "duskward://cloudSave"));
}

TEST(LinkSocket, EndsAlsoAfterASignal) {
  const TemporaryFolder folder;
  FrameClock clock;
  MainThread mainThread(clock);
  std::vector<std::string> links;
  const LinkSocket socket(folder.Path(), mainThread,
                          [&](const std::string& link) { links.push_back(link); });
  EXPECT_TRUE(LinkSocket::Send(folder.Path(), ""));
  while (links.empty()) mainThread.Drain();  // from here on its thread listens

  const auto before = std::signal(SIGUSR1, [](int) { ++signals; });
  sigset_t ours, others;
  sigemptyset(&ours);
  sigaddset(&ours, SIGUSR1);
  pthread_sigmask(SIG_BLOCK, &ours, &others);  // so the other thread gets it
  for (int sent = 1; sent <= 5; ++sent) {
    // Gives the thread time to go back to poll, which a signal interrupts. The next signal is sent
    // only after this one is counted, since equal signals that are pending merge into one.
    usleep(2000);
    kill(getpid(), SIGUSR1);
    while (signals < sent) usleep(100);
  }
  pthread_sigmask(SIG_SETMASK, &others, nullptr);
  std::signal(SIGUSR1, before);
}  // without an end the test would hang here
