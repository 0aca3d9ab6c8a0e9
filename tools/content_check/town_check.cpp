// The quests, and what the map must have for them.
#include <pugixml.hpp>
#include <set>
#include <sstream>
#include <string>

#include "checks.h"
#include "json_values.h"

namespace json = boost::json;

namespace {

constexpr char kQuests[] = "Settings/Remote/quest-settings.json";
constexpr char kDays[] = "Settings/Remote/quest-day-settings.json";
constexpr char kQuestActs[] = "Settings/Remote/quest-act-catalog-settings.json";
constexpr char kGenerators[] = "Settings/Remote/deliverable-source-settings.json";
constexpr char kLookPrices[] = "Settings/Remote/restoration-customization-settings.json";
constexpr char kLookPictures[] = "Databases/CustomizationDatabase.json";
constexpr char kActs[] = "Map/Acts.xml";

std::pair<float, float> PlaceOf(const pugi::xml_node& node) {
  // Both numbers start at 0 and stay so if the node or its attribute is missing.
  std::pair<float, float> place;
  std::istringstream(node.attribute("at").value()) >> place.first >> place.second;
  return place;
}

// The constructor gathers the templates of the map into one document, which the checks then search
// by XPath. CheckQuests goes from the quests to the map and the days, CheckContainers from the
// containers on the map to what they refer to.
class TownCheck {
 public:
  explicit TownCheck(Content& content) : content_(content) {
    for (const std::string& file : content.Files(".xml")) {
      pugi::xml_document one;
      if (!file.starts_with("Map/") || !one.load_file(content.Path(file).c_str())) continue;
      // `one` ends with each round, so its root is copied. As the roots stand in one document, a
      // path with "//" reaches an id in whichever file it is.
      map_.append_copy(one.document_element());
    }
  }

  void CheckQuests() {
    for (const json::value& quest : List(Member(content_.Json(kQuests), "quests"))) {
      // A quest has two ids: "uid" is what containers and generators refer to, "id" is what texts
      // and days use.
      const std::string id = std::to_string(IntIn(quest, "uid"));
      const std::string storyId = std::to_string(IntIn(quest, "id"));
      content_.Need(kQuests, "text", "Dynamic/quest_description_" + storyId);
      // Containers with a type belong to other acts, so only one without it can be the place of a
      // quest.
      if (!First("//ActContainerView[not(@type)][@quest=" + id + "][@restores]")) {
        content_.Report(kQuests, "quest " + id + " has no place");
      }
      CheckDay(quest, id);
    }
    CheckGenerators();
  }

  void CheckContainers() {
    std::set<std::string> ids;
    for (const pugi::xpath_node& found : map_.select_nodes("//ActContainerView")) {
      const pugi::xml_node act = found.node();
      const std::string id = act.attribute("act").value();
      // Ids must be unique across types too, as the type is not looked at here.
      if (!ids.insert(id).second) {
        content_.Report(
            kActs, "Validation error: More than one container with the same id found. ID: " + id);
      }
      CheckStage(act);
      CheckMarker(act);
      CheckRestoration(act, "restores", UndefinedRestoration("ActRestorationView"));
      CheckRestoration(act, "timelineRestores",
                       "Timeline " + UndefinedRestoration("ActTimelineRestorationView"));
      CheckRestoration(act, "cutsceneRestores", UndefinedRestoration("ActCutsceneAnimationView"));
      // These are the pieces that appear with the state of this act and carry a text to confirm.
      // Having none is a problem only if a step of the act asks for a look.
      const pugi::xpath_node_set looks = PiecesOf(act, "restores", "@since=% and @confirm");
      for (const pugi::xpath_node& piece : looks) CheckLooks(act, piece.node());
      if (looks.empty() && AsksForALook(act)) {
        Report(act,
               "Restoration Customization is not well defined."
               "\nCheck for missing ActRestorationCustomizableState components.");
      }
    }
  }

 private:
  pugi::xml_node First(const std::string& path) const {
    return map_.select_node(path.c_str()).node();
  }
  pugi::xml_node Named(const char* tag, const pugi::xml_attribute& id) const {
    return First("//" + std::string(tag) + "[@id='" + id.value() + "']");
  }

  // In `condition`, % stands for the state that the act restores.
  pugi::xpath_node_set PiecesOf(const pugi::xml_node& act, const char* placeAttribute,
                                const std::string& condition) const {
    const int state = act.attribute("state").as_int(act.attribute("quest").as_int(-1));
    std::string path = ".//*[";
    for (const char c : condition) path += c == '%' ? std::to_string(state) : std::string(1, c);
    return Named("RestorationContainerView", act.attribute(placeAttribute))
        .select_nodes((path + "]").c_str());
  }

  void Report(const pugi::xml_node& act, const std::string& what) {
    content_.Report(kActs, std::string("Validation error on ") +
                               act.attribute("type").as_string("QuestAct") + " with id " +
                               act.attribute("act").value() + ": " + what);
  }

  void CheckRestoration(const pugi::xml_node& act, const char* placeAttribute,
                        const std::string& complaint) {
    // An act without the attribute restores nothing there and passes. With it, at least one piece
    // must appear or end with the state of the act.
    if (!act.attribute(placeAttribute)) return;
    if (PiecesOf(act, placeAttribute, "@since=% or @until=%").empty()) Report(act, complaint);
  }

