/*
 * Plays the board through its screen and compares what the cells show with what their models hold.
 * A drag is made of Lift, any number of MoveTo and then Release, which share finger_ as the last
 * place touched. The Put methods and AddEventBoard bypass play and set up models directly.
 * WrongCells is meant for a board at rest, so Rest belongs before it.
 */
#include "app/testing/board_screen_moves.h"

#include <fmt/format.h>

#include "app/testing/greetings.h"
#include "app/testing/test_game.h"
#include "board/board.h"
#include "board/board_visuals.h"
#include "board/cells/board_grid.h"
#include "board/cells/board_item_generator.h"
#include "board/cells/board_item_model.h"
#include "board/cells/first_board_settings.h"
#include "board/changes/board_actions.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_cells.h"
#include "board_screen/cells/cell_effect_view.h"
#include "board_screen/flights/item_move_view.h"
#include "catalog/board_item_database.h"
#include "catalog/testing/test_catalog.h"
#include "hud/view/bottom_bar_view.h"
#include "items/bubbles/bubble_item_model.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/engine.h"
#include "ui/closeable_ui_manager.h"

namespace {

// Empty while the effect is not shown, so a picture left in a hidden effect does not count.
std::string IconOf(BoardEntryView& view, CellEffect effect) {
  if (!view.IsEffectShown(effect)) return {};
  return view.Effect(effect).FindPart("icon").Get<Image>()->Sprite();
}

// The effects must match before the picture is looked at: a cobweb or bubble too many fails as
// surely as one too few. Without an item the cell must show no sprite.
bool ShowsItem(BoardEntryView& view, const BoardItemModel* item,
               const BoardItemDatabase& pictures) {
  // A hidden item must not show the LockedItem effect, even when it is locked.
  const bool isCobwebbed = item && item->IsLocked() && !item->IsHidden();
  if (view.IsEffectShown(CellEffect::LockedItem) != isCobwebbed) return false;
  if (view.IsEffectShown(CellEffect::Bubble) != (item && item->IsBubble())) return false;
  if (!item) return view.ItemSprite().empty();

  const int id = item->IsHidden() ? item->HiddenItemId() : item->Id();
  const std::string& picture = pictures.GetById(id);
  // The picture may be on the cell itself or inside one of three effects, and a chest may show its
  // open sprite instead; one match is enough.
  return view.ItemSprite() == picture || IconOf(view, CellEffect::Bubble) == picture ||
         IconOf(view, CellEffect::Backpack) == picture ||
         IconOf(view, CellEffect::SourceAccelerator) == picture ||
         view.ItemSprite() == pictures.GetById(id, BoardItemSpriteType::OpenChest);
}

bool IsInFullSight(const BoardEntryView& view) {
  const Object& body = *view.ItemContainer().Parent();
  // Opacity must be exactly 1, but scale has some room: 0.9 passes, 0.8 does not.
  return body.opacity == 1 && body.scale.x > 0.8f;
}

}  // namespace

void BoardScreenMoves::StartWithEverythingOpen() {
  // These files have to be written before Start, so that the game finds them when it loads. A new
  // game already meets a threshold of 0 completed quests.
  for (const char* feature : {"sale", "inventory-force", "cobweb-feature"}) {
    game_.WriteAsset(fmt::format("Settings/Remote/{}-unlock-settings.json", feature),
                     R"({"unlockType": "CompletedQuests", "value": 0})");
  }
  game_.Start();
}

void BoardScreenMoves::StartOnAnEmptyBoard() {
  StartWithEverythingOpen();
  // Cells are emptied while the board is still closed, so the screen opens on an empty one.
  for (const BoardEntryModel& entry : game_.Get<BoardGrid>()) {
    if (entry.HasItem()) Clear(entry.Position());
  }
  Open();
}

void BoardScreenMoves::Open() {
  const Object& button = game_.Get<BottomBarView>().BoardButton().GetObject();
  // Asks what a touch on the button's centre would hit. Another object on top, or nothing at all,
  // means waiting on.
  const auto isWithinReach = [&] {
    const Object* touched = game_.Engine().input.ObjectAt(button.WorldCenter());
    return touched && touched->IsBelow(button);
  };
  if (!game_.journey.WaitUntil(isWithinReach, 10)) throw Error("the board's button is covered");
  game_.journey.Tap(button.WorldCenter());
  if (!game_.journey.WaitUntil([this] { return game_.Get<IBoardModel>().IsOpen(); }, 1)) {
    throw Error("the board does not open");
  }
}

void BoardScreenMoves::Close() {
  game_.journey.Tap(game_.Get<BottomBarView>().BoardButton().GetObject().WorldCenter());
  if (!game_.journey.WaitUntil([this] { return !game_.Get<IBoardModel>().IsOpen(); }, 1)) {
    throw Error("the board does not close");
  }
  game_.journey.Frames(2);
  TakeGreetings(game_);  // Toast may have put something aside
}

