#pragma once

#include "hud/view/top_bar_element_view.h"

// The four counters, and the targets of all that flies to them; one for the game session.
class TopBarView : public View {
 public:
  using View::View;

  TopBarElementView& SoftCurrency() const { return *coins_; }
  TopBarElementView& HardCurrency() const { return *gems_; }
  EnergyView& Energy() const { return *energy_; }
  LevelView& Level() const { return *level_; }
  Object& SettingsSlot() const { return *settingsSlot_; }

  void SetTopBarBackgroundActive(bool isActive) { background_->SetActive(isActive); }

 private:
  Part<Object> background_{*this, "background"};
  Part<TopBarElementView> coins_{*this, "coins"};
  Part<TopBarElementView> gems_{*this, "gems"};
  Part<EnergyView> energy_{*this, "energy"};
  Part<LevelView> level_{*this, "level"};
  Part<Object> settingsSlot_{*this, "settingsSlot"};
};
