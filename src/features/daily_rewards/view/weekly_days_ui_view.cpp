/*
 * Makes the cards of the week and the reward tiles on them as they are needed, and tints the cards
 * in the light of their day.
 */
#include "features/daily_rewards/view/weekly_days_ui_view.h"

#include "base/scope.h"
#include "features/daily_rewards/view/daily_rewards_database.h"
#include "platform/engine/drawing/painter_styles.h"
#include "platform/engine/scene/templates.h"

// Makes what is missing, and shows so many.
template <class T>
static void ShowSoMany(std::vector<Ref<T>>& all, int count, const char* name, Object& parent) {
  while (std::ssize(all) < count) {
    all.emplace_back(parent.GetScope().Get<Templates>().Create<T>(name, parent));
  }
  // Going from 7 to 5 hides the last two, which return without being made again.
  for (int i = 0; i < std::ssize(all); ++i) all[i]->GetObject().SetActive(i < count);
}

// Today's card inherits this, so locked and available mornings are set up alike.
void WeeklyDayElementLockedState::Setup(int day, const WeeklyRewardsDatabaseEntry& light) {
  day_->SetText(std::to_string(day));
  background_->SetTint(ColorIn(light.background));
  foreground_->SetTint(ColorIn(light.foreground));
  headerBackground_->SetTint(ColorIn(light.headerBackground));
  headerForeground_->SetTint(ColorIn(light.headerForeground));
}

// Hidden tiles stay in the returned list, so its size can exceed count.
const std::vector<Ref<ItemProductUIView>>& WeeklyDayElementCollectedState::Tiles(int count) {
  ShowSoMany(tiles_, count, "DailyRewards/DailyItemUIView", *rewards_);
  return tiles_;
}

const std::vector<Ref<WeeklyDayElementUIView>>& WeeklyDaysUIView::Cards(int count) {
  ShowSoMany(cards_, count, "DailyRewards/WeeklyDayElementUIView", *box_);
  return cards_;
}
