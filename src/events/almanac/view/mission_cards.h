#pragma once

#include <string>

#include "events/almanac/almanac_data.h"

class BoardItemDatabase;
class ILocalizationProvider;
class ZidezadePassMissionCardUIView;
struct SpecialTaskDatabase;

// Writes a task onto a card.
class MissionCardWriter {
 public:
  MissionCardWriter(const ILocalizationProvider& texts, const BoardItemDatabase& pictures,
                    const SpecialTaskDatabase& tasks)
      : texts_(texts), pictures_(pictures), tasks_(tasks) {}

  void Write(const ZidezadePassMissionInstance& mission, ZidezadePassMissionCardUIView& card) const;

 private:
  std::string DescriptionOf(const ZidezadePassMissionInstance& mission) const;
  std::string PictureOf(const ZidezadePassMissionInstance& mission) const;

  const ILocalizationProvider& texts_;
  const BoardItemDatabase& pictures_;
  const SpecialTaskDatabase& tasks_;
};
