/*
 * Runs real downloads against a server on this machine, whose paths stand for a good file, a
 * redirect, a broken transfer, silence and a missing file. The tests cover results and limits,
 * progress, refused addresses and the end of a dropped download.
 */
#include "toolkit/spare/http.h"

#include <gtest/gtest.h>

#include <atomic>

#include "base/task_runner.h"
#include "toolkit/testing/loopback_server.h"

namespace {

class HttpTest : public testing::Test {
 protected:
  HttpResponse Get(const std::string& url, HttpLimits limits = {}) {
    const Task<HttpResponse> task = http_.Get(url, limits);
    workers_.WaitUntilIdle();
    return task.Get();
  }

  // Declared before the server, whose handler counts in it, and so destroyed after it.
  std::atomic<int> requests_ = 0;
  LoopbackServer server_{[this](const std::string& path) -> LoopbackServer::Answer {
    ++requests_;
    if (path == "/file") return {.body = std::string(100'000, 'x')};
    if (path == "/moved") return {.status = 302, .headers = "Location: /file\r\n"};
    if (path == "/half") return {.body = std::string(100'000, 'x'), .missing = 40'000};
    if (path == "/silent") return {.isSilent = true};
    return {.status = 404, .body = "no such file"};
  }};
  FrameClock clock_;
  MainThread mainThread_{clock_};
  TaskRunner workers_{mainThread_};
  Http http_{workers_};
};

TEST_F(HttpTest, FetchesAndReportsWhatWentWrong) {
  // A body of exactly the limit passes; with a limit one byte lower, the same file is refused
  // below.
  const HttpResponse file = Get(server_.Url("/file"), {.bytes = 100'000});
  EXPECT_TRUE(file.IsSuccess()) << file.error;
  EXPECT_EQ(file.status, 200);
  EXPECT_EQ(file.body.size(), 100'000u);

  const HttpResponse missing = Get(server_.Url("/nothing"));
  EXPECT_EQ(missing.status, 404);
  EXPECT_EQ(missing.error, "the server answered 404");
  EXPECT_EQ(missing.body, "");

  EXPECT_EQ(Get(server_.Url("/file"), {.bytes = 99'999}).error, "longer than 99999 bytes");
  EXPECT_FALSE(Get(server_.Url("/silent"), {.seconds = 0.05}).IsSuccess());
  const HttpResponse nobody = Get("http://127.0.0.1:1/");
  EXPECT_FALSE(nobody.IsSuccess());
  // No connection came about, so there is no status to report.
  EXPECT_EQ(nobody.status, 0);
}

TEST_F(HttpTest, TellsHowFarItIs) {
  const auto progress = std::make_shared<HttpProgress>();
  const Task<HttpResponse> task = http_.Get(server_.Url("/half"), {}, progress);
  while (progress->loadedBytes < 60'000) std::this_thread::yield();
  // The server announces 100000 bytes but leaves out 40000, so the count stops at 60000.
  EXPECT_EQ(progress->loadedBytes, 60'000u);
  EXPECT_EQ(progress->totalBytes, 100'000u);
}

TEST_F(HttpTest, RefusesUnsafeAddresses) {
  for (const char* url : {"http://game.example/table.csv", "http://127.0.0.1@game.example/",
                          "file:///etc/hostname", "ftp://127.0.0.1/a", "", "https://"}) {
    EXPECT_FALSE(Get(url).IsSuccess()) << url;
    EXPECT_EQ(Get(url).body, "") << url;
  }
  // Nobody may lead it from a safe address to an open one.
  EXPECT_FALSE(Get(server_.Url("/moved")).IsSuccess());
  // Only /moved was asked for. The redirect leads to plain http, which is not followed even on
  // this machine, and the refused addresses never reached the server.
  EXPECT_EQ(requests_, 1);
}

TEST_F(HttpTest, DroppingTheTaskEndsTheDownload) {
  Task<HttpResponse> task = http_.Get(server_.Url("/silent"));
  while (requests_ == 0) std::this_thread::yield();
  EXPECT_FALSE(workers_.IsIdle());
  // Replacing the task destroys its coroutine, which raises the flag that the worker looks at
  // about every 50 ms.
  task = {};
  workers_.WaitUntilIdle();  // or it would take half a minute
}

}  // namespace
