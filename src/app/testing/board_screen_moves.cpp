#include "app/testing/board_screen_moves.h"

#include <fmt/format.h>

#include "app/testing/test_game.h"
#include "board/board_model.h"
#include "board/cells/board_grid.h"
#include "board/cells/board_item_model.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_cells.h"
#include "board_screen/cells/cell_effect_view.h"
#include "board_screen/flights/item_move_view.h"
#include "catalog/board_item_database.h"
#include "hud/view/bottom_bar_view.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/engine.h"

namespace {

std::string IconOf(BoardEntryView& view, CellEffect effect) {
  if (!view.IsEffectShown(effect)) return {};
  return view.Effect(effect).FindPart("icon").Get<Image>()->Sprite();
}

bool ShowsItem(BoardEntryView& view, const BoardItemModel* item,
               const BoardItemDatabase& pictures) {
  const bool isCobwebbed = item && item->IsLocked() && !item->IsHidden();
  if (view.IsEffectShown(CellEffect::LockedItem) != isCobwebbed) return false;
  if (view.IsEffectShown(CellEffect::Bubble) != (item && item->IsBubble())) return false;
  if (!item) return view.ItemSprite().empty();

  const int id = item->IsHidden() ? item->HiddenItemId() : item->Id();
  const std::string& picture = pictures.GetById(id);
  return view.ItemSprite() == picture || IconOf(view, CellEffect::Bubble) == picture ||
         IconOf(view, CellEffect::Backpack) == picture ||
         IconOf(view, CellEffect::SourceAccelerator) == picture ||
         view.ItemSprite() == pictures.GetById(id, BoardItemSpriteType::OpenChest);
}

bool IsInFullSight(const BoardEntryView& view) {
  const Object& body = *view.ItemContainer().Parent();
  return body.opacity == 1 && body.scale.x > 0.8f;
}

}  // namespace

void BoardScreenMoves::Open() {
  const Object& button = game_.Get<BottomBarView>().BoardButton().GetObject();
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
}

void BoardScreenMoves::Lift(Vec2Int cell) {
  finger_ = PixelOf(cell);
  game_.Engine().input.Press(0, finger_);
  game_.journey.Frames(2);
  MoveTo(finger_ + Vec2{4, -4}, 1);
}

void BoardScreenMoves::MoveTo(Vec2 pixel, int frames) {
  for (int left = frames; left > 0; --left) {
    finger_ = Lerp(finger_, pixel, 1.0f / left);
    game_.Engine().input.Move(0, finger_);
    game_.journey.Frames();
  }
}

void BoardScreenMoves::Release() {
  game_.Engine().input.Release(0, finger_);
  game_.journey.Frames();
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
    if (!cell->IsHeld() && IsInFullSight(view) &&
        ShowsItem(view, item, game_.Get<BoardItemDatabase>())) {
      continue;
    }
    wrong.push_back(fmt::format("{} holds {} and shows \"{}\"", view.GetObject().name,
                                item ? item->Id() : 0, view.ItemSprite()));
  }
  return wrong;
}
