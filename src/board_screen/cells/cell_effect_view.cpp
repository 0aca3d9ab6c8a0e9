/*
 * Shows and hides one decoration and plays its clips. Setup hands over the loop and tint and has
 * to come before the first Show, which starts that loop; a one-off clip can be followed by hiding
 * or by the loop, through a coroutine kept in sequel_.
 */
#include "board_screen/cells/cell_effect_view.h"

#include <cmath>

#include "board_screen/cells/cell_effect.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/stage.h"

// A timer is told of every tick; it is drawn anew only when that shows.
static constexpr float kFillSteps = 100;

void CellEffectView::Setup(const CellEffectKind& kind) {
  loop_ = kind.loop;
  if (kind.tint == kWhite) return;
  for (Image* image : GetObject().Collect<Image>()) image->SetTint(kind.tint);
}

void CellEffectView::Show() {
  if (IsShown()) return;
  GetObject().SetActive(true);
  Loop();
}

void CellEffectView::Hide() {
  GetObject().SetActive(false);
  if (ClipPlayer* clips = GetObject().Get<ClipPlayer>()) clips->Stop();
}

Ending CellEffectView::Play(std::string_view clip) {
  // Otherwise the sequel of an earlier clip could hide the view, or start its loop, in the middle
  // of this one.
  sequel_.Stop();
  GetObject().SetActive(true);
  return GetObject().Get<ClipPlayer>()->Play(clip);
}

void CellEffectView::PlayAndHide(std::string_view clip) {
  const Ending ending = Play(clip);
  if (IsEnabled()) sequel_ = StartCoroutine(HideAfter(this, ending));
}

void CellEffectView::PlayThenLoop(std::string_view clip) {
  const Ending ending = Play(clip);
  if (IsEnabled()) sequel_ = StartCoroutine(LoopAfter(this, ending));
}

void CellEffectView::SetIcon(std::string_view sprite) {
  Part<Image>(*this, "icon")->SetSprite(sprite);
}

void CellEffectView::SetFill(float fraction) {
  // Rounded to hundredths: 0.347 and 0.352 both become 0.35, so the picture gets the same value
  // twice.
  Part<Image>(*this, "fill")->SetFill(std::round(fraction * kFillSteps) / kFillSteps);
}

float CellEffectView::Fill() const { return Part<Image>(*this, "fill")->Fill(); }

Routine CellEffectView::HideAfter(Ref<CellEffectView> self, Ending clip) {
  co_await clip;
  self->Hide();
}

Routine CellEffectView::LoopAfter(Ref<CellEffectView> self, Ending clip) {
  co_await clip;
  self->Loop();
}

void CellEffectView::Loop() {
  if (loop_.empty()) return;
  ClipPlayer& clips = *GetObject().Get<ClipPlayer>();
  clips.Play(loop_);
  // The time comes from the stage's shared clock, so glows that start seconds apart still move in
  // step.
  clips.SetTime(GetStage().Clock().Time());
}
