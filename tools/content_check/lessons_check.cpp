/*
 * Checks the lessons of the tutorial in three ways: that each sub-step refers to things that exist
 * and has the flags its type needs, that some act starts each lesson, and that the opening can be
 * played to its end. LessonsCheck loads lessons, lines, items and scripted orders by id and makes
 * the reports. For the opening it hands the sub-steps one by one to a Rehearsal, which counts
 * items and coins and answers with the first thing that goes wrong.
 */
#include <algorithm>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "checks.h"
#include "json_values.h"
#include "progress/tutorial_step_state_provider.h"

namespace json = boost::json;

namespace {

constexpr char kLessons[] = "tutorial-catalog-settings";
constexpr char kLessonTriggers[] = "tutorial-trigger-settings";
// The act of a lesson has this number plus the lesson's id: lesson 100 belongs to act 999100.
constexpr int kFirstLessonAct = 999000;
constexpr int kBoardColumns = 7;

int NumberIn(const json::value& value, std::string_view name) {
  return static_cast<int>(Number(Member(value, name)));
}
// A member that is written as null counts as not given.
bool IsGiven(const json::value& value, std::string_view name) {
  return !Member(value, name).is_null();
}
// Only the JSON value true counts, not 1 or a text.
bool IsSet(const json::value& value, std::string_view name) { return Member(value, name) == true; }

// Of entries with the same id the first is kept. An entry without an id is filed under 0.
std::map<int, json::value> ById(const json::value& list, std::string_view id) {
  std::map<int, json::value> entries;
  for (const json::value& entry : List(list)) entries.emplace(NumberIn(entry, id), entry);
  return entries;
}

// Plays the merges, taps and deliveries of the opening on the first board, by counting.
class Rehearsal {
 public:
  Rehearsal(const Content& content, const std::map<int, json::value>& orders) : orders_(orders) {
    cells_ = ById(Member(content.Settings("first-board-settings"), "items"), "entryPos");
    for (const auto& [place, cell] : cells_) {
      // A locked item cannot be moved or delivered, so it is not counted as free. Merge treats it
      // separately.
      if (IsSet(cell, "hasItem") && !IsSet(cell, "isLocked")) ++free_[NumberIn(cell, "id")];
    }
    const json::value script = content.Settings("rigged-item-settings");
    for (const json::value& source : List(Member(script, "riggedSources"))) {
      for (const json::value& drop : List(Member(source, "riggedDrops"))) {
        std::vector<int>& drops = drops_[NumberIn(source, "sourceId")];
        // Each group goes in at the front, so that the next drop is at the back and cheap to
        // remove. Two of item 5 followed by one of item 6 become 6, 5, 5 and drop as 5, 5, 6.
        drops.insert(drops.begin(), NumberIn(drop, "amount"), NumberIn(drop, "id"));
      }
    }
    quests_ = ById(Member(content.Settings("quest-settings"), "quests"), "uid");
  }

  // What goes wrong; empty: nothing.
  std::string Play(const json::value& subStep) {
    const json::value& type = Member(subStep, "type");
    if (type == "Merge") return Merge(subStep);
    if (type == "TapSource") return Tap(NumberIn(subStep, "sourceId"));
    if (type == "ExpectMerge") return MergeFreely(subStep);
    if (type == "DeliverOrder") return Deliver(subStep);
    if (type == "DeliverQuest") return PayQuest();
    return "";
  }

 private:
  std::string Merge(const json::value& subStep) {
    const int itemId = NumberIn(subStep, "itemId");
    // A merge uses up one item for each end. An end without a given place takes any free item of
    // that kind.
    for (const char* end : {"origin", "destination"}) {
      if (IsGiven(subStep, end)) {
        const json::value& at = Member(subStep, end);
        // Places count from 1: x 2 and y 3 give 2 * 7 + 3 + 1 = 18. The cells are those of the
        // first board and are not updated by merges. A place that is not on it gives an empty
        // cell, whose id reads as 0.
        const json::value& cell = cells_[NumberIn(at, "x") * kBoardColumns + NumberIn(at, "y") + 1];
        if (NumberIn(cell, "id") != itemId || IsSet(cell, "isHidden")) {
          return std::string("the first board does not show its item at the ") + end;
        }
        // The locked item was never counted as free, so there is nothing to take away for this
        // end.
        if (IsSet(cell, "isLocked")) continue;
      }
      if (free_[itemId]-- <= 0) return "its item is not on the board by then";
    }
    // The id after an item's own is the next one of its family, which is what two of them become.
    ++free_[itemId + 1];
    return "";
  }

