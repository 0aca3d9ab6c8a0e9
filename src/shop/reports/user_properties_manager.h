#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/event.h"
#include "base/fields.h"

class FirebaseUserPropertyManager;
class IAPPurchaseInfoProvider;
class IAdManager;
class IAnalytics;
class IIAPProductManagerModel;
class IPlayerEngagementModel;
class ISessionTimeModel;
struct CompletePurchaseData;
struct DailySessionData;
struct PaidAdDetails;
template <class T>
class FirebaseUserProperty;

// What the player has brought in, in US dollars. Nothing else keeps it.
struct UserPropertiesData {
  double totalIAPRevenue = {};
  double totalAdRevenue = {};

  bool operator==(const UserPropertiesData&) const = default;
  static constexpr auto fields =
      Fields(Field{"totalIAPRevenue", &UserPropertiesData::totalIAPRevenue},
             Field{"totalAdRevenue", &UserPropertiesData::totalAdRevenue});
};

// Keeps up to date what the backend knows about the player: what he buys and watches, and when and
// how long he plays.
class UserPropertiesManager {
 public:
  UserPropertiesManager(IAnalytics& analytics, UserPropertiesData& data,
                        const IAPPurchaseInfoProvider& purchases,
                        const IIAPProductManagerModel& products, const IAdManager& ads,
                        FirebaseUserPropertyManager& properties, const ISessionTimeModel& sessions,
                        const IPlayerEngagementModel& engagement);

  void Initialize();
  void RefreshAllProperties();
  void RefreshIAPProperties();
  void RefreshAdProperties();

 private:
  void HandlePurchase(const CompletePurchaseData& purchase);
  void HandleAdPaid(const PaidAdDetails& details);
  void RefreshDays(const std::vector<DailySessionData>& closedDays);

  const IAnalytics& analytics_;
  UserPropertiesData& data_;
  const IAPPurchaseInfoProvider& purchases_;
  const IIAPProductManagerModel& products_;
  const IAdManager& ads_;
  const ISessionTimeModel& sessions_;
  const IPlayerEngagementModel& engagement_;

  using Whole = FirebaseUserProperty<int32_t>;
  using Fraction = FirebaseUserProperty<float>;
  Whole& totalPurchases_;
  Fraction& totalPurchasesRevenue_;
  Whole& firstPurchaseDay_;
  Whole& firstPurchaseTime_;
  Whole& lastPurchaseDay_;
  Whole& lastPurchaseTime_;
  Whole& totalAdViewed_;
  Fraction& totalAdViewedRevenue_;
  Whole& totalSessions_;
  Whole& totalActiveDays_;
  FirebaseUserProperty<int64_t>& totalIngameTime_;
  FirebaseUserProperty<std::string>& mostActiveDays_;
  Whole& avgSessionTimeDay_;
  Whole& avgSessionGap_;

  Subscriptions subscriptions_;
};

// The weekdays of the last whole weeks, Sunday is 0, the one with most time of play first: "5301".
std::string MostActiveDays(const std::vector<DailySessionData>& closedDays);
int AverageSessionTime(const std::vector<DailySessionData>& closedDays);  // seconds
int AverageSessionGap(const std::vector<DailySessionData>& closedDays);   // from day to day
