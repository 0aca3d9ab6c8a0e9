#pragma once

#include <optional>
#include <vector>

#include "features/surveys/user_feedback_data.h"
#include "features/surveys/user_feedback_settings.h"
#include "hud/badge_manager_model.h"

class IActState;
class IApplication;
class IBoardModel;
class ICurrencyWalletModel;
class IEnergyModel;
class IQuestManagerModel;
class IWalletsProvider;

// Offers surveys, each once by itself. One that was left stays pending until it is answered.
class UserFeedbackModel {
 public:
  UserFeedbackModel(const ISettings<UserFeedbackCatalogSettings>& settings, UserFeedbackData& data,
                    const ITutorialStepStateProvider& lessons, const IQuestManagerModel& quests,
                    const IActState& acts, const IBoardModel& board, const IEnergyModel& energy,
                    IWalletsProvider& wallets, IApplication& application);

  void Initialize();
  void ActiveOnStartApp() { Offer(PopupConditionType::StartApp); }

  // The survey whose popup is open, or waits for its turn.
  bool HasCurrent() const { return current_.has_value(); }
  int HcReward() const { return current_ ? current_->hcReward : 0; }

  bool HasPendingFeedback() const { return data_.pendingFeedback.has_value(); }
  void UpdatePendingFeedbackSettings();  // the pending one is current now

  bool OpenForm();  // and pays, once
  void PopupClosed();

  void ForceShow();  // the first, for developers

  Event<> OnUserFeedbackActivated;
  Event<> OnPendingFeedbackUpdated;
  Event<> OnViewed;
  Event<UserFeedbackSettings> OnAnswered;  // and paid for

 private:
  void Offer(PopupConditionType moment);
  bool IsDue(const UserFeedbackSettings& survey, PopupConditionType moment) const;
  std::optional<UserFeedbackSettings> Find(int uid) const;
  void ValidatePending();
  void SetPending(std::optional<int> uid);

  const ISettings<UserFeedbackCatalogSettings>& settings_;
  UserFeedbackData& data_;
  const ITutorialStepStateProvider& lessons_;
  const IQuestManagerModel& quests_;
  const IActState& acts_;
  const IBoardModel& board_;
  const IEnergyModel& energy_;
  ICurrencyWalletModel& gems_;
  IApplication& application_;

  std::vector<int> candidates_;  // those that were there when the map began
  std::optional<UserFeedbackSettings> current_;
  int completedQuests_ = 0;  // since then
  Subscriptions subscriptions_;
};

// The way back to a survey that was left.
class UserFeedbackBadgeModel : public IBadgeModel {
 public:
  explicit UserFeedbackBadgeModel(const UserFeedbackModel& model)
      : IBadgeModel(BadgeId::UserFeedback), model_(model) {}

  void Initialize() override {
    changes_ = model_.OnPendingFeedbackUpdated.Subscribe([this] { Update(); });
    Update();
  }

 private:
  bool HasSomething() const override { return model_.HasPendingFeedback(); }

  const UserFeedbackModel& model_;
  Subscription changes_;
};
