/*
 * Runs the screen of a thread: it switches the buttons from stage to stage, keeps a pool of rows
 * and scrolls to the newest one. FadeIn empties the screen, StartDialog lets taps in, and each
 * bubble then goes through TakeBubble, the caller's setup and Reveal. A row counts as free while
 * it is inactive, so Hide gives the whole pool back.
 */
#include "story/threads/view/sms_view.h"

#include <fmt/core.h>

#include "options/game_global_settings.h"
#include "platform/engine/layout/layout.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/scene/templates.h"

namespace {

constexpr double kThreadScrollSeconds = 0.25;

}  // namespace

void SMSView::OnCreated() {
  // A click beside the list is passed on as a click on next_, so listeners of OnClick hear both.
  Listen(nextAround_->OnClick.Subscribe([this] { next_->Click(); }));
}

void SMSView::FadeIn() {
  Hide();
  ShowButtons(false, false, false);
  GetObject().SetActive(true);
  // Laid out after Hide has switched the rows off, so that the height of the last thread doesn't
  // remain.
  RebuildLayout(*column_);
  scroll_->SetPosition({});
  animation_->Play("FadeIn");
  StartCoroutine(AnimateEmojis(this));
}

void SMSView::StartDialog() { ShowButtons(true, true, false); }

// The next button stays on; another tap raises the end again and leads back here without a change.
void SMSView::ShowContinue() { ShowButtons(true, false, true); }

void SMSView::FadeOut() {
  ShowButtons(false, false, false);
  for (const PooledBubble& bubble : bubbles_) bubble.view->PlayMoveAwayAnimations();
  animation_->Play("FadeOut");
}

void SMSView::Hide() {
  for (const PooledBubble& bubble : bubbles_) bubble.view->GetObject().SetActive(false);
  GetObject().SetActive(false);
}

SMSBubbleView& SMSView::TakeBubble(SMSBubbleType type) {
  for (const PooledBubble& bubble : bubbles_) {
    // A taken row stays free until Reveal, so a second call for the same type before that would
    // return the same row.
    if (bubble.type == type && !bubble.view->GetObject().IsActive()) return *bubble.view;
  }
  const std::string name = fmt::format("Story/SMSBubble{}", NameOf(type));
  auto& view = Service<Templates>().Create<SMSBubbleView>(name, *column_, false);
  bubbles_.push_back({type, view});
  return view;
}

void SMSView::Reveal(SMSBubbleView& bubble) {
  Object& row = bubble.GetObject();
  // A reused row still has its old place in the column, so it is moved to the end: index 4 among
  // five children.
  row.SetSiblingIndex(static_cast<int>(column_->Children().size()) - 1);
  row.SetActive(true);
  RebuildLayout(*column_);
  bubble.PlayMoveInAnimations();
  bubble.PlayEmojiAnimations();

  // Read after the layout, which counts the new row. A column of 900 in an area of 600 moves to
  // -300; one that fits stays where it is.
  const float hidden = column_->Size().y - scroll_->GetObject().Size().y;
  if (hidden > 0) Service<Motions>().Move(*column_, {0, -hidden}, kThreadScrollSeconds);
}

Routine SMSView::AnimateEmojis(Ref<SMSView> self) {
  while (true) {
    // Goes through the pool anew each round, so rows added meanwhile join in.
    for (const PooledBubble& bubble : self->bubbles_) bubble.view->PlayEmojiAnimations();
    co_await Seconds(GameGlobalSettings::SMS::EMOJI_ANIMATION_CALL_INTERVAL);
  }
}

void SMSView::ShowButtons(bool next, bool skip, bool goOn) {
  next_->GetObject().SetActive(next);
  nextAround_->GetObject().SetActive(next);
  skip_->GetObject().SetActive(skip);
  tapHint_->SetActive(skip);
  continue_->GetObject().SetActive(goOn);
}
