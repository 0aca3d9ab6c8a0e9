/*
 * Checks what the Facebook and Singular managers pass on when the game reports purchases,
 * spending, tutorials and ad money. The fixture connects both managers to one recorded machine, so
 * the lines of all services land in a single list that Sent() hands out and clears. Consent,
 * pauses and settings are fakes that a test changes by hand in the middle of its run. Starts of
 * the attribution service and calls to the social service are kept in the fakes themselves, apart
 * from the event lines.
 */
#include <gmock/gmock.h>

#include "ads/app_tracking_transparency.h"
#include "ads/testing/fake_ads.h"
#include "analytics/economy_events.h"
#include "analytics/shop_events.h"
#include "analytics/sinks/facebook_manager.h"
#include "analytics/sinks/journal_sinks.h"
#include "analytics/sinks/singular_manager.h"
#include "analytics/testing/analytics_machine.h"
#include "analytics/tutorial_events.h"
#include "base/testing/temporary_folder.h"
#include "config/testing/fixed_settings.h"
#include "toolkit/pause_notifier.h"

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;

namespace {

// Undecided and refused both give HasPermission() false; only IsConsentDefined() tells them apart.
struct UndecidedPlayer : IAppTrackingTransparencyModel {
  std::optional<bool> answer;
  bool IsConsentDefined() const override { return answer.has_value(); }
  bool HasPermission() const override { return answer.value_or(false); }
  void Initialize() override {}
  void ForceAskForPermission() override {}
  // The answer is stored before the event is raised, so a listener that asks HasPermission() while
  // it is told finds the new answer.
  void Decide(bool allows) {
    answer = allows;
    OnPermissionStatusChanged.Raise(allows);
  }
};

struct TestPauses : IApplicationPauseNotifier {
  void ForcePause(bool pauseStatus) override { OnPause.Raise(pauseStatus); }
};

// Only the start is kept here, as the key it was given. Purchases and ad money still become lines
// in the machine's services.
struct TestAttribution : JournalAttribution {
  using JournalAttribution::JournalAttribution;
  std::vector<std::string> starts;
  void Start(const AttributionKeys& keys) override { starts.push_back(keys.apiKey); }
};

// Activation and tracking share one list, so a test can compare their order as well as their
// number.
struct TestSocialService : JournalSocialService {
  using JournalSocialService::JournalSocialService;
  std::vector<std::string> calls;
  void ActivateApp() override { calls.push_back("activate"); }
  void SetAdvertiserTracking(bool isEnabled) override {
    calls.push_back(isEnabled ? "track" : "don't track");
  }
};

struct TestDeveloper : IDeveloperDetectionModel {
  bool IsDeveloper() const override { return true; }
};

class SinksTest : public testing::Test {
 protected:
  // The backend check ends first, then both managers are initialized. The player is still
  // undecided at this point, so each test begins before his decision.
  SinksTest() {
    machine.firebase.FinishCheck(DependencyStatus::Available);
    facebook.Initialize();
    singular.Initialize();
  }

  // The list is left empty, so a later call returns only what was sent since the one before.
  std::vector<std::string> Sent() { return std::exchange(machine.services.events, {}); }

  // The order of these members matters: the folder must exist before the machine takes its path,
  // and the fakes before the managers that are given them. They are destroyed in reverse, managers
  // first.
  const TemporaryFolder folder;
  AnalyticsMachine machine{folder.Path()};
  IAnalyticsManager& analytics = machine.analytics;
  UndecidedPlayer consent;
  FakeAds ads;
  TestPauses pauses;
  FixedSettings<IAPTrackingSettings> settings{IAPTrackingSettings{true}};
  TestAttribution attribution{machine.services};
  TestSocialService social{machine.services};
  FacebookManager facebook{consent, analytics, settings, pauses, social};
  SingularManager singular{{.apiKey = "key"}, consent, analytics, ads, attribution};
};

const ReportedProduct kGems = {"gems.small", 4.99, "EUR"};

}  // namespace

