/*
 * Reads items.csv into rows whose notes become a map, and offers the readers that turn pieces of
 * those notes into numbers. Whole numbers go through ToWhole, which cuts the text and leaves the
 * rest to ToNumber, where a failure gets the item's name.
 */
#include "item_table.h"

#include <algorithm>
#include <stdexcept>

#include "workshop.h"

// Empty text gives no pieces, and a separator at the end adds none: "a|" gives one piece, but
// "a||b" gives three, the middle one empty.
std::vector<std::string> Split(const std::string& text, const std::string& separator) {
  std::vector<std::string> pieces;
  for (size_t start = 0; start < text.size();) {
    const size_t end = std::min(text.find(separator, start), text.size());
    pieces.push_back(text.substr(start, end - start));
    start = end + separator.size();
  }
  return pieces;
}

static std::runtime_error Fault(const ItemRow& item, const std::string& what) {
  return std::runtime_error("items.csv, " + item.name + ": " + what);
}

const std::string& ItemRow::Text(const std::string& note) const {
  if (!Has(note)) throw Fault(*this, "\"" + note + "\" is missing");
  return notes.at(note);
}

double ItemRow::ToNumber(const std::string& text) const {
  try {
    // stod stops behind the number, so "12 gems" gives 12.
    return std::stod(text);
  } catch (const std::logic_error&) {
    throw Fault(*this, "\"" + text + "\" is no number");
  }
}

int ItemRow::ToWhole(const std::string& text) const {
  // The cut at the x matters for a text such as "0x4", which stod would take for a hexadecimal
  // number. Fractions are dropped: 1.9 gives 1.
  return static_cast<int>(ToNumber(text.substr(0, text.find('x'))));
}

// What an item says comes last, and may hold anything.
static std::map<std::string, std::string> ReadNotes(std::string text) {
  std::map<std::string, std::string> notes;
  // Cut off before the split, so that a "; " or "=" in the speech stays in it.
  if (const size_t say = text.find("say="); say != std::string::npos) {
    notes["say"] = text.substr(say + 4);
    text.resize(say);
  }
  for (const std::string& note : Split(text, "; ")) {
    const size_t sign = note.find('=');
    notes[note.substr(0, sign)] = sign == std::string::npos ? "" : note.substr(sign + 1);
  }
  return notes;
}

std::vector<ItemRow> ReadItemTable(const Workshop& workshop) {
  std::vector<ItemRow> items;
  for (const CsvTable::Row& line : workshop.Table("items.csv").Rows()) {
    if (line.at("kind") == "Invalid") continue;
    // The name is set before any number is read, since a fault names the item by it.
    ItemRow item;
    item.name = line.at("name");
    item.id = item.ToWhole(line.at("id"));
    item.family = item.ToWhole(line.at("family"));
    item.level = item.ToWhole(line.at("level"));
    item.kind = line.at("kind");
    item.next = line.at("next").empty() ? 0 : item.ToWhole(line.at("next"));
    item.droppedBy = line.at("dropped_by");
    item.notes = ReadNotes(line.at("notes"));
    items.push_back(std::move(item));
  }
  return items;
}

int ItemNamed(const std::vector<ItemRow>& items, const std::string& name) {
  const auto item = std::ranges::find(items, name, &ItemRow::name);
  if (item == items.end()) throw std::runtime_error("items.csv has no \"" + name + "\"");
  return item->id;
}
