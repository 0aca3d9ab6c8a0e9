/*
 * Plays one clip of a set at a time. Play makes a ClipRun, hands it to Motions and shows its first
 * pose at once; each Step then advances the time, shows the pose and raises the markers passed. A
 * run can be over while run_ still holds it, by which OnEnabled knows a loop that was hidden; Stop
 * clears run_, so a stopped loop stays stopped.
 */
#include "platform/engine/motion/clip_player.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/engine/motion/motions.h"
#include "platform/engine/scene/templates.h"

ClipRun::ClipRun(Component& player, const Clip* clip, const Event<std::string>& onMarker)
    : player_(player), clip_(clip), onMarker_(onMarker) {
  if (clip) bound_ = std::make_unique<BoundClip>(*clip, player.GetObject());
}

void ClipRun::SetTime(double seconds) {
  time_ = Loops() ? std::fmod(seconds, clip_->length) : seconds;
  Show();
}

// The fade counts from the run's first step, not from this call: of 0.2 seconds with 0.05 shown,
// the clip's share is 0.25.
void ClipRun::FadeIn(double seconds) {
  if (!bound_ || seconds <= 0) return;
  fadeSeconds_ = seconds;
  bound_->RememberPose();
}

void ClipRun::Show() {
  if (!bound_) return;
  const bool isFading = shownSeconds_ < fadeSeconds_;
  bound_->Show(time_, isFading ? static_cast<float>(shownSeconds_ / fadeSeconds_) : 1);
}

bool ClipRun::Step(double seconds) {
  if (isOver_ || !player_ || !clip_) {
    isOver_ = true;
    return false;
  }
  shownSeconds_ += seconds;
  if (!player_->IsEnabled()) {
    isOver_ = true;
    // Without this the last pose could be shown blended with the remembered one, and no later step
    // would finish the fade.
    fadeSeconds_ = 0;
    if (!Loops()) SetTime(clip_->length);
    return false;
  }

  const double before = time_;
  const double now = before + seconds * speed;
  const bool isAtEnd = !Loops() && now >= clip_->length;
  time_ = Loops() ? std::fmod(now, clip_->length) : std::min(now, clip_->length);
  Show();
  // Markers count from the old time up to, but not including, the new one. The end passes
  // infinity, or a marker exactly at the clip's length would be left out.
  TellMarkers(before, isAtEnd ? std::numeric_limits<double>::infinity() : now);
  // Set only after the markers, since TellMarkers gives up once isOver_ is true.
  if (isAtEnd) isOver_ = true;
  return !isOver_;
}

void ClipRun::TellMarkers(double from, double to) {
  if (clip_->markers.empty()) return;
  double start = 0;
  do {  // a late frame may hold several rounds
    for (const ClipMarker& marker : clip_->markers) {
      // With length 2 and a step from 1.8 to 2.3, the first round tells markers from 1.8 on, and
      // the second, whose start is 2, those before 0.3.
      const double time = start + marker.time;
      if (time < from || time >= to) continue;
      onMarker_.Raise(marker.name);
      // A listener may have stopped the run or destroyed the player, which owns the event.
      if (isOver_ || !player_) return;
    }
    start += clip_->length;
  } while (Loops() && start < to);
}

void ClipPlayer::Read(const Attributes& attributes) {
  name_ = attributes.Text("animation");
  isAutoplaying_ = attributes.Flag("autoplay");
  isRealTime = attributes.Flag("realtime");
}

void ClipPlayer::OnCreated() {
  if (!clips_ && !name_.empty()) SetClips(name_);
}

void ClipPlayer::SetClips(std::string_view name) {
  Stop();
  clips_ = Service<Motions>().clips.FindClips(name);
  speeds_.assign(clips_ ? clips_->clips.size() : 0, 1);
}

void ClipPlayer::OnEnabled() {
  if (isAutoplaying_) {
    Play();
  } else if (run_ && run_->IsOver() && run_->Loops()) {
    // The name belongs to the clip set, so it outlasts the run that Play drops.
    Play(run_->GetClip()->name);  // nobody has stopped it: it was hidden
  }
}

Ending ClipPlayer::Play(std::string_view clip) {
  Stop();
  const Clip* found = Find(clip);
  const auto run = run_ = std::make_shared<ClipRun>(*this, found, OnMarker);
  run->isRealTime = isRealTime;
  if (found) run->speed = speeds_[found - clips_->clips.data()];
  const Ending ending = Service<Motions>().Start(run);
  run->SetTime(0);  // may hide or destroy this very object
  return ending;
}

void ClipPlayer::Stop() {
  if (run_) run_->Stop();
  run_ = nullptr;
}

bool ClipPlayer::IsPlaying(std::string_view clip) const {
  // Without the null check, a run of a missing clip would match any other missing name.
  return IsPlaying() && run_->GetClip() && run_->GetClip() == Find(clip);
}

double ClipPlayer::Time() const { return IsPlaying() ? run_->Time() : 0; }

void ClipPlayer::SetTime(double seconds) {
  if (IsPlaying()) run_->SetTime(seconds);
}

double ClipPlayer::Length(std::string_view clip) const {
  const Clip* found = Find(clip);
  return found ? found->length : 0;
}

void ClipPlayer::SetSpeed(float speed) {
  std::ranges::fill(speeds_, speed);
  if (IsPlaying()) run_->speed = speed;
}

void ClipPlayer::SetSpeed(std::string_view clip, float speed) {
  const Clip* found = Find(clip);
  if (!found) return;
  speeds_[found - clips_->clips.data()] = speed;
  if (IsPlaying(clip)) run_->speed = speed;
}
