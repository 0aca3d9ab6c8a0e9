#pragma once

#include "analytics/analytics_services.h"
#include "base/date_time.h"

class IAnalyticsManager;

// What is reported of a live-op from its start to its end. The uid is that of the live-op, the
// template says of which kind it is.
struct LiveOpsEvents {
  static void OnTutoStarted(IAnalyticsManager& analytics, int liveOpsUid, int templateId);
  static void OnTutoCompleted(IAnalyticsManager& analytics, int liveOpsUid, int templateId);
  static void OnInstructionsOpened(IAnalyticsManager& analytics, int liveOpsUid, int templateId);
  static void OnInstructionsClosed(IAnalyticsManager& analytics, int liveOpsUid, int templateId);

  // Some live-ops tell more. What every report says by itself cannot be changed by that.
  static void OnLiveOpsStarted(IAnalyticsManager& analytics, int liveOpsUid, int templateId);
  static void OnLiveOpsEngaged(IAnalyticsManager& analytics, int liveOpsUid, int templateId,
                               TimeSpan timeAfterStart, bool autoParticipate,
                               const AnalyticsParameters& additional = {});
  static void OnLiveOpsCompleted(IAnalyticsManager& analytics, int liveOpsUid, int templateId,
                                 TimeSpan timeAfterStart, TimeSpan timeRemaining);
  static void OnLiveOpsEnded(IAnalyticsManager& analytics, int liveOpsUid, int templateId,
                             bool hasParticipated, const AnalyticsParameters& additional = {});
  static void OnLiveOpsRoundEnded(IAnalyticsManager& analytics, int liveOpsUid, int templateId,
                                  int roundId, TimeSpan timeAfterRoundStart, TimeSpan timeRemaining,
                                  const AnalyticsParameters& additional = {});

  static void OnBoardEventFamilyProgression(IAnalyticsManager& analytics, int liveOpsUid,
                                            int templateId, int milestoneReached);
  static void OnLiveOpsAlbumCardCollected(IAnalyticsManager& analytics, int liveOpsUid,
                                          int templateId, int cardId, int cardQuantity);
  static void OnLiveOpsAlbumPageCompleted(IAnalyticsManager& analytics, int liveOpsUid,
                                          int templateId, int pageId);
  static void OnLiveOpsAlbumCompleted(IAnalyticsManager& analytics, int liveOpsUid, int templateId,
                                      int lastPageId, bool isPrestige);
};
