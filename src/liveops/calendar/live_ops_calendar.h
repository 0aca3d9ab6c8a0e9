#pragma once

#include "base/ordered_map.h"
#include "liveops/calendar/schedule_settings.h"

// The dates of one template, by their uids.
using LiveOpsCalendar = OrderedMap<int, LiveOpsScheduleSettings>;

// Dates that cannot be right are logged and left out.
LiveOpsCalendar MakeLiveOpsCalendar(const LiveOpsTemplateScheduleCatalogSettings& settings,
                                    int templateId, DateTime now);

// The days since the year 1900 behind the balance's id: the same however often it is reckoned. None
// when that is no whole number of 32 bits.
std::optional<int> BuildLiveOpsUid(int balanceId, DateTime beginning);