  std::string Tap(int sourceId) {
    std::vector<int>& drops = drops_[sourceId];
    if (free_[sourceId] == 0) return "its generator is not on the board by then";
    // Only scripted drops can be foreseen, so a tap after the last of them counts as a problem.
    if (drops.empty()) return "what it drops is left to chance";
    ++free_[drops.back()];
    drops.pop_back();
    return "";
  }

  // He may tap so often before he has to merge.
  std::string MergeFreely(const json::value& subStep) {
    const int itemId = NumberIn(subStep, "itemId");
    for (int taps = NumberIn(subStep, "maxSourceTaps"); taps > 0; --taps) {
      // Running out of scripted drops is no problem here; what counts is whether the items so far
      // are enough.
      if (!Tap(NumberIn(subStep, "sourceId")).empty()) break;
    }
    // Merges all pairs from the start of the family up to just below the wanted item. For 200002,
    // five of 200000 become two of 200001 with one left over, and these two become one 200002.
    for (int id = itemId - itemId % 1000; id < itemId; ++id) {
      free_[id + 1] += free_[id] / 2;
      free_[id] %= 2;
    }
    return free_[itemId] > 0 ? "" : "its item cannot be made of what has dropped";
  }

  std::string Deliver(const json::value& subStep) {
    const auto order = orders_.find(NumberIn(subStep, "orderId"));
    if (order == orders_.end()) return "";  // named by the check of references
    // Orders are delivered in the sequence of the script. Both place and delivered_ start at 0.
    if (NumberIn(order->second, "place") != delivered_++) return "its order is not the next one";
    for (const json::value& item : List(Member(order->second, "itemObjectives"))) {
      // Each entry takes one item, so an order for two of a kind lists its id twice.
      if (free_[static_cast<int>(Number(item))]-- <= 0) return "its order asks for something else";
    }
    for (const json::value& reward : List(Member(order->second, "rewards"))) {
      coins_ += NumberIn(Member(reward, "currencyReward"), "currencyAmount");
    }
    return "";
  }

  std::string PayQuest() {
    // Quests are paid by uid from 1 on. One that is not in the settings costs nothing here.
    for (const json::value& cost : List(Member(quests_[++paid_], "cost"))) {
      coins_ -= NumberIn(cost, "currencyAmount");
    }
    return coins_ < 0 ? "the orders before it do not pay its quest" : "";
  }

  // Belongs to the LessonsCheck, which must outlive the rehearsal.
  const std::map<int, json::value>& orders_;
  std::map<int, json::value> cells_;  // from 1
  std::map<int, json::value> quests_;
  std::map<int, int> free_;                // how many of each item
  std::map<int, std::vector<int>> drops_;  // of each generator, the next one last
  int delivered_ = 0;
  int paid_ = 0;
  int coins_ = 0;
};

// Keeps all it loads for its whole life, since the checks look up references across the files and
// the Rehearsal borrows the orders.
class LessonsCheck {
 public:
  explicit LessonsCheck(Content& content)
      : content_(content),
        lessons_(ById(Member(content.Settings(kLessons), "steps"), "id")),
        lines_(ById(Member(content.Settings("dialog-catalog-settings"), "dialogs"), "dialogId")),
        items_(ById(Member(content.Settings("board-item-settings"), "items"), "id")) {
    const json::value script = content.Settings("rigged-order-settings");
    for (const json::value& group : List(Member(script, "riggedOrders"))) {
      for (json::value order : List(Member(group, "orders"))) {
        // The number of orders stored so far is the place of this one, counted on across the
        // groups. It is written into a copy, and Deliver compares it with the number of orders
        // already delivered.
        if (order.is_object()) order.as_object()["place"] = orders_.size();
        orders_.emplace(NumberIn(order, "id"), order);
      }
    }
  }

