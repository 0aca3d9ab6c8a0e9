#pragma once

#include <atomic>
#include <optional>
#include <string>

#include "base/error.h"
#include "base/task_runner.h"

// Why the backend refused a request. The codes are those that its callers test for.
class BackendError : public Error {
 public:
  BackendError(int code, const std::string& message) : Error(message), code(code) {}
  const int code;
};

inline constexpr int kNetworkRequestFailed = 17;

// The backend of the game: its services are classes beside this one. Here it is a folder on this
// machine; several games, and several processes, may use one at the same time.
class BackendApp {
 public:
  BackendApp(std::string projectId, std::string folder, ITaskRunner& workers);

  const std::string& ProjectId() const { return projectId_; }
  const std::string& Folder() const { return folder_; }

  // What a test makes the network do.
  std::atomic<bool> isOffline = false;
  std::atomic<bool> isFailing = false;
  std::atomic<double> delay = 0;  // seconds on the clock of the frame loop

  // Runs `answer` on a worker, as if it were far away; throws what the network would.
  template <class F>
  auto Request(F answer) -> Task<std::invoke_result_t<F&>> {
    if (delay > 0) co_await workers_.Delay(delay);
    co_return co_await workers_.Run([this, answer = std::move(answer)]() mutable {
      CheckNetwork();
      return answer();
    });
  }

  // Files below the folder; names that leave it are refused with an ArgumentError. The lock holds
  // for all processes: take it around reading, changing and writing again.
  std::optional<std::string> Read(const std::string& name) const;
  void Write(const std::string& name, const std::string& text) const;  // whole or not at all
  bool Remove(const std::string& name) const;

  class Lock {
   public:
    explicit Lock(const BackendApp& app);
    ~Lock();
    Lock(const Lock&) = delete;
    Lock& operator=(const Lock&) = delete;

   private:
    int file_;
  };

 private:
  void CheckNetwork() const;
  std::string PathOf(const std::string& name) const;

  std::string projectId_;
  std::string folder_;
  ITaskRunner& workers_;
};
