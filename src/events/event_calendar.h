#pragma once

#include "events/event_services.h"
#include "events/event_settings.h"

// The first entry whose time is now; null: there is none.
const EventScheduleSettings* FindCurrentEvent(const EventScheduleCatalogSettings& calendar,
                                              const EventServices& services);
// Testers replace the calendar of a kind by one with an event that always runs.
bool IsMockSwitchedOn(const EventServices& services, const char* name);
void LogMissingBalance(int balanceId);
