#pragma once

#include <string>

class Scope;

// What every part of the program reports to, from its start on.
void InstallAnalytics(Scope& application, std::string journalFile);

// What is counted in one loaded game. It needs the records of the save: AnalyticsData,
// SessionTimeData, EngagementAnalyticsData and PlaytimeAnalyticsData.
void InstallPlayStatistics(Scope& gameSession);
