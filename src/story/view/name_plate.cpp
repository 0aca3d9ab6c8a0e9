/*
 * Tints the plate, sets the name and widens the plate to fit it.
 */
#include "story/view/name_plate.h"

#include <algorithm>

void NamePlate::Setup(std::string_view name, Color color) {
  name_->SetText(name);
  background_->SetTint(color);
  Vec2& size = GetObject().size;
  // A name 150 wide on a plate 40 high needs 190.
  size.x = std::max(leastWidth_, name_->PreferredSize().x + size.y);  // the round ends stay free
}
