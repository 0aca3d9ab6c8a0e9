#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/coroutine_runner.h"
#include "base/event.h"
#include "base/geometry.h"
#include "base/ref.h"
#include "hud/side_notification_model.h"

class BoardItemDatabase;
class IBoardModel;
class PersistentUIView;
class PoolableMapUIViewFactory;
class SideNotificationCardUIView;
class SideNotificationSemaphore;
class SideNotificationUIView;
struct SpecialTaskDatabase;

// Shows what events report on small cards that slide in, and go by themselves. A card stays longer
// when its event reports again.
class SideNotificationController {
 public:
  SideNotificationController(const SideNotificationModel& model,
                             const SideNotificationSemaphore& semaphore,
                             SideNotificationUIView& view, const PersistentUIView& ui,
                             PoolableMapUIViewFactory& viewFactory,
                             const SpecialTaskDatabase& taskPictures,
                             const BoardItemDatabase& itemPictures, const IBoardModel& board,
                             ICoroutineRunner& runner);

  void Initialize();

  // Where rewards fly from, on the screen: the first card of such an event; absent: none shows.
  std::optional<Vec2> GetActiveCardPosition(EventType event) const;

 private:
  struct Card {
    CardType type;
    Ref<SideNotificationCardUIView> view;
    float remainingTime = 0;
    bool isLocked = false;  // waits, hidden, until nothing interferes
  };

  void HandleProgress(const CardType& type, const NotificationRewardPoints& points,
                      const std::string& icon);
  // Without a text: its task is complete.
  void SendNotification(const CardType& type, const std::string& sprite,
                        const std::optional<std::string>& progress);
  std::string GetSprite(const CardType& type, const std::string& icon) const;

  Card& CardFor(const CardType& type);
  void Show(Card& card);
  void SlideIn(Card& card);
  static Routine CardAnimation(SideNotificationController& self);
  void CountDown(Card& card);
  void PlaceRow();

  const SideNotificationModel& model_;
  const SideNotificationSemaphore& semaphore_;
  SideNotificationUIView& view_;
  const PersistentUIView& ui_;
  PoolableMapUIViewFactory& viewFactory_;
  const SpecialTaskDatabase& taskPictures_;
  const BoardItemDatabase& itemPictures_;
  const IBoardModel& board_;
  std::vector<Card> activeCards_;  // as they came
  UniqueCoroutine activeCardsRoutine_;
  Subscriptions subscriptions_;
};
