#pragma once

#include <string>

#include "base/feature.h"

// What every part of the program reports to, from its start on.
void InstallAnalytics(Scope& application, std::string journalFile);

// Its session counts what happens in one loaded game. That needs the records of the save:
// AnalyticsData, SessionTimeData, EngagementAnalyticsData and PlaytimeAnalyticsData.
Feature AnalyticsDoor();
