/*
 * Rebuilds the shipped folder from the JSON files of two source folders. Files that aren't skipped
 * are minified and written under the same relative path, enciphered if that path begins with the
 * remote settings path. The framework settings supply the cipher and that path, so they are parsed
 * first; their changed copy is written last.
 */
#include "shipped_texts.h"

#include <boost/json.hpp>
#include <fstream>
#include <stdexcept>

#include "../text_files.h"
#include "toolkit/cryptographer.h"

namespace fs = std::filesystem;
namespace json = boost::json;

namespace {

constexpr const char* kFrameworkSettings = "Settings/VantorelFrameworkSettings.json";
constexpr std::string_view kTables = "Content/";                    // the game never reads them
constexpr std::string_view kVersion = "GameData/VersionInfo.json";  // each build has another one

std::unique_ptr<ICryptographer> CipherOf(const json::object& framework) {
  const json::object& settings = framework.at("cryptographerSettings").as_object();
  const json::value& type = settings.at("type");
  // The number 0 and the string "AES" both select AES. ShipTexts calls this before deleting
  // anything, so a throw here leaves the previous output in place.
  if (type != 0 && type != "AES") {
    throw std::runtime_error(std::string(kFrameworkSettings) +
                             ": there is no cipher for the settings");
  }
  return std::make_unique<AESCryptographer>(std::string(settings.at("key").as_string()));
}

void Write(const fs::path& file, const std::string& text) {
  fs::create_directories(file.parent_path());
  if (!(std::ofstream(file) << text)) throw std::runtime_error("cannot write " + file.string());
}

}  // namespace

std::string Minified(std::string_view json) {
  std::string minified;
  bool isInText = false;
  for (size_t i = 0; i < json.size(); ++i) {
    const char letter = json[i];
    if (!isInText && std::string_view(" \t\r\n").find(letter) != std::string_view::npos) continue;
    minified += letter;
    if (letter == '"') isInText = !isInText;
    // The character after a backslash is copied unexamined, so the inner quote of "a \" b" doesn't
    // end the text and the space before b stays.
    if (letter == '\\' && i + 1 < json.size()) minified += json[++i];
  }
  return minified;
}

void ShipTexts(const fs::path& assets, const fs::path& made, const fs::path& shipped) {
  json::value settings = json::parse(ReadText(assets / kFrameworkSettings));
  json::object& framework = settings.as_object();
  const auto cipher = CipherOf(framework);
  const std::string enciphered(framework.at("remoteSettingsPath").as_string());
  fs::remove_all(shipped);
  // `made` comes second, so its file replaces one from `assets` with the same relative path.
  for (const fs::path& folder : {assets, made}) {
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
      const std::string name = entry.path().lexically_relative(folder).generic_string();
      if (!name.ends_with(".json") || name.starts_with(kTables) || name == kVersion) continue;
      const std::string text = Minified(ReadText(entry.path()));
      Write(shipped / name, name.starts_with(enciphered) ? cipher->Encrypt(text) : text);
    }
  }
  // `framework` refers into `settings`, so these flags reach the serialized text. The loop has
  // already written this file without them and would undo an earlier write.
  framework["minifyJsons"] = framework["encryptSettings"] = true;
  Write(shipped / kFrameworkSettings, json::serialize(settings));
}
