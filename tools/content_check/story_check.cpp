// Acts, threads, talks and choices: whatever they name must have been written.
#include <algorithm>
#include <pugixml.hpp>
#include <set>

#include "checks.h"
#include "json_values.h"

namespace json = boost::json;

namespace {

constexpr char kStoryContainers[] = "Map/Acts.xml";
constexpr char kTriggers[] = "quest-act-trigger-settings";
constexpr char kThreads[] = "sms-settings";
constexpr char kTalks[] = "narrative-settings";
constexpr char kDialogs[] = "dialog-catalog-settings";
constexpr char kChoices[] = "choices-catalog-settings";

constexpr int kFirstNewDayAct = 998000;
constexpr int kMostRowsInABubble = 3;
constexpr int kMostLettersInARow = 60;

// `type` serves twice: as the kind under which the ids of the acts are learned, and as the type
// that their containers on the map must have.
struct ActCatalog {
  const char* type;
  const char* file;
};

constexpr ActCatalog kActCatalogs[] = {{"TutorialAct", "tutorial-act-catalog-settings"},
                                       {"QuestAct", "quest-act-catalog-settings"},
                                       {"NewDayAct", "new-day-act-catalog-settings"},
                                       {"SpecialOrderAct", "special-order-act-catalog-settings"}};

struct TextShape {
  // Starts at one because line breaks are counted: a text without any is still a row.
  int rows = 1;
  int longestRow = 0;  // in letters
};

// Works on the bytes of UTF-8. Those that continue a letter have the form 10xxxxxx and are passed
// over, so "é" with its two bytes counts as one letter.
TextShape ShapeOf(std::string_view text) {
  TextShape shape;
  int letters = 0;
  for (const char byte : text) {
    if (byte == '\n') {
      ++shape.rows;
      letters = 0;
    } else if ((byte & 0xC0) != 0x80) {
      // A first byte from 0xE3 up belongs to code points from U+3000 on. They count double, so 30
      // of them fill a row of 60. The cast matters where char is signed, as the byte would be
      // negative there.
      const bool isWide = static_cast<unsigned char>(byte) >= 0xE3;  // Chinese, Japanese, Korean
      letters += isWide ? 2 : 1;
      shape.longestRow = std::max(shape.longestRow, letters);
    }
  }
  return shape;
}

// What the story says must fit its bubble, in every language.
void CheckLengthsOfLines(Content& content) {
  for (const std::string& file : content.Files(".json")) {
    // Files outside Texts/ are not parsed; their null value is skipped by the next line.
    const json::value texts = file.starts_with("Texts/") ? content.Json(file) : json::value();
    if (!texts.is_object()) continue;
    for (const auto& [term, text] : texts.get_object()) {
      if (!term.starts_with("Story/")) continue;
      const TextShape shape = ShapeOf(TextOf(text));
      if (shape.rows <= kMostRowsInABubble && shape.longestRow <= kMostLettersInARow) continue;
      content.Report(file, "\"" + std::string(term) + "\" is too long for a bubble");
    }
  }
}

// The constructor learns the names and ids that the story may refer to, and the checks look them
// up with Need. A new kind must be learned before it is needed, or each mention of it is reported.
// CheckChoices learns the items itself, so a second call would report them as standing twice.
class StoryCheck {
 public:
  explicit StoryCheck(Content& content) : content_(content) {
    containers_.load_file(content.Path(kStoryContainers).c_str());
    pugi::xml_document lessons;
    lessons.load_file(content.Path("Map/LessonActs.xml").c_str());
    // The lessons are copied in below the root of the acts, so that one search finds the
    // containers of both. The copy is deep and outlives `lessons`. If the file didn't load, there
    // is no child to copy and nothing is added.
    containers_.first_child().append_copy(lessons.first_child());
    LearnNames("character", "Databases/CharactersDatabase.json", "name");
    LearnNames("reaction", "Databases/CharacterReactionsDatabase.json", "reaction");
    LearnIds("picture story", content.Json("Databases/AnimaticTimelineAssetDatabase.json"),
             "entries", "animaticId");
    LearnIds("thread", content.Settings(kThreads), "sms", "chatId");
    LearnIds("talk", content.Settings(kTalks), "settings", "id");
    LearnIds("dialog", content.Settings(kDialogs), "dialogs", "dialogId");
    LearnIds("choice", content.Settings(kChoices), "choices", "id");
    // No check looks up this kind. Learning it makes Learn report a quest that has two choices.
    LearnIds("choice of quest", content.Settings(kChoices), "choices", "questId");
    // CheckEndOfDay looks these up; two triggers for one quest are reported here already.
    LearnIds("trigger of quest", content.Settings(kTriggers), "actTriggers", "questId");
    LearnIds("quest", content.Settings("quest-settings"), "quests", "uid");
    // Each type of act is a kind of its own, so the same actId may stand in two catalogs without
    // being a duplicate.
    for (const ActCatalog& catalog : kActCatalogs) {
      LearnIds(catalog.type, content.Settings(catalog.file), "acts", "actId");
    }
  }

