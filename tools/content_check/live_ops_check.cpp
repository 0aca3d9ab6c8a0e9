// Live events: each has its numbers, its look, its texts, and a ladder that pays.
#include <map>
#include <set>

#include "checks.h"
#include "json_values.h"
#include "rewards.h"

namespace json = boost::json;

namespace {

// The id of the event follows each of these three names, and that is how its template, balances
// and schedule are found.
constexpr char kTemplates[] = "live-ops-template-settings-";
constexpr char kBalances[] = "live-ops-balance-catalog-settings-";
constexpr char kSchedules[] = "live-ops-schedule-catalog-settings-";
constexpr int kHighestBalanceId = 21474;  // with the day behind it, it must still be an int

// Goes from template to template and checks all that belongs to each event. The balance ids are
// remembered for the whole run, because they must differ between events as well as within one.
class LiveOpsCheck {
 public:
  explicit LiveOpsCheck(Content& content) : content_(content), items_(IdsOfMainBoard(content)) {}

  void Run() {
    // The templates lead the way: a balance or schedule file whose event has no template is not
    // looked at here.
    for (const std::string& file : content_.Files(".json")) {
      const size_t start = file.find(kTemplates);
      if (start == file.npos) continue;
      // The size of the string_view leaves out the closing null of the array; sizeof would cut one
      // character too many.
      const std::string name = file.substr(start + std::string_view(kTemplates).size());
      // "14.json" becomes "14".
      CheckEvent(name.substr(0, name.find('.')));
    }
  }

 private:
  void CheckEvent(const std::string& id) {
    const std::string file = kTemplates + id;
    const json::value settings = content_.Settings(file);
    // The ids are compared as text, so a file named with "014" does not match a templateId of 14.
    if (std::to_string(IntIn(settings, "templateId")) != id) {
      content_.Report(file, "its templateId is not that of its name");
    }
    if (!Member(settings, "instructionsSettings").is_object()) {
      content_.Report(file, "without instructionsSettings the event never comes");
    }
    CheckLook(file, Member(settings, "generalSettings"));
    for (const auto& page :
         List(Member(Member(settings, "instructionsSettings"), "instructions"))) {
      content_.Need(file, "text", TextIn(page, "term"));
      CheckPicture(file, TextIn(page, "imageId"));
    }
    // Has to come before CheckSchedule, which looks up the ids that are gathered here. The other
    // way round, each scheduled balance would seem to be missing.
    CheckBalances(id, settings);
    CheckSchedule(id);
  }

  // The picture is found in two steps: the imageId of a page leads to an entry of the table, and
  // that entry names the sprite.
  void CheckPicture(const std::string& file, const std::string& imageId) {
    const std::string table = "Databases/LiveOpsInstructionsDatabase.json";
    for (const auto& entry : List(Member(content_.Json(table), "entries"))) {
      if (TextIn(entry, "imageId") != imageId) continue;
      // The first entry with the id decides. A missing sprite is reported for the table, since the
      // entry there names it, while an unknown imageId is reported for the event.
      return content_.Need(table, "sprite", TextIn(entry, "illustration"));
    }
    content_.Report(file, "the how-to-play pages have no picture " + imageId);
  }

  void CheckLook(const std::string& file, const json::value& general) {
    for (const char* term : {"title", "description"}) {
      // An event may go without a title or a description; only a term that is given must have its
      // text.
      if (!TextIn(general, term).empty()) content_.Need(file, "text", TextIn(general, term));
    }
    const std::string look =
        "Databases/LiveOpsVisualsDatabase/" + std::to_string(IntIn(general, "visualsId")) + ".json";
    // Without the file there are no pictures to go through, so the missing file is the one thing
    // reported.
    if (!content_.HasFile(look)) return content_.Report(file, look + " is missing");
    const json::value visuals = content_.Json(look);
    if (!visuals.is_object()) return;
    for (const auto& [member, value] : visuals.get_object()) {
      const std::string text = TextOf(value);
      // The members are told apart by how their names end, so a new picture is checked without a
      // change here as long as its name has one of these endings.
      const bool isPicture = member.ends_with("Icon") || member.ends_with("Sprite") ||
                             member.ends_with("Portrait") || member.ends_with("Gradient");
      // The first letter is left out so that both "backgroundIcon" and "eventBackgroundIcon"
      // match. These end in "Icon" too, so they count as pictures, but are looked up as skins.
      const bool isSkin = member.ends_with("ackgroundIcon");  // badges are painted
      if (isPicture && !text.empty()) content_.Need(look, isSkin ? "skin" : "sprite", text);
    }
  }

