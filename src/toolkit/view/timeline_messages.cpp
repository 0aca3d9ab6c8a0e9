/*
 * Listens to a timeline player found through its object's parents and raises one of two events by
 * the kind of span that begins; other kinds pass unheard.
 */
#include "toolkit/view/timeline_messages.h"

#include "base/error.h"
#include "platform/engine/motion/timeline.h"

void TimelineMessageReceiver::OnCreated() {
  const TimelinePlayer* player = GetObject().InParents<TimelinePlayer>();
  if (!player) throw InvalidOperationError("no timeline tells it anything");
  Listen(player->OnSpanBegan.Subscribe([this](const TimelineSpan* span) {
    if (span->kind == "Message") OnNotificationReceived.Raise();
    if (span->kind == "PauseMessage") OnPauseNotificationReceived.Raise();
  }));
}