void BoardScreenMoves::Rest() {
  constexpr double kLongestClip = 0.7;
  // Flights come first, as a landing can set off a clip; the wait then outlasts the longest one.
  // Screens are closed last, so that those opened meanwhile go too.
  Settle();
  game_.journey.Wait(kLongestClip);
  game_.Get<ICloseableUIManager>().CloseScreensAbove("board");
}

void BoardScreenMoves::Lift(Vec2Int cell) {
  finger_ = PixelOf(cell);
  game_.Engine().input.Press(0, finger_);
  game_.journey.Frames(2);
  // A small step with the finger down turns the press into a drag: pressed at (100, 200), the
  // finger ends at (112, 188).
  MoveTo(finger_ + Vec2{12, -12}, 1);
}

void BoardScreenMoves::MoveTo(Vec2 pixel, int frames) {
  for (int left = frames; left > 0; --left) {
    // Dividing by the frames left gives equal steps that end exactly on the target. From 0 to 90
    // in 3 frames, a third of 90 leads to 30, half of the remaining 60 to 60, and the whole rest
    // to 90. With 0 frames the finger stays where it is.
    finger_ = Lerp(finger_, pixel, 1.0f / left);
    game_.Engine().input.Move(0, finger_);
    game_.journey.Frames();
  }
}

void BoardScreenMoves::Release() {
  // Lets go where the last Lift or MoveTo left the finger, so a Lift has to come first.
  game_.Engine().input.Release(0, finger_);
  game_.journey.Frames();
}

void BoardScreenMoves::PutLocked(Vec2Int cell, int itemId) {
  At(cell).SetItem(
      game_.Get<BoardItemGenerator>().GenerateItem(itemId, {.isLocked = true, .hiddenItemId = -1}));
  game_.Get<BoardActions>().EntryChanged(At(cell));
}

void BoardScreenMoves::PutBubble(Vec2Int cell, int itemId, int gems, DynamicCostType cost) {
  // The offer starts at the game clock's present time, so its age follows the clock of the test
  // and not that of the machine.
  const BubbleItemData offer = {.startTime = game_.clock.UtcNow(),
                                .costType = cost,
                                .cost = CurrencyRewardSettings{CurrencyType::Hard, gems},
                                .duration = 60};
  At(cell).SetItem(game_.Get<BoardItemGenerator>().GenerateBubbleItem(itemId, offer));
  game_.Get<BoardActions>().EntryChanged(At(cell));
}

// Item settings, first cells and visuals are registered under the same boardId. The size is {rows,
// columns}: {3, 5} makes 15 first cells, a height of 3 and a width of 5. The visuals are those of
// the main board with other slot counts.
void BoardScreenMoves::AddEventBoard(int boardId, Vec2Int size) {
  game_.Get<IBoardItemSettingsProvider>().SubscribeBoardSettings(boardId, TestCatalog::Attic());
  game_.Get<FirstBoardSettingsProvider>().SubscribeBoardSettings(
      boardId, {std::vector<FirstItemSettings>(size.x * size.y)});
  const auto& main = game_.Get<MainBoardVisualsDatabase>();
  BoardVisuals visuals = {main.structureEntry, main.spriteEntry};
  visuals.structureEntry.slotCountHeight = size.x;
  visuals.structureEntry.slotCountWidth = size.y;
  game_.Get<BoardVisualsProvider>().AddEventBoard(boardId, visuals);
}

BoardEntryView& BoardScreenMoves::ViewAt(Vec2Int cell) {
  return game_.Get<BoardView>().GetEntryByPosition(cell);
}

std::string BoardScreenMoves::SpriteAt(Vec2Int cell) { return ViewAt(cell).ItemSprite(); }

int BoardScreenMoves::ItemsInTheAir() { return game_.Get<ItemMoveViewPool>().ShownCount(); }

std::vector<std::string> BoardScreenMoves::WrongCells() {
  std::vector<std::string> wrong;
  for (const auto& cell : game_.Get<BoardCells>()) {
    const BoardItemModel* item = cell->Model()->Item();
    BoardEntryView& view = cell->View();
    // A cell that is held or not in full sight counts as wrong even if its picture matches. In the
    // message, an empty cell holds 0.
    if (!cell->IsHeld() && IsInFullSight(view) &&
        ShowsItem(view, item, game_.Get<BoardItemDatabase>())) {
      continue;
    }
    wrong.push_back(fmt::format("{} holds {} and shows \"{}\"", view.GetObject().name,
                                item ? item->Id() : 0, view.ItemSprite()));
  }
  return wrong;
}
