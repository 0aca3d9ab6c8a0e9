#include "toolkit/resources_database.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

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

class SharedContent : public testing::Test {
 protected:
  SharedContent()
      : folder_(std::filesystem::temp_directory_path() / ("content-" + std::to_string(getpid()))) {
    std::filesystem::remove_all(folder_);
  }
  ~SharedContent() override { std::filesystem::remove_all(folder_); }

  void Write(const std::string& name, const std::string& text) {
    std::filesystem::create_directories((folder_ / name).parent_path());
    std::ofstream(folder_ / name) << text;
  }

 private:
  std::filesystem::path folder_;

 protected:
  Resources resources{{folder_.string()}};
};

}  // namespace

TEST_F(SharedContent, TablesAreReadOnceTheyAreThere) {
  ResourcesDatabase<LampTable> table(resources);
  EXPECT_EQ(table.Instance(), nullptr);
  Write("Databases/LampTable.json", "{\"lamps\":nine}");
  EXPECT_THROW(table.Instance(), FormatError);
  Write("Databases/LampTable.json", "{\"lamps\":9}");
  ASSERT_NE(table.Instance(), nullptr);
  Write("Databases/LampTable.json", "{\"lamps\":10}");
  EXPECT_EQ(table.Instance()->lamps, 9);
}

TEST_F(SharedContent, BuiltInSettingsAreReadPlainOrEnciphered) {
  const RemoteSettingsUtils settings(resources);
  EXPECT_FALSE(settings.LoadAllRemoteSettings());
  EXPECT_FALSE(settings.LoadRemoteSettings("energy-settings"));

  VantorelFrameworkSettings framework;
  framework.remoteSettingsPath = "Settings/Remote/";
  framework.cryptographerSettings = {"0123456789abcdef", CryptographerType::AES};
  const AESCryptographer cipher(framework.cryptographerSettings.key);
  for (const bool isEnciphered : {false, true}) {
    framework.encryptSettings = isEnciphered;
    Write("Settings/VantorelFrameworkSettings.json", ToJson(framework));
    Write("Settings/Remote/energy-settings.json",
          isEnciphered ? cipher.Encrypt("{\"a\":1}") : "{\"a\":1}");
    const auto all = settings.LoadAllRemoteSettings();
    ASSERT_TRUE(all);
    EXPECT_EQ(*all, (OrderedMap<std::string, std::string>{{"energy-settings", "{\"a\":1}"}}));
    EXPECT_EQ(settings.LoadRemoteSettings("energy-settings"), "{\"a\":1}");
    EXPECT_FALSE(settings.LoadRemoteSettings("missing"));
    EXPECT_FALSE(settings.LoadRemoteSettings("../VantorelFrameworkSettings"));

    // Old settings that saves need are always enciphered and compressed.
    Write("MigrationSettings/old.json", cipher.Encrypt(ToBase64(Compress("{\"old\":1}"))));
    EXPECT_EQ(settings.LoadRemoteSettings("old", {"MigrationSettings/", true, true}),
              "{\"old\":1}");
  }
  Write("Settings/Remote/energy-settings.json", "{\"a\":1}");
  EXPECT_THROW(settings.LoadAllRemoteSettings(), CryptographicError);
}

TEST(Lazy, TriesItsValueOnceForAllCopies) {
  int calls = 0;
  const LazyWrapper<int> lazy([&] { return ++calls; });
  const LazyWrapper<int> copy = lazy;
  EXPECT_FALSE(lazy.IsValueCreated());
  EXPECT_EQ(copy.Value(), 1);
  EXPECT_EQ(lazy.Value(), 1);
  EXPECT_TRUE(lazy.IsValueCreated());

  const LazyWrapper<int> broken(
      [&]() -> int { throw Error("attempt " + std::to_string(++calls)); });
  for (int i = 0; i < 2; ++i) {
    try {
      broken.Value();
      ADD_FAILURE();
    } catch (const Error& error) {
      EXPECT_STREQ(error.what(), "attempt 2");
    }
  }
}
