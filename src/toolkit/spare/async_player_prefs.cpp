/*
 * Turns each preference call into a closure that runs on the store and hands back a second
 * closure, which completes the caller's task. DoSafeTask builds that pair, Add queues it and
 * starts a run if none is under way, and Run works through the queue in order. One lock guards the
 * list and the busy flag; it is held neither while the store works nor while a caller is answered.
 */
#include "toolkit/spare/async_player_prefs.h"

#include <deque>
#include <mutex>
#include <utility>

#include "platform/storage/preferences.h"

// The operations in the order in which they were asked for.
class AsyncPlayerPrefs::Queue : public std::enable_shared_from_this<Queue> {
 public:
  using Operation = std::function<Answer(Preferences&)>;

  Queue(Preferences& store, MainThread& mainThread) : store_(store), mainThread_(mainThread) {}

  void Add(Operation operation) {
    {
      const std::lock_guard guard(lock_);
      waiting_.push_back(std::move(operation));
      // Only the call that turns the flag from false to true schedules a run. Later ones rely on
      // that run, so two never overlap and the order is kept.
      if (std::exchange(isBusy_, true)) return;
    }
    // Outside the lock, because Run takes the same mutex and may start within this call. The
    // closure owns the queue and so keeps it alive until the run is over.
    mainThread_.Schedule([self = shared_from_this()] { self->Run(); });
  }

 private:
  void Run() {
    for (bool isLast = false; !isLast;) {
      const Answer answer = TakeFirst()(store_);
      {
        const std::lock_guard guard(lock_);
        isLast = waiting_.empty();
        // Cleared under the same lock as the test for empty. Otherwise an Add in between would
        // find the queue busy, schedule nothing and leave its operation waiting.
        if (isLast) isBusy_ = false;
      }
      answer();  // who goes on here may ask again
    }
  }

  // The list must not be empty: Run starts only after a push and goes on only while something
  // waits.
  Operation TakeFirst() {
    const std::lock_guard guard(lock_);
    Operation first = std::move(waiting_.front());
    waiting_.pop_front();
    return first;
  }

  Preferences& store_;
  MainThread& mainThread_;
  std::mutex lock_;
  std::deque<Operation> waiting_;
  bool isBusy_ = false;
};

AsyncPlayerPrefs::AsyncPlayerPrefs(Preferences& store, MainThread& mainThread)
    : mainThread_(mainThread), queue_(std::make_shared<Queue>(store, mainThread)) {}

AsyncPlayerPrefs::~AsyncPlayerPrefs() = default;

template <class F>
auto AsyncPlayerPrefs::DoSafeTask(F operation) -> Task<std::invoke_result_t<F&, Preferences&>> {
  using Result = std::invoke_result_t<F&, Preferences&>;
  TaskSource<Result> source(&mainThread_);
  queue_->Add([source, operation = std::move(operation)](Preferences& store) mutable -> Answer {
    try {
      if constexpr (std::is_void_v<Result>) {
        operation(store);
        return [source]() mutable { source.SetResult(); };
      } else {
        return [source, result = operation(store)]() mutable { source.SetResult(result); };
      }
    } catch (...) {
      // An exception of the store goes to the caller's task. If it left Run, isBusy_ would stay
      // true and no later operation would be scheduled.
      return [source, error = std::current_exception()]() mutable { source.SetError(error); };
    }
  });
  return source.GetTask();
}

Task<> AsyncPlayerPrefs::DeleteAll() {
  return DoSafeTask([](Preferences& store) { store.DeleteAll(); });
}
Task<> AsyncPlayerPrefs::DeleteKey(std::string key) {
  return DoSafeTask([key](Preferences& store) { store.DeleteKey(key); });
}
Task<float> AsyncPlayerPrefs::GetFloat(std::string key, float defaultValue) {
  return DoSafeTask([=](Preferences& store) { return store.GetFloat(key, defaultValue); });
}
Task<int> AsyncPlayerPrefs::GetInt(std::string key, int defaultValue) {
  return DoSafeTask([=](Preferences& store) { return store.GetInt(key, defaultValue); });
}
Task<std::string> AsyncPlayerPrefs::GetString(std::string key, std::string defaultValue) {
  return DoSafeTask([=](Preferences& store) { return store.GetString(key, defaultValue); });
}
Task<bool> AsyncPlayerPrefs::HasKey(std::string key) {
  return DoSafeTask([=](Preferences& store) { return store.HasKey(key); });
}
Task<> AsyncPlayerPrefs::Save() {
  return DoSafeTask([](Preferences& store) { store.Save(); });
}
Task<> AsyncPlayerPrefs::SetFloat(std::string key, float value) {
  return DoSafeTask([=](Preferences& store) { store.SetFloat(key, value); });
}
Task<> AsyncPlayerPrefs::SetInt(std::string key, int value) {
  return DoSafeTask([=](Preferences& store) { store.SetInt(key, value); });
}
Task<> AsyncPlayerPrefs::SetString(std::string key, std::string value) {
  return DoSafeTask([=](Preferences& store) { store.SetString(key, value); });
}
