/*
 * Declares the controller between the surprise box model and its popup. The choice is held by the
 * model; this class keeps none and only relays clicks and has the marks redrawn. Its two sets of
 * subscriptions live for different spans, one for an opening and one for the controller's
 * lifetime.
 */
#pragma once

#include <string>

#include "base/event.h"
#include "base/ref.h"
#include "toolkit/lazy.h"

class BoardItemDatabase;
class CollectAnnouncer;
class IBoardItemSettingsProvider;
class ILocalizationProvider;
class SurpriseBoxManagerModel;
class SurpriseBoxUIView;
class TimeFormatter;
struct CardPackDatabase;
struct GenericRewardSettings;

// Lets the player choose from a present. What he takes flies from the middle of the screen.
class SurpriseBoxUIController {
 public:
  SurpriseBoxUIController(const ILazy<Ref<SurpriseBoxUIView>>& view, SurpriseBoxManagerModel& model,
                          CollectAnnouncer& announcer, const BoardItemDatabase& pictures,
                          const CardPackDatabase& packs, const IBoardItemSettingsProvider& items,
                          const ILocalizationProvider& texts, const TimeFormatter& times);

 private:
  void Open();
  // Needs the model to have a current box, and leaves the view with nothing chosen.
  void Fill(SurpriseBoxUIView& view) const;
  std::string AmountShownOf(const GenericRewardSettings& reward) const;

  const ILazy<Ref<SurpriseBoxUIView>>& view_;
  SurpriseBoxManagerModel& model_;
  const BoardItemDatabase& pictures_;
  const CardPackDatabase& packs_;
  const IBoardItemSettingsProvider& items_;
  const ILocalizationProvider& texts_;
  const TimeFormatter& times_;
  // Kept until the next opening, which drops it before subscribing anew.
  Subscriptions whileOpen_;
  Subscriptions subscriptions_;
};
