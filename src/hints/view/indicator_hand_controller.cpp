/*
 * Shares one hand view among several users and remembers the latest as its owner. Drags run
 * through the movement helper, while a press is played by the view itself. A start takes the hand
 * over without asking, and Hide does nothing for anyone but the present owner.
 */
#include "hints/view/indicator_hand_controller.h"

#include "hints/view/indicator_hand_view.h"

IndicatorHandController::IndicatorHandController(IndicatorHandView& hand, ICoroutineRunner& runner,
                                                 const MergeableItemManagerModel& merges,
                                                 const ItemDragModel& drags,
                                                 const InputModel& input)
    : hand_(hand), movement_(runner, merges, drags, input) {
  movement_.Initialize(hand);
}

void IndicatorHandController::StartMergeAnimation(BoardEntryModel& origin,
                                                  BoardEntryModel& destination, Owner owner) {
  owner_ = owner;
  movement_.StartAnimation(origin, destination, true);
}

void IndicatorHandController::StartAnimation(Vec2 origin, Vec2 destination, Owner owner) {
  owner_ = owner;
  movement_.StartAnimation(origin, destination, true);
}

void IndicatorHandController::StartPressAnimation(Object& target, Owner owner) {
  owner_ = owner;
  // Ends the drag and its listeners first, which would otherwise move the hand away from the
  // target. It also hides the hand, so Show has to come after it.
  movement_.StopAnimation();
  hand_->Show();
  hand_->ShowSprite();
  hand_->PlacePointer(target, CanvasId::IAPOverlay);
  hand_->HandLoopingPressAnimation();
}

void IndicatorHandController::Hide(Owner owner) {
  if (owner == owner_) movement_.StopAnimation();
}
