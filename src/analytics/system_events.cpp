/*
 * Reports the program's own state to Firebase: speed, loading, screens, cloud saves and
 * connection. Most reports are a fixed name with parameters built on the spot. The connection
 * reports share a helper that adds the time played, which it reads from the statistics the manager
 * supplies. Nothing is kept between calls.
 */
#include "analytics/system_events.h"

#include <fmt/core.h>

#include "analytics/analytics.h"
#include "values/currency_type.h"

namespace {

// Month comes first and the hour runs to 23: 5 March 2024, 7:09 becomes "03/05/2024 07:09".
// Seconds are dropped, so two times within one minute read the same.
std::string ShortDate(DateTime time) {
  return fmt::format("{:02}/{:02}/{:04} {:02}:{:02}", time.Month(), time.Day(), time.Year(),
                     time.Hour(), time.Minute());
}

// The error is sent as its number, so renumbering InitializationPauseError changes the meaning of
// what is reported.
void SendConnectionEvent(IAnalyticsManager& analytics, const char* name,
                         InitializationPauseError error) {
  analytics.SendEvent(name, Sinks::Firebase, [error](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"total_in_app_time", statistics.TotalTimePlayed()},
                               {"error_code", static_cast<int>(error)}};
  });
}

}  // namespace

void SystemEvents::GameVitals(IAnalyticsManager& analytics, int fpsBoardClosed, int fpsBoardOpen,
                              float memoryReserved, float memoryAllocated) {
  // Memory is sent as text with one decimal: 512.34 becomes "512.3". The frame rates stay whole
  // numbers.
  analytics.SendEvent(
      "game_vitals", Sinks::Firebase,
      AnalyticsParameters{{"average_fps_board_opened", fpsBoardOpen},
                          {"average_fps_board_closed", fpsBoardClosed},
                          {"memory_reserved", fmt::format("{:.1f}", memoryReserved)},
                          {"memory_allocated", fmt::format("{:.1f}", memoryAllocated)}});
}

void SystemEvents::OnMainMapLoaded(IAnalyticsManager& analytics, double totalSeconds) {
  analytics.SendEvent("map_loading_time", Sinks::Firebase,
                      AnalyticsParameters{{"total_seconds", totalSeconds}});
}

void SystemEvents::OnColdStartDetected(IAnalyticsManager& analytics) {
  analytics.SendEvent("session_cold_start", Sinks::Firebase);
}

void SystemEvents::OnAppRestartRequested(IAnalyticsManager& analytics) {
  analytics.SendEvent("app_restart_request", Sinks::Firebase);
}

void SystemEvents::OpenScreen(IAnalyticsManager& analytics, const std::string& current,
                              const std::string& source) {
  // The screen is part of the event name and its source a parameter: current "shop" reports
  // screen_shop. Each distinct value of current therefore makes an event name of its own.
  analytics.SendEvent("screen_" + current, Sinks::Firebase,
                      AnalyticsParameters{{"source", source}});
}

void SystemEvents::PredictedBuyerDetected(IAnalyticsManager& analytics) {
  analytics.SendEvent("predicted_buyer_detected", Sinks::Firebase);
}

void SystemEvents::SendCloudStorageError(IAnalyticsManager& analytics, int errorCode) {
  analytics.SendEvent("cloudstorage_error", Sinks::Firebase,
                      AnalyticsParameters{{"error_code", errorCode}});
}

void SystemEvents::SendCloudStorageUploadError(IAnalyticsManager& analytics) {
  analytics.SendEvent("cloudstorage_upload_error", Sinks::Firebase);
}

void SystemEvents::CloudSaveConflict(IAnalyticsManager& analytics, DateTime localUtc,
                                     DateTime cloudUtc) {
  // Both dates are written by the same function, so they can be compared as they stand. No time
  // zone is converted here; the caller must pass UTC.
  analytics.SendEvent("CloudSaveConflict", Sinks::Firebase,
                      AnalyticsParameters{{"local_date_utc", ShortDate(localUtc)},
                                          {"cloud_date_utc", ShortDate(cloudUtc)}});
}

void SystemEvents::CloudSaveKeep(IAnalyticsManager& analytics) {
  analytics.SendEvent("cloud_save_keep", Sinks::Firebase);
}

void SystemEvents::CloudSaveLoad(IAnalyticsManager& analytics) {
  analytics.SendEvent("cloud_save_load", Sinks::Firebase);
}

void SystemEvents::RemoteFetchFail(IAnalyticsManager& analytics) {
  analytics.SendEvent("remote_fetch_fail", Sinks::Firebase);
}

void SystemEvents::ForceUpdatePopupClick(IAnalyticsManager& analytics) {
  analytics.SendEvent("force_update_popup_ok", Sinks::Firebase);
}

void SystemEvents::GameConnectFail(IAnalyticsManager& analytics, InitializationPauseError error) {
  SendConnectionEvent(analytics, "game_connect_fail", error);
}

void SystemEvents::NotEnoughCurrencyClick(IAnalyticsManager& analytics, CurrencyType type) {
  // Hard currency has a name of its own; any other type is reported as sc_popup_open_shop. A new
  // currency type would fall under that name too, unless a case is added.
  analytics.SendEvent(type == CurrencyType::Hard ? "hc_popup_open_shop" : "sc_popup_open_shop",
                      Sinks::Firebase);
}

// Differs from a failed connection and a reconnection only in the event name, so the three can be
// compared by error code and time played.
void SystemEvents::GameDisconnect(IAnalyticsManager& analytics, InitializationPauseError error) {
  SendConnectionEvent(analytics, "game_disconnect", error);
}

void SystemEvents::GameReconnect(IAnalyticsManager& analytics, InitializationPauseError error) {
  SendConnectionEvent(analytics, "game_reconnect", error);
}
