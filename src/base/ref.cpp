/*
 * Lets links learn that their object is gone: the object and its links share one counted Life, and
 * whichever lets go last deletes it.
 */
#include "base/ref.h"

#include "base/error.h"

void Referable::EmptyRefs() {
  if (!life_) return;
  life_->isOver = true;
  // With links left, the last RefLink deletes it.
  if (life_->links == 0) delete life_;
  life_ = nullptr;
}

RefLink::RefLink(const Referable* target) {
  if (!target) return;
  if (!target->life_) target->life_ = new Referable::Life;
  life_ = target->life_;
  ++life_->links;
}

RefLink::RefLink(const RefLink& other) : life_(other.life_) {
  if (life_) ++life_->links;
}

RefLink::~RefLink() {
  if (!life_ || --life_->links > 0 || !life_->isOver) return;
  delete life_;
}

void RefLink::ThrowEmpty() { throw InvalidOperationError("the object is gone"); }
