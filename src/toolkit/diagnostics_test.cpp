/*
 * Tests small helpers for display and diagnosis: the frame counter, text and web formatting,
 * transforms, timeline messages, colours and bounds. The pure functions are compared with fixed
 * results. The others run in an Engine of their own, which the tests drive frame by frame or fill
 * with objects, so no real time has to pass.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "base/error.h"
#include "platform/engine/engine.h"
#include "platform/engine/timeline.h"
#include "toolkit/bounds.h"
#include "toolkit/colors.h"
#include "toolkit/fps_counter.h"
#include "toolkit/rich_text.h"
#include "toolkit/timeline_messages.h"
#include "toolkit/transforms.h"
#include "toolkit/web_text.h"

TEST(FPSCounter, ShowsTheFramesOfEachHalfSecond) {
  Engine engine{{}};
  FPSCounter& counter = engine.scenes.AddObject("FPSCounter").Add<FPSCounter>();
  // The rate is one divided by the frame time: 0.05 seconds give 20. Doubling the time scale
  // leaves it unchanged, while a scale of 0 shows no frames.
  const struct {
    double frame, timeScale;
    const char* label;
    Color color;
  } cases[] = {{0.02, 1, "50.0 FPS", ColorPresets::Green},
               {0.05, 1, "20.0 FPS", ColorPresets::Red},
               {0.05, 2, "20.0 FPS", ColorPresets::Red},
               {0.2, 1, "5.0 FPS", ColorPresets::Yellow},
               {0.02, 0, "0.0 FPS", ColorPresets::Yellow}};
  for (const auto& [frame, timeScale, label, color] : cases) {
    engine.clock.timeScale = timeScale;
    // Each case runs for several half seconds, so that the label of the case before is replaced.
    for (double time = 0; time < 1.6; time += frame) engine.Frame(frame);
    EXPECT_EQ(counter.Label(), label);
    EXPECT_EQ(counter.LabelColor(), color) << label;
  }
}

TEST(RichText, WrapsAndChangesTexts) {
  EXPECT_EQ(ToRelativeSize("x", 2), "<size=200%>x</size>");
  EXPECT_EQ(ToColor("x", ColorPresets::Guacamole), "<color=#797B3AFF>x</color>");
  EXPECT_EQ(ToEmojiTag("gem"), "<sprite name=gem> ");
  // The length counts characters and not bytes: "Grü" has three of them but four bytes in UTF-8.
  EXPECT_EQ(Truncate("Grüße", 3), "Grü");
  EXPECT_EQ(Truncate("Grüße", 9), "Grüße");
  EXPECT_EQ(ToTitleCase("PlayerEnergyBar"), "Player Energy Bar");
  EXPECT_EQ(ToSentenceCase("PlayerEnergyBar"), "Player energy bar");
  // In a run of capitals only the first starts a new word and becomes small; the C keeps its size.
  EXPECT_EQ(ToSentenceCase("aBCd"), "a bCd");
  // Curly quotes become straight and the ellipsis a single point, but other letters beyond ASCII
  // stay.
  EXPECT_EQ(SanitizeQuotes("\u201CNearly\u2026\u201D, it\u2019s \u00FC"),
            "\"Nearly.\", it's \u00FC");

  // The sign belongs to the rounded number: -0.4 becomes a plain "0", without a minus.
  const struct {
    double number;
    const char* text;
  } numbers[] = {{5, "+5"}, {-5, "-5"}, {0, "0"}, {2.4, "+2"}, {-0.4, "0"}};
  for (const auto& [number, text] : numbers) EXPECT_EQ(ToSignedNumber(number), text);
}

TEST(WebText, EscapesMailsAndReadsLengths) {
  // Escapes work on UTF-8 bytes, so one ü becomes two of them. The plus and the ampersand must be
  // escaped too, or they could be read as part of the address syntax.
  EXPECT_EQ(GetEmailString("a@b.org", "[Duskward] Error", "1+1\n\u00FC&x"),
            "mailto:a@b.org?subject=%5BDuskward%5D%20Error&body=1%2B1%0A%C3%BC%26x");
  EXPECT_EQ(GetIncomingBytesLength(""), 0u);
  // The largest 64-bit number still fits; the last of the wrong texts is one greater.
  EXPECT_EQ(GetIncomingBytesLength("18446744073709551615"), 18446744073709551615u);
  for (const char* wrong : {"12x", "-1", "18446744073709551616"}) {
    EXPECT_THROW(GetIncomingBytesLength(wrong), FormatError) << wrong;
  }
}

TEST(Transforms, GiveModelsThePlacesOfObjects) {
  Engine engine{{}};
  Object& panel = engine.scenes.AddObject("panel");
  panel.size = {200, 100};
  panel.at = {384, 192};
  panel.scale = {2, 2};
  const ReadOnlyRectTransform area(panel);
  EXPECT_EQ(area.Position(), (Vec3{2, 0, -1}));
  // The rectangle is in the panel's own units around its centre, so the scale of 2 does not show.
  EXPECT_EQ(area.GetRect(), (Rect{-100, -50, 200, 100}));
  // The scale doubles 96 to 192, which moves x by one, from 2 to 3. The next line goes the same
  // way back.
  EXPECT_EQ(area.TransformPoint({96, 0}), (Vec3{3, 0, -1}));
  EXPECT_EQ(area.InverseTransformPoint({3, 0, -1}), (Vec2{96, 0}));

  VantoTransform& moved = panel.AddChild("item").Add<VantoTransform>();
  moved.SetPosition({3, 0, -1});
  EXPECT_EQ(moved.Position(), (Vec3{3, 0, -1}));
  moved.SetRotation(90);
  EXPECT_FLOAT_EQ(moved.Rotation(), 90);

  panel.Destroy();
  // The area outlives its object and must throw then instead of giving an old place.
  EXPECT_THROW(area.Position(), std::exception);
}

TEST(TimelineMessages, AreToldByKind) {
  // mkdtemp replaces the X's in place, so this must be an array that can be written.
  char name[] = "/tmp/timeline-XXXXXX";
  const std::string folder = mkdtemp(name);
  std::filesystem::create_directories(folder + "/Timelines");
  std::ofstream(folder + "/Timelines/Intro.xml")
      << "<Timeline length='3'><Message from='1'/><PauseMessage from='2'/><Sound from='2'/>"
         "</Timeline>";
  std::ofstream(folder + "/Intro.xml") << "<Receiver timeline='Intro'/>";
  Engine engine{{folder}};
  // The name is the root tag of Intro.xml, and must be registered before the template is created.
  engine.templates.Register<TimelineMessageReceiver>("Receiver");
  auto& receiver =
      engine.templates.Create<TimelineMessageReceiver>("Intro", engine.scenes.Active());
  std::vector<std::string> log;
  const Subscription message =
      receiver.OnNotificationReceived.Subscribe([&] { log.push_back("message"); });
  const Subscription pause =
      receiver.OnPauseNotificationReceived.Subscribe([&] { log.push_back("pause"); });
  receiver.GetObject().Get<TimelinePlayer>()->Play();
  // Four seconds, to pass the end of the timeline at three. The sound must not be reported as a
  // message.
  for (int i = 0; i < 40; ++i) engine.Frame(0.1);
  EXPECT_THAT(log, testing::ElementsAre("message", "pause"));
  std::filesystem::remove_all(folder);
}

TEST(Colors, AndBoundsAreJoined) {
  // 1 - (1 - 0.5) * (1 - 0.5) = 0.75.
  EXPECT_EQ(Screen(0.5f, 0.5f), 0.75f);
  EXPECT_EQ(Screen(ColorPresets::Red, ColorPresets::Green), (Color{1, 1, 0, 1}));
  const Rect one{1, 2, 3, 4};
  EXPECT_EQ(GetAggregatedBounds({one}), one);
  // The first spans x 1 to 4 and y 2 to 6, the second x -1 to 0 and y 3 to 13. Together that is -1
  // to 4 and 2 to 13, so 5 wide and 11 high.
  EXPECT_EQ(GetAggregatedBounds({one, {-1, 3, 1, 10}}), (Rect{-1, 2, 5, 11}));
  EXPECT_EQ(GetAggregatedBounds({}), Rect{});
}
