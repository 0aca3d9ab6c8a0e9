#pragma once

#include "platform/engine/motion/timeline.h"
#include "sound/sound_effects_model.h"

// Plays the sounds of the timeline beside it:
//   <Object timeline="Story/Lamps" timelineSounds="yes"/>   <Sound sound="lights-on" from="2"/>
class TimelineSounds : public Component {
 public:
  using Component::Component;

  void OnCreated() override {
    Listen(GetObject().Get<TimelinePlayer>()->OnSpanBegan.Subscribe([this](const auto* span) {
      if (span->kind != "Sound") return;
      Service<ISoundEffectsModel>().PlayNamed(std::string(span->attributes.Text("sound")));
    }));
  }
};
