#pragma once

#include <optional>

#include "ui/ui_hold.h"

class BoardItemModel;
class ISourceRefreshModel;

// What a lesson is about must not change while the player reads. Each lasts as long as it is held.
[[nodiscard]] UIHold KeepBubble(const BoardItemModel& bubble);
[[nodiscard]] UIHold KeepEmpty(const BoardItemModel& generator);
[[nodiscard]] UIHold KeepOpening(const BoardItemModel& chest, float openTimer);
[[nodiscard]] UIHold OverrideRechargeCost(ISourceRefreshModel& refills, std::optional<int> cost);
