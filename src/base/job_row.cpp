/*
 * Runs queued jobs one after another on a borrowed worker: Add queues them, and only a call that
 * finds no worker busy starts DoAll.
 */
#include "base/job_row.h"

#include "base/log.h"
#include "base/task_runner.h"

void JobRow::Add(std::function<void()> job) {
  {
    const std::lock_guard guard(jobs_->lock);
    jobs_->waiting.push_back(std::move(job));
    if (std::exchange(jobs_->isAtWork, true)) return;
  }
  (void)workers_.Run([jobs = jobs_] { DoAll(*jobs); });
}

void JobRow::DoAll(Jobs& jobs) {
  std::unique_lock guard(jobs.lock);
  while (!jobs.waiting.empty()) {
    std::function<void()> job = std::move(jobs.waiting.front());
    jobs.waiting.pop_front();
    guard.unlock();
    try {
      job();
    } catch (...) {
      LogException(std::current_exception(), "a worker's job");
    }
    // Destroyed while unlocked, since what the job holds may call Add as it goes.
    job = nullptr;
    guard.lock();
  }
  jobs.isAtWork = false;
}
