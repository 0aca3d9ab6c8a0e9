/*
 * Reads clip sets and timelines from XML files and keeps each under its name. A lookup goes
 * through FindOrRead, which returns the kept object or loads the file and hands its root element
 * to ReadClips or ReadTimeline. A timeline may name a clip set, which is fetched through the same
 * library first, and its spans point at clips in that set. What the lookups return belongs to the
 * library and ends with it.
 */
#include "platform/engine/motion/clip_library.h"

#include <algorithm>
#include <pugixml.hpp>

#include "base/error.h"
#include "base/log.h"
#include "platform/engine/motion/clip.h"
#include "platform/engine/motion/timeline.h"
#include "platform/engine/scene/templates.h"
#include "platform/storage/resources.h"

namespace {

Attributes ReadAttributes(const pugi::xml_node& node) {
  Attributes attributes;
  for (const auto& attribute : node.attributes()) {
    attributes.Set(attribute.name(), attribute.value());
  }
  return attributes;
}

// A broken track costs that track.
void ReadTrack(const pugi::xml_node& node, Clip& clip) {
  const std::string_view part = node.attribute("of").value();
  // Each attribute but "of" becomes a track of its own, so one element can change several
  // properties of the same part.
  for (const auto& attribute : node.attributes()) {
    const std::string_view property = attribute.name();
    if (property == "of") continue;
    try {
      if (clip.AddTrack(part, property, attribute.value())) continue;
      LogWarning("clip {}: nothing is called {}", clip.name, property);
    } catch (const FormatError& error) {
      LogWarning("clip {}, {}: {}", clip.name, property, error.what());
    }
  }
}

Clip ReadClip(const pugi::xml_node& node) {
  const Attributes attributes = ReadAttributes(node);
  Clip clip;
  clip.name = attributes.Text("name");
  // Set before the tracks are read, since AddTrack raises it to the last key; assigned later, it
  // would undo that.
  clip.length = std::max(0.0f, attributes.Number("length"));
  clip.loops = attributes.Flag("loops");
  clip.next = attributes.Text("next");
  clip.trigger = attributes.Text("trigger");
  for (const auto& track : node.children("Track")) ReadTrack(track, clip);
  for (const auto& marker : node.children("Marker")) {
    const Attributes place = ReadAttributes(marker);
    clip.markers.push_back({std::string(place.Text("name")), place.Number("at")});
  }
  // ClipRun goes through the markers in this order when it raises them, so it has to follow their
  // times. Markers at the same time keep the file's order.
  std::ranges::stable_sort(clip.markers, {}, &ClipMarker::time);
  return clip;
}

std::unique_ptr<const ClipSet> ReadClips(const pugi::xml_node& root) {
  auto set = std::make_unique<ClipSet>();
  for (const auto& node : root.children("Clip")) set->clips.push_back(ReadClip(node));
  return set;
}

std::unique_ptr<const Timeline> ReadTimeline(const pugi::xml_node& root, const ClipSet* clips) {
  auto timeline = std::make_unique<Timeline>();
  timeline->length = ReadAttributes(root).Number("length");
  for (const auto& node : root.children()) {
    if (node.type() != pugi::node_element) continue;
    TimelineSpan span;
    span.kind = node.name();
    span.attributes = ReadAttributes(node);
    if (span.kind == "Clip") {
      const std::string_view clip = span.attributes.Text("name");
      span.clip = clips ? clips->Find(clip) : nullptr;
      if (!span.clip) LogWarning("a timeline finds no clip {}", clip);
    }
    span.from = std::max(0.0f, span.attributes.Number("from"));
    const double length = span.clip ? span.clip->length : 0;
    // Without "to", a clip's span lasts as long as the clip: from 1 with length 2, it ends at 3. A
    // span with no clip then ends where it begins.
    span.to = span.attributes.Has("to") ? span.attributes.Number("to") : span.from + length;
    // An end before the start is moved to the start, so that no span has a negative length.
    span.to = std::max(span.from, span.to);
    timeline->length = std::max(timeline->length, span.to);
    timeline->spans.push_back(std::move(span));
  }
  std::ranges::stable_sort(timeline->spans, {}, &TimelineSpan::from);
  return timeline;
}

// The one kept under `name`, or what `read` makes of the file.
template <class T, class Read>
const T* FindOrRead(std::map<std::string, std::unique_ptr<const T>, std::less<>>& known,
                    const Resources& resources, std::string_view folder, std::string_view name,
                    const Read& read) {
  if (const auto found = known.find(name); found != known.end()) return found->second.get();
  const std::string file = std::string(folder) + std::string(name) + ".xml";
  const std::optional<std::string> text = resources.Read(file);
  if (!text) {
    LogWarning("there is no {}", file);
    // Nothing is kept for a failure, so the next request tries the file again and logs again.
    return nullptr;
  }
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_buffer(text->data(), text->size());
  if (!result) {
    LogError("{}: {} at byte {}", file, result.description(), result.offset);
    return nullptr;
  }
  // The right side runs first, so a reader that throws leaves no empty entry behind. The map holds
  // pointers, so the address returned here stays valid while other names are added.
  return (known[std::string(name)] = read(document.document_element())).get();
}

}  // namespace

ClipLibrary::ClipLibrary(const Resources& resources) : resources_(resources) {}

// Defined here, where ClipSet and Timeline are complete, as unique_ptr needs in order to delete
// them.
ClipLibrary::~ClipLibrary() = default;

const ClipSet* ClipLibrary::FindClips(std::string_view name) {
  return FindOrRead(clips_, resources_, "Clips/", name, ReadClips);
}

const Timeline* ClipLibrary::FindTimeline(std::string_view name) {
  return FindOrRead(timelines_, resources_, "Timelines/", name, [&](const pugi::xml_node& root) {
    const std::string_view clips = root.attribute("clips").value();
    return ReadTimeline(root, clips.empty() ? nullptr : FindClips(clips));
  });
}
