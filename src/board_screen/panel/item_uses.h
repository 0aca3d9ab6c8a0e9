/*
 * Declares the source of the usage sentences that both item panels share. Callers enter through
 * Of; the private methods split the work by kind of item and hand back text ready to display. The
 * object keeps references alone and changes nothing, so one instance can serve several panels.
 */
#pragma once

#include <string>

#include "board_screen/panel/info_panel_words.h"
#include "config/settings.h"

class IEventCollectibles;
class IInfiniteEnergyItemManagerModel;
struct BackpackSettings;
struct BoardItemSettings;
struct MirrorItemSettings;
struct MirrorSettings;
struct ScissorSettings;
struct SourceAcceleratorSettings;

// What a thing is good for besides being merged. That is known before anybody has one.
class ItemUses {
 public:
  // Stores references without copying, so whatever is passed here must outlive this object.
  ItemUses(const InfoPanelWords& words, const IEventCollectibles& events,
           const IInfiniteEnergyItemManagerModel& tea, const ISettings<BackpackSettings>& backpacks,
           const ISettings<ScissorSettings>& scissors, const ISettings<MirrorSettings>& mirrors,
           const ISettings<SourceAcceleratorSettings>& accelerators)
      : words_(words),
        events_(events),
        tea_(tea),
        backpacks_(backpacks),
        scissors_(scissors),
        mirrors_(mirrors),
        accelerators_(accelerators) {}

  std::string Of(const BoardItemSettings& item) const;  // empty: nothing that is known

 private:
  // May throw on faulty settings, so it is reached through Of, which turns that into an empty
  // text.
  std::string Describe(const BoardItemSettings& item) const;
  std::string OfCollectible(const BoardItemSettings& item) const;
  std::string OfDashPoints(const BoardItemSettings& item) const;
  std::string OfLiveOps(const BoardItemSettings& item) const;
  std::string OfMirror(const MirrorItemSettings& mirror) const;

  const InfoPanelWords& words_;
  const IEventCollectibles& events_;
  const IInfiniteEnergyItemManagerModel& tea_;
  // The settings are read through the wrapper on each call; no value taken from them is kept here.
  const ISettings<BackpackSettings>& backpacks_;
  const ISettings<ScissorSettings>& scissors_;
  const ISettings<MirrorSettings>& mirrors_;
  const ISettings<SourceAcceleratorSettings>& accelerators_;
};