  void CheckActs() {
    for (const ActCatalog& catalog : kActCatalogs) {
      for (const json::value& act : Entries(catalog.file, "acts")) CheckAct(catalog, act);
    }
    // Now the other way round: CheckAct asks for a container for each act, this loop for settings
    // for each container. The attribute is compared as text, so "01001" would not match 1001.
    for (const pugi::xpath_node& found : containers_.select_nodes("//ActContainerView")) {
      const pugi::xml_node container = found.node();
      if (!Knows(TypeOf(container), container.attribute("act").value())) {
        Report(container, "No settings found for this act.");
      }
    }
  }

  void CheckTriggers() {
    for (const json::value& trigger : Entries(kTriggers, "actTriggers")) {
      Need(kTriggers, "quest", IntIn(trigger, "questId"));
      Need(kTriggers, "QuestAct", IntIn(trigger, "actId"));
      const pugi::xml_node container = ContainerOf("QuestAct", IntIn(trigger, "actId"));
      // Without a container there is nothing to compare. Need has reported the act if its catalog
      // lacks it, and CheckAct reports it otherwise.
      if (container && container.attribute("quest").as_int() != IntIn(trigger, "questId")) {
        Report(container, "Its quest is not that of its trigger.");
      }
    }
    for (const json::value& day : Entries("quest-day-settings", "days")) CheckEndOfDay(day);
  }

  void CheckThreads() {
    for (const json::value& thread : Entries(kThreads, "sms")) {
      for (const json::value& line : List(Member(thread, "messages"))) {
        CheckSpeaker(kThreads, line, "reaction");
        content_.Need(kThreads, "text", TextIn(line, "alias"));
        const std::string picture = TextIn(line, "imageAfter");
        // An empty name means that no picture follows the line.
        if (!picture.empty()) content_.Need(kThreads, "sprite", "SMSImages/" + picture);
      }
    }
  }

  void CheckTalks() {
    for (const json::value& talk : Entries(kTalks, "settings")) {
      for (const json::value& line : List(Member(talk, "speechSettings"))) {
        content_.Need(kTalks, "text", TextIn(line, "speechTerm"));
        for (const json::value& person : List(Member(line, "characters"))) {
          // Talks keep under "portrait" what threads and dialogs keep under "reaction"; both are
          // looked up as reactions.
          CheckSpeaker(kTalks, person, "portrait");
        }
      }
    }
  }

  void CheckDialogs() {
    for (const json::value& dialog : Entries(kDialogs, "dialogs")) {
      for (const json::value& line : List(Member(dialog, "messages"))) {
        CheckSpeaker(kDialogs, line, "reaction");
        content_.Need(kDialogs, "text", TextIn(line, "alias"));
      }
      for (const json::value& picture : List(Member(dialog, "animatics"))) {
        for (const json::value& caption : List(Member(picture, "terms"))) {
          content_.Need(kDialogs, "text", TextIn(caption, "text"));
        }
      }
    }
  }

