// The main() of all tests. It keeps what they log, and shows the last of it above a failure, or
// when a test crashes. With DUSKWARD_LOG=1 they log as the game does.
#include <gtest/gtest.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <deque>
#include <mutex>
#include <optional>
#include <string>

#include "base/log.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/common_interface_defs.h>

// AddressSanitizer asks this function for its defaults; with handle_abort=1 it handles SIGABRT as
// well, so an abort, too, reaches the death callback that KeepLogs sets.
extern "C" const char* __asan_default_options() { return "handle_abort=1"; }
#endif

namespace {

constexpr size_t kMostLines = 50;

class KeptLog;
KeptLog* running = nullptr;  // null between two tests

class KeptLog : public testing::EmptyTestEventListener {
 public:
  void OnTestStart(const testing::TestInfo&) override {
    running = this;
    lines_.clear();
    log_.emplace([this](const LogEntry& entry) {
      const std::lock_guard guard(lock_);
      lines_.push_back(LogPrefix(entry.level) + entry.text + "\n");
      // The 51st entry pushes out the first, so 50 stay.
      if (lines_.size() > kMostLines) lines_.pop_front();
    });
  }
  void OnTestPartResult(const testing::TestPartResult& result) override {
    const std::lock_guard guard(lock_);
    if (result.failed()) Show();
  }
  void OnTestEnd(const testing::TestInfo&) override {
    log_.reset();
    running = nullptr;
  }
  // Leaves the locking to its caller, as OnTestPartResult holds lock_ already. Since it clears the
  // lines, a second failure shows only what was logged after the first.
  void Show() {
    for (const std::string& line : lines_) std::fputs(line.c_str(), stderr);
    lines_.clear();
  }

 private:
  std::mutex lock_;
  std::deque<std::string> lines_;
  std::optional<LogListener> log_;
};

void ShowCrash() {
  // Between two tests current_test_info() is null, so there would be no test to name.
  if (!running) return;
  running->Show();
  const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
  std::fprintf(stderr, "%s.%s has crashed\n", test.test_suite_name(), test.name());
}

void KeepLogs() {
  ShowLogOnTerminal(false);
  auto& listeners = testing::UnitTest::GetInstance()->listeners();
  // Release hands the printer over and Append gives it back, now behind KeptLog; googletest
  // deletes both.
  auto* printer = listeners.Release(listeners.default_result_printer());
  listeners.Append(new KeptLog);
  listeners.Append(printer);  // so the failure stands below

#if __has_feature(address_sanitizer)
  __sanitizer_set_death_callback(ShowCrash);
#else
  for (const int crash : {SIGSEGV, SIGABRT, SIGFPE, SIGILL}) {
    std::signal(crash, [](int signal) {
      // The default comes back first, so that a crash within ShowCrash is not caught again and the
      // raise ends the process by the same signal.
      std::signal(signal, SIG_DFL);
      ShowCrash();
      std::raise(signal);
    });
  }
#endif
}

}  // namespace

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  // Only its presence counts: DUSKWARD_LOG=0 leaves the log alone, too.
  if (!std::getenv("DUSKWARD_LOG")) KeepLogs();
  return RUN_ALL_TESTS();
}
