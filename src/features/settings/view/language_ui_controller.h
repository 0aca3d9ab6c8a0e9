/*
 * Declares the controller that shows the language popup and hands the choice made there to the
 * settings.
 */
#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "toolkit/lazy.h"

class IGameSettingsModel;
class LanguageSelectionUIView;
class LocalizationProvider;

// The choice of a language, after which the game is built anew.
class LanguageUIController {
 public:
  LanguageUIController(IGameSettingsModel& settings, const LocalizationProvider& texts,
                       const ILazy<Ref<LanguageSelectionUIView>>& view)
      : settings_(settings), texts_(texts), lazyView_(view) {}

  void Enable();  // opens it
  void Disable();

  // True after the popup has been opened, false when the view reports its closing.
  Event<bool> OnActiveChanged;

 private:
  void Choose(const std::string& code);

  IGameSettingsModel& settings_;
  const LocalizationProvider& texts_;
  const ILazy<Ref<LanguageSelectionUIView>>& lazyView_;
  // Empty until the first Enable takes it from the lazy view.
  Ref<LanguageSelectionUIView> view_;
  Subscription choice_;
  Subscription change_;
  Subscription closing_;
};
