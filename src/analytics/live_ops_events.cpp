#include "analytics/live_ops_events.h"

#include "analytics/analytics.h"

namespace {

// Additional parameters stand before the event's own ones.
void SendLiveOpsEvent(IAnalyticsManager& analytics, const char* name, int liveOpsUid,
                      int templateId, const AnalyticsParameters& own = {},
                      const AnalyticsParameters& additional = {}) {
  analytics.SendEvent(name, Sinks::Firebase | Sinks::Singular,
                      [=](const PlayStatistics& statistics) {
                        AnalyticsParameters parameters = statistics.GetGameDefaultParams();
                        parameters.Add("liveops_uid", liveOpsUid);
                        parameters.Add("template_id", templateId);
                        for (const auto& [key, value] : additional) parameters.Add(key, value);
                        for (const auto& [key, value] : own) parameters[key] = value;
                        return parameters;
                      });
}

}  // namespace

void LiveOpsEvents::OnTutoStarted(IAnalyticsManager& analytics, int liveOpsUid, int templateId) {
  SendLiveOpsEvent(analytics, "liveops_tuto_started", liveOpsUid, templateId);
}

void LiveOpsEvents::OnTutoCompleted(IAnalyticsManager& analytics, int liveOpsUid, int templateId) {
  SendLiveOpsEvent(analytics, "liveops_tuto_completed", liveOpsUid, templateId);
}

void LiveOpsEvents::OnInstructionsOpened(IAnalyticsManager& analytics, int liveOpsUid,
                                         int templateId) {
  SendLiveOpsEvent(analytics, "liveops_howtoplay_open", liveOpsUid, templateId);
}

void LiveOpsEvents::OnInstructionsClosed(IAnalyticsManager& analytics, int liveOpsUid,
                                         int templateId) {
  SendLiveOpsEvent(analytics, "liveops_howtoplay_close", liveOpsUid, templateId);
}

void LiveOpsEvents::OnLiveOpsStarted(IAnalyticsManager& analytics, int liveOpsUid, int templateId) {
  SendLiveOpsEvent(analytics, "liveops_started", liveOpsUid, templateId);
}

void LiveOpsEvents::OnLiveOpsEngaged(IAnalyticsManager& analytics, int liveOpsUid, int templateId,
                                     TimeSpan timeAfterStart, bool autoParticipate,
                                     const AnalyticsParameters& additional) {
  SendLiveOpsEvent(
      analytics, "liveops_engagement", liveOpsUid, templateId,
      {{"time_after_start", timeAfterStart.TotalSeconds()}, {"auto_participate", autoParticipate}},
      additional);
}

void LiveOpsEvents::OnLiveOpsCompleted(IAnalyticsManager& analytics, int liveOpsUid, int templateId,
                                       TimeSpan timeAfterStart, TimeSpan timeRemaining) {
  SendLiveOpsEvent(analytics, "liveops_completed", liveOpsUid, templateId,
                   {{"time_after_start", timeAfterStart.TotalSeconds()},
                    {"time_remaining", timeRemaining.TotalSeconds()}});
}

void LiveOpsEvents::OnLiveOpsEnded(IAnalyticsManager& analytics, int liveOpsUid, int templateId,
                                   bool hasParticipated, const AnalyticsParameters& additional) {
  AnalyticsParameters parameters = {{"has_participated", hasParticipated}};
  for (const auto& [key, value] : additional) parameters.Add(key, value);
  SendLiveOpsEvent(analytics, "liveops_ended", liveOpsUid, templateId, {}, parameters);
}

void LiveOpsEvents::OnLiveOpsRoundEnded(IAnalyticsManager& analytics, int liveOpsUid,
                                        int templateId, int roundId, TimeSpan timeAfterRoundStart,
                                        TimeSpan timeRemaining,
                                        const AnalyticsParameters& additional) {
  SendLiveOpsEvent(analytics, "liveops_round_ended", liveOpsUid, templateId,
                   {{"round_index", roundId},
                    {"time_after_round_start", timeAfterRoundStart.TotalSeconds()},
                    {"time_remaining", timeRemaining.TotalSeconds()}},
                   additional);
}

void LiveOpsEvents::OnBoardEventFamilyProgression(IAnalyticsManager& analytics, int liveOpsUid,
                                                  int templateId, int milestoneReached) {
  SendLiveOpsEvent(analytics, "board_event_progression_rewards", liveOpsUid, templateId,
                   {{"milestone_reached", milestoneReached}});
}

void LiveOpsEvents::OnLiveOpsAlbumCardCollected(IAnalyticsManager& analytics, int liveOpsUid,
                                                int templateId, int cardId, int cardQuantity) {
  SendLiveOpsEvent(analytics, "album_event_card_progression", liveOpsUid, templateId,
                   {{"card_acquired", cardId}, {"card_repetitions", cardQuantity}});
}

void LiveOpsEvents::OnLiveOpsAlbumPageCompleted(IAnalyticsManager& analytics, int liveOpsUid,
                                                int templateId, int pageId) {
  SendLiveOpsEvent(analytics, "album_event_page_progression", liveOpsUid, templateId,
                   {{"page_completed", pageId}});
}

void LiveOpsEvents::OnLiveOpsAlbumCompleted(IAnalyticsManager& analytics, int liveOpsUid,
                                            int templateId, int lastPageId, bool isPrestige) {
  SendLiveOpsEvent(analytics, "album_event_total_progression", liveOpsUid, templateId,
                   {{"page_completed", lastPageId}, {"is_prestige", isPrestige}});
}
