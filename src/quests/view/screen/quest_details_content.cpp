/*
 * Writes one quest, or the news that none is left, onto the quest screen. Show sets the day and
 * the balance first, then lets ShowQuest fill the card, its colours, the price and the progress.
 * StateOf works out the state that the colours and the part below the card share. SetView has to
 * come before all else, as the other calls write through the view and the rewards controller it
 * sets. During a payment ShowBalanceWithout and ShowPaid change single parts, and the next Show
 * writes everything anew.
 */
#include "quests/view/screen/quest_details_content.h"

#include <fmt/core.h>

#include "board/discovery/item_progression_model.h"
#include "catalog/characters/characters_sprite_database.h"
#include "economy/wallets/wallets.h"
#include "quests/quest_manager.h"
#include "quests/view/screen/quest_details_view.h"
#include "toolkit/localized_text.h"
#include "toolkit/view/localization.h"
#include "ui/view/currency_database.h"
#include "values/currency_info.h"

QuestDetailsContent::QuestDetailsContent(
    const IQuestManagerModel& quests, const IChoicesManagerModel& choices,
    IWalletsProvider& wallets, ItemProgressionModel& itemPages, const RewardUtils& rewards,
    const CharactersSpriteDatabase& portraits, const CurrencyDatabase& currencies,
    const QuestDetailsDatabase& skins, const LocalizationProvider& texts)
    : quests_(quests),
      choices_(choices),
      coins_(wallets.GetActiveSoftCurrencyWallet()),
      itemPages_(itemPages),
      rewardUtils_(rewards),
      portraits_(portraits),
      currencies_(currencies),
      skins_(skins),
      texts_(texts) {}

void QuestDetailsContent::SetView(QuestDetailsUIView& view) {
  view_ = view;
  rewards_ = std::make_unique<RewardsController>(rewardUtils_, view.RewardsContainer(),
                                                 "Quests/RewardRow");
  infoClicks_ = rewards_->OnInfoClick.Subscribe([this](int itemId) { itemPages_.Open(itemId); });
}

void QuestDetailsContent::Show(const QuestModel* quest) {
  const LocalizedText day(texts_, "Main/new_day_index");
  // The day is padded to three digits: day 7 reads 007, and day 1234 keeps its four.
  view_->SetCurrentDayText(day.Format(fmt::format("{:03}", quests_.CurrentQuestDay())));
  // Zero brings back the full balance and the purse's usual layer after a payment has changed
  // both.
  ShowBalanceWithout(0);
  // A quest that is not allowed is treated like null. The null test has to stand first, because
  // the id is read through the pointer.
  const bool hasQuest = quest && quests_.IsQuestAllowed(quest->Id());
  view_->SetHasQuest(hasQuest);
  if (hasQuest) ShowQuest(*quest);
}

// Only the text changes, not the wallet: with 500 coins and a cost of 120 it reads 380, while the
// wallet still holds 500.
void QuestDetailsContent::ShowBalanceWithout(int coins) {
  const CurrencyInfo balance = {coins_.Current() - coins, CurrencyType::Soft};
  view_->SetPurseInFront(coins > 0);
  view_->UpdateSoftCurrencyWallet(balance.ToFormattedString(texts_.CurrentLanguage()));
}

// The card keeps its colours here; they follow with the next Show.
void QuestDetailsContent::ShowPaid() { view_->ObjectivesView().ChangeState(QuestState::Completed); }

void QuestDetailsContent::ShowQuest(const QuestModel& quest) {
  rewards_->Show(quest.Rewards());
  view_->SetQuestCharacterIcon(portraits_.Get(quest.CharacterId(), quest.CharacterReactionId()));
  view_->SetQuestTitle(texts_.GetTranslation(quest.TitleTag()));
  view_->SetChoiceStatus(choices_.GetChoiceStatus(quest.Id()));
  const QuestState state = StateOf(quest);
  view_->SetStateGradients(skins_.GetByState(state));
  view_->ObjectivesView().ChangeState(state);
  ShowPrice(quest);
  ShowProgress(quest.Cost());
}

void QuestDetailsContent::ShowPrice(const QuestModel& quest) {
  constexpr float kEmojiSize = 1.25f;
  std::string price;
  // Two spaces part the amounts, none stands before the first, and a quest without trackers leaves
  // the price empty.
  for (const auto& cost : quest.Trackers()) {
    const CurrencyInfo amount = {cost->Goal(), cost->GetCurrencyType(), MapId::Map0};
    price +=
        (price.empty() ? "" : "  ") + amount.ToEmojiString(texts_.CurrentLanguage(), kEmojiSize);
  }
  view_->ObjectivesView().CompleteButton().SetPriceText(
      LocalizedText(texts_, "Main/quest_list_ready_to_complete").Format(price));
}

// Runs in every state of the quest, so the bar and its button are up to date whichever part
// ChangeState has switched on.
void QuestDetailsContent::ShowProgress(const CurrencyQuestTracker& cost) {
  const CurrencyType type = cost.GetCurrencyType();
  QuestDetailsObjectivesUIView& objectives = view_->ObjectivesView();
  objectives.SetProgress(cost.Current(), cost.Goal(),
                         currencies_.Get(MapId::Map0, type).highQualityIcon);
  objectives.BackToBoardButton().SetPriceText(texts_.GetTranslation(
      type == CurrencyType::Soft ? "Main/quest_earn_coins" : "Main/board_event_go"));
}

// The order decides: a completed quest is Completed whether or not it is active, and of the rest
// all but the active one are Locked. Only the active quest can be paid, so a later quest whose
// goal is already reached still shows as Locked. Quests are compared by semantic id, not by
// pointer.
QuestState QuestDetailsContent::StateOf(const QuestModel& quest) const {
  if (quests_.IsQuestComplete(quest.Id())) return QuestState::Completed;
  const QuestPtr active = quests_.ActiveQuest();
  if (!active || active->GetSemanticId() != quest.GetSemanticId()) return QuestState::Locked;
  return quest.IsRewardAvailable() ? QuestState::ReadyToComplete : QuestState::Current;
}
