/*
 * Replaces the whole analytics manager for tests that only ask what was reported. Events of every
 * kind end as lines in one list, in the order of the calls, and sending is always allowed. The
 * sink is dropped, so a line doesn't tell where the event would have gone.
 */
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "analytics/analytics.h"

// Keeps what is reported as lines: energy_obtained {"amount":15,"source":"LevelUp"}
// All progress that they tell is 0.
class RecordedEvents : public IAnalyticsManager {
 public:
  std::vector<std::string> events;

  // Runs when both members are built, so events whose parameters ask for progress find some.
  RecordedEvents() { statistics_.SetProgress(progress_); }

  // Compares the whole name up to the first space: "sms" doesn't count "sms_start {...}". A line
  // without parameters has no space and is compared in full.
  int Count(const std::string& name) const {
    return static_cast<int>(std::ranges::count_if(
        events, [&](const std::string& line) { return line.substr(0, line.find(' ')) == name; }));
  }

  using IAnalyticsManager::SendEvent;
  // The parameter function is called at once, with this object's statistics. An empty function
  // leaves the name alone on the line.
  void SendEvent(std::string name, Sinks, Build parameters) override {
    events.push_back(parameters ? name + " " + ToJson(JsonValue(parameters(statistics_))) : name);
  }
  void SendFirebaseEvent(std::string name, AnalyticsParameters parameters) override {
    SendEvent(std::move(name), Sinks::Firebase, std::move(parameters));
  }
  // Runs at once and catches nothing, so an exception thrown by the event reaches the test.
  void SendSafeEvent(const std::function<void()>& event) override { event(); }
  void LogException(const std::exception_ptr&, const std::string&) override {}
  bool CanSendEvents() const override { return true; }
  bool DebugCanSendEvents() const override { return true; }
  void SetDebugCanSendEvents(bool) override {}
  void SetDeveloperDetection(const IDeveloperDetectionModel&) override {}
  PlayStatistics& Statistics() override { return statistics_; }

 private:
  struct NoProgress : IPlayerProgress {
    int CompletedQuests() const override { return 0; }
    int HighestQuestId() const override { return 0; }
    int CompletedOrders() const override { return 0; }
    int CurrentLevel() const override { return 0; }
    std::vector<int> ActiveTags() const override { return {}; }
  };

  NoProgress progress_;
  PlayStatistics statistics_;
};
