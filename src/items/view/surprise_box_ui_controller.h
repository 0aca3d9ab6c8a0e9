#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "toolkit/lazy.h"

class BoardItemDatabase;
class CollectAnnouncer;
class ILocalizationProvider;
class SurpriseBoxManagerModel;
class SurpriseBoxUIView;

// Lets the player choose from a present. What he takes flies from the middle of the screen.
class SurpriseBoxUIController {
 public:
  SurpriseBoxUIController(const ILazy<Ref<SurpriseBoxUIView>>& view, SurpriseBoxManagerModel& model,
                          CollectAnnouncer& announcer, const BoardItemDatabase& pictures,
                          const ILocalizationProvider& texts);

 private:
  void Open();
  void Fill(SurpriseBoxUIView& view) const;

  const ILazy<Ref<SurpriseBoxUIView>>& view_;
  SurpriseBoxManagerModel& model_;
  const BoardItemDatabase& pictures_;
  const ILocalizationProvider& texts_;
  Subscriptions whileOpen_;
  Subscriptions subscriptions_;
};
