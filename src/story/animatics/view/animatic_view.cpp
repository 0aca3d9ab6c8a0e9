/*
 * Runs an animatic's timeline and answers where in it the story stands. Pictures are spans of the
 * kind Frame, captions are Active spans that name the dialogs object. The view does not know the
 * texts: it raises OnCaptionDue, and the listener compares CaptionsBegun() with what it has shown.
 * PlayAnimatic() must have found a timeline before frames are skipped or captions counted, because
 * both read timeline_.
 */
#include "story/animatics/view/animatic_view.h"

#include <algorithm>

#include "base/log.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/text/text.h"

const std::string* AnimaticTimelineAssetDatabase::TryGet(int id) const {
  const auto entry =
      std::ranges::find(entries, id, &AnimaticTimelineAssetDatabaseEntry::animaticId);
  // An entry with an empty timeline counts as missing, so callers have one case to handle.
  const bool isThere = entry != entries.end() && !entry->animaticTimelineAsset.empty();
  return isThere ? &entry->animaticTimelineAsset : nullptr;
}

void AnimaticView::OnCreated() {
  // Raised for a span of whatever kind, pictures too. Listeners must therefore count the captions
  // and not the events.
  Listen(director_->OnSpanBegan.Subscribe([this](const TimelineSpan*) { OnCaptionDue.Raise(); }));
}

bool AnimaticView::PlayAnimatic(std::string_view timeline) {
  timeline_ = Service<Motions>().clips.FindTimeline(timeline);
  // Tested before anything is shown, so a refusal leaves the screen as it was.
  if (!timeline_ || timeline_->Spans("Frame").empty()) {
    LogError("Unable to play Animatic {} because a track with the name Frame was not found.",
             timeline);
    return false;
  }
  ClearDialogTexts();
  GetObject().SetActive(true);
  director_->SetTimeline(timeline);
  Listen(director_->Play().OnOver().Subscribe([this] { OnAnimaticEnd.Raise(); }));
  // Covers captions that start at 0, without relying on a span event for them. One event too many
  // does no harm, as the listener goes by the count.
  OnCaptionDue.Raise();
  return true;
}

bool AnimaticView::SkipToNextFrame() {
  for (const TimelineSpan* frame : timeline_->Spans("Frame")) {
    // With frames from 0, 4 and 9 and the time at 5, the first two are passed over and the time
    // jumps to 9. A frame that starts exactly now is passed over as well, or a tap would jump to
    // the same picture again. The first match is taken, so the frames must be in order of time.
    if (frame->from <= director_->Time()) continue;
    director_->SetTime(frame->from);
    // After the jump, so that captions which began in the skipped stretch are counted.
    OnCaptionDue.Raise();
    return true;
  }
  return false;
}

int AnimaticView::CaptionsBegun() const {
  // Counts captions that have started, including those already over: with starts at 0, 4 and 9 and
  // the time at 4, the result is 2.
  return static_cast<int>(std::ranges::count_if(timeline_->spans, [this](const TimelineSpan& span) {
    return span.kind == "Active" && span.attributes.Text("of") == dialogs_->name &&
           span.from <= director_->Time();
  }));
}

void AnimaticView::ClearDialogTexts() {
  for (Text* text : dialogs_->Collect<Text>()) text->SetText("");
}

void AnimaticView::SetDialogTextByStyle(AnimaticTextStyle style, std::string_view text) {
  const Object* box = dialogs_->Find(NameOf(style));
  // The style's name is the key to its box. A style without one is logged and its text dropped,
  // while the others are still shown.
  if (!box) return LogError("No animatic dialog view found for text style: {}", NameOf(style));
  box->InChildren<Text>()->SetText(text);
}
