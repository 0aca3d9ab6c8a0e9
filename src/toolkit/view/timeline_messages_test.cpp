/*
 * Plays a short timeline from a temporary folder and logs what the receiver raises, in order.
 */
#include "toolkit/view/timeline_messages.h"

#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "platform/engine/engine.h"
#include "platform/engine/motion/timeline.h"

TEST(TimelineMessages, AreToldByKind) {
  const TemporaryFolder folder;
  // The sound begins together with the pause message and must leave nothing in the log.
  folder.Write("Timelines/Intro.xml",
               "<Timeline length='3'><Message from='1'/><PauseMessage from='2'/><Sound from='2'/>"
               "</Timeline>");
  folder.Write("Intro.xml", "<Receiver timeline='Intro'/>");
  Engine engine{{folder.Path()}};
  // The tag has to be known before the template that uses it is created.
  engine.templates.Register<TimelineMessageReceiver>("Receiver");
  auto& receiver =
      engine.templates.Create<TimelineMessageReceiver>("Intro", engine.scenes.Active());
  std::vector<std::string> log;
  const Subscription message =
      receiver.OnNotificationReceived.Subscribe([&] { log.push_back("message"); });
  const Subscription pause =
      receiver.OnPauseNotificationReceived.Subscribe([&] { log.push_back("pause"); });
  receiver.GetObject().Get<TimelinePlayer>()->Play();
  // Forty frames make 4 seconds, past the timeline's 3, so a message told twice would show.
  for (int i = 0; i < 40; ++i) engine.Frame(0.1);
  EXPECT_THAT(log, testing::ElementsAre("message", "pause"));
}
