#pragma once

#include <string>
#include <vector>

struct RemoteRecord;

// A setting as it is shipped, with the record that reads it. Features say which one when they are
// installed, so a started game has to be asked.
struct BoundSetting {
  std::string key;
  std::string asset;  // empty: its built-in value is no file
  std::string text;
  const RemoteRecord* record;
};

std::vector<BoundSetting> BoundSettings();  // without those that no feature reads
