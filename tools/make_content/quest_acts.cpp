// The acts of the quests, their triggers and their lines. All are alike: the place changes, Pell
// cheers or greets who joins, then the line of quests.csv is shown. story.json adds what is
// special, and the talks of the other acts.
#include <set>

#include "workshop.h"

namespace json = boost::json;

namespace {

constexpr const char* kMainCharacter = "pell";
constexpr std::string_view kRowBreak = " | ";  // in the table

// Both the spoken line and the text table take their key from here, so the term in the settings
// finds its text in story_lines. Act 12 has "Story/line_12".
std::string TermOfLine(int actId) { return "Story/line_" + std::to_string(actId); }

std::string WithRowBreaks(std::string line) {
  // Each pass starts at the front again and turns the first break left into a newline. It ends
  // because the newline put in never forms a new break: "a | b | c" takes two passes.
  for (size_t at; (at = line.find(kRowBreak)) != std::string::npos;) {
    line.replace(at, kRowBreak.size(), "\n");
  }
  return line;
}

json::object Direction(json::string_view character, const char* direction) {
  return {{"character", character}, {"direction", direction}};
}

json::object Arrival(json::string_view character) {
  return {{"type", "CharacterDirection"},
          {"actions", json::array{Direction(character, "Arrive")}},
          {"reactions", json::array{Direction(kMainCharacter, "Waving")}}};
}

json::object Cheer() {
  return {{"type", "CharacterDirection"},
          {"actions", json::array{Direction(kMainCharacter, "Celebrate")}}};
}

// An act has three steps, or four with a lesson. Of hasCustomization and comesFirst only the
// presence counts: even a false in story.json switches them on.
json::array StepsOfAct(int actId, const json::object& special) {
  json::array steps;
  steps.push_back(json::object{{"type", "Restoration"},
                               {"hasCustomization", special.contains("hasCustomization")}});
  const json::value* joins = special.if_contains("joins");
  steps.push_back(joins ? Arrival(joins->as_string()) : Cheer());
  // This has to run while the change of the place and the arrival or cheer are the only two steps,
  // at 0 and 1.
  if (special.contains("comesFirst")) std::swap(steps[0], steps[1]);  // and lends a hand
  steps.push_back(json::object{{"type", "Companion"}, {"companionId", actId}});
  if (const json::value* lesson = special.if_contains("lesson")) {
    steps.push_back(json::object{{"type", "Tutorial"}, {"tutorialId", *lesson}});
  }
  return steps;
}

// The line tells about him. Highlighted, he would get a name plate, and it would be his words.
json::object LineOfAct(int actId, const CsvTable::Row& quest) {
  const json::object character = {{"character", quest.at("character")},
                                  {"portrait", quest.at("reaction")},
                                  {"position", "Left"}};
  const json::object line = {{"speechTerm", TermOfLine(actId)},
                             {"characters", json::array{character}}};
  return {{"id", actId}, {"speechSettings", json::array{line}}};
}

}  // namespace

// The rows are taken in the order of the table, and who joined in an earlier row is remembered for
// the later ones. Moving a row can therefore change who is on stage at the start.
void MakeQuestActs(const Workshop& workshop) {
  json::value story = workshop.HandWritten("story.json");
  json::array acts;
  json::array triggers;
  // The hand-written talks come first, and the line of each quest is added behind them.
  json::array talks = story.at("talks").as_array();
  json::object lines;
  std::set<std::string> joined;

  for (const CsvTable::Row& quest : workshop.Table("quests.csv").Rows()) {
    const int actId = std::stoi(quest.at("id"));
    // The keys of questActs are ids as text, spelled as in the table. A quest without an entry
    // gets an empty object, and so a plain act with a cheer.
    const json::value* written = story.at("questActs").as_object().if_contains(quest.at("id"));
    const json::object special = written ? written->as_object() : json::object();

    json::array onStage = {kMainCharacter};
    // This is asked before the joining below is noted. Who joins in this very act is thus not on
    // stage yet, and comes in with the Arrival step; from the next row on he stands there from the
    // start.
    if (joined.contains(quest.at("character"))) onStage.emplace_back(quest.at("character"));
    if (special.contains("watches")) onStage.push_back(special.at("watches"));
    if (special.contains("joins")) joined.emplace(special.at("joins").as_string());

    acts.push_back(json::object{
        {"actId", actId}, {"startingCharacters", onStage}, {"steps", StepsOfAct(actId, special)}});
    // The trigger knows a quest by its order, which quest-settings writes as uid, while the act
    // keeps the id. The two must not be swapped.
    triggers.push_back(json::object{{"questId", std::stoi(quest.at("order"))}, {"actId", actId}});
    talks.push_back(LineOfAct(actId, quest));
    lines[TermOfLine(actId)] = WithRowBreaks(quest.at("story"));
  }

  workshop.WriteSettings("quest-act-catalog-settings", json::object{{"acts", acts}});
  workshop.WriteSettings("quest-act-trigger-settings", json::object{{"actTriggers", triggers}});
  workshop.WriteSettings("narrative-settings", json::object{{"settings", talks}});
  workshop.WriteTexts("en", "story_lines", lines);
}
