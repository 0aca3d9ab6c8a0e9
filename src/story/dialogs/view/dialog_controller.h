#pragma once

#include <string>

#include "base/event.h"
#include "base/ref.h"
#include "toolkit/lazy.h"

class CharactersDatabase;
class CharactersSpriteDatabase;
class DialogManagerModel;
class DialogView;
class ILocalizationProvider;
class TypewriterController;
struct DialogMessageSettings;

// Shows the line that a lesson asks for. The main character speaks from the left, all others from
// the right.
class DialogController {
 public:
  DialogController(DialogManagerModel& model, const ILazy<Ref<DialogView>>& view,
                   TypewriterController& typewriter, const CharactersDatabase& characters,
                   const CharactersSpriteDatabase& portraits, const ILocalizationProvider& texts);

  void Initialize();

 private:
  DialogView& View();
  void Show(DialogMessageSettings message);
  void Hide();
  std::string SpeechOf(const DialogMessageSettings& message) const;

  DialogManagerModel& model_;
  const ILazy<Ref<DialogView>>& view_;
  TypewriterController& typewriter_;
  const CharactersDatabase& characters_;
  const CharactersSpriteDatabase& portraits_;
  const ILocalizationProvider& texts_;
  std::string lastText_;  // a line that comes again is not typed again, and stays where it was
  std::string lastName_;
  Subscriptions subscriptions_;
};
