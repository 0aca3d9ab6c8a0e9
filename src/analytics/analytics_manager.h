/*
 * Turns calls from the game, and reports from ads, tracking consent, the backend's client and
 * remote configuration, into events that have a name, a set of sinks and optional parameters.
 * Parameters come ready-made or from a function that reads the shared PlayStatistics, so callers
 * need not carry those figures along. The developer detection, its debug override and the user are
 * handed in after construction, and what they say can differ from one event to the next.
 */
#pragma once

#include <memory>

#include "ads/analytics.h"
#include "ads/app_tracking_transparency.h"
#include "analytics/analytics.h"
#include "config/remote_config_analytics.h"
#include "online/analytics.h"
#include "options/developer_detection.h"
#include "toolkit/semantic_version.h"

class FirebaseAnalyticsManager;
class IDateTimeProvider;
class IPersistence;
class MainThread;
class User;

// Stands between the game and the services; other rooms report through interfaces of their own.
class AnalyticsManager : public IAnalyticsManager,
                         public IRemoteAdsAnalytics,
                         public IAppTrackingTransparencyAnalytics,
                         public IFirebaseManagerAnalytics,
                         public IFirebaseMessagingAnalytics,
                         public IFirebaseAuthenticatorAnalytics,
                         public IRemoteConfigAnalytics {
 public:
  // Everything but the version is kept by reference, so those objects have to live as long as the
  // manager does. The version is copied into a member.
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
  // Lets a developer's events through while it is set; a player's events go out without it.
  void SetDebugCanSendEvents(bool canSend) override { debugCanSendEvents_ = canSend; }
  // Keeps a Ref to the model and not its answer: a model that starts to say "developer" later
  // stops the next event, and once the model is destroyed events go out again.
  void SetDeveloperDetection(const IDeveloperDetectionModel& detectModel) override {
    developerDetection_ = detectModel;
  }
  // Can be called before the user has signed in, because the id is looked up for the event and not
  // here.
  void SetUser(const User& user);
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
  // Gives the local time that is sent when a push notification is opened.
  const IDateTimeProvider& deviceClock_;
  const SemanticVersion applicationVersion_;
  PlayStatistics statistics_;
  Ref<const IDeveloperDetectionModel> developerDetection_;
  Ref<const User> user_;  // none before the services over the save are there
  bool debugCanSendEvents_ = false;
  std::shared_ptr<AnalyticsManager*> self_;  // for reports that arrive after its end
};
