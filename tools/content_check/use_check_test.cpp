/*
 * Tests the two halves of the search for unused content: how Mentions recognises names, and what
 * CheckUse reports for a small project. The project holds pairs, one thing in use and a similar
 * one that isn't, so the expected list shows both that the unused one is found and that the used
 * one stays silent.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"
#include "mentions.h"

TEST(Mentions, KnowNamesThatAreMadeWhileTheGameRuns) {
  Mentions mentions;
  // Covers names with a gap in the middle, names with only their beginning in the code, and names
  // with only their ending.
  mentions.AddCode(R"(Show("lamp", "Main/day_{}_title", "Tips/tip_" + number, ground + "-dark",
                           "Effects/" + name, "Say {0}");)");
  // One value can hold several names: sunset is found without its "@large", and Effects/sparks
  // after the semicolon.
  mentions.AddValue("0: sunset@large; 4: Effects/sparks");
  // The beginning "Effects/" comes from the code and rain from here, which together make
  // Effects/rain known. Nothing mentions snow, so Effects/snow stays unknown.
  mentions.AddValue("rain");
  for (const char* known : {"lamp", "Main/day_4_title", "Tips/tip_12", "attic-dark", "sunset",
                            "Effects/sparks", "Effects/rain"}) {
    EXPECT_TRUE(mentions.Has(known)) << known;
  }
  for (const char* unknown :
       {"lamps", "Main/day_4", "Main/night_4_title", "attic-light", "Effects/snow"}) {
    EXPECT_FALSE(mentions.Has(unknown)) << unknown;
  }
}

TEST(UseCheck, NamesWhatNobodyAsksFor) {
  const TemporaryFolder folder;
  folder.Write("src/config/settings_table.h", R"({"Lamps", "Lamps", "lamps", "lamp-settings"},)");
  folder.Write("src/lamp.cpp", R"(Create("Hud/Lamp"); texts.Get("Main/lamp"); Field{"watts", 1};)");
  // Only this test file names Hud/OldLamp and Main/old, and both are expected in the report.
  folder.Write("src/lamp_test.cpp", R"(Create("Hud/OldLamp"); texts.Get("Main/old");)");
  folder.Write("made/sprites.txt", "");
  folder.Write("made/Sounds/click.wav", "");
  folder.Write("made/Sounds/crash.wav", "");
  // The tag <Bulb/> is what keeps Hud/Bulb.xml in use; no code names that template.
  folder.Write("assets/Hud/Lamp.xml", R"(<Lamp sound="click" skin="round"><Bulb/></Lamp>)");
  folder.Write("assets/Hud/Bulb.xml", R"(<Image sprite="glass" animation="Shine"/>)");
  folder.Write("assets/Hud/OldLamp.xml", "<OldLamp/>");
  folder.Write("assets/Clips/Shine.xml", "<Clips/>");
  folder.Write("assets/Clips/Fade.xml", "<Clips/>");
  folder.Write("assets/Styles/skins.xml",
               R"(<Skins><Skin name="round"/><Skin name="flat"/></Skins>)");
  folder.Write("assets/Pictures/names.txt", "[Icons] normal\nglass 1f378\ncup 2615\n");
  folder.Write("assets/Pictures/shade.svg", "");
  folder.Write("assets/Texts/en/hud.json", R"({"Main/lamp": "Lamp", "Main/old": "Old lamp"})");
  // The code has the word "watts" but not "wats", so a misspelt member shows up.
  folder.Write("assets/Settings/Remote/lamp-settings.json", R"({"watts": 40, "wats": 60})");
  folder.Write("assets/Settings/Remote/old-settings.json", "{}");
  // Both tables are registered, but only BulbTable is handed to somebody, in bulb.h.
  // "NotOldTable&" checks that part of a longer name doesn't count.
  folder.Write("src/install.cpp", "AddDatabase<BulbTable>(app); AddDatabase<OldTable>(app);");
  folder.Write("src/bulb.h", "Bulb(const BulbTable& bulbs, NotOldTable& other);");
  folder.Write("assets/Databases/BulbTable.json", "{}");
  folder.Write("assets/Databases/OldTable.json", "{}");
  Content content(folder.Path("assets"), folder.Path("made"));
  CheckUse(content, folder.Path(""));
  // Unlike the order of the checks, the exact text of each problem matters here, with its place in
  // front.
  EXPECT_THAT(content.Problems(),
              testing::UnorderedElementsAre(
                  R"(text: nobody shows "Main/old")", R"(sound: nobody plays "crash")",
                  R"(skin: nobody wears "flat")", R"(Pictures/names.txt: nobody shows "cup")",
                  "Pictures/shade.svg: nobody shows this picture",
                  "Hud/OldLamp.xml: nobody shows this template", "Clips/Fade.xml: nobody plays it",
                  "Settings/Remote/old-settings.json: nobody reads these settings",
                  R"(Settings/Remote/lamp-settings.json: nobody reads "wats")",
                  "Databases/OldTable.json: nobody reads this table"));
}
