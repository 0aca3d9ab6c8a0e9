#include "liveops/kinds/board_event/view/board_event_panels.h"

#include "board_screen/board_view.h"
#include "liveops/kinds/board_event/board_event_visuals.h"
#include "liveops/kinds/board_event/view/board_event_view.h"
#include "liveops/kinds/board_event/view/reward_track_popup.h"
#include "toolkit/ids.h"
#include "toolkit/view/view_registration.h"

void BoardEventPanels::Initialize() {
  boards_ = widgets_.OnSetup.Subscribe([this](BoardVisualType, int boardId) { Show(boardId); });
}

void BoardEventPanels::Show(int boardId) {
  if (IsMainBoard(boardId) || !looks_.HasId(boardId)) return;
  const auto look = looks_.GetVisuals<LiveOpsBoardEventVisualsDatabaseEntry>(boardId);
  if (!look || look->panel.empty()) return;
  if (!panel_ || std::exchange(panelTemplate_, look->panel) != look->panel) {
    if (panel_) panel_->GetObject().Destroy();
    panelTemplate_ = look->panel;
    panel_ = ResourceInstantiate<BoardEventView>(look->panel, board_.EventContainer());
  }
  const LiveOpsBoardSpriteEntry& sprites = look->spriteEntry;
  widgets_.look = {.useDefaultBackgroundLayout = sprites.useDefaultBackgroundLayout,
                   .useGradientBackground = sprites.useGradientBackground,
                   .ground = sprites.ground,
                   .itemProgressBar = sprites.itemProgressBar,
                   .itemProgressBarBackground = sprites.itemProgressBarBG,
                   .lockedItemColor = sprites.lockedItemColor};
  panel_->GetObject().SetActive(true);
  panel_->FillIn(widgets_, pictures_);
  widgets_.rewardTrackPopup = trackPopup_;
}
