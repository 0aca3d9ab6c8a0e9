/*
 * Checks that shared tables and built-in settings are read properly from files, and that lazy
 * values are made once. The file tests write into a temporary folder and rewrite the same paths
 * between reads, which shows what is kept and what is read again. The lazy test counts the calls
 * of its factory.
 */
#include "toolkit/resources_database.h"

#include <gtest/gtest.h>

#include "base/testing/temporary_folder.h"
#include "toolkit/compression.h"
#include "toolkit/framework_settings.h"
#include "toolkit/lazy.h"
#include "toolkit/remote_settings_utils.h"

namespace {

struct LampTable {
  static constexpr const char* kName = "LampTable";
  int lamps = {};
  static constexpr auto fields = Fields(Field{"lamps", &LampTable::lamps});
};

// `folder` must stay above `resources`, which takes its path: members are initialized in the order
// of their declaration.
class SharedContent : public testing::Test {
 protected:
  const TemporaryFolder folder;
  Resources resources{{folder.Path()}};
};

}  // namespace

TEST_F(SharedContent, TablesAreReadOnceTheyAreThere) {
  ResourcesDatabase<LampTable> table(resources);
  EXPECT_EQ(table.Instance(), nullptr);
  folder.Write("Databases/LampTable.json", "{\"lamps\":nine}");
  // The failed read leaves the table unset, so the next call tries the file again.
  EXPECT_THROW(table.Instance(), FormatError);
  folder.Write("Databases/LampTable.json", "{\"lamps\":9}");
  ASSERT_NE(table.Instance(), nullptr);
  folder.Write("Databases/LampTable.json", "{\"lamps\":10}");
  // The table was kept from the first good read, so the 10 in the file goes unnoticed.
  EXPECT_EQ(table.Instance()->lamps, 9);
}

TEST_F(SharedContent, BuiltInSettingsAreReadPlainOrEnciphered) {
  const RemoteSettingsUtils settings(resources);
  EXPECT_FALSE(settings.LoadAllRemoteSettings());
  EXPECT_FALSE(settings.LoadRemoteSettings("energy-settings"));

  const AESCryptographer cipher("0123456789abcdef");
  for (const bool isEnciphered : {false, true}) {  // enciphered where nothing else is said
    // The enciphered round leaves `encryptSettings` out and so tests its default as well; the
    // plain round has to write false.
    folder.Write("Settings/VantorelFrameworkSettings.json",
                 std::string(isEnciphered ? "{" : R"({"encryptSettings": false, )") +
                     R"("cryptographerSettings": {"type": 0, "key": "0123456789abcdef"}})");
    folder.Write("Settings/Remote/energy-settings.json",
                 isEnciphered ? cipher.Encrypt("{\"a\":1}") : "{\"a\":1}");
    const auto all = settings.LoadAllRemoteSettings();
    ASSERT_TRUE(all);
    EXPECT_EQ(*all, (OrderedMap<std::string, std::string>{{"energy-settings", "{\"a\":1}"}}));
    EXPECT_EQ(settings.LoadRemoteSettings("energy-settings"), "{\"a\":1}");
    EXPECT_FALSE(settings.LoadRemoteSettings("missing"));
    // The joined path leads out of the folder to a file that does exist, and still nothing may
    // come back.
    EXPECT_FALSE(settings.LoadRemoteSettings("../VantorelFrameworkSettings"));

    // Old settings that saves need are always enciphered and compressed.
    folder.Write("MigrationSettings/old.json", cipher.Encrypt(ToBase64(Compress("{\"old\":1}"))));
    // The last two options are `decompress` and `forceDecrypt`. The latter matters in the plain
    // round, where the framework settings ask for no deciphering.
    EXPECT_EQ(settings.LoadRemoteSettings("old", {"MigrationSettings/", true, true}),
              "{\"old\":1}");
  }
  folder.Write("Settings/Remote/energy-settings.json", "{\"a\":1}");
  // The last round left enciphering on, so plain text must be refused.
  EXPECT_THROW(settings.LoadAllRemoteSettings(), CryptographicError);
}

TEST(Lazy, TriesItsValueOnceForAllCopies) {
  int calls = 0;
  const LazyWrapper<int> lazy([&] { return ++calls; });
  const std::vector<LazyWrapper<int>> copies(2, lazy);
  EXPECT_FALSE(lazy.IsValueCreated());
  // Had a copy made its own value, the second one would give 2.
  for (const auto& copy : copies) EXPECT_EQ(copy.Value(), 1);
  EXPECT_TRUE(lazy.IsValueCreated());

  const LazyWrapper<int> broken(
      [&]() -> int { throw Error("attempt " + std::to_string(++calls)); });
  for (int i = 0; i < 2; ++i) {
    try {
      broken.Value();
      ADD_FAILURE();
    } catch (const Error& error) {
      // The counter stood at 1 before, so the first failure is attempt 2. Seeing it again shows
      // that the error is kept and the factory is not called again.
      EXPECT_STREQ(error.what(), "attempt 2");
    }
  }
}