  void CheckDay(const json::value& quest, const std::string& id) {
    const int storyId = IntIn(quest, "id");
    bool givesItem = false;
    for (const json::value& reward : List(Member(quest, "rewards"))) {
      givesItem = givesItem || !Member(reward, "itemReward").is_null();
    }
    for (const json::value& day : List(Member(content_.Json(kDays), "days"))) {
      // Both ends belong to the day. The first day that holds the quest decides, and the last
      // quest of that day must give an item.
      if (storyId < IntIn(day, "beginQuest") || storyId > IntIn(day, "endQuest")) continue;
      if (storyId == IntIn(day, "endQuest") && !givesItem) {
        content_.Report(kQuests, "quest " + id + " ends a day and gives no item");
      }
      return;
    }
    content_.Report(kQuests, "quest " + id + " has no day");
  }

  // A new generator is a reward like any other: the card of the quest that brings it says so.
  void CheckGenerators() {
    // Pairs of a quest's uid and an item it gives, gathered from all quests before the generators
    // are compared with them.
    std::set<std::pair<int, int>> paid;
    for (const json::value& quest : List(Member(content_.Json(kQuests), "quests"))) {
      for (const json::value& reward : List(Member(quest, "rewards"))) {
        paid.emplace(IntIn(quest, "uid"), IntIn(Member(reward, "itemReward"), "itemId"));
      }
    }
    for (const json::value& group : List(Member(content_.Json(kGenerators), "entries"))) {
      for (const json::value& next : List(Member(group, "requirements"))) {
        // The quest before the required value must pay: with a value of 5, quest 4 needs each
        // generator of the group among its rewards.
        const int quest = IntIn(next, "value") - 1;
        for (const json::value& source : List(Member(group, "deliverableSources"))) {
          const int id = source.to_number<int>();
          if (paid.contains({quest, id})) continue;
          content_.Report(kQuests, "quest " + std::to_string(quest) + " brings generator " +
                                       std::to_string(id) + " and doesn't say so");
        }
      }
    }
  }

  void CheckStage(const pugi::xml_node& act) {
    const pugi::xml_node stage = Named("ActStageView", act.attribute("stage"));
    // Without a stage there is no camera to look for, so one report is enough.
    if (!stage) return Report(act, "Stage is not set.");
    if (!stage.child("ActCameraView")) Report(act, "Camera Pivot is not set correctly in stage.");
  }

  void CheckMarker(const pugi::xml_node& act) {
    // The two marks span the area in which the act must lie, edges included. y grows downwards:
    // with the top at 10 and the bottom at 500, a y of 600 is outside.
    const auto [left, bottom] = PlaceOf(First("//*[@id='safeBottom']"));
    const auto [right, top] = PlaceOf(First("//*[@id='safeTop']"));
    const auto [x, y] = PlaceOf(act);
    if (x < left || x > right) {
      Report(act, "Quest Indicator Projection on X-axis is outside of Camera Bounds.");
    }
    if (y < top || y > bottom) {
      Report(act, "Quest Indicator Projection on Z-axis is outside of Camera Bounds.");
    }
  }

  bool AsksForALook(const pugi::xml_node& container) const {
    for (const json::value& act : List(Member(content_.Json(kQuestActs), "acts"))) {
      // Other acts are passed over; one step that asks for a look is enough.
      if (IntIn(act, "actId") != container.attribute("act").as_int()) continue;
      for (const json::value& step : List(Member(act, "steps"))) {
        if (Member(step, "hasCustomization") == true) return true;
      }
    }
    return false;
  }

  void CheckLooks(const pugi::xml_node& act, const pugi::xml_node& looks) {
    content_.Need(kActs, "text", looks.attribute("confirm").value());
    for (const pugi::xpath_node& found : looks.select_nodes(".//*[@option]")) {
      const bool isPremium = found.node().attribute("premium").as_bool();
      // The uid is built from the option: option 2 is look 1002, or 9902 if it is premium.
      // Pictures and prices are found by this number.
      const int uid = (isPremium ? 9900 : 1000) + found.node().attribute("option").as_int();
      const std::string look = "look " + std::to_string(uid);
      if (!HasPicture(uid, isPremium)) content_.Report(kLookPictures, look + " has no picture");
      // Only premium looks must have a price, and it depends on the act as well as the look.
      if (isPremium && !HasPrice(act.attribute("act").as_int(), uid)) {
        content_.Report(kLookPrices, look + " has no price");
      }
    }
  }

  bool HasPicture(int uid, bool isPremium) const {
    const char* list = isPremium ? "premiumEntries" : "simpleEntries";
    for (const json::value& entry : List(Member(content_.Json(kLookPictures), list))) {
      // The first entry with this uid decides, even if it has no sprite.
      if (IntIn(entry, "customizationUid") == uid) return entry.as_object().contains("sprite");
    }
    return false;
  }

  bool HasPrice(int act, int uid) const {
    for (const json::value& place : List(Member(content_.Json(kLookPrices), "settings"))) {
      // Despite its key, this id is compared with the `act` attribute of the container, not with
      // its quest.
      if (IntIn(place, "restorationQuestID") != act) continue;
      for (const json::value& look : List(Member(place, "specialRestorationsSettings"))) {
        if (IntIn(look, "restorationID") != uid) continue;
        return look.as_object().contains("specialRestorationPrice");
      }
    }
    return false;
  }

  Content& content_;
  pugi::xml_document map_;  // all its templates, side by side
};

}  // namespace

// StoryCheck uses this text too, and its test compares the beginning, line break included.
std::string UndefinedRestoration(const std::string& view) {
  return "Restoration is not well defined.\n" + view +
         " is null, RestorationContainerView wasn't assigned correctly or state id is invalid.";
}

void CheckTown(Content& content) {
  TownCheck town(content);
  town.CheckQuests();
  town.CheckContainers();
}