  void CheckSubSteps() {
    for (const auto& [id, lesson] : lessons_) {
      CheckStart(id, List(Member(lesson, "subSteps")));
      ForEachSubStep(id, [this](const std::string& where, const json::value& subStep) {
        CheckReferences(where, subStep);
        CheckFlags(where, subStep);
      });
    }
  }

  void CheckWhatStartsThem() {
    // The first act counts as started without a trigger.
    std::set<int> triggeredActs = {kFirstLessonAct};
    for (const json::value& trigger :
         List(Member(content_.Settings(kLessonTriggers), "triggerSettings"))) {
      triggeredActs.insert(kFirstLessonAct + LessonOf(Member(trigger, "tutorialStepId")));
      CheckTriggerItems(trigger);
    }
    std::set<int> started;
    for (const json::value& act : ActsOf("tutorial-act-catalog-settings")) {
      // Removing an act once it is found has two uses: only acts that are triggered pass on their
      // lessons, and whatever remains in the set afterwards is an act that a trigger expects but
      // the catalog lacks.
      if (triggeredActs.erase(NumberIn(act, "actId"))) NoteLessonsOf(act, started);
    }
    // Acts of quests need no trigger here, so all their lessons count as started.
    for (const json::value& act : ActsOf("quest-act-catalog-settings")) NoteLessonsOf(act, started);

    for (const int act : triggeredActs)
      content_.Report(kLessonTriggers, "there is no act " + std::to_string(act));
    for (const int id : started) {
      if (!lessons_.contains(id))
        content_.Report(NameOf(id), "an act plays it, but it is not there");
    }
    for (const auto& [id, lesson] : lessons_) {
      if (!started.contains(id)) content_.Report(NameOf(id), "nothing starts it");
    }
  }

  void RehearseOpening() {
    // One rehearsal for both lessons, so that lesson 100 begins with the items and coins that
    // lesson 0 leaves behind.
    Rehearsal rehearsal(content_, orders_);
    bool goesWell = true;
    for (const int id : {0, 100}) {
      ForEachSubStep(id, [&](const std::string& where, const json::value& subStep) {
        // After the first problem the counts are no longer right and would only cause further
        // reports, so the remaining sub-steps are passed over.
        const std::string problem = goesWell ? rehearsal.Play(subStep) : "";
        if (problem.empty()) return;
        content_.Report(where, problem);
        goesWell = false;
      });
    }
  }

 private:
  static std::string NameOf(int lesson) {
    // The brackets make a std::string first; two plain character arrays cannot be added.
    return kLessons + (", lesson " + std::to_string(lesson));
  }

  // A trigger may give its lesson as a number or as the name of a TutorialStepId. An unknown name
  // becomes Invalid.
  static int LessonOf(const json::value& name) {
    if (!name.is_string()) return static_cast<int>(Number(name));
    for (const EnumName& lesson : EnumNames<TutorialStepId>::all) {
      if (name.get_string() == lesson.name) return static_cast<int>(lesson.value);
    }
    return static_cast<int>(TutorialStepId::Invalid);
  }

  static void NoteLessonsOf(const json::value& act, std::set<int>& lessons) {
    for (const json::value& step : List(Member(act, "steps"))) {
      if (Member(step, "type") == "Tutorial") lessons.insert(NumberIn(step, "tutorialId"));
    }
  }

  json::array ActsOf(const std::string& catalog) const {
    return List(Member(content_.Settings(catalog), "acts"));
  }

  void ForEachSubStep(int id, const auto& visit) const {
    // The opening asks for its lessons by fixed ids, which need not exist; at() would throw for
    // them.
    if (!lessons_.contains(id)) return;
    // Sub-steps are counted from 1 in the reports.
    for (int number = 1; const json::value& subStep : List(Member(lessons_.at(id), "subSteps"))) {
      visit(NameOf(id) + ", sub-step " + std::to_string(number++), subStep);
    }
  }

