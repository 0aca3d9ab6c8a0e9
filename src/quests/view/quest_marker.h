/*
 * Splits the marker into a view that knows texts, sprites and clips, and a manager that knows
 * quests, choices and the camera. The manager's constructor only stores references. Initialize()
 * creates the view, so Marker() must not be called before it.
 */
#pragma once

#include "map/view/world_ui_view.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/text/text.h"
#include "ui/ui_hold.h"
#include "ui/view/widgets/notification_icon_view.h"

class IChoicesManagerModel;
class IQuestManagerModel;
class MapView;
class PersistentUIAnimation;
class QuestDetailsUIController;
class RestorationSelectionUIModel;
class ShownQuestProgress;
struct CurrencyDatabase;

// OnEnabled() and OnDisabled() work as a pair through hasArrived_: the first plays the arrival
// clip, the second notes whether the marker need not play it again.
class QuestWorldUIView : public BaseWorldUIView {
 public:
  using BaseWorldUIView::BaseWorldUIView;

  void ShowProgress(std::string_view text, bool isComplete);
  void PlayCompleteAnimation();  // each time that the coins change
  void SetCurrencyIcon(std::string_view sprite) { currency_->SetSprite(sprite); }
  void SetChoiceActive(bool isActive) { choice_->SetActive(isActive); }

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  // Sits on the marker's own object, unlike complete_, which is a named part.
  Ref<ClipPlayer> arrival_ = GetObject().Get<ClipPlayer>();
  // Written only in OnDisabled(). It starts false, so the first appearance plays the arrival.
  bool hasArrived_ = false;

  Part<Object> inProgress_{*this, "inProgress"};
  Part<ClipPlayer> complete_{*this, "complete"};
  Part<NotificationIconView> notification_{*this, "notification"};
  Part<Image> currency_{*this, "currency"};
  Part<Text> text_{*this, "text"};
  Part<Object> choice_{*this, "choice"};
};

// The place of the active quest carries a marker, which counts what it costs and opens the quest.
class QuestWorldUIManager {
 public:
  QuestWorldUIManager(const IQuestManagerModel& quests, const ShownQuestProgress& progress,
                      const IChoicesManagerModel& choices, QuestDetailsUIController& details,
                      const CurrencyDatabase& currencies, const MapView& map,
                      const ICameraDrag& camera, const RestorationSelectionUIModel& looks,
                      PersistentUIAnimation& bars);

  void Initialize();
  QuestWorldUIView& Marker() const { return *marker_; }

 private:
  // Reads everything anew and keeps nothing between calls, so calling it once too often does no
  // more than repeat the work.
  void SyncMarker();

  const IQuestManagerModel& quests_;
  const ShownQuestProgress& progress_;
  const IChoicesManagerModel& choices_;
  QuestDetailsUIController& details_;
  const CurrencyDatabase& currencies_;
  const MapView& map_;
  const ICameraDrag& camera_;
  const RestorationSelectionUIModel& looks_;
  PersistentUIAnimation& bars_;
  Ref<QuestWorldUIView> marker_;
  UIHold barsInput_;  // while the quest is open
  // Declared last and so destroyed first, before marker_ and barsInput_, which the handlers use.
  Subscriptions subscriptions_;
};
