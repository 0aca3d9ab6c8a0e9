#pragma once

#include <boost/json.hpp>
#include <filesystem>
#include <string>

#include "../text_files.h"

// Where settings and texts are made from the tables in assets/Content/. A file of the same name
// under assets/ would hide what is made here. Whoever finds a broken row throws, and names it.
class Workshop {
 public:
  Workshop(std::filesystem::path assets, std::filesystem::path made);

  CsvTable Table(const std::string& name) const;  // "items.csv"
  bool Has(const std::string& name) const;
  boost::json::value HandWritten(const std::string& name) const;  // JSON beside the tables

  void WriteSettings(const std::string& name, const boost::json::value& value) const;  // no ending
  void WriteTexts(const std::string& language, const std::string& name,
                  const boost::json::object& texts) const;
  void Write(const std::string& path, const std::string& text) const;

 private:
  std::filesystem::path assets_;
  std::filesystem::path made_;
};