  void Need(const std::string& where, const std::string& kind,
            const std::map<int, json::value>& known, int id) {
    if (!known.contains(id))
      content_.Report(where, "there is no " + kind + " " + std::to_string(id));
  }

  void CheckTriggerItems(const json::value& trigger) {
    for (const json::value& event : List(Member(trigger, "trackerEvents"))) {
      const json::value& id = Member(event, "trackerEventId");
      // For these events value is the id of an item; for others it is not checked.
      if (id == "ItemRewarded" || id == "RewardReceived" || id == "ItemOnBoard")
        Need(kLessonTriggers, "item", items_, NumberIn(event, "value"));
    }
  }

  // A lesson that goes on takes back what it gave last time, and it goes on from the second
  // sub-step.
  void CheckStart(int lesson, const json::array& subSteps) {
    for (const char* giver :
         {"GiftGems", "BuyBubble", "BuyOpenChest", "BuySourceRecharge", "BuyStorageSpace"}) {
      // Only the first sub-step matters, as it is the one left out when the lesson goes on.
      if (!subSteps.empty() && Member(subSteps[0], "type") == giver)
        content_.Report(NameOf(lesson), "it begins with gems, which a kill would double");
    }
  }

  void CheckReferences(const std::string& where, const json::value& subStep) {
    if (IsGiven(subStep, "dialogId")) Need(where, "line", lines_, NumberIn(subStep, "dialogId"));
    if (IsGiven(subStep, "orderId")) Need(where, "order", orders_, NumberIn(subStep, "orderId"));
    for (const char* name : {"itemId", "sourceId", "baseItemId", "goalItemId"}) {
      if (IsGiven(subStep, name)) Need(where, "item", items_, NumberIn(subStep, name));
    }
  }

  void CheckFlags(const std::string& where, const json::value& subStep) {
    // Each rule below reads as: either the type is another one, or the condition holds. All rules
    // are tried, so one sub-step can have several reports.
    const auto isOneOf = [&](std::initializer_list<const char*> types) {
      return std::ranges::any_of(types,
                                 [&](const char* type) { return Member(subStep, "type") == type; });
    };
    const auto expect = [&](bool holds, const char* otherwise) {
      if (!holds) content_.Report(where, otherwise);
    };
    const bool hasLine = IsGiven(subStep, "dialogId");
    // The flag must be there, but false is accepted as well, since only leaving it out is a fault.
    expect(!isOneOf({"PressOpenBoard"}) || IsGiven(subStep, "isOpenAction"),
           "without isOpenAction it closes the board");
    expect(!isOneOf({"DeliverQuest", "BuyEnergyRefill", "BuyStorageSpace"}) ||
               (IsSet(subStep, "enableOverlay") && IsSet(subStep, "enableHighlight")),
           "without overlay and highlight its screen can be closed");
    expect(!isOneOf({"Dialog", "GiftGems", "ItemProgressionDialog", "BuyStorageSpace"}) || hasLine,
           "it needs a line");
    expect(!isOneOf({"DeliverQuest"}) || !hasLine, "it can have no line");
    // This type has no condition that could save it: it is reported wherever it occurs.
    expect(!isOneOf({"ExpectAvailableEntry"}), "whoever has nothing to merge loses the lesson");
  }

  Content& content_;
  std::map<int, json::value> lessons_;
  std::map<int, json::value> lines_;
  std::map<int, json::value> items_;
  std::map<int, json::value> orders_;  // each with its "place" in the script
};

}  // namespace

void CheckLessons(Content& content) {
  LessonsCheck check(content);
  // The calls do not depend on each other's results, but their order is that of the reports. An
  // order that does not exist is named here and then passed over in silence by the rehearsal.
  check.CheckSubSteps();
  check.CheckWhatStartsThem();
  check.RehearseOpening();
}
