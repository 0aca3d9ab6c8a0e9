#pragma once

#include "platform/engine/input/button.h"
#include "platform/engine/motion/timeline.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"
#include "toolkit/view/timeline_messages.h"

// Title and text of a day, written whenever it is shown.
class ChapterTransitionView : public View {
 public:
  using View::View;

  int chapterId = 0;

  void OnEnabled() override;

 private:
  Part<Text> titleText_{*this, "title"};
  Part<Text> descriptionText_{*this, "description"};
};

enum class DayTransitionState { CompleteDay, NewDay };

// The screen between two days. Its timeline shows the day that ends and, at its message, asks for
// the one that begins. The last look stays until the player goes on.
class NewDayTransitionView : public View {
 public:
  using View::View;

  void ChangeState(DayTransitionState state, std::string_view dayText);
  ChapterTransitionView& Card() const { return *card_; }
  void Play();  // shows the screen
  void Hide();

  const Event<>& OnDayTransitionTriggered() const { return messages_->OnNotificationReceived; }
  const Event<>& OnSkipClick() const { return skip_->OnClick; }
  const Event<>& OnContinueClick() const { return continue_->OnClick; }

 private:
  Part<TimelinePlayer> director_{*this, "director"};
  Part<TimelineMessageReceiver> messages_{*this, "director"};
  Part<Object> completeDay_{*this, "completeDay"};
  Part<Text> completeDayText_{*this, "completeDayText"};
  Part<Object> newDay_{*this, "newDay"};
  Part<Text> newDayText_{*this, "newDayText"};
  Part<ChapterTransitionView> card_{*this, "chapter"};
  Part<Button> skip_{*this, "skip"};
  Part<Button> continue_{*this, "getUp"};
};
