#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "base/log.h"

class BaseEventModel;
class ILocalizationProvider;
class TimeFormatter;

// What the screens of an event are written with.
struct EventWords {
  std::string TimeToStart(const BaseEventModel& event) const;

  const ILocalizationProvider& texts;
  const TimeFormatter& times;
};

// Null is logged: the screens then stay as they are.
template <class Skin>
const Skin* FindEventSkin(const std::vector<Skin>& skins, int id, std::string_view event) {
  const auto found = std::ranges::find(skins, id, &Skin::id);
  if (found != skins.end()) return &*found;
  LogError("Could not find skin for {} with skin Id {}", event, id);
  return nullptr;
}
