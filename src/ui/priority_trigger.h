#pragma once

#include <functional>

#include "base/enum_names.h"
#include "base/event.h"
#include "base/ref.h"
#include "ui/ui_hold.h"

// Who wants the screen for himself. The lower one has it first.
enum class PriorityTriggerType {
  Act,
  RewardsFeedback,
  LevelUp,
  Tutorial,
  DashEventEnd,
  ZidezadePassEventEnd,
  ZidezadePassStart,
  LiveOps,
  DailyRewards,
  UserFeedback,
  Bundle,
  Review,
  Notification,
  MultipleBundle,
  HowToPlay,
  DashEventStart,
  SuperCharge,
  IntroductionOverlay,
  CollectionEventUI,
  CollectionEventPacks,
  CollectionEventPageRewards,
  CollectionEventAlbumRewards,
};

template <>
struct EnumNames<PriorityTriggerType> {
  using enum PriorityTriggerType;
  static constexpr EnumName all[] = {
      {"Act", Act},
      {"RewardsFeedback", RewardsFeedback},
      {"LevelUp", LevelUp},
      {"Tutorial", Tutorial},
      {"DashEventEnd", DashEventEnd},
      {"ZidezadePassEventEnd", ZidezadePassEventEnd},
      {"ZidezadePassStart", ZidezadePassStart},
      {"LiveOps", LiveOps},
      {"DailyRewards", DailyRewards},
      {"UserFeedback", UserFeedback},
      {"Bundle", Bundle},
      {"Review", Review},
      {"Notification", Notification},
      {"MultipleBundle", MultipleBundle},
      {"HowToPlay", HowToPlay},
      {"DashEventStart", DashEventStart},
      {"SuperCharge", SuperCharge},
      {"IntroductionOverlay", IntroductionOverlay},
      {"CollectionEventUI", CollectionEventUI},
      {"CollectionEventPacks", CollectionEventPacks},
      {"CollectionEventPageRewards", CollectionEventPageRewards},
      {"CollectionEventAlbumRewards", CollectionEventAlbumRewards},
  };
};

// The screen belongs to whoever keeps this. When it is dropped, the next in the queue has his turn.
using PriorityTurn = UIHold;

// Hands a turn to the one who listens.
class TurnEvent {
 public:
  [[nodiscard]] Subscription Subscribe(std::function<void(PriorityTurn)> handler) const;
  bool Offer(PriorityTurn& turn) const;  // false: nobody listens, or he has thrown

 private:
  Event<PriorityTurn&, bool&> offers_;
};

// One feature's place in the popup queue:
//
//   subscriptions_ += trigger_.OnTriggered.Subscribe(
//       [this](PriorityTurn turn) { popup_.Value()->Open(std::move(turn)); });
//   queue.RegisterTrigger(trigger_);
class IPriorityTrigger : public Referable {
 public:
  virtual ~IPriorityTrigger() = default;

  virtual PriorityTriggerType Type() const = 0;
  virtual void TriggerEvent() = 0;     // by the queue
  virtual void RaiseOnFinished() = 0;  // ends its turn, or withdraws it before its turn has come

  TurnEvent OnTriggered;
  Event<IPriorityTrigger&> OnFinished;
};

class PriorityTrigger final : public IPriorityTrigger {
 public:
  explicit PriorityTrigger(PriorityTriggerType type) : type_(type) {}
  ~PriorityTrigger() override;

  PriorityTriggerType Type() const override { return type_; }
  void TriggerEvent() override;
  void RaiseOnFinished() override;

 private:
  void EndTurn(int turn);

  const PriorityTriggerType type_;
  int turn_ = 0;  // one that is dropped late must not end the next
};
