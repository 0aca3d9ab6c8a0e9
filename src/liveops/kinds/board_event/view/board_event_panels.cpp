/*
 * Chooses, builds and fills the panel that belongs to an event's board. Each time the board
 * widgets are set up, Show looks up the event's visuals by board id, takes the panel from them and
 * points the shared widgets at its parts. One panel is kept at a time and used again while the
 * same board comes back.
 */
#include "liveops/kinds/board_event/view/board_event_panels.h"

#include <fmt/format.h>

#include "board/event_boards/board_scrolling_manager_model.h"
#include "board_screen/board_view.h"
#include "items/event_boards/alternative_source.h"
#include "items/event_boards/trading.h"
#include "liveops/kinds/board_event/board_event_visuals.h"
#include "liveops/kinds/board_event/view/board_event_view.h"
#include "liveops/kinds/board_event/view/reward_track_popup.h"
#include "toolkit/ids.h"
#include "toolkit/view/view_registration.h"

void BoardEventPanels::Initialize() {
  boards_ = widgets_.OnSetup.Subscribe([this](BoardVisualType, int boardId) { Show(boardId); });
}

// "Default" has none.
static std::string PanelOf(const LiveOpsBoardEventVisualsDatabaseEntry& look) {
  // A panel named in the visuals wins over the type. Without one, VariationA gives
  // "LiveOps/BoardEventVariationAPopupUIState", and Default returns the empty name, on which Show
  // gives up.
  if (!look.panel.empty() || look.visualType == BoardVisualType::Default) return look.panel;
  return fmt::format("LiveOps/BoardEvent{}PopupUIState", NameOf(look.visualType));
}

void BoardEventPanels::Show(int boardId) {
  if (IsMainBoard(boardId) || !looks_.HasId(boardId)) return;
  const auto look = looks_.GetVisuals<LiveOpsBoardEventVisualsDatabaseEntry>(boardId);
  const std::string panel = look ? PanelOf(*look) : "";
  if (panel.empty()) return;
  // The sprites are set only on a new panel; when the same board is shown again, its panel already
  // has them.
  if (!panel_ || panelBoard_ != boardId) {
    if (panel_) panel_->GetObject().Destroy();
    panelBoard_ = boardId;
    panel_ = ResourceInstantiate<BoardEventView>(panel, board_.EventContainer());
    panel_->SetupSprites(look->spriteEntry);
  }
  // A panel name that is not empty proves that look is set, so it is used without a test from here
  // on.
  const LiveOpsBoardSpriteEntry& sprites = look->spriteEntry;
  widgets_.look = {.useDefaultBackgroundLayout = sprites.useDefaultBackgroundLayout,
                   .useGradientBackground = sprites.useGradientBackground,
                   .ground = sprites.ground,
                   .itemProgressBar = sprites.itemProgressBar,
                   .itemProgressBarBackground = sprites.itemProgressBarBG,
                   .lockedItemColor = sprites.lockedItemColor};
  panel_->GetObject().SetActive(true);
  panel_->FillIn(widgets_, pictures_);
  const std::pair<std::string_view, bool> used[] = {
      {"alternativeSourceView", ladders_.RequestAlternativeSource(boardId)},
      {"tradingView", trades_.RequestInterface(boardId)},
      {"progressLineView", scrolling_.RequestBoardScrolling(boardId)}};
  // A template may hold a widget that this event has no use for, or lack one that it has; the
  // first is hidden, the second passed over.
  for (const auto& [widget, isUsed] : used) {
    if (panel_->HasPart(widget)) panel_->FindPart(widget).SetActive(isUsed);
  }
  widgets_.rewardTrackPopup = trackPopup_;
}
