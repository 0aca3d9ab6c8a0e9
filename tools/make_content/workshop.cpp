/*
 * Reads tables and hand-written JSON from Content in the assets, and writes what is made into a
 * second folder. WriteSettings and WriteTexts only build the path and turn the JSON into text;
 * Write does the rest for both.
 */
#include "workshop.h"

#include <fstream>
#include <stdexcept>

namespace fs = std::filesystem;
namespace json = boost::json;

Workshop::Workshop(fs::path assets, fs::path made)
    : assets_(std::move(assets)), made_(std::move(made)) {}

CsvTable Workshop::Table(const std::string& name) const {
  return CsvTable(assets_ / "Content" / name);
}

bool Workshop::Has(const std::string& name) const { return fs::exists(assets_ / "Content" / name); }

json::value Workshop::HandWritten(const std::string& name) const {
  boost::system::error_code error;
  // With an error code the parser does not throw by itself, so the message can name the file.
  json::value value = json::parse(ReadText(assets_ / "Content" / name), error);
  if (error) throw std::runtime_error("Content/" + name + ": " + error.message());
  return value;
}

void Workshop::WriteSettings(const std::string& name, const json::value& value) const {
  Write("Settings/Remote/" + name + ".json", json::serialize(value));
}

void Workshop::WriteTexts(const std::string& language, const std::string& name,
                          const json::object& texts) const {
  Write("Texts/" + language + "/" + name + ".json", json::serialize(texts));
}

void Workshop::Write(const std::string& path, const std::string& text) const {
  // The path is the same below both folders, so this finds the file that would hide the new one.
  // It comes first, before any folder is made.
  if (fs::exists(assets_ / path)) throw std::runtime_error(path + " is made: delete it in assets/");
  const fs::path file = made_ / path;
  fs::create_directories(file.parent_path());
  if (!(std::ofstream(file) << text)) throw std::runtime_error("cannot write " + file.string());
}
