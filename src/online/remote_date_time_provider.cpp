/*
 * Turns answers from the network into a running clock. The manager goes round its sources until
 * one gives a believable year, and failures only move it on to the next. The clock stores that
 * answer less the stopwatch's reading and adds the reading again whenever it is asked, so the
 * machine's own date plays no part.
 */
#include "online/remote_date_time_provider.h"

#include "base/error.h"
#include "base/log.h"

namespace {
constexpr double kRetryDelay = 0.5;
constexpr double kLongestPatience = 15;  // then the player is told
constexpr int kFirstPossibleYear = 2024;
constexpr int kLastPossibleYear = 2100;
}  // namespace

NetworkTimeProviderManager::NetworkTimeProviderManager(
    ITaskRunner& taskRunner, INetworkTimeProvider& fallbackProvider,
    std::vector<INetworkTimeProvider*> regularProviders)
    : taskRunner_(taskRunner), providers_(std::move(regularProviders)) {
  // Has to stay last: the loop below pauses after the last source.
  providers_.push_back(&fallbackProvider);
}

Task<DateTime> NetworkTimeProviderManager::GetNetworkTimeUtcAsync() {
  status_ = SyncStatus::Pending;
  DateTime time;
  while (status_ != SyncStatus::Success) {
    for (INetworkTimeProvider* provider : providers_) {
      if (provider->CanBeAsked()) time = co_await TryGetNetworkTime(*provider);
      // Also taken when the last source was skipped. Without it, sources that fail at once would
      // keep the loop spinning and let no other task run.
      if (provider == providers_.back()) co_await taskRunner_.Delay(kRetryDelay);
      if (status_ == SyncStatus::Success) break;
    }
  }
  co_return time;
}

Task<DateTime> NetworkTimeProviderManager::TryGetNetworkTime(INetworkTimeProvider& provider) {
  try {
    const DateTime time = co_await provider.GetNetworkTimeUtcAsync();
    // Both limits are allowed: 2024 and 2100 pass, 2023 and 2101 do not.
    if (time.Year() < kFirstPossibleYear || time.Year() > kLastPossibleYear) {
      throw Error(fmt::format("It cannot be the year {}", time.Year()));
    }
    status_ = SyncStatus::Success;
    // After a success the same problem is news again and is logged in the next outage.
    reported_.clear();
    co_return time;
  } catch (...) {
    status_ = SyncStatus::Failure;
    const std::string problem = Describe(std::current_exception());
    if (reported_.insert(problem).second) LogError("{}", problem);
  }
  // Never used as a time: status_ is Failure here, so the caller's loop goes on.
  co_return DateTime();
}

RemoteDateTimeProvider::RemoteDateTimeProvider(INetworkTimeProvider& networkTimeProvider,
                                               IStopwatch& stopwatch, ITaskRunner& taskRunner)
    : networkTimeProvider_(networkTimeProvider), stopwatch_(stopwatch), taskRunner_(taskRunner) {
  stopwatch_.Restart();  // and never again: readers on workers see one value change, not two
}

DateTime RemoteDateTimeProvider::UtcNow() const {
  // Read once, so that the check and the sum use the same value even if a synchronisation ends in
  // between.
  const int64_t start = ticksAtStart_;
  if (start == 0) throw InvalidOperationError("the clock is not synchronized yet");
  return DateTime(start + stopwatch_.ElapsedTicks(), DateTimeKind::Utc);
}

Task<> RemoteDateTimeProvider::Synchronize() {
  // Calls made during a synchronisation share its task and start no second one.
  const bool isRunning = synchronization_.IsSet() && !synchronization_.IsDone();
  if (!isRunning) synchronization_ = AskNetwork();
  return synchronization_;
}

Task<> RemoteDateTimeProvider::AskNetwork() {
  status_ = SyncStatus::Pending;
  patience_ = LosePatience();
  try {
    const DateTime utc = co_await networkTimeProvider_.GetNetworkTimeUtcAsync();
    // Let go before the status is set: a wait still running would later replace Success with
    // Failure.
    patience_ = {};
    // Stored ahead of the status, so a thread that sees the first Success can already read the
    // time.
    ticksAtStart_ = utc.Ticks() - stopwatch_.ElapsedTicks();
    status_ = SyncStatus::Success;
  } catch (...) {
    patience_ = {};
    status_ = SyncStatus::Failure;
    LogError("{}", Describe(std::current_exception()));
    co_return;
  }
  // Reached only after a success, since the handler above returns.
  OnSyncEnd.Raise();
  LogInfo("ServerDate: {}", Now().ToString());
}

// The attempts go on, and an answer still counts.
Task<> RemoteDateTimeProvider::LosePatience() {
  co_await taskRunner_.Delay(kLongestPatience);
  status_ = SyncStatus::Failure;
}
