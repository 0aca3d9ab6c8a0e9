#pragma once

#include <boost/json.hpp>
#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

// All content, written (`assets`) and made by the build (`made`), for those who check it.
class Content {
 public:
  Content(std::filesystem::path assets, std::filesystem::path made);

  // By their paths below either folder.
  std::vector<std::string> Files(std::string_view ending) const;
  bool HasFile(const std::string& name) const;
  std::filesystem::path Path(const std::string& name) const;
  boost::json::value Json(const std::string& name) const;      // null: missing or broken
  boost::json::value Settings(const std::string& name) const;  // "energy-settings"

  // Kinds are "sprite", "sound", "text", "skin" and "style".
  const std::set<std::string, std::less<>>& Names(const std::string& kind) { return known_[kind]; }
  bool Has(const std::string& kind, std::string_view name) const;
  void Need(const std::string& where, const std::string& kind, std::string_view name);

  void Report(const std::string& where, const std::string& what);
  const std::vector<std::string>& Problems() const { return problems_; }

 private:
  void ReadStyles(const std::string& file, const std::string& kind);
  void ReadTexts();

  std::filesystem::path assets_;
  std::filesystem::path made_;
  std::map<std::string, std::set<std::string, std::less<>>> known_;  // by kind
  std::vector<std::string> problems_;
};
