/*
 * Shows one cell: its ground, its item, and effects that are created when first needed. Clips and
 * the leaning motion both move the body, so ResetPose ends a lean and restores the neutral pose
 * before Play starts a clip. The accelerated clip fills the gaps: it starts only when no other
 * clip plays, and again when one started by Play is over.
 */
#include "board_screen/cells/board_entry_view.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "board_screen/cells/cell_effect_view.h"
#include "options/game_global_settings.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

// Below this a way has no usable direction, and dividing by its length must be avoided.
static constexpr float kNoDistance = 0.00001f;

BoardEntryView::BoardEntryView(Object& object)
    : View(object), initialItemSize_(item_->GetObject().size) {}

void BoardEntryView::OnCreated() {
  clips_ = GetObject().Get<ClipPlayer>();
  for (const auto clip : {kMergeHideAnimation, kMergeShowAnimation, kMergeSourceShowAnimation}) {
    clips_->SetSpeed(clip, GameGlobalSettings::BoardAnimationSettings::MERGE_ANIMATION_SPEED);
  }
}

void BoardEntryView::Place(Vec2Int position) {
  position_ = position;
  GetObject().name = fmt::format("cell-{}-{}", position.x, position.y);
}

void BoardEntryView::SetGround(std::string_view skin) {
  ground_->SetSkin(skin);
  ground_->GetObject().SetActive(true);
}

void BoardEntryView::SetBaseLayer(int layer) {
  // Six layers in a row, from the cell itself up to the flashes. Cells share the same base, so the
  // overlay of one lies above the body of its neighbour.
  for (Object* part : {&GetObject(), &*underlay_, &*body_, &*overlay_, &*lights_, &*flashes_}) {
    part->SetLayer(layer++);
  }
}

void BoardEntryView::SetItemVisual(std::string_view sprite) { item_->SetSprite(sprite); }

const std::string& BoardEntryView::ItemSprite() const { return item_->Sprite(); }

Object& BoardEntryView::ItemContainer() const { return item_->GetObject(); }

void BoardEntryView::UpdateItemSize(Vec2 size) { ItemContainer().size = size; }

Ending BoardEntryView::Play(std::string_view clip) {
  ResetPose();
  const Ending ending = clips_->Play(clip);
  // Kept in a member, so the next Play replaces the subscription to the earlier clip.
  clipEnd_ = ending.OnOver().Subscribe([this] { PlayAccelerated(); });
  return ending;
}

bool BoardEntryView::IsPlaying(std::string_view clip) const { return clips_->IsPlaying(clip); }

void BoardEntryView::Reset() {
  // Cleared before the stop, so that a clip ending through it cannot start the accelerated clip
  // again.
  isAccelerated_ = false;
  clips_->Stop();
  ResetPose();
}

void BoardEntryView::PlayMergeHelperAnimation(double time) {
  // A hint never interrupts another clip. The given time lets several cells join at the same
  // moment of the animation.
  if (clips_->IsPlaying()) return;
  clips_->Play(kMergeHelperAnimation);
  clips_->SetTime(time);
}

void BoardEntryView::SetSourceAccelerated(bool isAccelerated) {
  isAccelerated_ = isAccelerated;
  if (!isAccelerated && IsPlaying(kSourceAccelerated)) Reset();
  PlayAccelerated();
}

Routine BoardEntryView::PlayAttractionMotionFromTo(Vec2 from, Vec2 to) {
  const float height = GetObject().Size().y;
  // Turns a distance on the screen into the cell's own units: a cell 142 high that appears 71 high
  // doubles it.
  const Vec2 way = (to - from) * (height / GetObject().WorldRect().height);
  const float distance = Length(way);
  // The lean grows with distance up to a third of the height, reached four heights away. At height
  // 142 and distance 284 it is 142 / 3 * 0.5, about 23.7.
  const float magnitude = height / 3 * std::clamp(distance / height * 0.25f, 0.0f, 1.0f);
  return Lean(this, distance > kNoDistance ? way * (magnitude / distance) : Vec2{});
}

const Event<std::string>& BoardEntryView::OnMarker() const { return clips_->OnMarker; }

CellEffectView& BoardEntryView::Effect(CellEffect effect) {
  Ref<CellEffectView>& view = effects_[static_cast<int>(effect)];
  if (view) return *view;
  const CellEffectKind& kind = KindOf(effect);
  view = Service<Templates>().Create<CellEffectView>(
      fmt::format("Board/Effects/{}", kind.viewTemplate), Pivot(kind.pivot), false);
  view->Setup(kind);
  return *view;
}

void BoardEntryView::ShowEffect(CellEffect effect, bool isShown) {
  if (isShown) {
    Effect(effect).Show();
  } else if (IsEffectShown(effect)) {
    Effect(effect).Hide();
  }
}

bool BoardEntryView::IsEffectShown(CellEffect effect) const {
  const Ref<CellEffectView>& view = effects_[static_cast<int>(effect)];
  return view && view->IsShown();
}

Object& BoardEntryView::Pivot(CellPivot pivot) {
  // Indexed by the value of CellPivot, so both must keep the same order.
  const std::array pivots = {&*underlay_, &*overlay_, &*lights_, &*flashes_};
  Object& object = *pivots[static_cast<int>(pivot)];
  object.SetActive(true);  // until now it cost nothing
  return object;
}

void BoardEntryView::SetRaycastPaddingMultiplier(float multiplier) {
  // A multiplier of -1 adds nothing. With -1.3 and a width of 142 the touch area gains 0.15 * 142,
  // about 21 on each side.
  touchPadding_ = -(1 + multiplier) * GetObject().Size().x / 2;
}

Routine BoardEntryView::Lean(Ref<BoardEntryView> self, Vec2 offset) {
  const FrameClock& clock = self->GetStage().Clock();
  const double start = clock.Time();
  // The lean lasts exactly as long as the merge helper clip.
  const double length = self->clips_->Length(kMergeHelperAnimation);
  self->isLeaning_ = true;
  while (self->isLeaning_ && clock.Time() - start < length) {
    const double share = (clock.Time() - start) / length;
    // Out and back in a straight line: nothing at the start, half the offset at a quarter of the
    // time, all of it halfway, nothing at the end.
    self->body_->at = offset * static_cast<float>(1 - std::abs(share * 2 - 1));
    co_await NextFrame();
  }
  // If ResetPose ended the lean, the flag is already false and the body may belong to a new clip,
  // so it is left alone.
  if (std::exchange(self->isLeaning_, false)) self->body_->at = {};
}

void BoardEntryView::ResetPose() {
  isLeaning_ = false;
  body_->at = {};
  body_->scale = {1, 1};
  body_->angle = 0;
  body_->opacity = 1;
  shadow_->SetActive(false);
  item_->SetFlash(0);
}

void BoardEntryView::PlayAccelerated() {
  if (!isAccelerated_ || clips_->IsPlaying()) return;
  clips_->Play(kSourceAccelerated);
  // Set from the common clock, so accelerated cells run in step whenever each of them began.
  clips_->SetTime(GetStage().Clock().Time());
}
