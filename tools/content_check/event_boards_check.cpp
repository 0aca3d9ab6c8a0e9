// Events with a board of their own: its rows fit, and it has all that lies on it.
#include <set>

#include "checks.h"
#include "json_values.h"

namespace json = boost::json;

namespace {

constexpr std::string_view kBalances = "live-ops-balance-catalog-settings-";

// Checks one balance entry. It keeps a reference to the settings, so the entry must outlive it.
// The constructor collects the ids of the event's own items, which Run needs for each cell.
class EventBoardCheck {
 public:
  EventBoardCheck(Content& content, std::string where, const json::value& settings)
      : content_(content), where_(std::move(where)), settings_(settings) {
    for (const auto& item : List(Member(Member(settings, "boardItemsSettings"), "items"))) {
      items_.insert(IntIn(item, "id"));
    }
  }

  void Run(int rows, int columns) {
    const json::array first = List(Member(Member(settings_, "firstBoardSettings"), "items"));
    if (std::ssize(first) != rows * columns) {
      Report("its first layout has " + std::to_string(first.size()) + " cells");
    }
    const json::value& scrolling = Member(settings_, "scrollingCatalogSettings");
    const json::array later = List(Member(Member(scrolling, "scrollingItemSettings"), "items"));
    // The first layout must fill the board exactly, but the rows that follow need only be whole:
    // with 2 columns, 3 cells are reported. The test for columns above 0 avoids a division by zero
    // when the size is missing and reads as 0.
    if (columns > 0 && std::ssize(later) % columns != 0) Report("its last row is too short");
    for (const json::array& cells : {first, later}) {
      for (const json::value& cell : cells) CheckItem(IntIn(cell, "id"));
    }
    CheckLadder();
  }

 private:
  void Report(const std::string& what) { content_.Report(where_, what); }

  void CheckItem(int id) {
    // Id 0 is an empty cell, and a cell without an id reads as 0 too. The insert into missing_
    // fails the second time, so an item is reported once however many cells or ladder levels name
    // it.
    if (id == 0 || items_.contains(id) || !missing_.insert(id).second) return;
    Report("its board lacks the item " + std::to_string(id));
  }

  void CheckLadder() {
    std::set<int> levels;
    for (const auto& level :
         List(Member(Member(settings_, "alternativeSourceSettings"), "levels"))) {
      levels.insert(IntIn(level, "level"));
      CheckItem(IntIn(level, "itemId"));
    }
    // Different whole numbers that start at 1 have no gap exactly when the highest equals their
    // count. Levels 1 and 3 are two, but the highest is 3, so they are reported. No levels at all
    // is fine.
    const bool hasGap = !levels.empty() && (*levels.begin() != 1 ||
                                            *levels.rbegin() != static_cast<int>(levels.size()));
    if (hasGap) Report("the levels of its ladder have a gap");
  }

  Content& content_;
  const std::string where_;
  const json::value& settings_;
  std::set<int> items_;
  std::set<int> missing_;
};

}  // namespace

void CheckEventBoards(Content& content) {
  for (const std::string& file : content.Files(".json")) {
    const size_t start = file.find(kBalances);
    if (start == file.npos) continue;
    // The number after the prefix is the template: 2000.json gives 2000, whose look is in 20.json.
    // std::stoi stops at the dot and throws when no digits follow the prefix.
    const int templateId = std::stoi(file.substr(start + kBalances.size()));
    const json::value look = content.Json("Databases/LiveOpsVisualsDatabase/" +
                                          std::to_string(templateId / 100) + ".json");
    const json::value& size = Member(look, "structureEntry");
    for (const json::value& balance : List(Member(content.Json(file), "entries"))) {
      const json::value& settings = Member(balance, "participationSettings");
      // Other types of event have no board of their own to check.
      if (TextIn(settings, "type") != "NewBoard") continue;
      EventBoardCheck(content, file, settings)
          .Run(IntIn(size, "slotCountHeight"), IntIn(size, "slotCountWidth"));
    }
  }
}
