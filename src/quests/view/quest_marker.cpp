/*
 * Keeps one marker on the map for whichever quest is active. Initialize() creates it once;
 * SyncMarker() then works out its whole state afresh at each change of quest, progress or
 * selection, so those events may come in any order. A zoom only rescales it, and OnQuestProgress
 * only plays its animation. While the details screen is open, the input of the bars is held.
 */
#include "quests/view/quest_marker.h"

#include <fmt/core.h>

#include "hud/restoration_selection_ui_model.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/map_view.h"
#include "platform/engine/scene/templates.h"
#include "quests/choices/choices_manager.h"
#include "quests/quest_manager.h"
#include "quests/view/screen/quest_details_controller.h"
#include "quests/view/shown_quest_progress.h"
#include "ui/view/currency_database.h"
#include "ui/view/persistent_ui_animation.h"

void QuestWorldUIView::ShowProgress(std::string_view text, bool isComplete) {
  text_->SetText(text);
  inProgress_->SetActive(!isComplete);
  complete_->GetObject().SetActive(isComplete);
}

void QuestWorldUIView::PlayCompleteAnimation() {
  complete_->Play();
  notification_->PlayShowAndShakeAnimation();
}

void QuestWorldUIView::OnEnabled() {
  if (!hasArrived_) arrival_->Play();
}

// Whoever comes back from the board finds it standing there. That of the next quest arrives anew.
void QuestWorldUIView::OnDisabled() {
  // Still active while being disabled means that something above the marker was switched off, so
  // it need not arrive again. When the marker itself was switched off, or its clip was cut short,
  // the next OnEnabled() plays the arrival.
  hasArrived_ = GetObject().IsActive() && !arrival_->IsPlaying();
}

QuestWorldUIManager::QuestWorldUIManager(
    const IQuestManagerModel& quests, const ShownQuestProgress& progress,
    const IChoicesManagerModel& choices, QuestDetailsUIController& details,
    const CurrencyDatabase& currencies, const MapView& map, const ICameraDrag& camera,
    const RestorationSelectionUIModel& looks, PersistentUIAnimation& bars)
    : quests_(quests),
      progress_(progress),
      choices_(choices),
      details_(details),
      currencies_(currencies),
      map_(map),
      camera_(camera),
      looks_(looks),
      bars_(bars) {}

void QuestWorldUIManager::Initialize() {
  // Created before the subscriptions, since their handlers use marker_.
  marker_ = map_.Service<Templates>().Create<QuestWorldUIView>("Quests/QuestWorldUIView",
                                                               map_.QuestMarkers(), false);
  // The active quest is looked up at the click, so this one subscription serves each later quest
  // too.
  subscriptions_ +=
      marker_->GetButton().OnClick.Subscribe([this] { details_.Open(quests_.ActiveQuest()); });
  subscriptions_ += quests_.OnActiveQuestUpdated.Subscribe([this] { SyncMarker(); });
  subscriptions_ += progress_.OnChange.Subscribe([this] { SyncMarker(); });
  subscriptions_ +=
      quests_.OnQuestProgress.Subscribe([this](int) { marker_->PlayCompleteAnimation(); });
  subscriptions_ += looks_.OnSelectionToggle.Subscribe([this](bool) { SyncMarker(); });
  subscriptions_ += camera_.OnZoomChange.Subscribe([this] { marker_->Scale(camera_); });
  subscriptions_ += details_.OnOpen.Subscribe([this] { barsInput_ = bars_.HoldInput(); });
  // Assigning an empty hold lets go of the bars.
  subscriptions_ += details_.OnClose.Subscribe([this] { barsInput_ = {}; });
  SyncMarker();
}

void QuestWorldUIManager::SyncMarker() {
  const QuestPtr quest = quests_.ActiveQuest();
  const ActContainerView* act = quest ? map_.FindQuestAct(quest->Id()) : nullptr;
  // While selections are visible the marker is hidden, but the lines below still bring it up to
  // date for its return.
  marker_->GetObject().SetActive(act && !looks_.VisibleSelections());
  // An act is looked up only for an existing quest, so past this line quest is not null.
  if (!act) return;

  marker_->MoveTo(act->QuestIndicatorPivot());
  marker_->Scale(camera_);
  const CurrencyQuestTracker& cost = quest->Cost();
  marker_->SetCurrencyIcon(currencies_.Get(MapId::Map0, cost.GetCurrencyType()).emojiIcon);
  // With 30 coins shown and a goal of 50 this reads "30/50". The first number is the shown
  // progress, the second comes from the quest.
  marker_->ShowProgress(fmt::format("{}/{}", progress_.Current(), cost.Goal()),
                        progress_.IsRewardAvailable());
  marker_->SetChoiceActive(choices_.GetChoiceStatus(quest->Id()) == ChoiceStatus::Pending);
}
