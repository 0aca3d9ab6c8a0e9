/*
 * Writes small sets of content into a temporary folder, runs single checks on them and compares
 * the collected problems with the full list expected, so that a false alarm fails a test just as a
 * missed fault does. One test covers the CSV reader alone, without a Content.
 */
#include <gmock/gmock.h>

#include "../text_files.h"
#include "base/testing/temporary_folder.h"
#include "checks.h"

TEST(ContentCheck, NamesEveryFaultAndNothingElse) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "coin 0 2 2 10 10 0 0 10 10\n1f9f0 0 14 2 10 10 0 0 10 10\n");
  folder.Write("made/Pictures/meadow.webp", "");
  folder.Write("made/Sounds/button.wav", "");
  // The sprite in the XML comment must not be reported, while coyn, titel and bye must. The text
  // bye stands only in the Portuguese file, which shows that English decides which texts exist.
  folder.Write("assets/Board.xml",
               R"(<Board sprite="Pictures/meadow" sound="button"><!-- sprite="old" -->
             <Image sprite="coin"/><Image sprite="coyn"/><Text term="hello" style="titel"/><Text term="bye"/>
           </Board>)");
  folder.Write("assets/Broken.xml", "<Board>");
  folder.Write("assets/Broken.json", "{\"a\": 1,\n \"b\": 2\n \"c\": 3}");
  folder.Write("assets/Map/places.json", R"({"places": [{"sprite": "1f9f0", "sound": "buttom"}]})");
  // The quoted comma in the last row must not shift its columns, or 1f9f1 would not be found under
  // art.
  folder.Write("assets/items.csv", "id,art\n1,1f9f0\n\"2,5\",1f9f1\n");
  // Here sprite is the key of a text, so its value must not be taken for the name of a sprite.
  folder.Write("assets/Texts/en/main.json", R"({"hello": "Hello {0}", "sprite": "Sprite"})");
  folder.Write("assets/Texts/pt/main.json", R"({"bye": "Tchau"})");
  folder.Write("assets/rain.json", R"({"title": "Main/rain"})");

  Content content(folder.Path("assets"), folder.Path("made"));
  EXPECT_FALSE(CheckSyntax(content));
  // Runs although the syntax check has failed: the broken files must add nothing more, and the
  // others are still checked.
  CheckNames(content);
  EXPECT_THAT(
      content.Problems(),
      testing::UnorderedElementsAre(
          R"(Board.xml:2: no sprite is called "coyn")", R"(Board.xml:2: no text is called "bye")",
          R"(Board.xml:2: no style is called "titel")", testing::StartsWith("Broken.xml:1: "),
          "Broken.json:3: syntax error", R"(rain.json: no text is called "Main/rain")",
          R"(Map/places.json: no sound is called "buttom")",
          R"(items.csv: no sprite is called "1f9f1")"));
}

TEST(CsvTable, RefusesACommaThatWouldCutAText) {
  const TemporaryFolder folder;
  // Row 8 ends before the second column, for which Column gives an empty text.
  folder.Write("good.csv", "id,say\n7,\"Ripe, for an hour\"\n8\n");
  EXPECT_THAT(CsvTable(folder.Path("good.csv")).Column("say"),
              testing::ElementsAre("Ripe, for an hour", ""));
  // Without quotes the comma makes three cells under two headings. The message names the row by
  // its id, 7, and not by its position.
  folder.Write("cut.csv", "id,say\n7,Ripe, for an hour\n");
  EXPECT_THAT([&] { CsvTable(folder.Path("cut.csv")); },
              testing::ThrowsMessage<std::runtime_error>(testing::StartsWith("cut.csv, row 7: ")));
}

TEST(ContentCheck, NamesWhatATranslationLacks) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "");
  folder.Write(
      "assets/Texts/en/main.json",
      R"({"hello": "Hello {0}", "bye": "Bye", "cost": "{0} of {1}", "big": "<b>Big</b>"})");
  // An added nobr tag is allowed, but big lacks its closing tag and cost lacks {1}.
  folder.Write(
      "assets/Texts/pt/main.json",
      R"({"hello": "<nobr>Olá {0}</nobr>", "cost": "{0}", "big": "<b>Grande", "old": ""})");
  folder.Write("assets/Texts/de/main.json",
               R"({"hello": "{0}", "cost": "{0}{1}", "big": "<b>D</b>"})");
  Content content(folder.Path("assets"), folder.Path("made"));
  CheckTexts(content);
  EXPECT_THAT(content.Problems(),
              testing::ElementsAre(R"(Texts/pt: "big" has other tags than in English)",
                                   R"(Texts/pt, de: "bye" is missing)",
                                   R"(Texts/pt: "cost" has other placeholders than in English)",
                                   R"(Texts/pt: "old" is not in English)"));
}

TEST(ContentCheck, NamesAttributesThatNobodyReadsAndFlagsThatAreNone) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "");
  // The check learns from the source text which attributes are read: active as a flag and size as
  // a pair.
  folder.Write("src/lamp.cpp", R"(attributes.Flag("active"); attributes.Pair("size");)");
  folder.Write("assets/Lamp.xml", R"(<Lamp size="4" active="no">
                                       <Object siez="4"/>
                                       <Object active="true"/>
                                     </Lamp>)");
  Content content(folder.Path("assets"), folder.Path("made"));
  CheckAttributes(content, folder.Path("src"));
  EXPECT_THAT(content.Problems(),
              testing::ElementsAre(R"(Lamp.xml:2: nobody reads "siez")",
                                   R"(Lamp.xml:3: active is "yes" or "no", not "true")"));
}
