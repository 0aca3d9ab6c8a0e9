// The lists of what can be found on a board: each names things of its own board, and all pay.
#include <set>

#include "checks.h"
#include "live_balances.h"
#include "rewards.h"

namespace json = boost::json;

namespace {

// Checks one list against one board. Run takes the title, the rewards of the whole list, and then
// each section with its entries.
class ListCheck {
 public:
  // board holds the items that the list may name, payable those that its rewards may hand out; the
  // two differ for events.
  ListCheck(Content& content, std::string file, std::set<int> board, std::set<int> payable)
      : content_(content),
        file_(std::move(file)),
        board_(std::move(board)),
        payable_(std::move(payable)) {}

  void Run(const json::value& list) {
    // A list that is switched off is not checked at all, not even its title.
    if (!ValueAt<bool>(list, "/enabled")) return;
    content_.Need(file_, "text", TextIn(list, "title"));
    CheckRewards(list, "the whole list");
    for (const json::value& section : List(Member(list, "sections"))) {
      const std::string name = TextIn(section, "name");
      content_.Need(file_, "text", name);
      CheckRewards(section, name);
      for (const json::value& entry : List(Member(section, "entries"))) CheckEntry(entry);
    }
  }

 private:
  void CheckEntry(const json::value& entry) {
    const int id = IntIn(entry, "id");
    const std::string item = "item " + std::to_string(id);
    if (!board_.contains(id)) content_.Report(file_, "its board has no " + item);
    // listed_ is kept across sections, so an item that stands in two different sections is found
    // too.
    if (!listed_.insert(id).second) content_.Report(file_, item + " is listed twice");
    // Only entries must pay; a section or the whole list may go without rewards.
    if (List(Member(entry, "rewards")).empty()) content_.Report(file_, item + " pays nothing");
    CheckRewards(entry, item);
  }

  // Serves the list, its sections and its entries alike; name tells in the report which of them
  // the reward belongs to.
  void CheckRewards(const json::value& owner, const std::string& name) {
    for (const json::value& reward : List(Member(owner, "rewards"))) {
      if (PaysSomething(reward, payable_)) continue;
      content_.Report(file_, name + ": there is no such reward: " + json::serialize(reward));
    }
  }

  Content& content_;
  const std::string file_;
  const std::set<int> board_;
  const std::set<int> payable_;
  std::set<int> listed_;
};

}  // namespace

void CheckLists(Content& content) {
  // The main list names items of the main board and pays with them, so one set serves for both.
  const std::set<int> main = IdsOfMainBoard(content);
  ListCheck(content, "encyclopedia-settings", main, main)
      .Run(content.Settings("encyclopedia-settings"));

  for (const auto& [file, balance] : LiveBalances(content)) {
    const json::value& event = Member(balance, "participationSettings");
    const std::set<int> board = IdsIn(Member(event, "boardItemsSettings"));
    // An event may also pay with items of the main board, but its list may name only those of its
    // own. An item that is just on the main board is thus fine as a reward and wrong as an entry.
    std::set<int> payable = main;
    payable.insert(board.begin(), board.end());
    ListCheck(content, file, board, payable).Run(Member(event, "encyclopediaSettings"));
  }
}
