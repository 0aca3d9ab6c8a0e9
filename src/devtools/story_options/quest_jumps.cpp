/*
 * Moves the save along the quest line for a developer. Both jumps walk the whole quest catalogue,
 * mark quests and their acts as completed, skip the tutorials and then ask for a reload, which
 * comes last so that it finds every change made. Completing the active quest works on the running
 * session instead: it pays the goals into the wallets, completes the quest through its manager and
 * refreshes the HUD.
 */
#include "devtools/story_options/quest_jumps.h"

#include "base/error.h"
#include "base/scope.h"
#include "board/reward_box/reward_inventory_model.h"
#include "devtools/gameplay_options/skip_tutorials.h"
#include "economy/wallets/wallets.h"
#include "hud/view/persistent_ui_controller.h"
#include "persistence/game_reload.h"
#include "persistence/game_save_data.h"
#include "quests/completed_quest_tracker.h"
#include "quests/quest_manager.h"
#include "quests/quest_progress_data.h"
#include "quests/quest_settings_provider.h"
#include "story/acts/act_catalogs.h"
#include "story/acts/act_data.h"

namespace {

ActManagerData& Acts(Scope& map) { return *map.Get<GameSessionData>().actManagerData; }

void MarkCompleted(Scope& map, int questId) {
  auto& done = map.Get<CompletedQuestTracker>();
  if (!done.IsQuestCompleted(questId)) done.CompleteQuest(questId);  // which counts each time
  const auto triggers = map.Get<ISettings<QuestActTriggerSettings>>().Value();
  // Stands outside the check above, so an act is added even if its quest was completed before.
  if (const auto act = triggers->ActOfQuest(questId)) Acts(map).completedActs.Add(*act);
}

QuestProgressData& FirstMapQuests(Scope& map) {
  return map.Get<IGameContextDataProvider>()
      .GetOrCreateGameContextData(MapId::Map0)
      .questData.OrNew();
}

}  // namespace

void CompleteActiveQuest(Scope& map) {
  auto& quests = map.Get<IQuestManagerModel>();
  const QuestPtr quest = quests.ActiveQuest();
  if (!quest) return;
  for (const auto& tracker : quest->Trackers()) {
    map.Get<IWalletsProvider>()
        .GetActiveWalletByCurrencyId(tracker->GetCurrencyType())
        .EarnSilent(tracker->Goal(), CurrencyEarnSource::Orders);
  }
  auto& box = map.Get<RewardInventoryModel>();
  while (box.ForceRemove()) {
  }
  // The active quest is asked for again, so that one which the steps above have completed or
  // replaced is not completed on the strength of the old pointer.
  if (quests.ActiveQuest() && !quests.IsQuestComplete(quests.ActiveQuest()->Id())) {
    quests.CompleteActiveQuest();
  }
  map.Get<PersistentUIController>().ImmediateUpdate();
}

void AdvanceToQuest(Scope& map, int questId) {
  auto& quests = map.Get<IQuestManagerModel>();
  const auto target = quests.TryGetQuestSettings(questId);
  if (!target) throw InvalidOperationError("There is no quest " + std::to_string(questId));
  // A jump backwards starts from nothing and lets the loop below fill in what precedes the target.
  // With semantic ids 1 to 5 done and 3 as target, 1 and 2 are left as completed. A jump forwards
  // keeps what is done.
  if (auto& done = map.Get<CompletedQuestTracker>(); done.IsQuestCompleted(questId)) {
    done.Clear();
    Acts(map).completedActs = {};
  }
  const auto catalogue = map.Get<QuestManagerSettingsProvider>().Value();
  for (const QuestSettings& quest : catalogue->quests) {
    // The order is that of semanticId, not of id. The comparison is strict, so the target itself
    // stays open.
    if (quest.semanticId < target->semanticId) MarkCompleted(map, quest.id);
  }
  FirstMapQuests(map).activeQuestId = questId;
  SkipTutorials(map);
  map.Get<IGameReload>().Reload();
}

void CompleteAllQuests(Scope& map) {
  const auto catalogue = map.Get<QuestManagerSettingsProvider>().Value();
  for (const QuestSettings& quest : catalogue->quests) MarkCompleted(map, quest.id);
  SkipTutorials(map);
  map.Get<IGameReload>().Reload();
}
