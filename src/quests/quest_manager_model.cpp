/*
 * Leads the player through the catalogue one quest at a time: it offers a quest, takes its costs
 * from the wallets, grants the rewards, records the completion and offers the next. Initialize has
 * to come first, since it restores the saved quest or picks one. From then on the trackers of the
 * active quest report progress, which ends in JudgeReward and in the manager's own events. The
 * next quest and the current day are worked out from the completed ids, while the list of the day
 * is a snapshot that is rebuilt only at certain moments.
 */
#include "quests/quest_manager_model.h"

#include <algorithm>
#include <utility>

#include "analytics/quest_events.h"
#include "base/error.h"
#include "base/log.h"
#include "economy/rewards/reward_manager.h"
#include "economy/wallets/wallets.h"
#include "options/game_global_settings.h"
#include "quests/quest_settings_provider.h"

QuestManagerModel::QuestManagerModel(QuestProgressData& data, CompletedQuestTracker& completed,
                                     const QuestManagerSettingsProvider& catalogue,
                                     const ISettings<QuestDaySettings>& days,
                                     const ISettings<QuestContentControlSettings>& contentControl,
                                     IWalletsProvider& wallets, IAnalyticsManager& analytics)
    : data_(data),
      completed_(completed),
      catalogue_(catalogue),
      contentControl_(contentControl),
      wallets_(wallets),
      analytics_(analytics),
      days_(catalogue, days) {}

void QuestManagerModel::Initialize(IRewardManagerModel& rewards) {
  rewards_ = &rewards;
  // Validation goes first because restoring, NextQuest and CurrentDay all read the completed ids.
  // The list of the day comes after the offer, since CurrentDay prefers the active quest.
  completed_.ValidateCompletedQuests(*catalogue_.Value());
  if (!TryRestoreActiveQuest()) Offer(NextQuest());
  RebuildCurrentDayQuests();
  // A new limit refreshes the list only. It offers no quest, so a player who had finished
  // everything gets the next one at the following Initialize.
  limitChanges_ = contentControl_.OnUpdate.Subscribe([this] { RebuildCurrentDayQuests(); });
}

std::optional<int> QuestManagerModel::ActiveQuestId() const {
  return activeQuest_ ? std::optional(activeQuest_->Id()) : std::nullopt;
}

const CurrencyQuestTracker* QuestManagerModel::CurrentQuestTracker() const {
  return activeQuest_ ? &activeQuest_->Cost() : nullptr;
}

bool QuestManagerModel::IsCurrentQuestRewardAvailable() const {
  return activeQuest_ && activeQuest_->IsRewardAvailable();
}

std::optional<int> QuestManagerModel::LastCompletedQuestId() const {
  std::optional<int> last;
  for (const int id : CompletedQuests()) last = id;
  return last;
}

int QuestManagerModel::HighestQuestId() const {
  if (CompletedQuests().empty()) return ToInt(catalogue_->quests.at(0).semanticId);
  return *std::max_element(CompletedQuests().begin(), CompletedQuests().end());
}

std::optional<QuestSettings> QuestManagerModel::TryGetQuestSettings(int id) const {
  const auto catalogue = catalogue_.Value();
  const QuestSettings* quest = catalogue->Find(id);
  // Hands out a copy, so that callers hold no pointer into a catalogue that may be replaced.
  return quest ? std::optional(*quest) : std::nullopt;
}

bool QuestManagerModel::TryRestoreActiveQuest() {
  const std::optional<int> id = data_.activeQuestId;
  // Each refusal here sends Initialize on to NextQuest, so a saved id above the limit or already
  // completed is simply passed over.
  if (!id || !IsQuestAllowed(*id) || IsQuestComplete(*id)) return false;
  const std::optional<QuestSettings> settings = TryGetQuestSettings(*id);
  if (!settings) {
    LogWarning("Couldn't restore quest. Id not found in settings. Id:{}", *id);
    return false;
  }
  Offer(settings, /*isRestored=*/true);
  return true;
}

bool QuestManagerModel::AreAllAllowedQuestsCompleted() const {
  const std::optional<int> last = LastCompletedQuestId();
  return last && *last >= contentControl_->maxQuestAllowed;
}

std::optional<QuestSettings> QuestManagerModel::NextQuest() const {
  if (AreAllAllowedQuestsCompleted()) return {};
  std::vector<QuestSettings> open = catalogue_->quests;
  std::erase_if(open, [this](const QuestSettings& quest) { return IsQuestComplete(quest.id); });

  const std::optional<int> lastId = LastCompletedQuestId();
  // Stays empty before the first completion, and also when the last completed id has left the
  // catalogue. Then the lowest open semantic id is taken.
  const std::optional<QuestSettings> last = lastId ? TryGetQuestSettings(*lastId) : std::nullopt;
  const auto follows = [&last](const QuestSettings& quest) {
    return quest.semanticId > last->semanticId;
  };
  // The search runs in catalogue order, not by number: after 1001, a catalogue listing 1003 before
  // 1002 gives 1003. The lambda reads last unchecked, which holds because it is used only when
  // last is set.
  const auto next = last ? std::ranges::find_if(open, follows)
                         : std::ranges::min_element(open, {}, &QuestSettings::semanticId);
  return next == open.end() ? std::nullopt : std::optional(*next);
}

