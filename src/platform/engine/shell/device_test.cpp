/*
 * Checks Device against the real environment of the process and against settings that do no harm.
 * Links go to a function that only notes them, and folders and languages are steered through
 * environment variables, which Environment puts back when a test ends. The variables have to be
 * changed before the call under test, since they are read at that moment.
 */
#include "platform/engine/shell/device.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <map>

using testing::ElementsAre;
using testing::MatchesRegex;

namespace {

// Other tests find the machine as it was.
class Environment {
 public:
  // A variable that did not exist before is removed again, not left empty.
  ~Environment() {
    for (const auto& [name, value] : before_) Set(name, value);
  }
  void Change(const std::string& name, const std::optional<std::string>& value) {
    const char* old = std::getenv(name.c_str());
    // emplace leaves an entry that exists, so the value before the first change is kept even if a
    // test changes one name several times, as the language test does with LANG.
    before_.emplace(name, old ? std::optional<std::string>(old) : std::nullopt);
    Set(name, value);
  }

 private:
  static void Set(const std::string& name, const std::optional<std::string>& value) {
    value ? setenv(name.c_str(), value->c_str(), 1) : unsetenv(name.c_str());
  }
  std::map<std::string, std::optional<std::string>> before_;
};

}  // namespace

TEST(Device, OpensPagesAndMailsOnly) {
  std::vector<std::string> opened;
  DeviceSettings settings;
  settings.openUrl = [&](const std::string& url) {
    opened.push_back(url);
    return true;
  };
  Device device(settings);
  // Capital letters in the scheme, a query and escaped spaces are all allowed.
  for (const char* url : {"https://example.org/a?b=c", "HTTPS://example.org", "http://example.org",
                          "mailto:a@b.org?subject=Hi%20you"}) {
    EXPECT_TRUE(device.OpenUrl(url)) << url;
  }
  // Among these are a scheme with nothing behind it, a space within the url and a space before it.
  for (const char* url : {"", "ftp://example.org", "file:///etc/passwd", "https://", "--help",
                          "https://a.org/ b", "javascript:alert(1)", " https://a.org"}) {
    EXPECT_FALSE(device.OpenUrl(url)) << url;
  }
  // The refused ones must not even reach the function.
  EXPECT_EQ(opened.size(), 4u);
  EXPECT_FALSE(Device().OpenUrl("https://example.org"));  // closed off
}

TEST(Device, KnowsItsFoldersVersionAndNetwork) {
  Environment environment;
  environment.Change("XDG_DATA_HOME", "/tmp/data");
  // Not absolute, so it must be passed over and the folder built from HOME.
  environment.Change("XDG_CACHE_HOME", "relative");
  environment.Change("HOME", "/home/pell");
  const DeviceSettings settings = SystemDevice();
  EXPECT_EQ(settings.dataFolder, "/tmp/data/duskward");
  EXPECT_EQ(settings.cacheFolder, "/home/pell/.cache/duskward");

  EXPECT_THAT(Device::Version(), MatchesRegex("[0-9]+\\.[0-9]+\\.[0-9]+"));
  EXPECT_THAT(Device::OperatingSystem(), MatchesRegex(".*Linux.*"));
  EXPECT_FALSE(Device::Model().empty());

  // Default settings say true without a look at the interfaces, so the result does not depend on
  // the machine.
  Device device;
  EXPECT_TRUE(device.IsReachable());
  device.SetReachable(false);
  EXPECT_FALSE(device.IsReachable());
  device.SetClipboardText("abc");
  EXPECT_EQ(device.ClipboardText(), "abc");
}

TEST(Device, NamesTheLanguageOfTheSystem) {
  const struct {
    const char* lang;
    const char* language;
  } cases[] = {{"de_DE.UTF-8", "de-DE"}, {"pt_BR", "pt-BR"}, {"C.UTF-8", "en"}, {"C", "en"}};
  Environment environment;
  // LANGUAGE can name languages too; without it LANG alone decides.
  environment.Change("LANGUAGE", std::nullopt);
  // The encoding behind the dot falls away, the underscore becomes a hyphen, and the plain locale
  // C counts as English.
  for (const auto& [lang, language] : cases) {
    environment.Change("LANG", lang);
    EXPECT_EQ(Device::Language(), language) << lang;
  }
}
