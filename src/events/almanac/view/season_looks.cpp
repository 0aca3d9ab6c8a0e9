/*
 * Finds the pictures and the badge that belong to an id, and writes the countdown of a month. The
 * lookups treat an unknown id differently: a skin comes back as null, a badge as the default icon.
 */
#include "events/almanac/view/season_looks.h"

#include "catalog/characters/emoji.h"
#include "events/event_model.h"
#include "toolkit/localized_text.h"
#include "toolkit/time_formatter.h"

const ZidezadePassEventSkinDatabaseEntry* ZidezadePassEventSkinDatabase::Find(int id) const {
  return FindEventSkin(entries, id, "Zidezade Pass Event");
}

const std::string& BadgeIconDatabase::GetZidezadePassIconById(int eventId) const {
  const auto found =
      std::ranges::find(zidezadePassBadges, eventId, &ZidezadePassEventBadgeIconEntry::itemId);
  return found != zidezadePassBadges.end() ? found->icon : defaultZidezadePassEventBadge;
}

std::string SeasonWords::TimeLeft(const BaseEventModel& month) const {
  return LocalizedText(texts, "Main/season_pass_timer")
      .Format(EmojiInfo::ToEmojiTag(EmojiType::Clock, 1.5f), times.Format(month.TimeLeft()));
}
