/*
 * Turns a cell's model into what its view shows. ShowItem condenses the model into a CellLook; if
 * that differs from the last one, or nothing is shown, it clears the view and draws pictures, the
 * clip for a change in sight, the order mark and the kind controllers, in that order. look_,
 * formerLook_ and isShown_ carry the state between calls, so a repeated ShowItem disturbs nothing,
 * and a farewell clip can draw an item that the model has let go. Other methods lay passing clips
 * and effects over that.
 */
#include "board_screen/cells/board_entry_visual_controller.h"

#include <algorithm>
#include <utility>

#include "board/cells/board_grid.h"
#include "board/cells/board_item_model.h"
#include "board/flights/flight_space.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/cells/cell_effect_view.h"
#include "board_screen/cells/cell_services.h"
#include "board_screen/kinds/item_kind_controller.h"
#include "catalog/board_item_database.h"
#include "catalog/board_item_settings.h"
#include "options/game_settings_model.h"
#include "platform/engine/drawing/image.h"
#include "progress/order_needs.h"

namespace {

using Cover = CellLook::Cover;

constexpr Vec2 kHiddenPictureSize = {136, 136};  // it is the whole cell
constexpr Vec2 kCobwebbedPictureSize = {104, 104};

// They outlast the item under them, and end by themselves.
constexpr CellEffect kTemporaryEffects[] = {
    CellEffect::Illumination, CellEffect::MergeShow, CellEffect::MergeSourceShow,
    CellEffect::MergePartialOrderShow, CellEffect::MergeCompleteOrderShow};

bool IsTemporary(CellEffect effect) {
  return std::ranges::find(kTemporaryEffects, effect) != std::end(kTemporaryEffects);
}

bool ShowsMaxLevel(const BoardItemModel& item, const CellLook& look) {
  return item.IsMaxLevel() && !item.IsAutoSource() && !item.IsManualSource() &&
         !item.IsObstacle() && look.itemIdInside == 0;
}

}  // namespace

// ShowItem asks this anew and records the answer in the look, so switching the setting makes the
// next ShowItem redraw a cell that holds an item.
bool CellServices::UseEffects() const { return settings.IsBoardEffectEnabled(); }

// The services are kept by reference and must outlive the controller.
BoardEntryVisualController::BoardEntryVisualController(BoardEntryModel& model, BoardEntryView& view,
                                                       const CellServices& services)
    : model_(model), view_(view), services_(services), moveTowards_(services.runner) {}

// Defined here because kinds_ owns ItemKindControllers, which the header merely declares; deleting
// them needs the full type.
BoardEntryVisualController::~BoardEntryVisualController() = default;

void BoardEntryVisualController::ShowItem() {
  const CellLook look = LookOf(Item(), services_.UseEffects());
  // Orders are no part of a CellLook, so the mark is brought up to date even when the look is the
  // same.
  if (isShown_ && look == look_) return UpdateOrderMark();

  // Taken before Clear, which resets isShown_. The uniqueId tells a change of one item, such as a
  // lost cobweb, from another item of the same itemId that took its place.
  const bool changesInSight = isShown_ && look_.uniqueId == look.uniqueId;
  Clear();
  // Clear disables the old kinds, which can change the model; a look that no longer matches is
  // dropped and the work starts over. Passing the old usesEffects makes the comparison depend on
  // the item alone.
  if (LookOf(Item(), look.usesEffects) != look) return ShowItem();  // an obstacle has broken now
  // An empty look is not stored: when item 12 leaves and item 15 arrives, look_ goes from 12 to
  // empty to 15, while formerLook_ stays at 12.
  if (look != look_ && !look_.IsEmpty()) formerLook_ = look_;
  look_ = look;
  isShown_ = true;
  if (look.IsEmpty()) return;

  ShowPictures(look);
  const auto& gift = Item()->Settings().collectible;
  view_->SetCosts(gift && gift->infiniteEnergy);
  // Must follow Clear, which resets the view and hides the Uncovering effect that this may start.
  // formerLook_ holds the same item's previous look here, since an unchanged look has returned
  // above.
  if (changesInSight) PlayChange(formerLook_, look);
  UpdateOrderMark();
  ShowKinds(*Item());
}

void BoardEntryVisualController::ShowFormerItem(int itemId) {
  Clear();
  // formerLook_ brings back the cover and a bag's content, but fits only the item it was taken
  // from; for another id the bare picture is drawn. isShown_ stays false, so the next ShowItem
  // draws the cell anew even if the look is unchanged.
  ShowPictures(formerLook_.itemId == itemId ? formerLook_ : CellLook{.itemId = itemId});
}

