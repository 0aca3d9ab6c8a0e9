/*
 * Builds the board's screen and dresses it for whichever board is loaded. OnCreated makes the
 * cells once, row by row, and SetStructure then sizes the frame, places the cells and hides those
 * that a smaller board lacks. The order of entries_ is what lookup, sibling order and ground
 * colours rely on. A scroll takes two steps: ShiftEntries displaces the rows and CallScroll brings
 * them home. A helper component asks the shell to rest while the board is untouched and calm.
 */
#include "board_screen/board_view.h"

#include <algorithm>
#include <utility>

#include "base/error.h"
#include "board/board_visuals.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/panel/board_item_info_view.h"
#include "board_screen/touch/item_selection_indicator_ui_view.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/scene/templates.h"
#include "platform/engine/shell/shell.h"
#include "ui/view/canvas_sorting.h"

namespace {

// The cells take these in turn; with an odd number of columns that makes a chequerboard.
struct BoardColorSet {
  std::string_view grounds[2];
  Color fill;
};
constexpr BoardColorSet kDefaultBoardColors = {{"ground-dark", "ground-light"}, kWhite};
constexpr BoardColorSet kAlternateBoardColors = {
    {"ground-alternate-dark", "ground-alternate-light"}, {0.8f, 0.84f, 0.95f, 1}};

// What twinkles on a board that nobody touches looks the same with half the pictures. A hint or a
// window that comes by itself is larger or moves faster, and has all of them.
class SavesPictures : public Component {
 public:
  using Component::Component;
  void OnEnabled() override {
    // The count starts when the board is shown, so a board just opened also runs for three seconds
    // before it may rest.
    lastTouch_ = GetStage().Clock().Time();
    SetUpdating(true);
  }
  void LateUpdate() override {
    constexpr double kUntouched = 3;  // seconds
    const double now = GetStage().Clock().Time();
    if (!Service<Input>().Fingers().empty()) lastTouch_ = now;
    // Rest is asked for anew in each frame that qualifies. The comparison of places runs only
    // after the quiet time, so its first run after a touch compares with older places and may
    // count as fast for one frame.
    if (now - lastTouch_ >= kUntouched && !MovesAnythingFast()) Service<Shell>().Rest();
  }

 private:
  bool MovesAnythingFast() {
    constexpr double kFast = 30;         // pixels a second
    constexpr float kLargestGlint = 90;  // from corner to corner
    const std::vector<Shown>& shown = GetStage().LastShown();
    // The limit for this frame alone: at 60 frames a second, 30 / 60 is half a pixel.
    const auto farthest = static_cast<float>(kFast * GetStage().Clock().DeltaTime());
    // Pictures are matched by their index in the list. When the count changes, an index may mean
    // another picture, so that frame counts as fast.
    bool isFast = shown.size() != places_.size();
    places_.resize(shown.size());
    for (size_t i = 0; i < shown.size(); ++i) {
      const Shown& each = shown[i];
      const Place now = {each.pose.Apply(each.size / 2),
                         {each.size.x * each.pose.scale.x, each.size.y * each.pose.scale.y}};
      // Stored before the skip below, so that a picture that is small or invisible now has a fresh
      // place to compare with once it grows or appears.
      const Place before = std::exchange(places_[i], now);
      // The size is measured along the diagonal: 60 x 60 gives about 85 and is ignored, 64 x 64
      // gives about 90.5 and is watched.
      if (each.opacity <= 0 || Length(now.size) < kLargestGlint) continue;
      // Half the change of size is added because a picture that grows about its centre moves its
      // corners by that much, although the centre stays.
      const float way = Length(now.center - before.center) + Length(now.size - before.size) / 2;
      if (way > farthest) isFast = true;
    }
    // The loop has no early return, since all places must be renewed for the next frame.
    return isFast;
  }

  struct Place {
    Vec2 center;
    Vec2 size;
  };

  double lastTouch_ = 0;
  std::vector<Place> places_;  // of all that is shown
};

}  // namespace

void BoardView::OnCreated() {
  BaseFullscreenUI::OnCreated();
  Templates& templates = Service<Templates>();
  for (int row = 0; row < kRows; ++row) {
    for (int column = 0; column < kColumns; ++column) {
      auto& entry = templates.Create<BoardEntryView>("Board/BoardEntryView", *entriesManager_);
      entry.Place({row, column});
      entry.SetBaseLayer(FirstEntryLayer());
      // Pushed row by row, which is the order GetMatrixIndex counts in. Cells made in another
      // order would be found under the wrong position.
      entries_.push_back(entry);
    }
  }
  GetObject().Add<SavesPictures>();
  selection_ = templates.Create<ItemSelectionIndicatorUIView>("Board/ItemSelectionIndicatorUIView",
                                                              GetObject(), false);
}

BoardEntryView& BoardView::GetEntryByPosition(Vec2Int position) const {
  // Both coordinates are checked, not just the index: {0, 7} would give index 7, which is the
  // valid cell {1, 0}.
  if (position.x < 0 || position.x >= kRows || position.y < 0 || position.y >= kColumns) {
    throw ArgumentError("the board's screen has no such cell");
  }
  return *entries_[GetMatrixIndex(position)];
}

