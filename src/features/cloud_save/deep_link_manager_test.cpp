/*
 * Follows one manager through a launch link and then through links raised on the running
 * application, both of which end in the same parsing.
 */
#include "features/cloud_save/deep_link_manager.h"

#include <gmock/gmock.h>

#include "toolkit/testing/quiet_application.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace {

struct LinkedApplication : QuietApplication {
  std::string launchUrl;
  std::string AbsoluteURL() const override { return launchUrl; }
};

}  // namespace

TEST(DeepLinkManager, ReadsAnActionAndItsArguments) {
  LinkedApplication application;
  application.launchUrl = "x://cloudSave";
  DeepLinkManager links(application);
  links.Initialize();
  EXPECT_EQ(links.Action(), DeepLinkAction::cloudSave);
  EXPECT_THAT(links.Arguments(), IsEmpty());

  int received = 0;
  const Subscription counting = links.OnDeepLinkReceived.Subscribe([&] { ++received; });
  const auto follow = [&](const std::string& url) {
    application.DeepLinkActivated.Raise(url);
    EXPECT_EQ(links.DeepLinkURL(), url);
    return static_cast<int>(links.Action());
  };
  EXPECT_EQ(follow("x://main?a=1&b=2"), 1);
  EXPECT_THAT(links.Arguments(), ElementsAre(Pair("a", "1"), Pair("b", "2")));
  // Splitting at each '=' and '?' leaves "2" and "c=3" in pieces that Parse does not look at.
  EXPECT_EQ(follow("x://main?a=1=2?c=3"), 1);
  EXPECT_THAT(links.Arguments(), ElementsAre(Pair("a", "1")));
  EXPECT_EQ(follow("x://2"), 2);
  EXPECT_EQ(follow("x://7"), 7);
  // After "main?" comes one empty pair, which has no '=' and so counts as an argument without a
  // value.
  for (const char* broken : {"x://Main", "main", "x://main?", "x://main?a=1&a=2", "x://main?a=1&b",
                             "x://main?a=1&", "x://"}) {
    EXPECT_EQ(follow(broken), 0) << broken;
    EXPECT_THAT(links.Arguments(), IsEmpty()) << broken;
  }
  // Four good links and seven broken ones; the launch link came before the subscription.
  EXPECT_EQ(received, 11);
}
