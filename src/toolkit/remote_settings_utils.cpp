/*
 * Loads the framework settings and, guided by them, the built-in settings texts. The framework
 * settings name the folder, say whether the texts are enciphered and describe the cipher. Both
 * loading methods fetch them anew on each call and give nothing when they are missing. A text that
 * cannot be deciphered raises an error with its path in front.
 */
#include "toolkit/remote_settings_utils.h"

#include "base/fields.h"
#include "base/log.h"
#include "toolkit/compression.h"
#include "toolkit/framework_settings.h"
#include "toolkit/resources_database.h"

namespace {

// The record as it stands in the file. Optional fields keep "not written" apart from a written
// false or empty path, so that TryLoad can fill in the defaults.
struct WrittenFrameworkSettings {
  std::optional<bool> minifyJsons = {};
  std::optional<bool> encryptSettings = {};
  std::optional<std::string> remoteSettingsPath = {};
  CryptographerSettings cryptographerSettings = {};

  using Self = WrittenFrameworkSettings;
  static constexpr auto fields = Fields(
      Field{"minifyJsons", &Self::minifyJsons}, Field{"encryptSettings", &Self::encryptSettings},
      Field{"remoteSettingsPath", &Self::remoteSettingsPath},
      Field{"cryptographerSettings", &Self::cryptographerSettings});
};

constexpr std::string_view kSettingsEnding = ".json";

std::optional<VantorelFrameworkSettings> LoadFrameworkSettings(const Resources& resources) {
  auto settings = VantorelFrameworkSettings::TryLoad(resources);
  if (!settings) {
    LogError("Cannot load encrypted Remote Settings without VantorelFrameworkSettings.");
  }
  return settings;
}

// Rethrows errors of the cipher with the path added, since the cipher sees just the text. A null
// cipher is an error here, not earlier, so plain texts can be loaded without one.
std::string Decipher(const ICryptographer* cipher, const std::string& path,
                     const std::string& text) {
  if (!cipher) throw CryptographicError(path + ": there is no cipher to read it");
  try {
    return cipher->Decrypt(text);
  } catch (const Error& error) {
    throw CryptographicError(path + ": " + error.what());
  }
}

}  // namespace

std::optional<VantorelFrameworkSettings> VantorelFrameworkSettings::TryLoad(
    const Resources& resources) {
  const auto written =
      LoadRecord<WrittenFrameworkSettings>(resources, "Settings/VantorelFrameworkSettings.json");
  if (!written) return {};
  const VantorelFrameworkSettings usual;
  // The values stand in the order of the members of VantorelFrameworkSettings; a change of that
  // order must be repeated here.
  return {{written->minifyJsons.value_or(usual.minifyJsons),
           written->encryptSettings.value_or(usual.encryptSettings),
           written->remoteSettingsPath.value_or(usual.remoteSettingsPath),
           written->cryptographerSettings}};
}

std::optional<OrderedMap<std::string, std::string>> RemoteSettingsUtils::LoadAllRemoteSettings()
    const {
  const auto settings = LoadFrameworkSettings(resources_);
  if (!settings) return {};
  const auto cipher = CreateCryptographer(settings->cryptographerSettings);
  const std::string& folder = settings->remoteSettingsPath;

  OrderedMap<std::string, std::string> texts;
  // The listing gets the folder without its closing slashes, "a/b/" as "a/b". For an empty path
  // the search gives npos, and npos + 1 wraps to 0, which leaves it empty.
  for (const std::string& file :
       resources_.List(folder.substr(0, folder.find_last_not_of('/') + 1), kSettingsEnding)) {
    // The folder is joined without adding a slash, so the configured path must end in one. A
    // listed file that gives no text counts as empty.
    std::string text = resources_.Read(folder + file).value_or("");
    if (settings->encryptSettings) text = Decipher(cipher.get(), folder + file, text);
    texts.Add(file.substr(0, file.size() - kSettingsEnding.size()), std::move(text));
  }
  return texts;
}

std::optional<std::string> RemoteSettingsUtils::LoadRemoteSettings(const std::string& name,
                                                                   const Options& options) const {
  const auto settings = LoadFrameworkSettings(resources_);
  if (!settings) return {};
  const std::string& folder =
      options.customPath.empty() ? settings->remoteSettingsPath : options.customPath;
  const std::string path = folder + name + std::string(kSettingsEnding);
  std::optional<std::string> text = resources_.Read(path);
  if (!text) {
    LogError("Could not find asset in path {} of resources folder!", path);
    return {};
  }
  // Deciphering comes before decompression, because the Base64 text is what was enciphered.
  if (options.forceDecrypt || settings->encryptSettings) {
    const auto cipher = CreateCryptographer(settings->cryptographerSettings);
    text = Decipher(cipher.get(), path, *text);
  }
  return options.decompress ? Decompress(FromBase64(*text)) : text;
}