void BoardEntryVisualController::ClearItem() { Clear(); }

void BoardEntryVisualController::ClearTemporaryEffects() {
  for (const CellEffect effect : kTemporaryEffects) view_->ShowEffect(effect, false);
}

void BoardEntryVisualController::PlayBounceAnimation() {
  view_->Play(BoardEntryView::kBounceAnimation);
}

void BoardEntryVisualController::PlayTimeBoostAnimation() {
  if (!isShown_ || look_.cover == Cover::Hidden) return;
  view_->Play(BoardEntryView::kSingleBounceAnimation);
  for (const auto& kind : kinds_) kind->SyncView();
}

void BoardEntryVisualController::PlayIlluminateBoardCellAnimation() {
  // Worked out from the model, because orderMark_ is None after Clear until the next ShowItem. A
  // complete mark gets the plain clip, as does none.
  const bool isForOrder = OrderMark() == QuestItemColor::PartialItemQuest;
  view_->Effect(CellEffect::Illumination)
      .PlayAndHide(isForOrder ? "MergeOrderCellAnimation" : "MergeCellAnimation");
}

void BoardEntryVisualController::PlayMergeShowEffectAnimation(bool isSource) {
  const QuestItemColor mark = OrderMark();
  // The order mark outweighs isSource: a source that is partly wanted flashes with
  // MergePartialOrderShow, not with MergeSourceShow.
  CellEffect effect = isSource ? CellEffect::MergeSourceShow : CellEffect::MergeShow;
  if (mark == QuestItemColor::PartialItemQuest) effect = CellEffect::MergePartialOrderShow;
  if (mark == QuestItemColor::CompleteItemQuest) effect = CellEffect::MergeCompleteOrderShow;
  view_->Effect(effect).PlayAndHide("MergeShowAnimation");
}

void BoardEntryVisualController::SetGodrayEffectActive(bool isActive) {
  view_->ShowEffect(CellEffect::Godray, isActive);
}

void BoardEntryVisualController::SetMergeHelperAnimationActive(bool isActive, double time) {
  if (isActive) view_->PlayMergeHelperAnimation(time);
}

void BoardEntryVisualController::PlayMoveTowardsEffect(Vec2 origin, Vec2 destination) {
  Object& object = view_->GetObject();
  object.SetSiblingIndex(static_cast<int>(object.Parent()->Children().size()) - 1);
  moveTowards_.Start(MoveTowards(FlightToScreen(origin), FlightToScreen(destination)));
}

void BoardEntryVisualController::ShowOrderMark(QuestItemColor mark) {
  const bool isComplete = mark == QuestItemColor::CompleteItemQuest;
  view_->ShowEffect(CellEffect::QuestItemBackground, mark != QuestItemColor::None);
  view_->ShowEffect(CellEffect::QuestItemCheck, isComplete);
  if (mark == QuestItemColor::None) return;
  Object& ground = view_->Effect(CellEffect::QuestItemBackground).FindPart("ground");
  ground.Get<Panel>()->SetSkin(isComplete ? "cell-wanted" : "cell-partly");
  if (isComplete) view_->Effect(CellEffect::QuestItemCheck).Play("MissionCheckIconAppear");
}

bool BoardEntryVisualController::HasScreen() const { return view_ && view_->IsEnabled(); }

void BoardEntryVisualController::Clear() {
  isShown_ = false;
  orderMark_ = QuestItemColor::None;
  view_->Reset();
  view_->ClearItemVisual();
  view_->ResetItemSize();
  view_->SetCosts(false);
  for (int index = 0; index < kCellEffectCount; ++index) {
    // A merge flash begun before a redraw thus plays to its end; ClearTemporaryEffects is there to
    // hide it earlier.
    const auto effect = static_cast<CellEffect>(index);
    if (!IsTemporary(effect)) view_->ShowEffect(effect, false);
  }
  // The list is emptied before the first Disable, so a ShowItem or Clear called from within finds
  // no kinds to disable a second time.
  for (const auto& kind : std::exchange(kinds_, {})) kind->Disable();  // may change the board
}

