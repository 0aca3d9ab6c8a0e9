#pragma once

#include "platform/engine/scene/component.h"

class IMusicModel;
struct TimelineSpan;

// Lets the timeline beside it take over the music, and gives it back however the timeline ends:
//   <Object timeline="Story/Finale" timelineMusic="yes"/>
//   <Music name="lamps" volume="0.8" from="0" to="15"/>
class MusicTimelinePlayer : public Component {
 public:
  using Component::Component;
  void OnCreated() override;
  void OnDestroyed() override { RevertGameMusic(); }

 private:
  void PlayTimelineMusic(const TimelineSpan& span);
  void RevertGameMusic();

  IMusicModel* music_ = nullptr;  // while it has taken over; it outlives all scenes
  const TimelineSpan* playing_ = nullptr;
};
