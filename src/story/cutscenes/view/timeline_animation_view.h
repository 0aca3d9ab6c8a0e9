/*
 * Gives the controller one handle on a cut-scene: its timeline, the messages the timeline sends,
 * the skip button and what the camera needs. It makes no decisions; what a message or a tap leads
 * to is settled by those who subscribe.
 */
#pragma once

#include "platform/engine/input/button.h"
#include "platform/engine/motion/timeline.h"
#include "platform/engine/scene/view.h"
#include "toolkit/view/timeline_messages.h"

// The root of a cut-scene's template: <TimelineAnimationView zoom="4">. Its timeline moves the
// pivot that the world camera follows.
class TimelineAnimationView : public View {
 public:
  using View::View;

  Object& CameraPivot() const { return *cameraPivot_; }
  float CameraZoom() const { return zoom_; }
  double Length() const { return director_->Length(); }

  // The returned Ending is how the caller learns that the timeline is over.
  Ending PlayAnimation() { return director_->Play(); }
  void SetPaused(bool isPaused) { isPaused ? director_->Pause() : director_->Resume(); }
  // Jumps to the end rather than stopping, so the scene is left in its final picture.
  void SkipAnimation() { director_->SetTime(Length()); }
  void SetSkipButtonActive(bool isActive) { skip_->GetObject().SetActive(isActive); }

  const Event<>& OnPlayableEventRaised() const { return messages_->OnNotificationReceived; }
  const Event<>& OnPlayablePauseEventRaised() const {
    return messages_->OnPauseNotificationReceived;
  }
  const Event<>& OnSkipButtonClick() const { return skip_->OnClick; }

  // A template without the attribute keeps the default of zoom_.
  void Read(const Attributes& attributes) override { zoom_ = attributes.Number("zoom", zoom_); }

 private:
  Part<TimelinePlayer> director_{*this, "director"};
  // Shares the object named "director" with the player.
  Part<TimelineMessageReceiver> messages_{*this, "director"};
  Part<Object> cameraPivot_{*this, "cameraPivot"};
  Part<Button> skip_{*this, "skip"};
  float zoom_ = 5;
};
