#pragma once

#include <boost/json.hpp>
#include <map>
#include <string>
#include <vector>

class Workshop;

// One line of items.csv. What cannot be read throws and names the item.
struct ItemRow {
  int id = 0;
  int family = 0;
  int level = 0;
  std::string kind;
  std::string name;
  int next = 0;  // 0: the highest level
  std::string droppedBy;
  std::map<std::string, std::string> notes;  // "gone after use" has an empty value

  bool Has(const std::string& note) const { return notes.contains(note); }
  const std::string& Text(const std::string& note) const;
  int Whole(const std::string& note) const { return ToWhole(Text(note)); }  // 12 of "12 gems"

  int ToWhole(const std::string& text) const;
  double ToNumber(const std::string& text) const;
};

// All items, without the lines that are only pictures.
std::vector<ItemRow> ReadItemTable(const Workshop& workshop);
int ItemNamed(const std::vector<ItemRow>& items, const std::string& name);  // its id

// As records of a catalog.
boost::json::array AtticItems(const Workshop& workshop);
boost::json::array KiteDayItems(const Workshop& workshop);

std::vector<std::string> Split(const std::string& text, const std::string& separator);
