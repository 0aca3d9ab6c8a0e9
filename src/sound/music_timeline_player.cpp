/*
 * Hands the music to a timeline while one of its music spans lasts, then back to the game. The
 * span that began last is remembered, and its end gives the music back; the end of an earlier span
 * that overlaps it changes nothing.
 */
#include "sound/music_timeline_player.h"

#include <utility>

#include "base/error.h"
#include "platform/engine/motion/timeline.h"
#include "sound/music_model.h"

void MusicTimelinePlayer::OnCreated() {
  const TimelinePlayer* player = GetObject().InParents<TimelinePlayer>();
  if (!player) throw InvalidOperationError("no timeline tells it what to play");
  Listen(player->OnSpanBegan.Subscribe([this](const TimelineSpan* span) {
    if (span->kind == "Music") PlayTimelineMusic(*span);
  }));
  Listen(player->OnSpanEnded.Subscribe([this](const TimelineSpan* span) {
    if (span == playing_) RevertGameMusic();
  }));
}

void MusicTimelinePlayer::PlayTimelineMusic(const TimelineSpan& span) {
  playing_ = &span;
  music_ = &Service<IMusicModel>();
  music_->PlayMusic(std::string(span.attributes.Text("name")));
  music_->SetMusicVolume(span.attributes.Number("volume", 1));
}

void MusicTimelinePlayer::RevertGameMusic() {
  // Makes a second call harmless, and keeps music_ untouched when nothing was ever taken over.
  if (!std::exchange(playing_, nullptr)) return;
  music_->StopMusic();
  music_->SetDefaultMusicVolume();
  music_->PlayMusic();
}
