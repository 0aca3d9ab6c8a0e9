/*
 * Passes the errors of the cloud storage on to SystemEvents together with the analytics manager,
 * which is held by reference and has to outlive this object.
 */
#pragma once

#include "analytics/system_events.h"
#include "online/analytics.h"

// What the copies in the cloud report.
class CloudReports : public ICloudStorageAnalytics {
 public:
  explicit CloudReports(IAnalyticsManager& analytics) : analytics_(analytics) {}

  void SendCloudStorageError(int errorCode) override {
    SystemEvents::SendCloudStorageError(analytics_, errorCode);
  }
  void SendCloudStorageUploadError() override {
    SystemEvents::SendCloudStorageUploadError(analytics_);
  }

 private:
  IAnalyticsManager& analytics_;
};
