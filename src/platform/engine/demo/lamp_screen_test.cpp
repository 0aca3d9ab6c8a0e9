/*
 * Plays the lamp screen through a Journey, which presses buttons, lets time pass and finds objects
 * by name. One test compares the guide with the sources, another runs two games at once and
 * expects them to agree frame by frame.
 */
#include "platform/engine/demo/lamp_screen.h"

#include <gmock/gmock.h>

#include "base/files.h"
#include "platform/engine/shell/journey.h"

TEST(LampScreen, ShinesWhenItsButtonIsPressed) {
  Journey journey({.assetFolders = {"assets", "build/assets"}}, [](Engine& engine) {
    engine.templates.Register<LampScreen>("LampScreen");
    engine.templates.Create<LampScreen>("Demo/Lamp", engine.scenes.Active());
    return nullptr;
  });
  journey.Start();
  journey.Press("switch");
  EXPECT_EQ(journey.Label("count"), "1");
  // 0.3 seconds falls between the end of the fade up at 0.2 and the start of the fade down at 0.7.
  journey.Wait(0.3);
  EXPECT_EQ(journey.Find("lamp").opacity, 1);
  // Now at 1.3 seconds, past the 1.1 that Shine takes, so the next press is let through.
  journey.Wait(1);
  EXPECT_LT(journey.Find("lamp").opacity, 0.5f);
  journey.Press("switch");
  EXPECT_EQ(journey.Label("count"), "2");
}

// The example in the guide is this one, word for word.
TEST(EngineGuide, ShowsTheExampleAsItIs) {
  const auto read = [](const char* file) { return ReadFile(file).value(); };
  const std::string guide = read("docs/engine.md");
  const std::string header = read("src/platform/engine/demo/lamp_screen.h");
  const std::string test = read("src/platform/engine/demo/lamp_screen_test.cpp");
  EXPECT_THAT(guide, testing::HasSubstr(read("assets/Demo/Lamp.xml")));
  // Takes the header from its class comment to its end, so a comment changed there must change in
  // the guide too.
  EXPECT_THAT(guide, testing::HasSubstr(header.substr(header.find("// A lamp"))));
  const size_t start = test.find("TEST(LampScreen");
  // The 3 takes in the closing brace and both line breaks.
  EXPECT_THAT(guide, testing::HasSubstr(test.substr(start, test.find("\n}\n", start) + 3 - start)));
}

TEST(LampScreen, TwoGamesPlaySideBySideWithAndWithoutAPicture) {
  const auto openLamp = [](Engine& engine) {
    engine.templates.Register<LampScreen>("LampScreen");
    engine.templates.Create<LampScreen>("Demo/Lamp", engine.scenes.Active());
    return nullptr;
  };
  ShellSettings settings = {.assetFolders = {"assets", "build/assets"}};
  Journey rules(settings, openLamp);
  settings.display = ShellSettings::Display::Hidden;
  Journey drawn(settings, openLamp);
  for (Journey* game : {&rules, &drawn}) {
    game->Start();
    game->Press("switch");
  }
  for (int frame = 0; frame < 80; ++frame) {
    rules.Frames();
    drawn.Frames();
    ASSERT_EQ(rules.Find("lamp").opacity, drawn.Find("lamp").opacity) << frame;
  }
  // One game is pressed, so the counts must part.
  drawn.Press("switch");
  EXPECT_EQ(drawn.Label("count"), "2");
  EXPECT_EQ(rules.Label("count"), "1");
}