  void CheckChoices() {
    LearnIds("item", content_.Settings("board-item-settings"), "items", "id");
    for (const json::value& choice : Entries(kChoices, "choices")) {
      Need(kChoices, "quest", IntIn(choice, "questId"));
      Need(kChoices, "character", TextIn(choice, "character"));
      content_.Need(kChoices, "text", TextIn(choice, "choiceSummaryTerm"));
      for (const json::value& decision : List(Member(choice, "decisions"))) CheckDecision(decision);
    }
  }

 private:
  json::array Entries(const char* settings, const char* list) const {
    return List(Member(content_.Settings(settings), list));
  }

  void Learn(const std::string& kind, const std::string& name) {
    // Ids are learned as text, like names. emplace fails for a pair that is already known, so two
    // threads with chatId 1 give "thread 1 stands twice".
    if (known_.emplace(kind, name).second) return;
    content_.Report("story", kind + " " + name + " stands twice");
  }

  void LearnIds(const std::string& kind, const json::value& file, const char* list,
                const char* id) {
    for (const json::value& entry : List(Member(file, list))) {
      Learn(kind, std::to_string(IntIn(entry, id)));
    }
  }

  // Content may also name them by their ids.
  void LearnNames(const std::string& kind, const std::string& file, const char* name) {
    const json::value table = content_.Json(file);
    LearnIds(kind, table, "entries", "id");
    // Ids and names go into the same kind: after an entry "pell" with id 1, both "pell" and "1"
    // are known characters.
    for (const json::value& entry : List(Member(table, "entries"))) {
      Learn(kind, TextIn(entry, name));
    }
  }

  bool Knows(const std::string& kind, const std::string& name) const {
    return known_.contains({kind, name});
  }

  void Need(const std::string& where, const std::string& kind, const std::string& name) {
    if (!Knows(kind, name)) content_.Report(where, "there is no " + kind + " " + name);
  }

  void Need(const std::string& where, const std::string& kind, int id) {
    Need(where, kind, std::to_string(id));
  }

  void CheckSpeaker(const std::string& where, const json::value& line, const char* reaction) {
    // A line may do without a speaker or a reaction: a value that is not a string is passed over.
    if (Member(line, "character").is_string()) Need(where, "character", TextIn(line, "character"));
    if (Member(line, reaction).is_string()) Need(where, "reaction", TextIn(line, reaction));
  }

  static std::string TypeOf(const pugi::xml_node& container) {
    // A container without a type is one of a quest act. Lookups and messages share this default.
    return container.attribute("type").as_string("QuestAct");
  }

  pugi::xml_node ContainerOf(const std::string& type, int actId) const {
    // The id alone is not enough, as types may share ids. If nothing matches, the result is a null
    // node, which callers must test for.
    return containers_.find_node([&](const pugi::xml_node& node) {
      return node.attribute("act").as_int() == actId && TypeOf(node) == type;
    });
  }

  void Report(const pugi::xml_node& container, const std::string& what) {
    content_.Report(kStoryContainers, "Validation error on " + TypeOf(container) + " with id " +
                                          container.attribute("act").value() + ": " + what);
  }

  // An act without a container is still checked for what its steps name; only the checks that need
  // the map are left out.
  void CheckAct(const ActCatalog& catalog, const json::value& act) {
    const pugi::xml_node container = ContainerOf(catalog.type, IntIn(act, "actId"));
    if (!container) {
      content_.Report(catalog.file, "Validation error: No act container found for Act with id " +
                                        std::to_string(IntIn(act, "actId")));
    }
    for (const json::value& name : List(Member(act, "startingCharacters"))) {
      Need(catalog.file, "character", TextOf(name));
    }
    for (const json::value& step : List(Member(act, "steps"))) {
      CheckStep(catalog.file, step);
      if (container) CheckStepOnMap(container, step);
    }
  }

