/*
 * Holds the state that the maps share, such as the tutorial and the active map, as one section of
 * GameSaveData. New makes the sections for a fresh save, or for a loaded one that has no
 * "gameSessionData" at all. After reading, OnDeserialized passes the record to FinishReading. The
 * field table ties each member to its key in the JSON text.
 */
#pragma once

#include "persistence/map_id.h"
#include "persistence/saved.h"

// Declarations suffice for the wrapped members below; using a section takes its full definition.
struct ActDirectorData;
struct ActManagerData;
struct EventHistoryData;
struct LiveOpsManagerData;
struct NotificationIncentiveData;
struct PendingIAPData;
struct PlayerCategorizationBehaviourData;
struct RestorationCustomizationData;
struct ReviewIncentiveData;
struct SourceRewardData;
struct TutorialManagerData;
struct UserFeedbackData;

// The state of the game that belongs to no single map.
struct GameSessionData {
  MaybeSaved<TutorialManagerData> tutorial = {};
  // Has the type of the keys in gameContextsData, where the state of each map is kept.
  MapId activeMapId = {};
  Saved<NotificationIncentiveData> notificationIncentiveData = {};
  Saved<ReviewIncentiveData> reviewIncentiveData = {};
  Saved<UserFeedbackData> userFeedbackData = {};
  Saved<SourceRewardData> sourceRewardData = {};
  Saved<ActManagerData> actManagerData = {};
  Saved<ActDirectorData> actDirectorData = {};
  Saved<PendingIAPData> pendingIAPData = {};
  Saved<RestorationCustomizationData> restorationCustomizationData = {};
  Saved<EventHistoryData> eventHistoryData = {};
  Saved<LiveOpsManagerData> liveOpsManagerData = {};
  // The sample step in game_save_migration.h creates this key as an empty object, which shows how
  // an older save can be given a section.
  Saved<PlayerCategorizationBehaviourData> playerCategorizationBehaviourData = {};

  static GameSessionData New();
  void OnDeserialized();

  // A new member has to be entered here as well, or it will be lost between two runs. Renaming a
  // key needs a migration step that moves the old value.
  static constexpr auto fields =
      Fields(Field{"tutorial", &GameSessionData::tutorial},
             Field{"activeMapId", &GameSessionData::activeMapId},
             Field{"notificationIncentiveData", &GameSessionData::notificationIncentiveData},
             Field{"reviewIncentiveData", &GameSessionData::reviewIncentiveData},
             Field{"userFeedbackData", &GameSessionData::userFeedbackData},
             Field{"sourceRewardData", &GameSessionData::sourceRewardData},
             Field{"actManagerData", &GameSessionData::actManagerData},
             Field{"actDirectorData", &GameSessionData::actDirectorData},
             Field{"pendingIAPData", &GameSessionData::pendingIAPData},
             Field{"restorationCustomizationData", &GameSessionData::restorationCustomizationData},
             Field{"eventHistoryData", &GameSessionData::eventHistoryData},
             Field{"liveOpsManagerData", &GameSessionData::liveOpsManagerData},
             Field{"playerCategorizationBehaviourData",
                   &GameSessionData::playerCategorizationBehaviourData});
};
