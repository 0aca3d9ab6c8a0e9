/*
 * Chooses which track sounds and keeps the music in step with the player's setting. A map with
 * several tracks is served by a coroutine that looks at the music source once a second; a map with
 * a single track loops it on the source itself. A track asked for by name uses the same source, so
 * the rotation is stopped first.
 */
#include "sound/music_model.h"

#include "options/game_settings_model.h"
#include "sound/audio_source_provider.h"
#include "sound/map_audio_database.h"

MusicModel::MusicModel(IGameSettingsModel& gameSettings, AudioSourceProvider& sources,
                       ICoroutineRunner& runner)
    : gameSettings_(gameSettings), sources_(sources), rotation_(runner) {
  subscriptions_ += gameSettings_.OnMusicChange.Subscribe(
      [this](bool isActive) { isActive ? PlayMusic() : StopMusic(); });
}

void MusicModel::ChangeAudioDatabase(const MapAudioDatabase& database) {
  database_ = &database;
  nextTrack_ = 0;
}

void MusicModel::PlayMusic() {
  // The player may switch the music on before there is a map.
  if (!gameSettings_.IsMusicActive() || !database_ || database_->musicTracks.empty()) return;
  if (database_->musicTracks.size() > 1) {
    rotation_.Start(Rotate());
    return;
  }
  // A rotation that is waiting out its silence would otherwise play its next track over this loop.
  rotation_.Stop();
  sources_.Music.Play(database_->musicTracks.front(), true);
}

void MusicModel::PlayMusic(const std::string& track) {
  if (!gameSettings_.IsMusicActive()) return;
  // This ends the rotation too, so when the track is over nothing follows it until PlayMusic() is
  // called.
  StopMusic();
  sources_.Music.Play(track);
}

void MusicModel::StopMusic() {
  rotation_.Stop();
  sources_.Music.Stop();
}

void MusicModel::SetMusicVolume(float volume) {
  if (gameSettings_.IsMusicActive()) sources_.Music.volume = volume;
}

Routine MusicModel::Rotate() {
  PlayNextTrack();
  while (true) {
    if (sources_.Music.IsPlaying()) {
      co_await Seconds(1);
    } else {
      co_await Seconds(database_->intervalBetweenTracks);
      PlayNextTrack();
    }
  }
}

void MusicModel::PlayNextTrack() {
  const std::vector<std::string>& tracks = database_->musicTracks;
  if (tracks.empty()) return;
  sources_.Music.Play(tracks[nextTrack_ % tracks.size()]);
  // With 3 tracks the index goes 0, 1, 2, 0.
  nextTrack_ = (nextTrack_ + 1) % tracks.size();
}
