/*
 * Shows the player's counters, keeps them up to date, and lets buttons answer a click with a line
 * of text. OnCreated wires up both.
 */
#include "map/view/map_hud.h"

#include <fmt/core.h>

#include "map/player_counters.h"
#include "platform/engine/input/button.h"
#include "toolkit/number_formatter.h"

void MapHud::OnCreated() {
  auto& player = Service<IPlayerCounters>();
  Listen(player.OnChanged.Subscribe([this, &player] { ShowCounters(player); }));
  // The event reports changes only, so the first values are shown by hand.
  ShowCounters(player);

  ExplainButton("quests", "Map/quests_not_open");
  ExplainButton("shop", "Map/shop_not_open");
  ExplainButton("storage", "Map/storage_not_open");
  ExplainButton("board", "Map/board_not_open");
}

void MapHud::ShowCounters(const IPlayerCounters& player) {
  const PlayerCounters counters = player.Counters();
  energy_->SetText(fmt::format("{}/{}", counters.energy, counters.maximumEnergy));
  coins_->SetText(ToSpacedThousandString(counters.coins));
  gems_->SetText(ToSpacedThousandString(counters.gems));
  level_->SetText(std::to_string(counters.level));
}

// The callback keeps the bare term pointer, so pass text that outlives the view, as the literals
// above do.
void MapHud::ExplainButton(const char* button, const char* term) {
  Listen(FindPart(button).Get<Button>()->OnClick.Subscribe([this, term] {
    toastText_->SetTerm(term);
    toast_->Play();
  }));
}
