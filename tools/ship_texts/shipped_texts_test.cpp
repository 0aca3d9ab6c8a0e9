#include "shipped_texts.h"

#include <gmock/gmock.h>

#include "../text_files.h"
#include "base/testing/temporary_folder.h"
#include "toolkit/cryptographer.h"

TEST(ShippedTexts, AreStoredAsTheFrameworkSettingsSay) {
  constexpr const char* kKey = "0123456789abcdef";
  constexpr const char* kWritten = "{\n  \"say\": \"a \\\" b\",\n  \"price\": [1, 2]\n}\n";
  constexpr const char* kSmall = R"({"say":"a \" b","price":[1,2]})";
  const TemporaryFolder folder;
  const std::filesystem::path shipped = folder.Path("shipped");
  folder.Write("assets/Settings/Remote/own.json", kWritten);
  folder.Write("assets/Databases/table.json", kWritten);
  folder.Write("assets/Content/story.json", kWritten);
  folder.Write("made/Settings/Remote/made.json", kSmall);

  for (const auto& [minifies, enciphers] : {std::pair(true, true), {false, true}, {true, false}}) {
    folder.Write("assets/Settings/VantorelFrameworkSettings.json",
                 std::string(R"({"minifyJsons": )") + (minifies ? "true" : "false") +
                     R"(, "encryptSettings": )" + (enciphers ? "true" : "false") +
                     R"(, "remoteSettingsPath": "Settings/Remote/",
                        "cryptographerSettings": {"type": 0, "key": ")" +
                     kKey + "\"}}");
    ShipTexts(folder.Path("assets"), folder.Path("made"), shipped);
    const auto read = [&](const char* name) {
      const std::string text = ReadText(shipped / name);
      return enciphers ? AESCryptographer(kKey).Decrypt(text) : text;
    };
    EXPECT_EQ(read("Settings/Remote/own.json"), minifies ? kSmall : kWritten);
    EXPECT_EQ(read("Settings/Remote/made.json"), kSmall);
    EXPECT_EQ(exists(shipped / "Databases/table.json"), minifies);
    EXPECT_FALSE(exists(shipped / "Content"));
  }
  folder.Write("assets/Settings/VantorelFrameworkSettings.json",
               R"({"minifyJsons": false, "encryptSettings": false})");
  ShipTexts(folder.Path("assets"), folder.Path("made"), shipped);
  EXPECT_FALSE(exists(shipped));
}