  void CheckBalances(const std::string& id, const json::value& settings) {
    const std::string file = kBalances + id;
    const json::array balances = List(Member(content_.Settings(file), "entries"));
    if (balances.empty()) content_.Report(file, "there is no balance");
    for (const json::value& balance : balances) {
      const int balanceId = IntIn(balance, "balanceId");
      const std::string where = file + ", balance " + std::to_string(balanceId);
      // The checks go on after a bad id, so one run names the other faults of the balance as well.
      if (balanceId < 1 || balanceId > kHighestBalanceId) {
        content_.Report(where, "an id is from 1 to " + std::to_string(kHighestBalanceId));
      }
      // emplace leaves an existing entry alone, so the map still names the file that had the id
      // first, and the message can point to it.
      if (!balanceIds_.emplace(balanceId, file).second) {
        content_.Report(where, "it has the id of one in " + balanceIds_[balanceId]);
      }
      // Ids that are out of range or taken are noted too; a schedule that uses one does not bring
      // a second report.
      balancesOf_[id].insert(balanceId);
      CheckChests(where, Member(balance, "participationSettings"));
      const json::value& progression = Member(balance, "progressionSettings");
      // The template and each of its balances both state the two types, and they must agree.
      if (TextIn(Member(balance, "participationSettings"), "type") !=
              TextIn(settings, "participationType") ||
          TextIn(progression, "type") != TextIn(settings, "progressionType")) {
        content_.Report(where, "its types are not those of the template");
      }
      // Only these two kinds of progression are looked into further; others need no more than
      // matching types.
      if (TextIn(progression, "type") == "SimpleRewardTrack") CheckLadder(where, progression);
      if (TextIn(progression, "type") == "LimitedTimeOrder") {
        const json::value& participation = Member(balance, "participationSettings");
        CheckOrder(where, Member(participation, "timedOrderSettings"),
                   IntIn(progression, "orderId"));
      }
    }
  }

  // Those that an event puts on orders.
  void CheckChests(const std::string& where, const json::value& participation) {
    const std::string table = "Databases/OrderChestRewardDatabase.json";
    const json::array pictures = List(Member(content_.Json(table), "tiers"));
    const size_t chests = List(Member(participation, "randomTieredRewards")).size();
    // The place in the list ties a chest to its picture, counted from 0. With two pictures and
    // three chests, chest 2 is the one without.
    for (size_t tier = 0; tier < chests; ++tier) {
      if (tier < pictures.size()) {
        content_.Need(table, "sprite", TextOf(pictures[tier]));
      } else {
        content_.Report(where, "its chest " + std::to_string(tier) + " has no picture");
      }
    }
  }

  void CheckOrder(const std::string& where, const json::value& order, int followedId) {
    // The order that the event brings must be the one whose progress it follows. An id of 0 is
    // refused even when both sides have it.
    if (IntIn(order, "id") == 0 || IntIn(order, "id") != followedId) {
      content_.Report(where, "it brings order " + std::to_string(IntIn(order, "id")) +
                                 " and follows " + std::to_string(followedId));
    }
    // An order without a duration counts as one with no time.
    if (Number(Member(order, "duration")) <= 0) content_.Report(where, "its order has no time");
    if (List(Member(order, "itemObjectives")).empty()) {
      content_.Report(where, "its order asks for nothing");
    }
    for (const json::value& item : List(Member(order, "itemObjectives"))) {
      // An order can ask only for items of the main board; those on a board of the event's own do
      // not count.
      if (items_.contains(static_cast<int>(Number(item)))) continue;
      content_.Report(where, "its order asks for item " + json::serialize(item));
    }
    NeedPayable(content_, where, List(Member(order, "rewards")), items_);
  }

  void CheckLadder(const std::string& where, const json::value& track) {
    const json::array steps = List(Member(track, "rewards"));
    if (steps.empty()) content_.Report(where, "its ladder is empty");
    for (const json::value& step : steps) {
      const json::array rewards = List(Member(step, "rewards"));
      // An empty step is reported by its rewardId, and the steps after it are still checked.
      if (rewards.empty()) {
        content_.Report(where, "step " + std::to_string(IntIn(step, "rewardId")) + " pays nothing");
      }
      NeedPayable(content_, where, rewards, items_);
    }
  }

  void CheckSchedule(const std::string& id) {
    const std::string file = kSchedules + id;
    const json::value schedule = content_.Settings(file);
    // Recurring and single dates are put in one list, since both name their balance in the same
    // way. An event without a schedule has no dates and passes.
    json::array dates = List(Member(Member(schedule, "recurrenceSettings"), "recurrentBalanceIds"));
    for (const json::value& date : List(Member(schedule, "entries"))) dates.push_back(date);
    for (const json::value& date : dates) {
      const int balanceId = IntIn(date, "balanceId");
      // For an event without balances this makes an empty set, so each of its dates is reported.
      if (balancesOf_[id].contains(balanceId)) continue;
      content_.Report(file, "there is no balance " + std::to_string(balanceId));
    }
  }

  Content& content_;
  const std::set<int> items_;
  std::map<int, std::string> balanceIds_;  // with the file in which they stand
  // By the id of the event, as it stands in the name of its template file.
  std::map<std::string, std::set<int>> balancesOf_;
};

}  // namespace

void CheckLiveOps(Content& content) { LiveOpsCheck(content).Run(); }