  // The type of the step decides which ids are looked up. Other types pass with no more than a
  // check of the characters in their directions.
  void CheckStep(const std::string& where, const json::value& step) {
    const std::string type = TextIn(step, "type");
    if (type == "SMS") Need(where, "thread", IntIn(step, "smsId"));
    if (type == "Companion") Need(where, "talk", IntIn(step, "companionId"));
    if (type == "Animatic") {
      Need(where, "picture story", IntIn(step, "animaticId"));
      Need(where, "dialog", IntIn(step, "dialogId"));
    }
    if (type == "NewDay") {
      // Day 3 needs the texts "Main/day_transition_3_title" and "Main/day_transition_3_body".
      const std::string card = "Main/day_transition_" + std::to_string(IntIn(step, "day"));
      for (const char* part : {"_title", "_body"}) content_.Need(where, "text", card + part);
    }
    if (type == "TimelineAnimation") {
      NeedTemplate(where, "TimelineAnimations/TimelineAnimation_" +
                              std::to_string(IntIn(step, "timelineId")));
      for (const json::value& id : List(Member(step, "dialogIds"))) {
        // Despite their key, these ids are looked up among the talks, not the dialogs.
        Need(where, "talk", static_cast<int>(Number(id)));
      }
    }
    for (const char* list : {"actions", "reactions"}) {
      for (const json::value& direction : List(Member(step, list))) {
        Need(where, "character", TextIn(direction, "character"));
      }
    }
  }

  void CheckStepOnMap(const pugi::xml_node& container, const json::value& step) {
    const std::string type = TextIn(step, "type");
    // Here the attribute must merely be present. Whether it leads to a piece of the map is checked
    // by TownCheck.
    if (type == "Restoration" && !container.attribute("restores")) {
      Report(container, UndefinedRestoration("ActRestorationView"));
    }
    if (type == "CutsceneAnimation") {
      NeedTemplate(kStoryContainers, container.attribute("cutscene").value());
    }
  }

  void NeedTemplate(const std::string& where, const std::string& name) {
    if (!content_.HasFile(name + ".xml")) content_.Report(where, "there is no cut-scene " + name);
  }

  // Without the trigger of its last quest, the next day never begins.
  void CheckEndOfDay(const json::value& day) {
    // The end of day 1 needs act 998000 + 1 + 1 = 998002.
    Need(kTriggers, "NewDayAct", kFirstNewDayAct + IntIn(day, "day") + 1);
    for (const json::value& quest : Entries("quest-settings", "quests")) {
      // Days name a quest by its "id", triggers by its "uid", so the quest must be found first. If
      // day 1 ends with quest 1002, whose uid is 2, the trigger of quest 2 is needed.
      if (IntIn(quest, "id") != IntIn(day, "endQuest")) continue;
      Need(kTriggers, "trigger of quest", IntIn(quest, "uid"));
    }
  }

  void CheckDecision(const json::value& decision) {
    for (const char* term : {"decisionButtonTerm", "decisionCompleteTerm", "decisionOutcomeTerm"}) {
      content_.Need(kChoices, "text", TextIn(decision, term));
    }
    for (const json::value& outcome : List(Member(decision, "decisionOutcomes"))) {
      for (const char* side : {"reward", "setback"}) {
        const json::value& item = Member(Member(outcome, side), "itemReward");
        // A side without an item reward has nothing to look up.
        if (item.is_object()) Need(kChoices, "item", IntIn(item, "itemId"));
      }
    }
  }

  Content& content_;
  // The acts with the lessons added; filled in the constructor and only searched afterwards.
  pugi::xml_document containers_;
  std::set<std::pair<std::string, std::string>> known_;  // kinds and names
};

}  // namespace

void CheckStory(Content& content) {
  StoryCheck story(content);
  story.CheckActs();
  story.CheckTriggers();
  story.CheckThreads();
  story.CheckTalks();
  story.CheckDialogs();
  story.CheckChoices();
  CheckLengthsOfLines(content);
}
