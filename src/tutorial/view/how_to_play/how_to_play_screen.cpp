/*
 * Opens a one-page popup when the target quest is rewarded and its trigger gets a turn, and lets a
 * tap close it after a short wait.
 */
#include "tutorial/view/how_to_play/how_to_play_screen.h"

#include <utility>

#include "options/game_global_settings.h"
#include "platform/engine/scene/stage.h"
#include "progress/quest_progress.h"

void HowToPlayScreenUIView::OnCreated() {
  OverlayedCloseableUI::OnCreated();
  Listen(raycastBlocker_->OnClick.Subscribe([this] {
    if (GetStage().Clock().RealTime() > readableFrom_) Close();
  }));
}

void HowToPlayScreenUIView::OnEnabled() {
  constexpr double kFirstLook = 0.8;
  // Counted anew at each enabling: enabled at 10.0, it ignores a tap at 10.5 and closes on one at
  // 11.0.
  readableFrom_ = GetStage().Clock().RealTime() + kFirstLook;
  OverlayedCloseableUI::OnEnabled();
}

void HowToPlayScreenUIController::Initialize() {
  subscriptions_ += quests_.OnQuestRewarded.Subscribe([this](int questId) {
    if (questId == GameGlobalSettings::HowToPlay::TARGET_QUEST_ID) trigger_.Register();
  });
  subscriptions_ += trigger_.OnTriggered.Subscribe(
      [this](PriorityTurn turn) { view_.Value()->Open(std::move(turn)); });
}
