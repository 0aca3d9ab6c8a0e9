#include "analytics/firebase_events.h"

#include "ads/ad_provider.h"
#include "analytics/analytics.h"
#include "values/currency_type.h"

void FirebaseEvents::FirebaseTutorialStart(IAnalyticsManager& analytics) {
  analytics.SendFirebaseEvent("tutorial_begin");
}

void FirebaseEvents::FirebaseTutorialEnd(IAnalyticsManager& analytics) {
  analytics.SendFirebaseEvent("tutorial_complete");
}

void FirebaseEvents::FirebaseHardCurrencyEarned(IAnalyticsManager& analytics, int amount) {
  analytics.SendFirebaseEvent("earn_virtual_currency", {{"virtual_currency_name", "Hard"},
                                                        {"value", std::to_string(amount)}});
}

void FirebaseEvents::FirebaseHardCurrencySpent(IAnalyticsManager& analytics, int amount,
                                               CurrencySpentSource source) {
  analytics.SendFirebaseEvent("spend_virtual_currency", {{"virtual_currency_name", "Hard"},
                                                         {"item_name", std::string(NameOf(source))},
                                                         {"value", std::to_string(amount)}});
}

void FirebaseEvents::FirebaseAdImpression(IAnalyticsManager& analytics,
                                          const PaidAdDetails& details) {
  analytics.SendFirebaseEvent("ad_impression", {{"ad_platform", "AppLovin"},
                                                {"ad_source", details.adapterName},
                                                {"ad_unit_name", details.adUnitId},
                                                {"ad_format", details.adType},
                                                {"value", details.value},
                                                {"currency", "USD"}});
}
