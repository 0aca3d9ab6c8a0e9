/*
 * Builds the board's screen from fixed data, so that it can be drawn with no game running. The
 * constructor makes a scope and a root object, installs the services, and only then creates the
 * view, which FillBoard dresses with sprites, items, effects and an info panel. AddFlyingItem puts
 * one more item above all that, under the same root. The destructor takes the whole tree down
 * before the scope goes.
 */
#include "board_screen/testing/full_board.h"

#include <fmt/format.h>

#include "board/board_visuals.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/flights/item_move_view.h"
#include "board_screen/install.h"
#include "board_screen/panel/board_item_info_view.h"
#include "platform/engine/engine.h"
#include "toolkit/resources_database.h"
#include "toolkit/testing/seeded_random.h"
#include "toolkit/view/install.h"
#include "ui/install.h"
#include "ui/view/canvas_sorting.h"

namespace {

// Cells with this number get a picture like other items, and a size of their own on top.
constexpr int kDark = 990000;
// clang-format off
constexpr int kFullBoardItems[BoardView::kRows][BoardView::kColumns] = {
    {kDark,  kDark,  104002, kDark,  kDark,  kDark,  kDark},
    {kDark,  105001, 104004, 104004, kDark,  107001, kDark},
    {kDark,  103002, 0,      104002, 104003, 104003, kDark},
    {103000, 103000, 104005, 0,      100002, 0,      102003},
    {0,      100002, 0,      101007, 101003, 101002, 0},
    {101004, 101004, 0,      0,      902001, 0,      102002},
    {kDark,  200001, 0,      900000, 901000, 902000, kDark},
    {kDark,  kDark,  206000, 102004, kDark,  kDark,  kDark},
    {kDark,  kDark,  kDark,  kDark,  kDark,  kDark,  kDark},
};
// clang-format on

void FillBoard(BoardView& view) {
  // The sprites come through a service of the view, so the scope must be filled before this runs.
  const auto look = LoadDatabase<MainBoardVisualsDatabase>(view.Service<Resources>());
  view.SetStructure(look.structureEntry);
  view.SetBoardSprites(look.spriteEntry.boardFrame, look.spriteEntry.boardFill);
  view.SetColors(false, true);
  for (const Ref<BoardEntryView>& entry : view.Entries()) {
    // The x of a position is the row and y the column: {1, 2} gives 104004. A 0 leaves the cell
    // without an item.
    const int id = kFullBoardItems[entry->BoardPosition().x][entry->BoardPosition().y];
    if (id != 0) entry->SetItemVisual(fmt::format("Item-{}", id));
    if (id == kDark) entry->UpdateItemSize({136, 136});
    // Only these two items get the glow and the energy effect; with the table above that makes
    // three cells.
    if (id != 100002 && id != 103002) continue;
    entry->ShowEffect(CellEffect::SourceGlow, true);
    entry->ShowEffect(CellEffect::SourceEnergy, true);
  }
  view.ItemInfoView().Show({.kind = InfoPanelKind::Common,
                            .icon = "Item-100002",
                            .title = "Toolbox",
                            .description = "Tap it. Something useful falls out."});
}

}  // namespace

FullBoard::FullBoard(Engine& engine)
    : engine_(engine),
      application_("app", &engine.scope),
      root_(engine.stage.Root().AddChild("app")) {
  root_.anchorMax = {1, 1};
  // The scope has to hang on the root before the view is created below it, as the view asks for
  // its services there.
  root_.SetScope(&application_);
  InstallUi(application_);
  InstallSeededRandom(application_);
  InstallMotionTools(application_);
  InstallScreenParts(application_);
  InstallBoardScreenParts(application_);
  FillBoard(engine.templates.Create<BoardView>("Board/BoardView", root_));
}

// Members are destroyed after this body, so the scope still lives while the views go. Freeing them
// at once keeps them from outliving it.
FullBoard::~FullBoard() {
  root_.Destroy();
  engine_.stage.FreeDestroyed();
}

// The item belongs to the root, so the reference that is returned holds only as long as this
// FullBoard does.
Object& FullBoard::AddFlyingItem() {
  auto& view = engine_.templates.Create<ItemMoveView>("Board/BoardItemMoveView", root_);
  view.Entry().SetItemVisual("Item-101003");
  SetCanvas(view.GetObject(), CanvasId::FullscreenUIOverlays);
  view.GetObject().SetActive(true);
  return view.GetObject();
}
