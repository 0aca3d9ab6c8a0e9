#pragma once

#include <vector>

#include "base/event.h"
#include "base/ordered_map.h"
#include "config/settings.h"
#include "story/dialogs/dialog_settings.h"

class IAnalyticsManager;
class ILocalizationProvider;
struct ActAnimaticSettings;

// Announces picture stories and the cards of new days, and hands out the captions of the pictures.
class AnimaticManagerModel {
 public:
  AnimaticManagerModel(const ISettings<DialogCatalogSettings>& dialogs,
                       const ILocalizationProvider& texts, IAnalyticsManager& analytics)
      : dialogs_(dialogs), texts_(texts), analytics_(analytics) {}

  void StartAnimatic(const ActAnimaticSettings& settings);
  void StartDayTransition(int day) { OnNewDayTransitionStart.Raise(day); }
  void EndAnimatic();  // whichever of the two is shown

  bool StartNextDialog();  // false: there are no more captions
  const OrderedMap<AnimaticTextStyle, std::string>& CurrentDialogTerms() const { return terms_; }

  Event<int> OnAnimaticStart;          // its id
  Event<int> OnNewDayTransitionStart;  // the day that begins
  Event<> OnAnimaticEnd;
  Event<> OnDialogTermChanged;

 private:
  const ISettings<DialogCatalogSettings>& dialogs_;
  const ILocalizationProvider& texts_;
  IAnalyticsManager& analytics_;
  int currentAnimaticId_ = 0;  // stays after its end
  std::vector<DialogAnimaticSettings> pages_;
  size_t nextPage_ = 0;
  OrderedMap<AnimaticTextStyle, std::string> terms_;  // translated
};
