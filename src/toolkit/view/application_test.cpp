/*
 * Tests the application object that stands over a shell and its device, the coroutine that loads a
 * scene beside others, and a few helpers for scenes and screens. The first test gathers what the
 * callbacks tell in one log, so its last comparison checks their order as well as their content.
 * The scene test runs the frames by hand with a fixed length, so the progress it compares does not
 * hang on the speed of the machine.
 */
#include "toolkit/view/app_environment.h"

#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/shell/sdl_window.h"
#include "platform/engine/shell/shell.h"
#include "platform/engine/text/text.h"
#include "toolkit/view/scene_utils.h"

using testing::ElementsAre;

TEST(Application, HandsOnWhatHappensToIt) {
  std::vector<std::string> log;
  ShellSettings settings;
  settings.device.launchUrl = "duskward://shop";
  settings.device.openUrl = [&](const std::string& url) {
    log.push_back(url);
    return true;
  };
  Shell shell(settings);
  Device& device = shell.GetEngine().device;
  AppEnvironment application(shell, device);
  Subscriptions subscriptions;
  subscriptions += application.FocusChanged.Subscribe(
      [&](bool hasFocus) { log.push_back(hasFocus ? "focus" : "no focus"); });
  subscriptions +=
      application.DeepLinkActivated.Subscribe([&](const std::string& url) { log.push_back(url); });
  // The listener below sees this flag by reference, so one subscription refuses the first request
  // to quit and lets the second pass.
  bool refuses = true;
  subscriptions += application.WantsToQuit.Subscribe([&](CloseRequest& request) {
    if (refuses) request.Refuse();
  });
  subscriptions += application.Quitting.Subscribe([&] { log.push_back("quitting"); });

  EXPECT_EQ(application.AbsoluteURL(), "duskward://shop");
  EXPECT_TRUE(application.IsFocused());
  shell.Handle({WindowEvent::Kind::FocusLost});
  EXPECT_FALSE(application.IsFocused());
  device.OnLinkOpened.Raise("duskward://gift");
  application.OpenURL("https://example.org");
  // This address is missing from the log at the end: it does not get as far as openUrl, which
  // would have noted it.
  application.OpenURL("file:///etc/passwd");
  application.Quit();
  shell.Step();
  EXPECT_FALSE(shell.IsClosed());
  refuses = false;
  application.Quit();
  shell.Step();
  EXPECT_TRUE(shell.IsClosed());
  EXPECT_THAT(log, ElementsAre("no focus", "duskward://gift", "https://example.org", "quitting"));
}

TEST(SceneUtils, ShowASceneWhenItIsReadyAndFindItsRoots) {
  const TemporaryFolder folder;
  folder.Write("Hidden.xml", "<Text active='no' text='hidden'/>");
  folder.Write("First.xml", "<Object><Object><Text text='first'/></Object></Object>");
  folder.Write("Second.xml", "<Text text='second'/>");
  folder.Write("Scenes/Map.xml", "<Scene><Hidden/><First/><Second/></Scene>");
  Engine engine{{folder.Path()}};

  std::shared_ptr<SceneLoad> load;
  CoroutineRunner runner(engine.routines, "test");
  const RunHandle run = runner.StartCoroutine(LoadSceneAsync(
      engine.scenes, "Map", [&](std::shared_ptr<SceneLoad> begun) { load = begun; },
      SceneMode::Beside));
  // No frame has run yet, so the callback must have handed the load over while StartCoroutine was
  // still running.
  ASSERT_TRUE(load);
  for (int i = 0; i < 10; ++i) engine.Frame(0.019);
  EXPECT_FLOAT_EQ(load->Progress(), 0.9f);
  EXPECT_TRUE(run.IsRunning());
  for (int i = 0; i < 4; ++i) engine.Frame(0.019);
  EXPECT_TRUE(load->IsDone());
  EXPECT_FALSE(run.IsRunning());

  const Object& scene = *engine.scenes.Find("Map");
  // The hidden text stands first but is not active, so it is passed over. The next match lies two
  // objects deep and still comes before the text of the second root.
  EXPECT_EQ(FindRootObjectOfType<Text>(scene)->GetText(), "first");
  EXPECT_EQ(FindRootObjectOfType<Panel>(scene), nullptr);
}

TEST(SceneUtils, TellTabletsFromPhones) {
  // Width is measured against height as given: 1080 / 1920 = 0.56 is a phone and 1536 / 2048 =
  // 0.75 a tablet. The sides are not swapped, so the same 1080 x 1920 screen turned on its side
  // counts as a tablet.
  const struct {
    float width, height;
    bool isTablet;
  } cases[] = {{1080, 1920, false},
               {1080, 1900, false},
               {1080, 2400, false},
               {1536, 2048, true},
               {1920, 1080, true}};
  for (const auto& [width, height, isTablet] : cases) {
    EXPECT_EQ(IsTablet(width, height), isTablet) << width << " x " << height;
  }
  EXPECT_TRUE(Approximately(0.5f, 0.509f));
  EXPECT_FALSE(Approximately(0.5f, 0.52f));
}
