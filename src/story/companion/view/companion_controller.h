/*
 * Declares the link between the conversation model and the speech bubble. Everything it works with
 * is held by reference and has to outlive it. The public side is small because the work is driven
 * by events once Initialize has subscribed to them.
 */
#pragma once

#include <optional>

#include "base/event.h"
#include "base/ref.h"
#include "toolkit/lazy.h"

class CharactersDatabase;
class CharactersSpriteDatabase;
class CompanionModel;
class CompanionUIView;
class FrameClock;
class ILocalizationProvider;
class ISoundEffectsModel;
class TypewriterController;
struct CompanionCharacterSettings;
struct CompanionSpeechSettings;

// Shows a conversation in the speech bubble. A tap completes the line, the next one goes on.
class CompanionController {
 public:
  CompanionController(CompanionModel& model, const ILazy<Ref<CompanionUIView>>& view,
                      TypewriterController& typewriter, const CharactersDatabase& characters,
                      const CharactersSpriteDatabase& portraits, const ILocalizationProvider& texts,
                      ISoundEffectsModel& sounds, const FrameClock& clock);

  // Call it once: each call would add another set of subscriptions, and every line would be
  // handled twice.
  void Initialize();
  bool IsShown() const;

 private:
  // Creates the view on first use and connects its buttons; go through it rather than through
  // view_.
  CompanionUIView& View();
  void Open();
  void ShowLine(const CompanionSpeechSettings& line);
  void ShowCharacter(const CompanionCharacterSettings& settings, bool isUnknown);
  void HandleClick();
  void Dismiss(bool instantHide);
  void Hide();

  CompanionModel& model_;
  const ILazy<Ref<CompanionUIView>>& view_;
  TypewriterController& typewriter_;
  const CharactersDatabase& characters_;
  const CharactersSpriteDatabase& portraits_;
  const ILocalizationProvider& texts_;
  ISoundEffectsModel& sounds_;
  const FrameClock& clock_;
  std::optional<int> previousSpeaker_;  // also of the conversation before
  // Clock time at which the current line appeared.
  double showTime_ = 0;
  // Time after showTime_ during which taps are ignored.
  double clickDelay_ = 0;
  // Active while the exit animation is awaited, which is how Dismiss knows that one is running.
  Subscription dismissed_;
  Subscriptions subscriptions_;
};
