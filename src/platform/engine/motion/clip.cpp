/*
 * Turns the key text of a clip into tracks and applies them to objects at a given time. Values
 * travel as Vec4, and a table says for each property how to parse, write and read it, so that only
 * the sprite needs a case of its own. AddTrack fills a clip; BoundClip looks up the objects of its
 * tracks once, and Show then writes their values. A blend needs RememberPose before Show.
 */
#include "platform/engine/motion/clip.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "base/error.h"
#include "base/log.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/object.h"
#include "platform/engine/scene/templates.h"
#include "platform/engine/scene/view.h"

// What a clip can change. The images are absent on objects without one.
struct ClipProperty {
  std::string_view name;
  bool isSteady;  // keeps a key's value until the next key
  // Null for the sprite: its text goes to ClipTrack::sprites, and the value holds the index there.
  Vec4 (*parse)(const Attributes& key);
  void (*write)(Object& object, Image* image, const Vec4& value);
  Vec4 (*read)(const Object& object);  // absent: not blended
};

namespace {

constexpr const char* kKeyValue = "value";

Vec4 ParseNumber(const Attributes& key) { return {key.Number(kKeyValue)}; }
Vec4 ParsePair(const Attributes& key) {
  const Vec2 pair = key.Pair(kKeyValue);
  return {pair.x, pair.y};
}
Vec4 ParseColor(const Attributes& key) {
  const Color color = key.GetColor(kKeyValue);
  return {color.r, color.g, color.b, color.a};
}
Vec4 ParseFlag(const Attributes& key) { return {key.Flag(kKeyValue) ? 1.0f : 0.0f}; }

template <Vec2 Object::*pair>
void WritePair(Object& object, Image*, const Vec4& value) {
  object.*pair = {value.x, value.y};
}
template <Vec2 Object::*pair>
Vec4 ReadPair(const Object& object) {
  return {(object.*pair).x, (object.*pair).y};
}
template <float Object::*number>
void WriteNumber(Object& object, Image*, const Vec4& value) {
  object.*number = value.x;
}
template <float Object::*number>
Vec4 ReadNumber(const Object& object) {
  return {object.*number};
}
void WriteTint(Object&, Image* image, const Vec4& value) {
  if (image) image->SetTint({value.x, value.y, value.z, value.w});
}
void WriteFlash(Object&, Image* image, const Vec4& value) {
  if (image) image->SetFlash(value.x);
}
void WriteActive(Object& object, Image*, const Vec4& value) { object.SetActive(value.x != 0); }

// Tracks point to these entries. Where the reader is null, RememberPose has nothing to take, so
// tint, flash, active and sprite show the clip's value in full during a fade.
constexpr std::array kClipProperties = {
    ClipProperty{"at", false, ParsePair, WritePair<&Object::at>, ReadPair<&Object::at>},
    ClipProperty{"size", false, ParsePair, WritePair<&Object::size>, ReadPair<&Object::size>},
    ClipProperty{"scale", false, ParsePair, WritePair<&Object::scale>, ReadPair<&Object::scale>},
    ClipProperty{"angle", false, ParseNumber, WriteNumber<&Object::angle>,
                 ReadNumber<&Object::angle>},
    ClipProperty{"opacity", false, ParseNumber, WriteNumber<&Object::opacity>,
                 ReadNumber<&Object::opacity>},
    ClipProperty{"tint", false, ParseColor, WriteTint, nullptr},
    ClipProperty{"flash", false, ParseNumber, WriteFlash, nullptr},
    ClipProperty{"active", true, ParseFlag, WriteActive, nullptr},
    ClipProperty{"sprite", true, nullptr, nullptr, nullptr},  // by its name, see ClipTrack::sprites
};

Vec4 Blend(const Vec4& from, const Vec4& to, float share) {
  return {Lerp(from.x, to.x, share), Lerp(from.y, to.y, share), Lerp(from.z, to.z, share),
          Lerp(from.w, to.w, share)};
}

}  // namespace

