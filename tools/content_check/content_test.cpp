#include "content.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <fstream>

namespace fs = std::filesystem;

TEST(ContentCheck, NamesEveryFaultAndNothingElse) {
  const fs::path folder = fs::temp_directory_path() / ("content_test" + std::to_string(getpid()));
  auto write = [&](const fs::path& name, const char* text) {
    fs::create_directories((folder / name).parent_path());
    std::ofstream(folder / name) << text;
  };
  write("made/sprites.txt", "coin 0 2 2 10 10 0 0 10 10\n1f9f0 0 14 2 10 10 0 0 10 10\n");
  write("made/Pictures/meadow.webp", "");
  write("made/Sounds/button.wav", "");
  write("assets/Board.xml",
        R"(<Board sprite="Pictures/meadow" sound="button"><!-- sprite="old" -->
             <Image sprite="coin"/><Image sprite="coyn"/><Text term="hello"/><Text term="bye"/>
           </Board>)");
  write("assets/Broken.xml", "<Board>");
  write("assets/Map/places.json", R"({"places": [{"sprite": "1f9f0", "sound": "buttom"}]})");
  write("assets/items.csv", "id,art\n1,1f9f0\n\"2,5\",1f9f1\n");
  write("assets/Texts/en.json",
        R"({"hello": "Hello {0}", "sprite": "Sprite", "cost": "{0} of {1}"})");
  write("assets/Texts/pt.json", R"({"hello": "Olá {0}", "cost": "{0}"})");

  EXPECT_THAT(
      FindProblems(folder / "assets", folder / "made"),
      testing::UnorderedElementsAre(
          R"(Board.xml: no sprite is called "coyn")", R"(Board.xml: no text is called "bye")",
          testing::StartsWith("Broken.xml: "), R"(Map/places.json: no sound is called "buttom")",
          R"(items.csv: no sprite is called "1f9f1")", R"(Texts/pt.json: "sprite" is missing)",
          R"(Texts/pt.json: "cost" has other placeholders than in English)"));
  fs::remove_all(folder);
}
