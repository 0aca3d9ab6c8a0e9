/*
 * Holds the steps for 0.23.0 and 0.28.0, which edit looks, acts and quests in the save. The first
 * translates option numbers into the newer look numbers; the second sets all of them back to the
 * look for option 0, turns away players still in the first tutorial act by throwing, and cuts
 * quest progress down to 90.
 */
#include <algorithm>
#include <set>

#include "persistence/game_save_migration.h"
#include "persistence/migrations/steps.h"

using namespace old_save;

namespace {

constexpr int kFirstTutorialAct = 999000;
constexpr int kTotalQuests = 90;

// Looks are named by the price they had: 99 for gems, 10 for none, then the number.
constexpr int SimpleLook(int option) { return option + (option < 100 ? 1000 : 10'000); }
constexpr int kPremiumLook = 9900;

// Quests 0 and above, whose third look was the one for gems.
const std::set<std::string, std::less<>> kPremiumLookQuests = {"0", "1", "2", "5", "6"};
constexpr int kOldPremiumOption = 2;

bool HasEntries(const JsonValue* schedule) {
  const JsonValue::List* acts = schedule ? schedule->AsList() : nullptr;
  return acts && !acts->empty();
}

void KeepFirstQuests(JsonValue& quests) {
  quests["completedQuestCount"] = kTotalQuests;
  if (JsonValue* completed = quests.Find("completedQuestIds"); completed && completed->AsList()) {
    // Ids count from 0, so 0 to 89 stay and 90 is the first to go.
    std::erase_if(*completed->AsList(),
                  [](const JsonValue& id) { return id.As<int>() >= kTotalQuests; });
  }
  for (const char* member : {"trackers", "activeQuestId"}) quests.AsObject()->Remove(member);
}

}  // namespace

void Migrate_0_23_0(JsonValue& save, const MigrationSources&) {
  ForEachEntry(Session(save, "actManagerData.selectedRestorationOption"),
               [](const std::string& quest, JsonValue& option) {
                 const int old = option.As<int>();
                 const bool isPremium =
                     old == kOldPremiumOption && kPremiumLookQuests.contains(quest);
                 // Option 2 of quest 5 gives 9900, but of quest 3 it gives 1002. Options from 100
                 // up gain 10'000 instead: 150 would give 10150.
                 option = isPremium ? kPremiumLook : SimpleLook(old);
               });
  ForEachEntry(Session(save, "restorationCustomizationData.unlockedRestorationsId"),
               [](const std::string&, JsonValue& options) {
                 JsonValue::List* list = options.AsList();
                 // Whatever was unlocked, one premium look replaces it; an empty list stays empty.
                 if (list && !list->empty()) *list = {JsonValue(kPremiumLook)};
               });
}

void Migrate_0_28_0(JsonValue& save, const MigrationSources&) {
  const JsonValue* lessons = Session(save, "actManagerData.tutorialSchedule");
  // HasEntries must come first, as it rules out null and an empty list before front() is called.
  // The check stands ahead of every change, so the save is still untouched when this throws.
  if (HasEntries(lessons) && NumberIn(lessons->AsList()->front(), "actId") == kFirstTutorialAct) {
    const JsonValue* version = save.Find("model.version");
    throw MigrationAbortAndWipeSaveException(version->As<SemanticVersion>(), {0, 28, 0},
                                             "The player is still in the first lesson");
  }
  ForEachEntry(Session(save, "actManagerData.selectedRestorationOption"),
               [](const std::string&, JsonValue& option) { option = SimpleLook(0); });
  ForEachEntry(Session(save, "restorationCustomizationData.unlockedRestorationsId"),
               [](const std::string&, JsonValue& options) { options = JsonValue::List(); });
  JsonValue* director = Session(save, "actDirectorData");
  // The step goes back to 0 only while acts are scheduled; otherwise it keeps its value.
  if (director && HasEntries(Session(save, "actManagerData.schedule"))) {
    (*director)["step"] = 0;
  }

  JsonValue* quests = FirstMap(save, "questData");
  // A missing count reads as 0 and ends here too. Exactly 90 goes on, and so also loses its
  // trackers and active quest.
  if (!quests || NumberIn(*quests, "completedQuestCount") < kTotalQuests) return;
  KeepFirstQuests(*quests);
  save["model"]["gameSessionData"]["userFeedbackData"]["lastCompletedQuestId"] = kTotalQuests - 1;
}
