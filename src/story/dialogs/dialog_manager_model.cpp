/*
 * Holds the current dialog message and works out where its box goes. An exact position wins over
 * anchors, and anchors win over the message's own share of the height.
 */
#include "story/dialogs/dialog_manager_model.h"

#include <algorithm>

namespace {

// Heights grow downwards. With half a box of 100, a screen of 1000 and an offset of 0.02 the
// distance is 120: a lower point at 700 gives 820, which fits under the limit of 900. One at 800
// gives 920, so the box goes above the upper point.
float HeightBetweenAnchors(const DialogAnchors& anchors, float halfBox, float screenHeight) {
  const float distance = halfBox + screenHeight * anchors.offset;
  const float below = anchors.lowerPoint.y + distance;
  const bool fitsBelow = below <= screenHeight - halfBox;
  return fitsBelow && !anchors.enforceUpperPosition ? below : anchors.upperPoint.y - distance;
}

}  // namespace

void DialogManagerModel::ShowDialog(DialogMessageSettings message) {
  message_ = std::move(message);
  OnDialogStart.Raise();
}

void DialogManagerModel::ShowDialog(DialogMessageSettings message, const DialogAnchors& anchors) {
  // Set before the event, as a listener may ask for the place at once.
  anchors_ = anchors;
  ShowDialog(std::move(message));
}

void DialogManagerModel::ShowDialog(DialogMessageSettings message, Vec2 exactPosition) {
  exactPosition_ = exactPosition;
  ShowDialog(std::move(message));
}

void DialogManagerModel::HideDialog() {
  message_.reset();
  // Left in place, these would also position the next dialog shown without them.
  anchors_.reset();
  exactPosition_.reset();
  OnDialogEnd.Raise();
}

Vec2 DialogManagerModel::PlaceOfBox(Vec2 box, Vec2 screen) const {
  if (exactPosition_) return *exactPosition_;
  const float half = box.y / 2;
  const float share = message_ ? message_->normalizedVerticalPosition : 0;
  const float y =
      anchors_ ? HeightBetweenAnchors(*anchors_, half, screen.y) : screen.y * (1 - share);
  // Keeps the box on the screen: share 0 gives 1000, cut to 900. If the box is taller than the
  // screen, its top edge wins.
  return {screen.x / 2, std::max(half, std::min(y, screen.y - half))};
}
