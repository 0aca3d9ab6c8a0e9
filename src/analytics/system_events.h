/*
 * Offers the program's reports as static functions without state; each sends one event through the
 * manager it is given. The types it takes are only declared here, so a caller includes the headers
 * of those whose members or values it uses.
 */
#pragma once

#include <string>

#include "base/date_time.h"

class IAnalyticsManager;
// An enum class rests on int unless told otherwise, so both enums can be passed by value without
// their definitions. The definitions must keep that type.
enum class CurrencyType;
enum class InitializationPauseError : int;

// What is reported of the program itself: its start, its screens, and what failed. The rooms below
// report failures of their own through the manager.
struct SystemEvents {
  // The closed board comes before the open one. Both are int, so the compiler won't notice if they
  // are swapped.
  static void GameVitals(IAnalyticsManager& analytics, int fpsBoardClosed, int fpsBoardOpen,
                         float memoryReserved, float memoryAllocated);  // in megabytes
  static void OnMainMapLoaded(IAnalyticsManager& analytics, double totalSeconds);
  static void OnColdStartDetected(IAnalyticsManager& analytics);
  static void OnAppRestartRequested(IAnalyticsManager& analytics);
  static void OpenScreen(IAnalyticsManager& analytics, const std::string& current,
                         const std::string& source);
  static void PredictedBuyerDetected(IAnalyticsManager& analytics);

  static void SendCloudStorageError(IAnalyticsManager& analytics, int errorCode);
  static void SendCloudStorageUploadError(IAnalyticsManager& analytics);
  // The local date comes before the cloud's; swapped dates would compile as well.
  static void CloudSaveConflict(IAnalyticsManager& analytics, DateTime localUtc, DateTime cloudUtc);
  static void CloudSaveKeep(IAnalyticsManager& analytics);
  static void CloudSaveLoad(IAnalyticsManager& analytics);

  static void RemoteFetchFail(IAnalyticsManager& analytics);
  static void ForceUpdatePopupClick(IAnalyticsManager& analytics);
  static void GameConnectFail(IAnalyticsManager& analytics, InitializationPauseError error);
  static void NotEnoughCurrencyClick(IAnalyticsManager& analytics, CurrencyType type);
  static void GameDisconnect(IAnalyticsManager& analytics, InitializationPauseError error);
  static void GameReconnect(IAnalyticsManager& analytics, InitializationPauseError error);
};
