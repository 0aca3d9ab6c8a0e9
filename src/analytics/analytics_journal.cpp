/*
 * Gathers events and properties as lines of JSON and appends them to a file in batches. The first
 * line in an empty buffer schedules a write; lines that follow join it until Write passes the
 * batch to a row of jobs, where a worker appends it. What is left at the end is handed over by the
 * destructor, and the job shares ownership of File, so it can finish after the journal is gone.
 */
#include "analytics/analytics_journal.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdio>

#include "base/log.h"
#include "base/main_thread.h"
#include "toolkit/clocks.h"

namespace {

constexpr double kSecondsBetweenWrites = 1;
constexpr off_t kLargestFile = 5'000'000;

}  // namespace

class AnalyticsJournal::File {
 public:
  explicit File(std::string path) : path_(std::move(path)) {}

  void Append(const std::string& lines) {
    const bool isWritten = TryAppend(lines);
    // Once is enough, and a report of each failure would have to be written too.
    if (!isWritten && !hasFailed_) LogError("Analytics cannot be written to {}", path_);
    // A success arms the report again.
    hasFailed_ = !isWritten;
  }

 private:
  bool TryAppend(const std::string& lines) const {
    // Opened anew for each batch, so after a rename the next one starts a fresh file.
    const int file = open(path_.c_str(), O_WRONLY | O_APPEND | O_CREAT | O_CLOEXEC, 0600);
    if (file < 0) return false;
    const bool isWritten = write(file, lines.data(), lines.size()) == std::ssize(lines);
    // Checked after writing, so a file may exceed the limit by its last batch; the rename replaces
    // an older ".old".
    const bool isFull = lseek(file, 0, SEEK_END) >= kLargestFile;
    close(file);
    if (isFull) std::rename(path_.c_str(), (path_ + ".old").c_str());
    return isWritten;
  }

  const std::string path_;
  bool hasFailed_ = false;
};

AnalyticsJournal::AnalyticsJournal(std::string file, MainThread& mainThread, ITaskRunner& workers,
                                   const IDateTimeProvider& clock)
    : mainThread_(mainThread),
      clock_(clock),
      file_(std::make_shared<File>(std::move(file))),
      writing_(workers) {}

AnalyticsJournal::~AnalyticsJournal() { Write(); }

void AnalyticsJournal::LogEvent(Sinks sink, const std::string& name,
                                const AnalyticsParameters& parameters) {
  Add(sink, "event", name, parameters);
}

void AnalyticsJournal::SetUserProperty(const std::string& name,
                                       const std::optional<std::string>& value) {
  if (IsTooSoon(name)) return;
  Add(Sinks::Firebase, "property", name, value ? JsonValue(*value) : JsonValue());
}

// That one changes each second and would push everything else out.
bool AnalyticsJournal::IsTooSoon(const std::string& property) {
  if (property != "total_ingame_time") return false;
  const DateTime now = clock_.UtcNow();
  // Abs lets a clock that was set back by more than a minute note the time again, instead of
  // staying silent until it catches up.
  if (Abs(now - inGameTimeNoted_) < TimeSpan::FromMinutes(1)) return true;
  inGameTimeNoted_ = now;
  return false;
}

void AnalyticsJournal::Add(Sinks sink, const char* kind, const std::string& name,
                           JsonValue content) {
  // Switching collection off stops just this sink; lines for the engine are still written.
  if (sink == Sinks::Firebase && !isBackendEnabled_) return;
  if (lines_.empty()) {
    mainThread_.ScheduleAfter(kSecondsBetweenWrites, [self = Ref<AnalyticsJournal>(this)] {
      if (self) self->Write();
    });
  }
  const JsonValue line = JsonValue::Object{{"time", clock_.UtcNow().ToString()},
                                           {"sink", SinkName(sink)},
                                           {kind, name},
                                           {"content", std::move(content)}};
  lines_ += ToJson(line) + "\n";
}

void AnalyticsJournal::Write() {
  if (lines_.empty()) return;
  // Leaves lines_ empty, which is what makes the next Add schedule a write.
  writing_.Add([file = file_, lines = std::exchange(lines_, {})] { file->Append(lines); });
}
