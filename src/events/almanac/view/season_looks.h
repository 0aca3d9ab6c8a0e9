/*
 * Holds the picture tables of the Almanac and the words its screens share. The tables are plain
 * structs whose static fields lists pair each member with its name, and they are searched by id.
 * SeasonWords adds the skins to the general event words, so a screen that has it can reach texts,
 * times and pictures together.
 */
#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "events/view/event_words.h"

// The pictures of one look of the Almanac.
struct ZidezadePassEventSkinDatabaseEntry {
  int id = {};
  std::string portrait = {};
  std::string introBG = {};
  std::string optionalIntroBGCover = {};  // may be empty
  std::string rewardTrackBG = {};
  std::string vipColumnBG = {};
  std::string goldenTicketBG = {};
  std::string tagOffer = {};

  using Self = ZidezadePassEventSkinDatabaseEntry;
  // A new picture needs a Field here as well as a member, or code that goes by this list will not
  // see it.
  static constexpr auto fields = Fields(
      Field{"id", &Self::id}, Field{"portrait", &Self::portrait}, Field{"introBG", &Self::introBG},
      Field{"optionalIntroBGCover", &Self::optionalIntroBGCover},
      Field{"rewardTrackBG", &Self::rewardTrackBG}, Field{"vipColumnBG", &Self::vipColumnBG},
      Field{"goldenTicketBG", &Self::goldenTicketBG}, Field{"tagOffer", &Self::tagOffer});
};

struct ZidezadePassEventSkinDatabase {
  static constexpr const char* kName = "ZidezadePassEventSkinDatabase";
  std::vector<ZidezadePassEventSkinDatabaseEntry> entries = {};

  // The pointer leads into entries, so it must not be kept across a change to that vector.
  const ZidezadePassEventSkinDatabaseEntry* Find(int id) const;  // null is logged

  static constexpr auto fields = Fields(Field{"entries", &ZidezadePassEventSkinDatabase::entries});
};

struct ZidezadePassEventBadgeIconEntry {
  int itemId = {};  // the month's id
  std::string icon = {};

  static constexpr auto fields = Fields(Field{"itemId", &ZidezadePassEventBadgeIconEntry::itemId},
                                        Field{"icon", &ZidezadePassEventBadgeIconEntry::icon});
};

// What a month has on its badges.
struct BadgeIconDatabase {
  static constexpr const char* kName = "BadgeIconDatabase";
  std::string defaultZidezadePassEventBadge = {};
  std::vector<ZidezadePassEventBadgeIconEntry> zidezadePassBadges = {};

  // The first entry with this id wins, and without one the default badge is returned. The
  // reference belongs to this database and lasts no longer than it does.
  const std::string& GetZidezadePassIconById(int eventId) const;

  static constexpr auto fields = Fields(
      Field{"defaultZidezadePassEventBadge", &BadgeIconDatabase::defaultZidezadePassEventBadge},
      Field{"zidezadePassBadges", &BadgeIconDatabase::zidezadePassBadges});
};

// What the screens of the Almanac are written with.
struct SeasonWords : EventWords {
  SeasonWords(const ZidezadePassEventSkinDatabase& skins, const ILocalizationProvider& texts,
              const TimeFormatter& times)
      : EventWords{texts, times}, skins(skins) {}

  std::string TimeLeft(const BaseEventModel& month) const;  // behind a little clock

  // Only referred to, so the database must outlive these words.
  const ZidezadePassEventSkinDatabase& skins;
};
