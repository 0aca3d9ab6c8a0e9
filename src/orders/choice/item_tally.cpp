/*
 * Counts the pieces of a list that match an id, a family or a level, with a fresh pass for each
 * question.
 */
#include "orders/choice/item_tally.h"

#include "options/game_global_settings.h"

int ItemTally::OfItem(int itemId) const {
  int count = 0;
  // The comparison adds 1 or 0, so an id that stands there twice counts twice.
  for (const int item : items) count += item == itemId;
  return count;
}

int ItemTally::OfFamily(int familyId) const {
  int count = 0;
  for (const int item : items) {
    count += GameGlobalSettings::ItemSettings::GetItemFamily(item) == familyId;
  }
  return count;
}

int ItemTally::OfLevel(int level) const {
  int count = 0;
  for (const int item : items) {
    count += GameGlobalSettings::ItemSettings::GetItemLevel(item) == level;
  }
  return count;
}
