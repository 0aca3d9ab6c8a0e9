#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

struct ClipSet;
struct Timeline;
class Resources;

// Reads clips and timelines from assets/, each file once:
//
//   <Clips>                                              assets/Clips/Orders/Card.xml
//     <Clip name="OrderShow" length="0.4">
//       <Track scale="0: 0.6; 0.3: 1 outBack" opacity="0: 0; 0.1: 1"/>
//       <Track of="shine" active="0: no; 0.2: yes"/>
//       <Marker name="shown" at="0.3"/>
//     </Clip>
//     <Clip name="Idle" length="2" loops="yes"> ... </Clip>
//   </Clips>
//
// A track changes: at size scale angle opacity tint flash active sprite. An animator also reads of
// each clip: next="Idle" (what follows) and trigger="RechargeTrigger" (what leads there).
//
//   <Timeline clips="Story/Intro">                       assets/Timelines/Story/Intro.xml
//     <Clip of="pivot" name="PanLeft" from="0"/>
//     <Active of="dialogs" from="1" to="2.5"/>
//     <Sound name="wind" from="0.5"/>
//     <Message from="2"/>
//   </Timeline>
//
// Clips and activity are shown by the timeline itself; every other element is told to whoever
// listens, when it begins and when it ends.
class ClipLibrary {
 public:
  explicit ClipLibrary(const Resources& resources);
  ~ClipLibrary();

  // Null when there is none of that name, or when it cannot be read: logged.
  const ClipSet* FindClips(std::string_view name);
  const Timeline* FindTimeline(std::string_view name);

 private:
  const Resources& resources_;
  std::map<std::string, std::unique_ptr<const ClipSet>, std::less<>> clips_;
  std::map<std::string, std::unique_ptr<const Timeline>, std::less<>> timelines_;
};
