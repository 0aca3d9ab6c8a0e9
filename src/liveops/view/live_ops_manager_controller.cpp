/*
 * Keeps one set of controller and window per live event, from the moment the manager model reports
 * the event until its window has faded out. A new event is built by the factory, stored by uid and
 * then initialized. An ended one moves to a second list, where its controller leaves at once but
 * is destroyed later. Changes of the buttons and the bottom bar are passed on to the badges of the
 * events still in the map.
 */
#include "liveops/view/live_ops_manager_controller.h"

#include <utility>

#include "base/log.h"
#include "board/board.h"
#include "hud/bottom_bar_model.h"
#include "hud/persistent_ui_model.h"
#include "liveops/live_ops_manager_model.h"

LiveOpsManagerController::LiveOpsManagerController(LiveOpsManagerModel& manager,
                                                   const LiveOpsUIControllerFactory& factory,
                                                   const IPersistentUIModel& buttons,
                                                   const IBottomBarModel& bottomBar,
                                                   const IBoardModel& board,
                                                   ICoroutineRunner& runner)
    : manager_(manager),
      factory_(factory),
      buttons_(buttons),
      bottomBar_(bottomBar),
      board_(board),
      disposal_(runner) {}

void LiveOpsManagerController::Initialize() {
  subscriptions_ += manager_.OnLiveOpsInstantiated.Subscribe(
      [this](LiveOpsModel& event) { HandleInstantiated(event); });
  subscriptions_ +=
      manager_.OnLiveOpsEnded.Subscribe([this](LiveOpsModel& event) { HandleEnded(event); });
  FollowOtherBadges();
}

void LiveOpsManagerController::HandleInstantiated(LiveOpsModel& event) {
  // Stored before Initialize runs, because an event that ends inside it must already be found here
  // by HandleEnded.
  auto& ui = uiControllers_[event.Uid()] = factory_.Create(event);
  const Ref<LiveOpsUIController> controller = ui->controller.get();
  // An event may arrive while the board is open; its map badge then starts hidden instead of
  // waiting for the next change of the bottom bar.
  if (const auto& badge = controller->Badges().map) badge->SetHidden(board_.IsOpen());
  controller->Initialize();  // it may end the event at once
}

void LiveOpsManagerController::HandleEnded(const LiveOpsModel& event) {
  const auto ui = uiControllers_.extract(event.Uid());
  if (ui.empty()) {
    return LogError("Could not Dispose UI Controller for LiveOps with Id {}.", event.Uid());
  }
  over_.push_back(std::move(ui.mapped()));
  over_.back()->controller->Leave();
  disposal_.Start(Dispose(*this));
}

// Events end inside calls of their own windows.
Routine LiveOpsManagerController::Dispose(LiveOpsManagerController& self) {
  co_await EndOfFrame();
  // The controllers go first, a frame end after Leave, while the windows stay for their fade. The
  // entries themselves are destroyed with the local list below.
  for (const auto& ui : self.over_) ui->controller = nullptr;
  co_await Seconds(kPopupFadeSeconds);
  const auto faded = std::exchange(self.over_, {});  // others may end with them
}

// They take fingers together with all buttons of the map, and make way for the same screens.
void LiveOpsManagerController::FollowOtherBadges() {
  subscriptions_ += buttons_.OnButtonsInteractableChanged.Subscribe([this](bool isInteractable) {
    for (const auto& [uid, ui] : uiControllers_) {
      for (auto* badge : ui->controller->Badges().All()) badge->SetInteractable(isInteractable);
    }
  });
  subscriptions_ += bottomBar_.OnBottomBarStateChanged.Subscribe(
      [this](BottomBarChangeOrigin origin, bool isOpen) {
        // An open board means the map is covered, so its flag is turned round: Board with isOpen
        // true gives false and hides the badges. For other origins an open bar counts as being on
        // the map.
        ShowMapBadges(origin == BottomBarChangeOrigin::Board ? !isOpen : isOpen);
      });
}

void LiveOpsManagerController::ShowMapBadges(bool isOnMap) {
  // The board has the last word: even when the bar says the map is shown, badges stay hidden while
  // it is open.
  const bool isHidden = !isOnMap || board_.IsOpen();
  for (const auto& [uid, ui] : uiControllers_) {
    if (const auto& badge = ui->controller->Badges().map) badge->SetHidden(isHidden);
  }
}
