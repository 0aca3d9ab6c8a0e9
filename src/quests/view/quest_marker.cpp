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
#include "ui/view/persistent_ui_animation.h"

void QuestWorldUIView::ShowProgress(std::string_view text, bool isComplete) {
  text_->SetText(text);
  if (inProgress_->IsActive() != isComplete) return;
  inProgress_->SetActive(!isComplete);
  complete_->GetObject().SetActive(isComplete);
  if (IsEnabled()) Animate();
}

void QuestWorldUIView::OnEnabled() {
  if (!hasArrived_) arrival_->Play();
  Animate();
}

// Whoever comes back from the board finds it standing there. That of the next quest arrives anew.
void QuestWorldUIView::OnDisabled() {
  hasArrived_ = GetObject().IsActive() && !arrival_->IsPlaying();
}

void QuestWorldUIView::Animate() {
  if (!complete_->GetObject().IsActive()) return;
  complete_->Play("WorldUIComplete");
  if (notification_->IsEnabled()) notification_->PlayShowAndShakeAnimation();
}

QuestWorldUIManager::QuestWorldUIManager(const IQuestManagerModel& quests,
                                         const ShownQuestProgress& progress,
                                         const IChoicesManagerModel& choices,
                                         QuestDetailsUIController& details, const MapView& map,
                                         const ICameraDrag& camera,
                                         const RestorationSelectionUIModel& looks,
                                         PersistentUIAnimation& bars)
    : quests_(quests),
      progress_(progress),
      choices_(choices),
      details_(details),
      map_(map),
      camera_(camera),
      looks_(looks),
      bars_(bars) {}

void QuestWorldUIManager::Initialize() {
  marker_ = map_.Service<Templates>().Create<QuestWorldUIView>("Quests/QuestWorldUIView",
                                                               map_.QuestMarkers(), false);
  subscriptions_ +=
      marker_->GetButton().OnClick.Subscribe([this] { details_.Open(quests_.ActiveQuest()); });
  subscriptions_ += quests_.OnActiveQuestUpdated.Subscribe([this] { SyncMarker(); });
  subscriptions_ += progress_.OnChange.Subscribe([this] { SyncMarker(); });
  subscriptions_ += looks_.OnSelectionToggle.Subscribe([this](bool) { SyncMarker(); });
  subscriptions_ += camera_.OnZoomChange.Subscribe([this] { marker_->Scale(camera_); });
  subscriptions_ += details_.OnOpen.Subscribe([this] { barsInput_ = bars_.HoldInput(); });
  subscriptions_ += details_.OnClose.Subscribe([this] { barsInput_ = {}; });
  SyncMarker();
}

void QuestWorldUIManager::SyncMarker() {
  const QuestPtr quest = quests_.ActiveQuest();
  const ActContainerView* act = quest ? map_.FindQuestAct(quest->Id()) : nullptr;
  marker_->GetObject().SetActive(act && !looks_.VisibleSelections());
  if (!act) return;

  marker_->MoveTo(act->QuestIndicatorPivot());
  marker_->Scale(camera_);
  marker_->ShowProgress(fmt::format("{}/{}", progress_.Current(), quest->Cost().Goal()),
                        progress_.IsRewardAvailable());
  marker_->SetChoiceActive(choices_.GetChoiceStatus(quest->Id()) == ChoiceStatus::Pending);
}
