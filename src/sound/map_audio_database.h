/*
 * Describes the sounds of a map as a plain record, and declares the loader that reads the records.
 * The members hold names, not the sounds themselves; AudioModel keeps the records by map id and
 * passes the active one to its music, effects and ambient models. Every member starts out empty or
 * zero, so a record can be made without naming each sound.
 */
#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "persistence/map_id.h"

class Resources;

// What one map sounds like: names of sounds. "Databases/MapAudioDatabases" holds one file for each.
struct MapAudioDatabase {
  // The key in AudioModel, so two records with the same id make its constructor throw. The record
  // of Map0 also serves the maps that have none of their own.
  MapId mapId = {};
  std::vector<std::string> musicTracks = {};  // in playing order
  float intervalBetweenTracks = {};           // seconds of silence
  // AmbientSoundsModel plays this or the next one as a loop, depending on which of its two Play
  // methods was called last.
  std::string tutorialAmbient = {};
  std::string defaultAmbient = {};

  std::string boardDrop = {};
  std::string boardMerge = {};
  std::string button = {};
  std::string coinsSplash = {};
  std::string coins = {};
  std::string next = {};
  std::string openBoard = {};
  std::string openQuest = {};
  std::string questComplete = {};
  std::string levelUp = {};
  std::string closeMenu = {};
  std::string shopOpen = {};
  std::string sourceRefresh = {};
  std::string chestSpeedUp = {};
  std::string dialogTyping = {};
  std::string closeBoard = {};
  std::string closeQuestDetails = {};
  std::string hiddenDiscovered = {};
  std::string dailyQuestCompleted = {};
  std::string questMerge = {};
  std::string footstep = {};
  std::string orderDelivered = {};
  std::string earnSoftCurrency = {};
  std::string earnHardCurrency = {};
  std::string earnExperience = {};
  std::string earnEnergy = {};
  std::string timeBoost = {};
  std::string maximumEnergyBoost = {};
  std::string treasureChanceBell = {};

  // Kept for scenes on the map.
  std::string carriage = {};
  std::string cut = {};
  std::string doorOpen = {};
  std::string floorCollapse = {};
  std::string hammer = {};
  std::string puff = {};
  std::string woodPuff = {};
  std::string woodPuff2 = {};
  std::string wood = {};

  // Compares every member, the interval exactly and not within a tolerance. A new member takes
  // part by itself, unlike in the list below.
  bool operator==(const MapAudioDatabase&) const = default;
  // Pairs every member with its key. The keys are spelled by hand and do not always match the
  // members: mapId goes under "MapId" and timeBoost under "TimeBoost", while boardDrop keeps its
  // name. A new sound needs an entry here besides its member.
  static constexpr auto fields = Fields(
      Field{"MapId", &MapAudioDatabase::mapId},
      Field{"musicTracks", &MapAudioDatabase::musicTracks},
      Field{"intervalBetweenTracks", &MapAudioDatabase::intervalBetweenTracks},
      Field{"tutorialAmbient", &MapAudioDatabase::tutorialAmbient},
      Field{"defaultAmbient", &MapAudioDatabase::defaultAmbient},
      Field{"boardDrop", &MapAudioDatabase::boardDrop},
      Field{"boardMerge", &MapAudioDatabase::boardMerge},
      Field{"button", &MapAudioDatabase::button}, Field{"carriage", &MapAudioDatabase::carriage},
      Field{"coinsSplash", &MapAudioDatabase::coinsSplash},
      Field{"coins", &MapAudioDatabase::coins}, Field{"cut", &MapAudioDatabase::cut},
      Field{"doorOpen", &MapAudioDatabase::doorOpen},
      Field{"floorCollapse", &MapAudioDatabase::floorCollapse},
      Field{"hammer", &MapAudioDatabase::hammer}, Field{"next", &MapAudioDatabase::next},
      Field{"openBoard", &MapAudioDatabase::openBoard},
      Field{"openQuest", &MapAudioDatabase::openQuest}, Field{"puff", &MapAudioDatabase::puff},
      Field{"woodPuff", &MapAudioDatabase::woodPuff},
      Field{"woodPuff2", &MapAudioDatabase::woodPuff2}, Field{"wood", &MapAudioDatabase::wood},
      Field{"questComplete", &MapAudioDatabase::questComplete},
      Field{"levelUp", &MapAudioDatabase::levelUp},
      Field{"closeMenu", &MapAudioDatabase::closeMenu},
      Field{"shopOpen", &MapAudioDatabase::shopOpen},
      Field{"sourceRefresh", &MapAudioDatabase::sourceRefresh},
      Field{"chestSpeedUp", &MapAudioDatabase::chestSpeedUp},
      Field{"dialogTyping", &MapAudioDatabase::dialogTyping},
      Field{"closeBoard", &MapAudioDatabase::closeBoard},
      Field{"closeQuestDetails", &MapAudioDatabase::closeQuestDetails},
      Field{"hiddenDiscovered", &MapAudioDatabase::hiddenDiscovered},
      Field{"dailyQuestCompleted", &MapAudioDatabase::dailyQuestCompleted},
      Field{"questMerge", &MapAudioDatabase::questMerge},
      Field{"footstep", &MapAudioDatabase::footstep},
      Field{"orderDelivered", &MapAudioDatabase::orderDelivered},
      Field{"EarnSoftCurrency", &MapAudioDatabase::earnSoftCurrency},
      Field{"EarnHardCurrency", &MapAudioDatabase::earnHardCurrency},
      Field{"EarnExperience", &MapAudioDatabase::earnExperience},
      Field{"EarnEnergy", &MapAudioDatabase::earnEnergy},
      Field{"TimeBoost", &MapAudioDatabase::timeBoost},
      Field{"MaximumEnergyBoost", &MapAudioDatabase::maximumEnergyBoost},
      Field{"TreasureChanceBell", &MapAudioDatabase::treasureChanceBell});
};

// Two records for one map, or none for Map0, pass through here. AudioModel finds the first in its
// constructor, and the second only when a map without a record becomes active.
std::vector<MapAudioDatabase> LoadMapAudioDatabases(const Resources& resources);
