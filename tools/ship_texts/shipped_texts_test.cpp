/*
 * Runs ShipTexts on a small tree in a temporary folder and reads the result back, deciphering with
 * the key that the framework settings there carry.
 */
#include "shipped_texts.h"

#include <gmock/gmock.h>

#include "../text_files.h"
#include "base/testing/temporary_folder.h"
#include "toolkit/cryptographer.h"

TEST(ShippedTexts, AreSmallAndSettingsEnciphered) {
  constexpr const char* kKey = "0123456789abcdef";
  // Minifying drops the line breaks and the spaces between tokens but keeps those in "a \" b",
  // which gives kSmall.
  constexpr const char* kWritten = "{\n  \"say\": \"a \\\" b\",\n  \"price\": [1, 2]\n}\n";
  constexpr const char* kSmall = R"({"say":"a \" b","price":[1,2]})";
  const TemporaryFolder folder;
  const std::filesystem::path shipped = folder.Path("shipped");
  folder.Write("assets/Settings/Remote/own.json", kWritten);
  folder.Write("assets/Databases/table.json", kWritten);
  folder.Write("assets/Content/story.json", kWritten);
  folder.Write("made/Settings/Remote/made.json", kSmall);
  folder.Write("made/GameData/VersionInfo.json", kWritten);
  // Stands in neither source folder, so it disappears only if the output is cleared first.
  folder.Write("shipped/Settings/Remote/gone.json", kSmall);
  folder.Write("assets/Settings/VantorelFrameworkSettings.json",
               std::string(R"({"encryptSettings": false, "remoteSettingsPath": "Settings/Remote/",
                               "cryptographerSettings": {"type": 0, "key": ")") +
                   kKey + "\"}}");

  ShipTexts(folder.Path("assets"), folder.Path("made"), shipped);
  const AESCryptographer cipher(kKey);
  EXPECT_EQ(cipher.Decrypt(ReadText(shipped / "Settings/Remote/own.json")), kSmall);
  EXPECT_EQ(cipher.Decrypt(ReadText(shipped / "Settings/Remote/made.json")), kSmall);
  EXPECT_EQ(ReadText(shipped / "Databases/table.json"), kSmall);
  EXPECT_THAT(ReadText(shipped / "Settings/VantorelFrameworkSettings.json"),
              testing::HasSubstr(R"("encryptSettings":true)"));
  // Write creates a folder only for a file it is about to write, so a missing Content or GameData
  // shows that the one file in it was skipped.
  for (const char* absent : {"Content", "GameData", "Settings/Remote/gone.json"}) {
    EXPECT_FALSE(exists(shipped / absent)) << absent;
  }
}
