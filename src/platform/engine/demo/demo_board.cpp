/*
 * Plays a small merge board. OnCreated fills the counters and orders, builds the cells from kStart
 * and connects the events. A touch on a cell leads to Select, and a drop leads to Drop, which
 * calls Merge if two equal items meet. Merge changes the items at once, but the stars follow
 * later: the first arrival of the reward burst starts the counter, the last one opens the popup.
 */
#include "platform/engine/demo/demo_board.h"

#include <algorithm>
#include <array>

#include "platform/engine/demo/demo_popup.h"
#include "platform/engine/engine.h"

namespace {

// One letter a cell: # is a web, . is free.
constexpr std::array<std::string_view, DemoBoard::kRows> kStart = {"##c####", "#abb#s#", "#k.ctt#",
                                                                   "ggm.T.o", ".T.xhw.", "ll..e.f",
                                                                   "#r.GCE#", "##pF###", "#######"};

// The middle of a cell is 142 times its column or row plus 70, so row 3, column 4 lies at (638,
// 496) within the grid.
constexpr float kCellDistance = 142;
constexpr float kCellMiddle = 70;

struct ItemKind {
  std::string_view sprite;
  std::string_view name;
  int level = 1;
  std::string_view next;  // what two of them become
  char letter = 0;        // in the table above
};
// Kinds without a letter cannot stand in kStart; they come about by merging. An empty next ends a
// chain.
constexpr ItemKind kItemKinds[] = {
    {"1f955", "Carrot", 3, "1f345", 'c'},
    {"1f345", "Tomato", 4, "1f33d", 't'},
    {"1f33d", "Corn", 5, "1f966", 'm'},
    {"1f966", "Broccoli", 6, "1f96c", 'b'},
    {"1f96c", "Cabbage", 7},
    {"1f331", "Seedling", 1, "1fab4", 'g'},
    {"1fab4", "Flowerpot", 2, "1f9fa"},
    {"1f9fa", "Basket", 3, "", 'k'},
    {"1f9f0", "Toolbox", 3, "1f5c4-fe0f", 'T'},
    {"1f5c4-fe0f", "Cabinet", 4},
    {"1f527", "Wrench", 3, "1f528", 'w'},
    {"1f528", "Hammer", 4, "", 'h'},
    {"1f6e0-fe0f", "Tool set", 8, "", 'x'},
    {"1f33a", "Hibiscus", 4, "", 'a'},
    {"1f9f5", "Thread", 2, "", 's'},
    {"1f50b", "Battery", 2, "", 'o'},
    {"1f4e6", "Parcel", 1, "present", 'l'},
    {"present", "Present", 2, "", 'p'},
    {"1f4a1", "Light bulb", 5, "", 'e'},
    {"1f3ee", "Lantern", 6, "", 'f'},
    {"1f9f3", "Suitcase", 2, "", 'r'},
    {"1f526", "Torch", 4, "", 'F'},
    {"gem", "Gem", 1, "", 'G'},
    {"coin", "Coin", 1, "", 'C'},
    {"energy", "Energy", 1, "", 'E'},
};

// Searches by whichever member is given: the letter when the board is built, the sprite
// afterwards. Null means no kind matches, as for a free cell or a web.
const ItemKind* FindKind(const auto& value, auto ItemKind::*member) {
  const auto found = std::ranges::find(kItemKinds, value, member);
  return found == std::end(kItemKinds) ? nullptr : found;
}

}  // namespace

void DemoBoard::OnCreated() {
  energy_->SetIcon("energy");
  energy_->SetText("86/100");
  coins_->SetIcon("coin");
  coins_->SetText("1 240");
  gems_->SetIcon("gem");
  gems_->SetAmount(50);
  stars_->SetIcon("star");
  stars_->SetAmount(7);
  // Has to match the counter at the start, as Merge adds to this number and not to the one shown.
  starsAfterwards_ = stars_->Amount();

  tully_->Show({"tully-work", "1f966", "1f345"});
  pell_->Show({"pell-work", "1f528", "1f527", 120});
  quince_->Show({"quince-work", "1f33d"});
  fenn_->Show({"fenn", "1f3ee", "1f4e6"});
  CreateCells();
  // Needs the cells from CreateCells; this one holds the toolbox.
  Select(Cell(3, 4));

  reward_->SetTarget(stars_->Icon());
  // The total is read when the first star arrives, not when the listener is added, so it includes
  // the merge that sent the star. The count lasts as long as the arrivals are spread.
  Listen(reward_->OnFirstArrived.Subscribe(
      [this] { stars_->CountTo(starsAfterwards_, reward_->spread); }));
  Listen(reward_->OnLastArrived.Subscribe([this] {
    Service<Templates>().Create<DemoPopup>("Demo/Popup", GetObject()).Open(merged_ + "@large");
  }));
}

