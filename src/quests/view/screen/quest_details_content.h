/*
 * Fills the quest screen from the models of quests, choices and the wallet. It reads the quests
 * and changes none of them; the controller of the screen decides when to show what. It borrows its
 * collaborators by reference, so they must outlive it, and owns only the rewards controller.
 */
#pragma once

#include <memory>

#include "base/event.h"
#include "base/ref.h"
#include "economy/view/reward_rows/rewards_controller.h"
#include "quests/quest_model.h"

class CharactersSpriteDatabase;
class IChoicesManagerModel;
class IQuestManagerModel;
class ItemProgressionModel;
class LocalizationProvider;
class QuestDetailsUIView;
struct CurrencyDatabase;
struct QuestDetailsDatabase;

// Writes a quest onto the quest screen.
class QuestDetailsContent {
 public:
  QuestDetailsContent(const IQuestManagerModel& quests, const IChoicesManagerModel& choices,
                      IWalletsProvider& wallets, ItemProgressionModel& itemPages,
                      const RewardUtils& rewards, const CharactersSpriteDatabase& portraits,
                      const CurrencyDatabase& currencies, const QuestDetailsDatabase& skins,
                      const LocalizationProvider& texts);

  void SetView(QuestDetailsUIView& view);
  void Show(const QuestModel* quest);  // null: there is none left
  // Takes the coins that are being paid off the shown balance before the wallet has lost them; 0
  // shows the balance as it is.
  void ShowBalanceWithout(int coins);
  void ShowPaid();

 private:
  void ShowQuest(const QuestModel& quest);
  void ShowPrice(const QuestModel& quest);
  void ShowProgress(const CurrencyQuestTracker& cost);
  QuestState StateOf(const QuestModel& quest) const;

  const IQuestManagerModel& quests_;
  const IChoicesManagerModel& choices_;
  // Bound once in the constructor: the wallet that was active then.
  const ICurrencyWalletModel& coins_;
  ItemProgressionModel& itemPages_;
  const RewardUtils& rewardUtils_;
  const CharactersSpriteDatabase& portraits_;
  const CurrencyDatabase& currencies_;
  const QuestDetailsDatabase& skins_;
  const LocalizationProvider& texts_;
  Ref<QuestDetailsUIView> view_;
  // Null until SetView has run, so Show must not be called earlier.
  std::unique_ptr<RewardsController> rewards_;
  Subscription infoClicks_;
};
