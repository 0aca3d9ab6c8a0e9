/*
 * Starts a program as a child process, times its first byte of output, and then measures and
 * steers it from outside. CPU time comes from the process's clock, memory from /proc, and mouse
 * and pictures from xdotool and import, run through the shell. A command that fails throws.
 */
#include "app/footprint/running_program.h"

#include <fmt/core.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <cstdlib>
#include <ctime>
#include <fstream>
#include <thread>

#include "base/error.h"

namespace {

// The window is half as large as the screen.
std::string MouseTo(Vec2 at) {
  // Screen (540, 960) becomes window (270, 480); %1 is the first window that the search found.
  return fmt::format("mousemove --window %1 {:.0f} {:.0f} sleep 0.1", at.x / 2, at.y / 2);
}

void Call(const std::string& command) {
  if (std::system(command.c_str()) != 0) throw Error("this failed: " + command);
}

void WorkTheMouse(const std::string& steps) {
  Call("xdotool search --onlyvisible --name '^Duskward$' " + steps);
}

}  // namespace

double SecondsOn(clockid_t clock) {
  timespec time = {};
  clock_gettime(clock, &time);
  return static_cast<double>(time.tv_sec) + 1e-9 * static_cast<double>(time.tv_nsec);
}

double PeakMegabytesOf(pid_t process) {
  std::ifstream status(fmt::format("/proc/{}/status", process));
  double kilobytes = 0;
  for (std::string word; status >> word;) {
    // The kernel counts in kB: 153600 gives 150. A process that has ended but is not yet reaped
    // has no such line.
    if (word == "VmHWM:" && status >> kilobytes) return kilobytes / 1024;
  }
  throw Error("the game has ended");
}

RunningProgram::RunningProgram(const std::string& program, const std::string& dataFolder) {
  int ends[2];
  if (pipe(ends) != 0) throw Error("there is no pipe for the game's output");
  const double begin = SecondsOn(CLOCK_MONOTONIC);
  process_ = fork();
  if (process_ < 0) throw Error("there is no process for the game");
  if (process_ == 0) {
    dup2(ends[1], STDOUT_FILENO);
    execl(program.c_str(), program.c_str(), "--data", dataFolder.c_str(), nullptr);
    // Reached when execl failed: the child leaves without flushing the buffers it copied from its
    // parent.
    _exit(1);
  }
  // While the parent held this end, fgetc below could not see the end of output.
  close(ends[1]);
  output_ = fdopen(ends[0], "r");
  const bool isThere = std::fgetc(output_) != EOF;
  secondsToStart_ = SecondsOn(CLOCK_MONOTONIC) - begin;
  if (isThere) return;
  // No destructor runs for an object whose constructor throws.
  End();
  throw Error(program + " does not start");
}

RunningProgram::~RunningProgram() { End(); }

void RunningProgram::End() {
  kill(process_, SIGTERM);
  waitpid(process_, nullptr, 0);
  std::fclose(output_);
}

double RunningProgram::PercentOfACoreOver(double seconds) const {
  clockid_t worked = {};
  if (clock_getcpuclockid(process_, &worked) != 0) throw Error("the game has ended");
  const double before = SecondsOn(worked);
  std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
  // 0.8 s of work in 10 s gives 8; several busy threads can exceed 100.
  return 100 * (SecondsOn(worked) - before) / seconds;
}

void RunningProgram::Click(Vec2 at) const { Drag(at, at); }

void RunningProgram::Drag(Vec2 from, Vec2 to) const {
  WorkTheMouse(fmt::format("{} mousedown 1 {} {} mouseup 1", MouseTo(from),
                           MouseTo((from + to) / 2), MouseTo(to)));
}

void RunningProgram::TakePicture(const std::string& file) const {
  Call(fmt::format("import -window Duskward '{}'", file));
}
