#pragma once

#include <vector>

#include "platform/engine/input/button.h"
#include "platform/engine/input/scroll_area.h"
#include "story/threads/sms_settings.h"
#include "story/threads/view/sms_bubble_view.h"

// The screen of a thread: a column of bubbles that scrolls, and its three buttons. Bubbles are kept
// for the next thread.
class SMSView : public View {
 public:
  using View::View;

  void FadeIn();       // empty, without buttons
  void StartDialog();  // it takes taps, and can be skipped
  void ShowContinue();
  void FadeOut();
  void Hide();
  void OnCreated() override;

  SMSBubbleView& TakeBubble(SMSBubbleType type);  // hidden; throws when the type has no template
  void Reveal(SMSBubbleView& bubble);             // at the end of the column

  const Event<>& OnClick() const { return next_->OnClick; }
  const Event<>& OnSkipClick() const { return skip_->OnClick; }
  const Event<>& OnContinueClick() const { return continue_->OnClick; }

 private:
  struct PooledBubble {
    SMSBubbleType type;
    Ref<SMSBubbleView> view;
  };

  static Routine AnimateEmojis(Ref<SMSView> self);
  void ShowButtons(bool next, bool skip, bool goOn);

  Part<ClipPlayer> animation_{*this, "screen"};
  Part<ScrollArea> scroll_{*this, "scroll"};
  Part<Object> column_{*this, "bubbles"};
  Part<Button> next_{*this, "nextBubble"};
  Part<Button> nextAround_{*this, "aroundBubbles"};  // what the list doesn't cover
  Part<Button> skip_{*this, "skip"};
  Part<Object> tapHint_{*this, "tapHint"};
  Part<Button> continue_{*this, "goOn"};
  std::vector<PooledBubble> bubbles_;
};
