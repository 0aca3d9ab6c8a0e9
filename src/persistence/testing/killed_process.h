#pragma once

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/ptrace.h>
#include <sys/wait.h>
#include <unistd.h>

#include <ctime>
#include <functional>
#include <vector>

// Runs the work in a process of its own and kills it when it enters or leaves the system for the
// n-th time. False: it had come to its end before.
inline bool IsKilledAtStep(int step, const std::function<void()>& work) {
  const pid_t process = fork();
  if (process == 0) {
    ptrace(PTRACE_TRACEME, 0, nullptr, nullptr);
    raise(SIGSTOP);
    work();
    _exit(0);
  }
  int status = 0;
  waitpid(process, &status, 0);
  for (int i = 0; i < step; ++i) {
    if (ptrace(PTRACE_SYSCALL, process, nullptr, nullptr) != 0) {
      ADD_FAILURE() << "the process cannot be stepped through";
      break;
    }
    waitpid(process, &status, 0);
    if (WIFEXITED(status)) return false;
  }
  kill(process, SIGKILL);
  waitpid(process, nullptr, 0);
  return true;
}

// A timer of the system is on time, however busy the machine is.
inline void KillMeAfter(double seconds) {
  sigevent event = {};
  event.sigev_notify = SIGEV_SIGNAL;
  event.sigev_signo = SIGKILL;
  timer_t timer = {};
  itimerspec time = {};
  time.it_value.tv_nsec = 1 + static_cast<long>(seconds * 1e9);
  if (timer_create(CLOCK_MONOTONIC, &event, &timer) || timer_settime(timer, 0, &time, nullptr)) {
    _exit(1);
  }
}

// Runs the work in a process of its own, which reports numbers as it goes, and kills it so many
// seconds after the given number of reports. Returns all of them.
inline std::vector<int> ReportsBeforeKill(
    int count, double seconds, const std::function<void(std::function<void(int)>)>& work) {
  int ends[2];
  if (pipe(ends) != 0) ADD_FAILURE() << "no pipe";
  const pid_t process = fork();
  if (process == 0) {
    work([&](int number) {
      if (write(ends[1], &number, sizeof number) != sizeof number) _exit(1);
      if (--count == 0) KillMeAfter(seconds);
    });
    _exit(0);
  }
  close(ends[1]);
  std::vector<int> reports;
  for (int number = 0; read(ends[0], &number, sizeof number) == sizeof number;) {
    reports.push_back(number);
  }
  close(ends[0]);
  waitpid(process, nullptr, 0);
  return reports;
}
