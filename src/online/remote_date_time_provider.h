#pragma once

#include <atomic>
#include <set>
#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/event.h"
#include "base/task_runner.h"
#include "online/network_time.h"
#include "toolkit/clocks.h"

enum class SyncStatus { Pending, Success, Failure };
template <>
struct EnumNames<SyncStatus> {
  static constexpr EnumName all[] = {{"Pending", SyncStatus::Pending},
                                     {"Success", SyncStatus::Success},
                                     {"Failure", SyncStatus::Failure}};
};

// Asks its sources one after the other, pass after pass, until one gives a time that can be true.
class NetworkTimeProviderManager : public INetworkTimeProvider {
 public:
  NetworkTimeProviderManager(ITaskRunner& taskRunner, INetworkTimeProvider& fallbackProvider,
                             std::vector<INetworkTimeProvider*> regularProviders);

  Task<DateTime> GetNetworkTimeUtcAsync() override;
  SyncStatus Status() const { return status_; }  // of the latest try

 private:
  Task<DateTime> TryGetNetworkTime(INetworkTimeProvider& provider);

  ITaskRunner& taskRunner_;
  std::vector<INetworkTimeProvider*> providers_;
  SyncStatus status_ = SyncStatus::Pending;
  std::set<std::string> reported_;  // an outage fails every half second: each problem is told once
};

// The clock of the game, which no player can set.
class IRemoteDateTimeProvider : public IDateTimeProvider {
 public:
  Event<> OnSyncEnd;
  virtual SyncStatus Status() const = 0;
  virtual Task<> Synchronize() = 0;
};

// The network's time at the last synchronisation and what has passed since. Any thread may read it;
// before the first synchronisation it throws.
class RemoteDateTimeProvider : public IRemoteDateTimeProvider {
 public:
  // Takes the stopwatch for itself.
  RemoteDateTimeProvider(INetworkTimeProvider& networkTimeProvider, IStopwatch& stopwatch,
                         ITaskRunner& taskRunner);

  DateTime UtcNow() const override;
  SyncStatus Status() const override { return status_; }
  Task<> Synchronize() override;

 private:
  Task<> AskNetwork();
  Task<> LosePatience();

  INetworkTimeProvider& networkTimeProvider_;
  IStopwatch& stopwatch_;
  ITaskRunner& taskRunner_;

  std::atomic<int64_t> ticksAtStart_ = 0;  // the network's time when the stopwatch stood at zero
  std::atomic<SyncStatus> status_ = SyncStatus::Pending;
  Task<> synchronization_;
  Task<> patience_;
};

// The machine's clock in its place.
class EditorRemoteDateTimeProvider : public IRemoteDateTimeProvider {
 public:
  explicit EditorRemoteDateTimeProvider(const IDateTimeProvider& dateTimeProvider)
      : dateTimeProvider_(dateTimeProvider) {}

  DateTime UtcNow() const override { return dateTimeProvider_.UtcNow(); }
  SyncStatus Status() const override { return SyncStatus::Success; }
  Task<> Synchronize() override {
    OnSyncEnd.Raise();
    return Finished();
  }

 private:
  const IDateTimeProvider& dateTimeProvider_;
};
