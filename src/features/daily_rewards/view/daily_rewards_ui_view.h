/*
 * Joins the cards of the week and the bar of the month in one closeable popup, with each part
 * handed to its own controller.
 */
#pragma once

#include "features/daily_rewards/view/monthly_days_ui_view.h"
#include "features/daily_rewards/view/weekly_days_ui_view.h"
#include "ui/view/popup_ui.h"

// The whole screen is a morning.
class DailyRewardsUIView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;
  std::string UIId() const override { return "daily_rewards"; }

  Part<WeeklyDaysUIView> week{*this, "week"};
  Part<MonthlyDaysUIView> month{*this, "month"};
};