TEST_F(SinksTest, APurchaseReachesAllFour) {
  ShopEvents::ShopTransactionResultSuccess(analytics, kGems, 70);
  // One purchase makes six lines. Their order is left open, but a missing, extra or doubled line
  // fails the test.
  EXPECT_THAT(Sent(),
              testing::UnorderedElementsAre(
                  AllOf(StartsWith("facebook purchase"), HasSubstr(R"("amount":4.99)"),
                        HasSubstr(R"("product_id":"gems.small")")),
                  AllOf(StartsWith("singular purchase"), HasSubstr(R"("is_restored":false)")),
                  StartsWith("engine transaction_iap {"), StartsWith("firebase transaction_iap {"),
                  "singular transaction_iap", "engine transaction_iap_success"));

  // The first Sent() has emptied the list, so the Facebook line of the earlier purchase can't be
  // mistaken for one sent after the setting was turned off.
  settings.Set({false});
  ShopEvents::ShopTransactionResultSuccess(analytics, kGems, 70);
  EXPECT_THAT(Sent(), AllOf(Not(Contains(StartsWith("facebook"))),
                            Contains(StartsWith("singular purchase"))));
}

TEST_F(SinksTest, MoneyIsAttributedAlsoWhenNothingMayBeSent) {
  const TestDeveloper developer;
  analytics.SetDeveloperDetection(developer);
  TutorialEvents::TutorialCompleted(analytics);
  EconomyEvents::HardCurrencyWalletSpend(analytics, CurrencySpentSource::Bubble, 5);
  EXPECT_THAT(Sent(), IsEmpty());
  ShopEvents::ShopTransactionResultSuccess(analytics, kGems, 70);
  ads.OnAdPaid.Raise({.adUnitId = "unit", .currencyCode = "USD", .value = 0.25});
  // Here the order counts too: the purchase, then the ad, and nothing from the two events before
  // them.
  EXPECT_THAT(Sent(), ElementsAre(StartsWith("singular purchase"),
                                  AllOf(StartsWith("singular ad_revenue"),
                                        HasSubstr(R"("mediation_platform":"ApplovinMax")"),
                                        HasSubstr(R"("value":0.25)"))));
}

TEST_F(SinksTest, SpentGemsAndTheFinishedTutorialAreToldToTheSocialService) {
  EconomyEvents::HardCurrencyWalletSpend(analytics, CurrencySpentSource::Bubble, 5);
  EXPECT_THAT(Sent(), Contains(R"(facebook fb_mobile_spent_credits {"fb_content_id":"Bubble",)"
                               R"("value_to_sum":5.0})"));
  TutorialEvents::TutorialCompleted(analytics);
  EXPECT_THAT(Sent(), AllOf(Contains("facebook fb_mobile_tutorial_completion"),
                            Contains("singular tutorial_complete")));
}

TEST_F(SinksTest, TheServicesWaitForThePlayersDecision) {
  EXPECT_THAT(attribution.starts, IsEmpty());
  EXPECT_THAT(social.calls, ElementsAre("activate"));
  // The second answer adds nothing at once: the attribution service has started already, and the
  // social service has heard only the refusal.
  consent.Decide(false);
  consent.Decide(true);
  EXPECT_THAT(attribution.starts, ElementsAre("key"));
  EXPECT_THAT(social.calls, ElementsAre("activate", "don't track"));
  int starts = 0;
  const Subscription subscription = facebook.OnInitialize.Subscribe([&starts] { ++starts; });
  // Leaving and coming back add one activation, followed by the latest answer, which is now true
  // and so reads "track".
  pauses.ForcePause(true);
  pauses.ForcePause(false);
  EXPECT_THAT(social.calls, ElementsAre("activate", "don't track", "activate", "track"));
  EXPECT_EQ(starts, 1);

  singular.Initialize();  // the game was loaded again
  // Had the second Initialize() subscribed again, this one payment would have made two lines.
  ads.OnAdPaid.Raise({.value = 1});
  EXPECT_EQ(attribution.starts.size(), 1u);
  EXPECT_EQ(Sent().size(), 1u);
}
