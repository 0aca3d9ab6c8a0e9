#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/geometry.h"
#include "base/ref.h"
#include "platform/engine/motion/easing.h"

class Component;
class Image;
class Object;
struct ClipProperty;

// How one property of one object changes during a clip.
struct ClipTrack {
  std::string part;  // its id; empty: the object that plays
  const ClipProperty* property = nullptr;
  std::vector<KeyTime> keys;
  std::vector<Vec4> values;
  std::vector<std::string> sprites;  // by number, for tracks that change the sprite
  mutable bool isMissReported = false;

  Vec4 At(double time) const;
};

// Calls back by its name when the clip comes past it.
struct ClipMarker {
  std::string name;
  double time = 0;
};

struct Clip {
  std::string name;
  double length = 0;
  bool loops = false;
  std::string next;     // of an animator: the state that follows
  std::string trigger;  // of an animator: what leads here
  std::vector<ClipTrack> tracks;
  std::vector<ClipMarker> markers;

  // Adds a track for `property` ("scale") with its keys. False when there is no such property.
  bool AddTrack(std::string_view part, std::string_view property, std::string_view keys);
};

// The clips of one kind of object; the first is its default.
struct ClipSet {
  std::vector<Clip> clips;
  const Clip* Find(std::string_view name) const;  // an empty name: the default
};

// The object that plays when `id` is empty; else the part of the nearest view above it, or without
// a view any object below it. Null when there is none.
Object* FindPartOf(Object& player, std::string_view id);

// A clip on the objects that it changes.
class BoundClip {
 public:
  BoundClip(const Clip& clip, Object& player);

  const Clip& GetClip() const { return clip_; }
  void RememberPose();                      // as it is now, to blend it with the clip's
  void Show(double time, float share = 1);  // share of the clip in that blend

 private:
  struct BoundTrack {
    const ClipTrack* track;
    Ref<Object> object;
    Ref<Image> image;
    Vec4 before;
    bool isBlended;
  };

  const Clip& clip_;
  std::vector<BoundTrack> tracks_;
};
