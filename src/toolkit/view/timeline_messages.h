#pragma once

#include "platform/engine/scene/component.h"

// Hands on what a timeline tells at its messages. It stands beside the timeline's player:
//   <Message from="2.5"/>  <PauseMessage from="4"/>
class TimelineMessageReceiver : public Component {
 public:
  using Component::Component;
  void OnCreated() override;

  Event<> OnNotificationReceived;
  Event<> OnPauseNotificationReceived;
};
