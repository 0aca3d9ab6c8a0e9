/*
 * Lets the piece of a cell follow the finger and brings it back afterwards. A drag lifts the piece
 * to a high layer; its end starts the flight home and reports the drop, and PutBack restores layer
 * and place.
 */
#include "platform/engine/demo/demo_cell.h"

#include "platform/engine/motion/motions.h"

namespace {

constexpr int kPieceLayer = 2;     // as the template has it
constexpr int kDraggedLayer = 30;  // above everything on the board

}  // namespace

// A web hides the checkered ground, so exactly one of the three is active.
void DemoCell::SetGround(bool isDark, bool isWebbed) {
  light_->SetActive(!isDark && !isWebbed);
  dark_->SetActive(isDark && !isWebbed);
  webbed_->SetActive(isWebbed);
}

void DemoCell::SetItem(std::string_view sprite) { item_->SetSprite(sprite); }

bool DemoCell::OnPress(const Touch&) {
  if (Item().empty()) return false;
  OnTouched.Raise();
  return true;
}

bool DemoCell::OnDragBegin(const Touch& touch) {
  // A piece still flying home cannot be grabbed, or flight and finger would both move it.
  if (Item().empty() || flight_.IsRunning()) return false;
  piece_->SetLayer(kDraggedLayer);
  OnDrag(touch);
  return true;
}

void DemoCell::OnDrag(const Touch& touch) { piece_->SetWorldCenter(touch.at); }

void DemoCell::OnDragEnd(const Touch& touch) {
  // The flight starts whether or not somebody takes the item.
  flight_ = StartCoroutine(FlyHome(this));
  OnDropped.Raise(touch.at);
}

Routine DemoCell::FlyHome(Ref<DemoCell> self) {
  co_await self->Service<Motions>().Move(*self->piece_, {}, 0.2);
  self->PutBack();
}

void DemoCell::PutBack() {
  piece_->SetLayer(kPieceLayer);
  piece_->at = {};
}
