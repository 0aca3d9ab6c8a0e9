/*
 * Declares the writer that monthly and daily cards share. Its methods are const and it holds
 * nothing but references to texts, pictures and looks, which must outlive it.
 */
#pragma once

#include <string>

#include "events/almanac/almanac_data.h"

class BoardItemDatabase;
class LocalizationProvider;
class ZidezadePassMissionCardUIView;
struct ZidezadePassMissionsDatabase;

// Writes a task onto a card.
class MissionCardWriter {
 public:
  MissionCardWriter(const LocalizationProvider& texts, const BoardItemDatabase& pictures,
                    const ZidezadePassMissionsDatabase& looks)
      : texts_(texts), pictures_(pictures), looks_(looks) {}

  // Leaves the background alone, so it serves by itself for a card that brings its own.
  void Write(const ZidezadePassMissionInstance& mission, ZidezadePassMissionCardUIView& card) const;
  // With the ground that it has on the string.
  void WriteDaily(const ZidezadePassMissionInstance& mission,
                  ZidezadePassMissionCardUIView& card) const;

 private:
  std::string DescriptionOf(const ZidezadePassMissionInstance& mission) const;
  // An item merge shows the item itself, any other type the icon for that type.
  std::string PictureOf(const ZidezadePassMissionInstance& mission) const;

  const LocalizationProvider& texts_;
  const BoardItemDatabase& pictures_;
  const ZidezadePassMissionsDatabase& looks_;
};
