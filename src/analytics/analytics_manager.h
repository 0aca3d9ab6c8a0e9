#pragma once

#include <exception>
#include <functional>
#include <memory>

#include "ads/analytics.h"
#include "ads/app_tracking_transparency.h"
#include "analytics/analytics_services.h"
#include "analytics/developer_detection.h"
#include "analytics/play_statistics.h"
#include "base/event.h"
#include "config/remote_config_analytics.h"
#include "online/analytics.h"
#include "toolkit/semantic_version.h"

class FirebaseAnalyticsManager;
class IDateTimeProvider;
class IPersistence;
class MainThread;

// Sends what the game reports. Nobody who reports something hears of a failure, and nothing is kept
// for later: an event that may not be sent is lost. The events themselves are functions, one header
// a domain:
//   SessionEvents::NativeSessionStart(analytics, sessionId);
class IAnalyticsManager {
 public:
  virtual ~IAnalyticsManager() = default;

  // Any thread may send; an event is built and sent on the main one, there before the call returns.
  // An event with parameters also says who the player is and which version he plays.
  using Build = std::function<AnalyticsParameters(const PlayStatistics& statistics)>;
  virtual void SendEvent(std::string name, Sinks sinks, Build parameters) = 0;
  void SendEvent(std::string name, Sinks sinks) { SendEvent(std::move(name), sinks, Build()); }
  void SendEvent(std::string name, Sinks sinks, AnalyticsParameters parameters) {
    SendEvent(std::move(name), sinks,
              [parameters = std::move(parameters)](const PlayStatistics&) { return parameters; });
  }

  // One of the backend's own events: nothing is added to it, and its numbers stay numbers.
  virtual void SendFirebaseEvent(std::string name, AnalyticsParameters parameters = {}) = 0;

  // Runs it at once. What it throws is logged and goes no further.
  virtual void SendSafeEvent(const std::function<void()>& event) = 0;

  virtual void LogException(const std::exception_ptr& exception,
                            const std::string& description = "") = 0;

  // Not while a save is brought up to date, and for developers only when they ask for it.
  virtual bool CanSendEvents() const = 0;
  virtual bool DebugCanSendEvents() const = 0;
  virtual void SetDebugCanSendEvents(bool canSend) = 0;
  virtual void SetDeveloperDetection(const IDeveloperDetectionModel& detectModel) = 0;

  virtual PlayStatistics& Statistics() = 0;

  // For services that are made later, because they report to this one.
  Event<std::string> OnSingularEvent;
  Event<std::string, AnalyticsParameters> OnFacebookEvent;
  Event<std::exception_ptr> OnException;
};

class AnalyticsManager : public IAnalyticsManager,
                         public IRemoteAdsAnalytics,
                         public IAppTrackingTransparencyAnalytics,
                         public IFirebaseManagerAnalytics,
                         public IFirebaseMessagingAnalytics,
                         public IFirebaseAuthenticatorAnalytics,
                         public IRemoteConfigAnalytics {
 public:
  AnalyticsManager(MainThread& mainThread, IPersistence& persistence, IAnalyticsServices& services,
                   FirebaseAnalyticsManager& firebase, const IDateTimeProvider& deviceClock,
                   const SemanticVersion& applicationVersion);

  using IAnalyticsManager::SendEvent;
  void SendEvent(std::string name, Sinks sinks, Build parameters) override;
  void SendFirebaseEvent(std::string name, AnalyticsParameters parameters) override;
  void SendSafeEvent(const std::function<void()>& event) override;
  void LogException(const std::exception_ptr& exception, const std::string& description) override;

  bool CanSendEvents() const override;
  bool DebugCanSendEvents() const override { return debugCanSendEvents_; }
  void SetDebugCanSendEvents(bool canSend) override { debugCanSendEvents_ = canSend; }
  void SetDeveloperDetection(const IDeveloperDetectionModel& detectModel) override {
    developerDetection_ = detectModel;
  }
  PlayStatistics& Statistics() override { return statistics_; }

  // What the rooms below report.
  void AdsWatched(int count) override;
  void AdStarted(const std::optional<std::string>& adNetwork, const std::string& source) override;
  void AdRewarded(const std::optional<std::string>& adNetwork, const std::string& source) override;
  void AdImpression(const IRewardedAd& rewardedAd, const PaidAdDetails& paidAdDetails) override;
  void AdFail(const std::optional<std::string>& adNetwork, const std::string& description) override;
  void AppTrackingTransparencyEnabled() override;
  void AppTrackingTransparencyDisabled() override;
  void FirebaseModuleFail(DependencyStatus dependencyStatus) override;
  void SendFirebaseError(int errorCode) override;
  void OpenPushNotification(const std::string& notificationId) override;
  void SendPlatformAuthenticationError() override;
  void TestGroup(const std::string& group) override;

 private:
  void OnMainThread(std::function<void()> report);
  void AddIdentification(AnalyticsParameters& parameters) const;
  void DispatchEvent(const std::string& name, Sinks sinks, const AnalyticsParameters& parameters);

  MainThread& mainThread_;
  IPersistence& persistence_;
  IAnalyticsServices& services_;
  FirebaseAnalyticsManager& firebase_;
  const IDateTimeProvider& deviceClock_;
  const SemanticVersion applicationVersion_;
  PlayStatistics statistics_;
  Ref<const IDeveloperDetectionModel> developerDetection_;
  bool debugCanSendEvents_ = false;
  std::shared_ptr<AnalyticsManager*> self_;  // for reports that arrive after its end
};