// Its trackers speak once before it is the active one.
void QuestManagerModel::Offer(const std::optional<QuestSettings>& settings, bool isRestored) {
  if (settings) {
    const int id = settings->id;
    auto quest = std::make_shared<QuestModel>(*settings, wallets_);
    // The id is captured because these events can fire from StartTracking, when ActiveQuestId()
    // does not name this quest yet. JudgeReward finds no active quest at that moment, so the call
    // at the end of Offer is the one that counts.
    activeQuestEvents_ += quest->OnQuestProgress.Subscribe([this, id] {
      JudgeReward();
      OnQuestProgress.Raise(id);
    });
    activeQuestEvents_ +=
        quest->OnQuestCompleted.Subscribe([this, id] { OnQuestProgressCompleted.Raise(id); });
    quest->StartTracking();
    SetActiveQuest(std::move(quest));
  }
  // With the flag set beforehand, JudgeReward sees no change and raises nothing. A freshly offered
  // quest that can already be paid does raise the event.
  if (isRestored) anyRewardAvailable_ = IsCurrentQuestRewardAvailable();  // no news
  JudgeReward();
}

void QuestManagerModel::SetActiveQuest(std::shared_ptr<QuestModel> quest) {
  activeQuest_ = std::move(quest);
  // Written before the event, so that listeners find the save and the active quest in agreement.
  data_.activeQuestId = ActiveQuestId();
  OnActiveQuestUpdated.Raise();
}

void QuestManagerModel::JudgeReward() {
  const bool isAvailable = IsCurrentQuestRewardAvailable();
  // The new answer is stored before the event is raised, so a listener that asks
  // AnyRewardAvailable gets it.
  if (std::exchange(anyRewardAvailable_, isAvailable) == isAvailable) return;
  OnAnyRewardAvailableUpdated.Raise();
}

void QuestManagerModel::CompleteActiveQuest() {
  // This copy keeps the quest alive after SetActiveQuest(nullptr) has dropped the manager's own
  // pointer.
  const std::shared_ptr<QuestModel> quest = activeQuest_;
  if (!quest) throw InvalidOperationError("Trying to complete active quest but there's none.");
  if (!quest->IsRewardAvailable()) {
    throw InvalidOperationError(
        fmt::format("Trying to complete active quest but it isn't complete. Id: {}", quest->Id()));
  }
  // The tracker of completed quests can be told of a completion from elsewhere. Checking before
  // anything is spent leaves the coins untouched.
  if (IsQuestComplete(quest->Id())) {
    throw InvalidOperationError(fmt::format("Quest already complete. Id: {}", quest->Id()));
  }

  // Silenced before the costs are spent, or the falling balance would be reported as progress of a
  // quest that is being closed.
  activeQuestEvents_.Cancel();
  quest->StopTracking();
  SetActiveQuest(nullptr);
  SpendCosts(*quest);
  rewards_->GrantRewards(quest->Rewards(), false, RewardType::Quest, RewardSource::Quests);
  // Has to precede the offer, because NextQuest skips completed quests and continues from the last
  // of them.
  RecordCompletion(*quest);
  Offer(NextQuest());
  OnQuestRewarded.Raise(quest->Id());
  OnQuestPaid.Raise();
}

// All or nothing, whatever a wallet refuses.
void QuestManagerModel::SpendCosts(const QuestModel& quest) {
  std::vector<std::pair<ICurrencyWalletModel*, int>> spent;
  for (const auto& cost : quest.Trackers()) {
    ICurrencyWalletModel& wallet = wallets_.GetActiveWalletByCurrencyId(cost->GetCurrencyType());
    if (wallet.Spend(cost->Goal())) {
      spent.emplace_back(&wallet, cost->Goal());
      continue;
    }
    // If the first wallet paid 100 and the second refuses, the 100 go back before the throw, and
    // neither rewards nor completion follow.
    for (const auto& [paid, amount] : spent) paid->EarnSilent(amount, CurrencyEarnSource::Orders);
    JudgeReward();
    throw InvalidOperationError(
        fmt::format("Failure to complete quest. Not enough currency. Id: {}", quest.Id()));
  }
}

void QuestManagerModel::RecordCompletion(const QuestModel& quest) {
  completed_.CompleteQuest(quest.Id());
  // Counted after CompleteQuest, so the total includes this quest: the 25th completion reports 25.
  const int total = CompletedQuestCount();
  const int semanticId = ToInt(quest.GetSemanticId());
  if (total % GameGlobalSettings::AnalyticsSettings::QUESTS_MILESTONE == 0) {
    QuestEvents::TotalQuestsCompleted(analytics_, total);
  }
  QuestEvents::QuestCompleted(analytics_, quest.Id(), semanticId, total);
  QuestEvents::QuestProgression(analytics_, semanticId);
}

std::optional<QuestDayEntrySettings> QuestManagerModel::CurrentDay() const {
  const std::optional<int> last = LastCompletedQuestId();
  // AreAllAllowedQuestsCompleted is true only if there is a last quest, so the dereference holds.
  // With a limit of 7 in a day of quests 6 to 8, the day stays open after 7.
  if (AreAllAllowedQuestsCompleted() && IsQuestLastOfDay(*last)) return {};
  const std::optional<int> quest = activeQuest_ ? ActiveQuestId() : last;
  return quest ? days_.DayOf(*quest) : std::nullopt;
}

int QuestManagerModel::CurrentQuestDay() const {
  if (const auto today = CurrentDay()) return today->day;
  const std::optional<int> last = LastCompletedQuestId();
  const auto yesterday = last ? days_.DayOf(*last) : std::nullopt;
  // When the last allowed day is finished the player is already in the one after it: day 8 done
  // gives 9. With nothing completed it is day 1.
  return yesterday ? yesterday->day + 1 : 1;
}

void QuestManagerModel::RebuildCurrentDayQuests() {
  currentDayQuests_.clear();
  const auto today = CurrentDay();
  if (!today) return;
  for (const QuestSettings& quest : days_.QuestsOf(*today)) {
    if (!IsQuestAllowed(quest.id)) continue;
    currentDayQuests_.push_back(std::make_shared<QuestModel>(quest, wallets_));
  }
}
