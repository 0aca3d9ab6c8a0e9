#pragma once

#include <optional>
#include <string>

#include "base/enum_names.h"

enum class AdditionalBadgeType { MergeEvent, BoardEvent };
template <>
struct EnumNames<AdditionalBadgeType> {
  static constexpr EnumName all[] = {{"MergeEvent", AdditionalBadgeType::MergeEvent},
                                     {"BoardEvent", AdditionalBadgeType::BoardEvent}};
};

// The little badge by which a card or a bubble shows the points that an event would give for it.
struct CardAdditionalBadge {
  AdditionalBadgeType type = {};  // chooses its place on the card
  std::string view;               // a template
  std::string icon;

  bool operator==(const CardAdditionalBadge&) const = default;
};

// What one event wants a badge to show.
struct BadgeSetup {
  int id = 0;
  std::string text;  // a bubble on the board shows none
  bool activeState = false;
  std::optional<CardAdditionalBadge> badge;  // none: there is nothing to make a view of

  bool operator==(const BadgeSetup&) const = default;
};
