// Timed events: one at a time of each kind, each only once, and a track that rises and pays.
#include <algorithm>
#include <set>
#include <string>
#include <vector>

#include "checks.h"
#include "json_values.h"
#include "rewards.h"

namespace json = boost::json;

namespace {

// Holds what all kinds of event are checked against: the item ids of the main board and the ids of
// the products for sale. Check then handles one kind at a time, its balances first, because the
// calendars refer to their ids.
class EventsCheck {
 public:
  explicit EventsCheck(Content& content) : content_(content), items_(IdsOfMainBoard(content)) {
    for (const json::value& product : List(Member(content.Settings("iap-settings"), "values"))) {
      products_.insert(TextIn(product, "id"));
    }
  }

  void Check(const std::string& kind) {
    const std::string balances = kind + "-event-balance-catalog-settings";
    std::set<int> ids;
    for (const json::value& balance : List(Member(content_.Settings(balances), "entries"))) {
      const json::value& general = Member(balance, "generalSettings");
      const int id = IntIn(general, "balanceId");
      const std::string where = balances + ", balance " + std::to_string(id);
      // The report does not end the check: the second balance with the same id is examined like
      // the first.
      if (!ids.insert(id).second) content_.Report(where, "there are two of them");
      CheckProducts(where, general);
      const json::array boxes = List(Member(balance, "packSettings"));
      // A balance with packs needs no rising points on its track.
      CheckTrack(where, List(Member(balance, "rewardSettings")), boxes.empty());
      for (const json::value& box : boxes) CheckProduct(where, box, "premiumRewardProductId");
    }
    CheckCalendar(kind + "-event-schedule-catalog-settings", ids);
    // The mock calendar must keep the same rules, but it is checked apart from the real one, so
    // events of the two may overlap.
    CheckCalendar(kind + "-event-schedule-catalog-mock-settings", ids);
  }

 private:
  void CheckProducts(const std::string& where, const json::value& general) {
    for (const char* edition : {"standardPremiumPassProductId", "variantPremiumPassProductId"}) {
      CheckProduct(where, general, edition);
    }
  }

  void CheckProduct(const std::string& where, const json::value& seller, const char* member) {
    const std::string product = TextIn(seller, member);
    // A product that is not given is no fault; only a name that is not for sale is reported.
    if (product.empty() || products_.contains(product)) return;
    content_.Report(where, "there is no product " + product);
  }

  void CheckTrack(const std::string& where, const json::array& track, bool needsPoints) {
    int points = 0;
    std::set<int> ids;
    for (const json::value& step : track) {
      const int id = IntIn(step, "uid");
      const std::string name = where + ", reward " + std::to_string(id);
      if (!ids.insert(id).second) content_.Report(name, "there are two of them");
      // Points start at 0, so the first reward must need at least 1. Each reward is compared with
      // the one just before it, even if that one was reported: 5, 5, 9 is reported once, at the
      // second 5.
      if (needsPoints && IntIn(step, "pointsNeeded") <= points) {
        content_.Report(name, "it needs no more points than the one before");
      }
      points = IntIn(step, "pointsNeeded");
      CheckSide(name, step, "rewards");
      // The premium side may be left out, but if it is there it must not be empty. The free side
      // must always have rewards.
      if (!Member(step, "premiumRewards").is_null()) CheckSide(name, step, "premiumRewards");
    }
  }

  void CheckSide(const std::string& where, const json::value& step, const std::string& side) {
    const json::array rewards = List(Member(step, side));
    if (rewards.empty()) content_.Report(where, "its " + side + " are empty");
    NeedPayable(content_, where, rewards, items_);
  }

  // All dates are written alike, so their texts are in the order of time.
  void CheckCalendar(const std::string& file, const std::set<int>& balances) {
    // The dates of one event as they stand in the file, kept for the comparison after the loop.
    struct Entry {
      std::string preview, start, end;
      int uid;
    };
    std::vector<Entry> entries;
    std::set<int> ids;
    for (const json::value& event : List(Member(content_.Settings(file), "entries"))) {
      const int uid = IntIn(event, "uid");
      const std::string where = file + ", event " + std::to_string(uid);
      if (!ids.insert(uid).second) content_.Report(where, "there are two of them");
      if (!balances.contains(IntIn(event, "balanceId"))) {
        content_.Report(where, "there is no balance " + std::to_string(IntIn(event, "balanceId")));
      }
      const json::value& dates = Member(Member(event, "eventDateSettings"), "deadlineSettings");
      // Such an event has no fixed dates to compare, so it takes no part in the test for overlaps.
      // Its uid and balance have been checked above.
      if (dates.is_null()) continue;  // by weekdays
      Entry entry = {TextIn(dates, "previewDay"), TextIn(dates, "startingDay"),
                     TextIn(dates, "endingDay"), uid};
      // The preview may begin on the starting day itself, but the end must come after the start.
      if (entry.preview > entry.start || entry.start >= entry.end) {
        content_.Report(where, "its dates are out of order");
      }
      entries.push_back(entry);
    }
    // The file may list events in any order, so they are sorted by preview before each is compared
    // with the one before it. A preview may begin on the very day the other event ends; one from
    // 01-03 is too early after an event that ends on 01-04.
    std::ranges::sort(entries, {}, &Entry::preview);
    for (size_t i = 1; i < entries.size(); ++i) {
      if (entries[i].preview >= entries[i - 1].end) continue;
      content_.Report(file + ", event " + std::to_string(entries[i].uid),
                      "event " + std::to_string(entries[i - 1].uid) + " is not over by then");
    }
  }

  Content& content_;
  const std::set<int> items_;
  std::set<std::string> products_;
};

}  // namespace

void CheckEvents(Content& content) {
  EventsCheck check(content);
  for (const char* kind : {"zidezade-pass", "dash", "findings"}) check.Check(kind);
}