// Goes row by row, because Cell finds its entry at row * kColumns + column: Cell(3, 4) is entry
// 25.
void DemoBoard::CreateCells() {
  for (int row = 0; row < kRows; ++row) {
    for (int column = 0; column < kColumns; ++column) {
      DemoCell& cell = Service<Templates>().Create<DemoCell>("Demo/Cell", *grid_);
      const char what = kStart[row][column];
      cell.GetObject().at =
          Vec2{static_cast<float>(column), static_cast<float>(row)} * kCellDistance +
          Vec2{kCellMiddle, kCellMiddle};
      cell.SetGround((row + column) % 2 == 0, what == '#');
      // The signs # and . match no letter in kItemKinds, so those cells stay empty.
      if (const ItemKind* kind = FindKind(what, &ItemKind::letter)) cell.SetItem(kind->sprite);
      Listen(cell.OnTouched.Subscribe([this, &cell] { Select(cell); }));
      Listen(cell.OnDropped.Subscribe([this, &cell](Vec2 at) { Drop(cell, at); }));
      cells_.push_back(&cell);
    }
  }
}

// Moves the mark to this cell and describes its item. For a cell without a known item the mark
// still moves, but the description stays as it was.
void DemoBoard::Select(DemoCell& cell) {
  if (selected_) selected_->SetSelected(false);
  selected_ = &cell;
  cell.SetSelected(true);
  const ItemKind* kind = FindKind(cell.Item(), &ItemKind::sprite);
  if (!kind) return;
  infoItem_->SetSprite(kind->sprite);
  infoName_->SetText(kind->name);
  infoLevel_->SetText("Lv" + std::to_string(kind->level));
  infoText_->SetText(kind->next.empty() ? "Nothing better comes of it." : "Merge two to upgrade.");
}

// Looks for the cell under the point and merges only if it is another cell with an equal item that
// has a successor. In all other cases nothing changes here, and the piece flies home by itself.
void DemoBoard::Drop(DemoCell& from, Vec2 at) {
  const ItemKind* kind = FindKind(from.Item(), &ItemKind::sprite);
  for (const Ref<DemoCell>& cell : cells_) {
    if (!cell->GetObject().WorldRect().Contains(at)) continue;
    const bool isPair = cell.Get() != &from && cell->Item() == from.Item();
    if (isPair && kind && !kind->next.empty()) Merge(from, *cell, kind->next);
    return;
  }
}

// The view next points into kItemKinds, not into a cell, so it stays valid while both cells get
// new items.
void DemoBoard::Merge(DemoCell& from, DemoCell& to, std::string_view next) {
  merged_ = next;
  from.SetItem("");
  to.SetItem(next);
  to.PlayMerge();
  Select(to);

  // Added to the total and not to the number on screen, which may still be counting: two quick
  // merges lead from 7 to 37 and then to 67.
  starsAfterwards_ += kReward;
  reward_->GetObject().SetWorldCenter(to.GetObject().WorldCenter());
  reward_->Play();
}

// The view types are registered before the board is created, since its template and those it uses
// later refer to them by name.
DemoBoard& OpenDemo(Engine& engine) {
  engine.templates.Register<DemoBoard>("DemoBoard");
  engine.templates.Register<DemoCell>("DemoCell");
  engine.templates.Register<DemoCounter>("DemoCounter");
  engine.templates.Register<DemoOrder>("DemoOrder");
  engine.templates.Register<DemoPopup>("DemoPopup");
  return engine.templates.Create<DemoBoard>("Demo/Board", engine.scenes.Active());
}
