// The acts of the lessons, and their containers on the map. All are alike: nothing but the lesson.
// Only the first has the picture story before it.
#include <string>

#include "workshop.h"

namespace json = boost::json;

void MakeLessonActs(const Workshop& workshop) {
  constexpr int kFirstLessonAct = 999000;
  const json::value story = workshop.HandWritten("story.json");
  json::array acts;
  std::string containers;
  for (const json::value& lesson : story.at("lessons").as_array()) {
    const int actId = kFirstLessonAct + lesson.to_number<int>();
    json::array steps;
    if (actId == kFirstLessonAct) steps.push_back(story.at("opening"));
    steps.push_back(json::object{{"type", "Tutorial"}, {"tutorialId", lesson}});
    acts.push_back(json::object{{"actId", actId}, {"steps", steps}});
    containers += R"(  <ActContainerView type="TutorialAct" act=")" + std::to_string(actId) +
                  R"(" stage="campStage"/>)" + "\n";
  }
  workshop.WriteSettings("tutorial-act-catalog-settings", json::object{{"acts", acts}});
  workshop.Write("Map/LessonActs.xml", "<Object>\n" + containers + "</Object>\n");
}
