#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "base/date_time.h"
#include "base/error.h"
#include "base/scope.h"
#include "base/task_runner.h"

// Why the backend refused a request. The codes are those that its callers test for.
class BackendError : public Error {
 public:
  BackendError(int code, const std::string& message) : Error(message), code(code) {}
  const int code;
};

inline constexpr int kInternalError = 1;
inline constexpr int kNotFound = 5;
inline constexpr int kNetworkRequestFailed = 17;

// The backend of the game. Here it is a folder on this machine; several games, and several
// processes, may use one at the same time. Its services live as long as it does:
//   auto& accounts = app.Get<IAuthService>();
class BackendApp {
 public:
  BackendApp(std::string projectId, std::string folder, ITaskRunner& workers);
  ~BackendApp();  // waits for the workers that are answering for it

  const std::string& ProjectId() const { return projectId_; }
  const std::string& Folder() const { return folder_; }

  template <class Service>
  Service& Get() {
    return services_.Get<Service>();
  }
  Scope& Services() { return services_; }  // what is registered here later answers instead

  // What a test makes the network do.
  std::atomic<bool> isOffline = false;
  std::atomic<bool> isFailing = false;
  std::atomic<double> delay = 0;  // seconds on the clock of the frame loop

  // The backend's own clock, which no player can change. Read on workers.
  std::function<DateTime()> clock;
  // Names new accounts: so many random bytes as a text. Called on workers.
  std::function<std::string(int bytes)> makeId;

  // Runs `answer` on a worker, as if it were far away; throws what the network would. The answer
  // must not wait for the main thread.
  template <class F>
  auto Request(F answer) -> Task<std::invoke_result_t<F&>> {
    ITaskRunner& workers = workers_;
    auto job = Guarded(std::move(answer));  // holds no app that is gone after the delay
    if (delay > 0) co_await workers.Delay(delay);
    co_return co_await workers.Run(std::move(job));
  }

  // The same for what nobody waits for, from any thread.
  template <class F>
  void Post(F message) {
    (void)workers_.Run(Guarded(std::move(message)));
  }

  // Files below the folder; names that leave it are refused with an ArgumentError. The lock holds
  // for all processes: take it around reading, changing and writing again.
  std::optional<std::string> Read(const std::string& name) const;
  void Write(const std::string& name, const std::string& text) const;  // whole or not at all
  bool Remove(const std::string& name) const;

  // The name of a file below one of the backend's own folders; a path that leaves it is refused.
  static std::string NameIn(const std::string& folder, const std::string& path);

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
  // Counts the workers that are reading the app, and turns away those that come too late.
  class Visitors;
  class Visit {
   public:
    explicit Visit(std::shared_ptr<Visitors> visitors);  // throws when the app is gone
    ~Visit();
    Visit(const Visit&) = delete;
    Visit& operator=(const Visit&) = delete;

   private:
    std::shared_ptr<Visitors> visitors_;
  };

  template <class F>
  auto Guarded(F answer) const {
    return [this, visitors = visitors_, answer = std::move(answer)]() mutable {
      const Visit visit(visitors);
      CheckNetwork();
      return answer();
    };
  }
  void CheckNetwork() const;
  std::string PathOf(const std::string& name) const;

  std::string projectId_;
  std::string folder_;
  ITaskRunner& workers_;
  std::shared_ptr<Visitors> visitors_;
  Scope services_;
};
