// Kite Day: its numbers stand in kite-day.json, its leaves and kites among the items.
#include "item_table.h"
#include "workshop.h"

namespace json = boost::json;

void MakeKiteDay(const Workshop& workshop) {
  json::object balance = workshop.HandWritten("kite-day.json").as_object();
  balance["participationSettings"].as_object()["collectibleSettings"] = KiteDayItems(workshop);
  workshop.WriteSettings("live-ops-balance-catalog-settings-1500",
                         {{"entries", json::array{balance}}});
}
