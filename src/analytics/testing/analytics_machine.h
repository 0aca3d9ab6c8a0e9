/*
 * Puts the real analytics managers on a save machine and replaces only their two ends: the
 * services that receive events and the backend whose check decides about Firebase. A test reports
 * through analytics, ends the check through firebase, and reads the lines in services.
 */
#pragma once

#include <string>
#include <vector>

#include "analytics/analytics_manager.h"
#include "analytics/firebase_analytics_manager.h"
#include "online/firebase_manager.h"
#include "persistence/testing/save_machine.h"

// Keeps events as lines: engine Login {"user_id":"","version_number":"1.30.0"}
class RecordedAnalytics : public IAnalyticsServices {
 public:
  std::vector<std::string> events;

  void LogEvent(Sinks sink, const std::string& name,
                const AnalyticsParameters& parameters) override {
    // Without parameters the line ends after the name, with no trailing space or braces, so a test
    // can compare it whole.
    events.push_back(std::string(SinkName(sink)) + " " + name +
                     (parameters.empty() ? "" : " " + ToJson(JsonValue(parameters))));
  }
};

// A backend whose check ends when the test says so.
class TestFirebaseManager : public IFirebaseManager {
 public:
  void Initialize() override {}
  // Status and flag are set before the event is raised, so a listener that asks back finds the
  // finished check.
  void FinishCheck(DependencyStatus status) {
    status_ = status;
    hasChecked_ = true;
    OnFirebaseDependenciesResult.Raise(status);
  }
  DependencyStatus Status() const override { return status_; }
  bool IsCheckingDependencies() const override { return false; }
  bool HasCheckedDependencies() const override { return hasChecked_; }
  bool UseFirebaseDevelopmentInstance() const override { return false; }
  void SetUseFirebaseDevelopmentInstance(bool) override {}

  Modules modules;

 private:
  const Modules& AllModules() const override { return modules; }

  DependencyStatus status_ = DependencyStatus::UnavailableOther;
  bool hasChecked_ = false;
};

// A game that has a save and analytics.
class AnalyticsMachine : public SaveMachine {
 public:
  using SaveMachine::SaveMachine;

  // Built from top to bottom: the recorder before the managers that are given it, and the link
  // last, since it joins the three above. Destruction runs the other way, so the link goes first.
  RecordedAnalytics services;
  FirebaseAnalyticsManager firebaseEvents{services};
  AnalyticsManager analytics{mainThread,     persistence, services,
                             firebaseEvents, calendar,    SemanticVersion(1, 30, 0)};
  TestFirebaseManager firebase;
  FirebaseAnalyticsLink link{analytics, firebaseEvents, firebase};
};
