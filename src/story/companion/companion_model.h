#pragma once

#include "base/event.h"
#include "config/settings.h"
#include "story/companion/companion_settings.h"

class IAnalyticsManager;

// Runs the conversations in the speech bubble over the map, one at a time.
class CompanionModel {
 public:
  CompanionModel(const ISettings<CompanionCatalogSettings>& catalog, IAnalyticsManager& analytics)
      : catalog_(catalog), analytics_(analytics) {}

  bool StartDialog(int id);  // false: there is none. The bubble asks for the first line.
  void TryShowNextDialog();  // the next line, or the end
  void SkipDialog(bool instantHide);
  void EndDialog(bool instantHide);
  void CloseDialog();  // the bubble is gone

  bool IsPlaying() const { return isPlaying_; }  // from its start until it is closed
  bool IsSkippable() const { return dialog_.IsSkippable(); }

  Event<CompanionSettings> OnDialogStart;
  Event<CompanionSpeechSettings> OnShow;
  Event<bool> OnDialogEnd;  // whether the bubble is to go at once
  Event<> OnDialogClose;

 private:
  const ISettings<CompanionCatalogSettings>& catalog_;
  IAnalyticsManager& analytics_;
  CompanionSettings dialog_;
  size_t nextLine_ = 0;
  bool isPlaying_ = false;
};
