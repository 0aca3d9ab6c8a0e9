/*
 * Decides when a survey is offered and pays for the answer. Board, quest and act events lead to
 * Offer, which picks the first candidate that is due, makes it current and marks it pending.
 * Current is the survey a popup works with, held in memory; pending is its uid in the saved data,
 * which the badge follows. Closing the popup clears only the first, answering clears both.
 * Initialize must run before any offer, as it fills the candidates.
 */
#include "features/surveys/user_feedback_model.h"

#include <algorithm>

#include "base/log.h"
#include "board/board.h"
#include "economy/energy/energy.h"
#include "economy/wallets/wallets.h"
#include "features/prompts/popup_requirements.h"
#include "progress/act_state.h"
#include "quests/quest_manager.h"
#include "toolkit/application.h"

UserFeedbackModel::UserFeedbackModel(const ISettings<UserFeedbackCatalogSettings>& settings,
                                     UserFeedbackData& data,
                                     const ITutorialStepStateProvider& lessons,
                                     const IQuestManagerModel& quests, const IActState& acts,
                                     const IBoardModel& board, const IEnergyModel& energy,
                                     IWalletsProvider& wallets, IApplication& application)
    : settings_(settings),
      data_(data),
      lessons_(lessons),
      quests_(quests),
      acts_(acts),
      board_(board),
      energy_(energy),
      gems_(wallets.GetHardCurrencyWallet()),
      application_(application) {}

void UserFeedbackModel::Initialize() {
  for (const UserFeedbackSettings& survey : settings_->feedbackPopups) {
    if (!data_.viewedPopups.Contains(survey.uid)) candidates_.push_back(survey.uid);
  }
  ValidatePending();
  // A settings update can withdraw the pending survey, so it is checked again each time.
  subscriptions_ += settings_.OnUpdate.Subscribe([this] { ValidatePending(); });
  subscriptions_ += board_.OnClosed.Subscribe([this] { Offer(PopupConditionType::CloseBoard); });
  subscriptions_ += quests_.OnQuestProgressCompleted.Subscribe([this](int quest) {
    data_.lastCompletedQuestId = quest;
    // Completing a quest only counts it; the offers that depend on it wait for the end of the act.
    ++completedQuests_;
  });
  subscriptions_ += acts_.OnActEnded.Subscribe([this] {
    Offer(PopupConditionType::CompleteQuest);
    // Does nothing if the line above has found a survey, because one is pending by then.
    Offer(PopupConditionType::SpecificQuest);
  });
}

// Returns a copy, which stays valid when the settings are replaced. With a repeated uid the first
// entry wins.
std::optional<UserFeedbackSettings> UserFeedbackModel::Find(int uid) const {
  const auto settings = settings_.Value();
  const auto found = std::ranges::find(settings->feedbackPopups, uid, &UserFeedbackSettings::uid);
  if (found == settings->feedbackPopups.end()) return {};
  return *found;
}

void UserFeedbackModel::ValidatePending() {
  if (!data_.pendingFeedback || Find(*data_.pendingFeedback)) return;
  LogWarning("No settings found for uid {}. Pending feedback will be discarded",
             *data_.pendingFeedback);
  SetPending({});
}

void UserFeedbackModel::SetPending(std::optional<int> uid) {
  // Listeners hear of real changes only.
  if (data_.pendingFeedback == uid) return;
  data_.pendingFeedback = uid;
  OnPendingFeedbackUpdated.Raise();
}

void UserFeedbackModel::Offer(PopupConditionType moment) {
  // One survey at a time: an unanswered one holds back all the others.
  if (data_.pendingFeedback) return;
  const auto due = std::ranges::find_if(candidates_, [&](int uid) {
    const auto survey = Find(uid);  // it may have been withdrawn
    return survey && IsDue(*survey, moment);
  });
  if (due == candidates_.end()) return;
  current_ = Find(*due);
  OnUserFeedbackActivated.Raise();
  SetPending(current_->uid);
}

bool UserFeedbackModel::IsDue(const UserFeedbackSettings& survey, PopupConditionType moment) const {
  const PopupTriggerCondition& condition = survey.triggerRequirements.triggerCondition;
  if (condition.type != moment) return false;
  const auto hasCome = [&] {
    switch (moment) {
      case PopupConditionType::StartApp:
        return true;
      case PopupConditionType::CompleteQuest:
        // Counted from Initialize on: with an amount of 3 this holds from the third completed
        // quest.
        return completedQuests_ >= condition.amount;
      case PopupConditionType::CloseBoard:
        // The amount is an upper limit here: with 5, a board closed at 5 energy qualifies and one
        // closed at 6 does not.
        return energy_.CurrentEnergy() <= condition.amount;
      case PopupConditionType::SpecificQuest:
        // Here the amount is the id of a quest and not a number of quests.
        return quests_.LastCompletedQuestId() == condition.amount;
      case PopupConditionType::EventReward:
        break;
    }
    return false;
  };
  return hasCome() && AreRequirementsComplete(survey.triggerRequirements, quests_, lessons_);
}

void UserFeedbackModel::UpdatePendingFeedbackSettings() {
  if (!data_.pendingFeedback) return;
  // Looked up afresh, since closing the popup has emptied current_. It stays empty if the settings
  // no longer list the survey.
  current_ = Find(*data_.pendingFeedback);
  if (!current_) {
    LogError("No user feedback settings found for uid {}.", *data_.pendingFeedback);
  }
}

bool UserFeedbackModel::OpenForm() {
  if (!current_) return false;
  // Copied first, because PopupClosed empties current_ and the reward and the page are still
  // needed.
  const UserFeedbackSettings survey = *current_;
  PopupClosed();  // nobody answers twice
  SetPending({});
  gems_.EarnSilent(survey.hcReward, CurrencyEarnSource::UserFeedback);
  OnAnswered.Raise(survey);
  application_.OpenURL(survey.url);
  return true;
}

// Takes the survey out of the candidates but leaves it pending, which is how the badge can bring
// it back. A second call finds no current survey and does nothing.
void UserFeedbackModel::PopupClosed() {
  if (!current_) return;
  const int uid = current_->uid;
  data_.viewedPopups.Add(uid);
  std::erase(candidates_, uid);
  current_.reset();
  OnViewed.Raise();
}

void UserFeedbackModel::ForceShow() {
  const auto settings = settings_.Value();
  if (settings->feedbackPopups.empty()) return;
  current_ = settings->feedbackPopups.front();
  OnUserFeedbackActivated.Raise();
  SetPending(current_->uid);
}