Vec4 ClipTrack::At(double time) const {
  const BetweenKeys between = FindKeys(keys, static_cast<float>(time));
  // Halfway between two flags or two sprite indices lies nothing of use, so the earlier key's
  // value stands. The access needs at least one value, which AddTrack ensures.
  if (property->isSteady) return values[between.from];
  return Blend(values[between.from], values[between.to], between.share);
}

bool Clip::AddTrack(std::string_view part, std::string_view property, std::string_view keys) {
  const auto found = std::ranges::find(kClipProperties, property, &ClipProperty::name);
  if (found == kClipProperties.end()) return false;
  ClipTrack track;
  track.part = part;
  track.property = &*found;
  // A FormatError thrown from here leaves only the local track half filled: the clip's length and
  // tracks change below, once all keys are read.
  ReadKeys(keys, [&track](const KeyTime& key, std::string_view text) {
    track.keys.push_back(key);
    if (!track.property->parse) {
      track.values.push_back({static_cast<float>(track.sprites.size())});
      track.sprites.emplace_back(text);
      return;
    }
    Attributes value;
    value.Set(kKeyValue, std::string(text));
    track.values.push_back(track.property->parse(value));
  });
  // Blank text counts as success because the property exists, but no track is kept, as At would
  // have nothing to read.
  if (track.keys.empty()) return true;
  // Keys can only lengthen the clip: with length 0.4 and a last key at 0.5, it becomes 0.5.
  length = std::max(length, static_cast<double>(track.keys.back().time));
  tracks.push_back(std::move(track));
  return true;
}

const Clip* ClipSet::Find(std::string_view name) const {
  if (name.empty()) return clips.empty() ? nullptr : &clips.front();
  const auto found = std::ranges::find(clips, name, &Clip::name);
  return found == clips.end() ? nullptr : &*found;
}

Object* FindPartOf(Object& player, std::string_view id) {
  if (id.empty()) return &player;
  const View* view = player.InParents<View>();
  if (!view) return player.Find(id);
  try {
    return &view->FindPart(id);
  } catch (const ArgumentError&) {
    return nullptr;
  }
}

// Keeps a reference to the clip and pointers to its tracks, so both must stay where they are as
// long as this lives.
BoundClip::BoundClip(const Clip& clip, Object& player) : clip_(clip) {
  tracks_.reserve(clip.tracks.size());
  for (const ClipTrack& track : clip.tracks) {
    Object* object = FindPartOf(player, track.part);
    if (!object) {
      // The flag sits on the shared track, so the warning comes once per track and not for each
      // object that plays the clip.
      if (std::exchange(track.isMissReported, true)) continue;
      LogWarning("{} has no part \"{}\" for the clip {}", player.name, track.part, clip.name);
      continue;
    }
    tracks_.push_back({&track, object, object->Get<Image>(), {}, false});
  }
}

void BoundClip::RememberPose() {
  for (BoundTrack& bound : tracks_) {
    const auto read = bound.track->property->read;
    bound.isBlended = read && bound.object;
    if (bound.isBlended) bound.before = read(*bound.object);
  }
}

void BoundClip::Show(double time, float share) {
  // A loop of length 2 asked for time 5 shows 1, and at exactly 2 it shows its start. Length 0 is
  // left out, since fmod by zero gives NaN.
  if (clip_.loops && clip_.length > 0) time = std::fmod(time, clip_.length);
  for (const BoundTrack& bound : tracks_) {
    if (!bound.object) continue;
    Vec4 value = bound.track->At(time);
    if (bound.isBlended && share < 1) value = Blend(bound.before, value, share);
    if (bound.track->property->write) {
      bound.track->property->write(*bound.object, bound.image.Get(), value);
    } else if (bound.image) {
      bound.image->SetSprite(bound.track->sprites[static_cast<size_t>(value.x)]);
    }
  }
}
