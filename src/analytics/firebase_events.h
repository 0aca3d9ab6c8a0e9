#pragma once

class IAnalyticsManager;
enum class CurrencySpentSource;
struct PaidAdDetails;

// Events that the backend knows and evaluates by itself.
struct FirebaseEvents {
  static void FirebaseTutorialStart(IAnalyticsManager& analytics);
  static void FirebaseTutorialEnd(IAnalyticsManager& analytics);
  static void FirebaseHardCurrencyEarned(IAnalyticsManager& analytics, int amount);
  static void FirebaseHardCurrencySpent(IAnalyticsManager& analytics, int amount,
                                        CurrencySpentSource source);
  static void FirebaseAdImpression(IAnalyticsManager& analytics, const PaidAdDetails& details);
};
