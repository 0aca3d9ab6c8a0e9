/*
 * Shows the mean frame rate of each stretch of real time in a box above the scene. Update adds up
 * the rates frame by frame, Count turns the sums into a label and clears them, and Draw paints the
 * label made last.
 */
#include "toolkit/view/fps_counter.h"

#include <fmt/format.h>

#include <algorithm>

#include "platform/engine/drawing/painter.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/text/text_setter.h"
#include "toolkit/colors.h"

namespace {

constexpr Rect kStartRect = {10, 150, 150, 75};
constexpr int kAboveEverything = 10000;

}  // namespace

FPSCounter::FPSCounter(Object& object) : Component(object) {
  SetUpdating(true);
  object.pivot = {};
  object.at = kStartRect.Corner();
  object.size = kStartRect.Size();
  object.SetLayer(kAboveEverything);
}

void FPSCounter::OnEnabled() { StartCoroutine(Count()); }

void FPSCounter::Update() {
  const FrameClock& clock = GetStage().Clock();
  ++frames_;
  // The time scale cancels out slow motion: at half speed, 0.01 seconds of game time give 0.5 /
  // 0.01 = 50.
  if (clock.DeltaTime() > 0) accum_ += clock.timeScale / clock.DeltaTime();
}

Routine FPSCounter::Count() {
  while (true) {
    Show();
    accum_ = 0;
    frames_ = 0;
    co_await RealSeconds(frequency);
  }
}

void FPSCounter::Show() {
  // The first look can come before a frame was counted, and then shows 0.
  const double fps = frames_ > 0 ? accum_ / frames_ : 0;
  label_ = fmt::format("{:.{}f} FPS", fps, std::clamp(nbDecimal, 0, 10));
  // Red stands for the middle, above 10 and below 30.
  color_ = fps >= 30 ? ColorPresets::Green : fps > 10 ? ColorPresets::Red : ColorPresets::Yellow;
}

void FPSCounter::Draw(Painter& painter, const Shown& shown) {
  painter.Fill({0, 0, shown.size.x, shown.size.y}, shown.pose, {0, 0, 0, 0.6f});
  if (!GetStage().texts) return;
  TextStyle style;
  style.size = 24;
  style.color = kWhite;
  const auto text = GetStage().texts->Set(label_, style, 0);
  DrawStyle look;
  look.tint = updateColor ? color_ : kWhite;
  const Pose place{(shown.size - text->Size()) / 2};
  painter.Draw(*text, shown.pose * place, -1, look);
}
