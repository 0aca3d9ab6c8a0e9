#pragma once

#include <memory>

#include "analytics/analytics_services.h"
#include "base/date_time.h"
#include "base/job_row.h"
#include "base/ref.h"
#include "platform/services/analytics_service.h"

class IDateTimeProvider;
class ITaskRunner;
class MainThread;

// Stands for the services that collect events: a file with one line of JSON for each, which names
// who would have got it. The newest 10 MB are kept, half of them under the name with ".old".
class AnalyticsJournal : public IAnalyticsServices, public IAnalyticsService, public Referable {
 public:
  AnalyticsJournal(std::string file, MainThread& mainThread, ITaskRunner& workers,
                   const IDateTimeProvider& clock);
  ~AnalyticsJournal() override;

  void LogEvent(Sinks sink, const std::string& name,
                const AnalyticsParameters& parameters) override;
  void SetAnalyticsCollectionEnabled(bool isEnabled) override { isBackendEnabled_ = isEnabled; }
  void SetUserProperty(const std::string& name, const std::optional<std::string>& value) override;

 private:
  class File;

  bool IsTooSoon(const std::string& property);
  void Add(Sinks sink, const char* kind, const std::string& name, JsonValue content);
  void Write();

  MainThread& mainThread_;
  const IDateTimeProvider& clock_;
  std::shared_ptr<File> file_;  // used by one worker at a time
  JobRow writing_;
  std::string lines_;  // not on their way yet
  bool isBackendEnabled_ = true;
  DateTime inGameTimeNoted_;
};