void BoardView::BringToFront(BoardEntryView& entry) {
  // The last place among the 63 cells, so the entry brought forward latest is drawn above the
  // others.
  entry.GetObject().SetSiblingIndex(kRows * kColumns - 1);
}

void BoardView::ResetEntryOrder() {
  // Going upwards from 0 restores the order whatever it was, as each step leaves the cells already
  // placed where they are.
  for (int index = 0; index < std::ssize(entries_); ++index) {
    entries_[index]->GetObject().SetSiblingIndex(index);
  }
}

UIHold BoardView::LiftEntry(BoardEntryView& entry, int layer) {
  entry.SetBaseLayer(layer);
  // The home layer is worked out now and kept by value. The cell is held by a Ref, so a hold that
  // outlives it does nothing.
  return UIHold([entry = Ref(entry), home = FirstEntryLayer()] {
    if (entry) entry->SetBaseLayer(home);
  });
}

BoardItemInfoView& BoardView::ItemInfoView() const { return *itemInfo_->Get<BoardItemInfoView>(); }

ItemSelectionIndicatorUIView& BoardView::ItemSelectionView() const { return *selection_; }

void BoardView::SetStructure(const BoardStructureEntry& structure) {
  slotSize_ = structure.slotSize;
  const Vec2 padding = {structure.slotHorizontalPadding, structure.slotVerticalPadding};
  const Vec2 slots = {static_cast<float>(structure.slotCountWidth),
                      static_cast<float>(structure.slotCountHeight)};
  // Five by six slots of 100 with paddings of 20 and 30 make 520 x 630.
  boardSizeRect_->size = padding + slots * slotSize_;
  boardSizeRect_->scale = {structure.scale, structure.scale};
  // Added to the position from the template, not to the present one, so repeated calls do not add
  // up. The y offset is negated because y runs downwards here and a positive offset means up.
  boardSizeRect_->at = originalBoardPosition_ + Vec2{structure.offsetX, -structure.offsetY};
  window_->size = slots * slotSize_;
  entriesManager_->size = window_->size;
  // Takes back any shift left by a scroll, so the cells match the window again.
  entriesManager_->at = {};

  for (const Ref<BoardEntryView>& entry : entries_) {
    const auto [row, column] = entry->BoardPosition();
    Object& object = entry->GetObject();
    // The half puts a cell's position at the middle of its slot: row 2, column 3 with slots of 100
    // lands at 350, 250.
    object.at = Vec2{column + 0.5f, row + 0.5f} * slotSize_;
    object.SetActive(row < structure.slotCountHeight && column < structure.slotCountWidth);
  }
}

void BoardView::SetBoardSprites(std::string_view boardFrame, std::string_view boardFill) {
  boardFrame_->Get<Image>()->SetSprite(boardFrame);
  boardFill_->Get<Image>()->SetSprite(boardFill);
}

void BoardView::SetColors(bool isAlternate, bool appliesGradient) {
  const BoardColorSet& colors = isAlternate ? kAlternateBoardColors : kDefaultBoardColors;
  for (size_t index = 0; index < entries_.size(); ++index) {
    // With 7 columns, cell {1, 0} has index 7 and so differs from {0, 0} above it. An even number
    // of columns would give stripes.
    entries_[index]->SetGround(colors.grounds[index % std::size(colors.grounds)]);
  }
  boardFill_->Get<Image>()->SetTint(colors.fill);
  // Without this the gradients would change too; a caller that declines them keeps whichever was
  // active.
  if (!appliesGradient) return;
  defaultGradient_->SetActive(!isAlternate);
  alternateGradient_->SetActive(isAlternate);
}

void BoardView::SetGround(const std::string& ground) {
  for (size_t index = 0; index < entries_.size(); ++index) {
    entries_[index]->SetGround(ground + (index % 2 == 0 ? "-dark" : "-light"));
  }
}

void BoardView::SetEventBoardActive(bool isEventBoard) {
  event_->SetActive(isEventBoard);
  for (Object* part : {&*orders_, &*itemInfo_, &*specialButtons_}) part->SetActive(!isEventBoard);
}

void BoardView::ShiftEntries(float rowsDown) {
  // An earlier scroll that ends now must not switch off the clipping that this shift needs.
  scrolled_.Cancel();
  window_->clips = true;
  // Shifts add up until a scroll or SetStructure brings the cells home. Two rows of 142 move them
  // down by 284.
  entriesManager_->at.y += rowsDown * slotSize_;
}

Ending BoardView::CallScroll(double seconds) {
  Ending scroll = Service<Motions>().Move(*entriesManager_, {}, seconds, {.ease = Ease::InOutQuad});
  // The subscription is kept in a member so that ShiftEntries can cancel it. Clipping stays on
  // until the motion is over.
  scrolled_ = scroll.OnOver().Subscribe([this] { window_->clips = false; });
  return scroll;
}

// Requires the screen's object to have a layer of its own, as the value is read unchecked.
int BoardView::FirstEntryLayer() const { return *GetObject().Layer() + 1; }