void BoardEntryVisualController::ShowPictures(const CellLook& look) {
  const BoardItemDatabase& pictures = services_.pictures;
  const std::string& picture = pictures.GetById(look.itemId);
  view_->SetItemVisual(picture);
  switch (look.cover) {
    case Cover::Region:
      view_->ShowEffect(CellEffect::RegionCover, true);
      break;
    case Cover::Bubble:
      // The bubble carries the picture as its own icon; left in the view as well, it would show
      // twice.
      view_->ClearItemVisual();
      view_->Effect(CellEffect::Bubble).SetIcon(picture);
      view_->ShowEffect(CellEffect::Bubble, true);
      break;
    case Cover::Hidden:
      view_->SetItemVisual(pictures.GetById(look.hiddenItemId));
      view_->UpdateItemSize(kHiddenPictureSize);
      break;
    case Cover::Cobweb:
      view_->UpdateItemSize(kCobwebbedPictureSize);
      view_->ShowEffect(CellEffect::LockedItemBackground, true);
      view_->ShowEffect(CellEffect::LockedItem, true);
      break;
    case Cover::None:
      if (look.isActiveAccelerator) ShowActiveAccelerator(picture);
      if (look.itemIdInside == 0) break;
      // The pictures trade places: the item inside takes the cell, and the bag's own becomes the
      // icon of the Backpack effect.
      view_->SetItemVisual(pictures.GetById(look.itemIdInside));
      view_->Effect(CellEffect::Backpack).SetIcon(picture);
      view_->ShowEffect(CellEffect::Backpack, true);
      break;
  }
}

// The music reaches the cells around it, but not beyond the board's lower edge.
void BoardEntryVisualController::ShowActiveAccelerator(const std::string& picture) {
  CellEffectView& effect = view_->Effect(CellEffect::SourceAccelerator);
  // Position().x is the row, so of 9 rows the bottom one is 8. There a cell 100 high gets a reach
  // of 200 instead of 300. Without a model the full three cells are used.
  const bool isInBottomRow = model_ && model_->Position().x == services_.grid.Rows() - 1;
  effect.FindPart("reach").size.y = view_->GetObject().size.y * (isInBottomRow ? 2 : 3);
  effect.SetIcon(picture);
  effect.Show();
  view_->ClearItemVisual();
}

// Of one item, before the player's eyes.
void BoardEntryVisualController::PlayChange(const CellLook& from, const CellLook& to) {
  if (from.cover == Cover::Hidden && to.cover != Cover::Hidden) {
    CellEffectView& cover = view_->Effect(CellEffect::Uncovering);
    cover.SetIcon(services_.pictures.GetById(from.hiddenItemId));
    cover.PlayAndHide("PopCobwebAnimation");
  } else if (to.isActiveAccelerator && !from.isActiveAccelerator) {
    // ShowPictures has already started the idle loop through Show; the entrance takes over from it
    // and hands back to the loop at its end.
    view_->Effect(CellEffect::SourceAccelerator).PlayThenLoop("SourceAcceleratorActivated");
  } else if (from.cover == Cover::Cobweb && to.cover == Cover::None) {
    view_->Play(BoardEntryView::kSingleBounceAnimation);
  }
}

void BoardEntryVisualController::ShowKinds(BoardItemModel& item) {
  if (look_.cover == Cover::None) {
    const bool glows = item.IsCollectible() && item.IsMaxLevel() && look_.usesEffects;
    view_->ShowEffect(CellEffect::CollectibleGlow, glows);
    view_->ShowEffect(CellEffect::MaxLevelIndicator, ShowsMaxLevel(item, look_));
  }
  kinds_ = MakeKindControllers(*this, item, look_);
  // By index: a broken obstacle leaves its cell when it is shown, and takes the list along.
  for (size_t index = 0; index < kinds_.size(); ++index) kinds_[index]->Enable();
}

void BoardEntryVisualController::UpdateOrderMark() {
  const QuestItemColor mark = OrderMark();
  // A mark that stays the same is not drawn again, or the tick's appear clip would replay at every
  // ShowItem.
  if (std::exchange(orderMark_, mark) != mark) ShowOrderMark(mark);
}

QuestItemColor BoardEntryVisualController::OrderMark() const {
  const BoardItemModel* item = Item();
  if (!item || !item->IsFree() || item->IsRegionLocked() || item->IsObstacle()) {
    return QuestItemColor::None;
  }
  return QuestItemColorOf(item->Id(), services_.orders);
}

Routine BoardEntryVisualController::MoveTowards(Vec2 from, Vec2 to) {
  co_await view_->PlayAttractionMotionFromTo(from, to);
  OnMoveTowardsAnimationFinished.Raise();
}

// A flying item has no ground, and its tick was there before.
void ItemDragBoardEntryController::ShowOrderMark(QuestItemColor mark) {
  // A partial mark hides the tick just as no mark does.
  View().ShowEffect(CellEffect::QuestItemCheck, mark == QuestItemColor::CompleteItemQuest);
}
