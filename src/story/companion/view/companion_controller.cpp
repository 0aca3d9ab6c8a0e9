/*
 * Connects the conversation model to the speech bubble. The model's events open the bubble, fill
 * in a line, dismiss it or hide it; taps come back as requests for the next line or for a skip. A
 * line passes through the typewriter, which types it into the view, while the portraits and the
 * name are set at once. Closing takes two steps: the bubble plays its exit, then the model is told
 * to close, and the model's event hides the view.
 */
#include "story/companion/view/companion_controller.h"

#include "base/frame_clock.h"
#include "catalog/characters/characters_database.h"
#include "catalog/characters/characters_sprite_database.h"
#include "options/game_global_settings.h"
#include "sound/sound_effects_model.h"
#include "story/companion/companion_model.h"
#include "story/companion/view/companion_ui_view.h"
#include "toolkit/localization_provider.h"

CompanionController::CompanionController(CompanionModel& model,
                                         const ILazy<Ref<CompanionUIView>>& view,
                                         TypewriterController& typewriter,
                                         const CharactersDatabase& characters,
                                         const CharactersSpriteDatabase& portraits,
                                         const ILocalizationProvider& texts,
                                         ISoundEffectsModel& sounds, const FrameClock& clock)
    : model_(model),
      view_(view),
      typewriter_(typewriter),
      characters_(characters),
      portraits_(portraits),
      texts_(texts),
      sounds_(sounds),
      clock_(clock) {}

void CompanionController::Initialize() {
  subscriptions_ += model_.OnDialogStart.Subscribe([this](const CompanionSettings&) { Open(); });
  subscriptions_ +=
      model_.OnShow.Subscribe([this](const CompanionSpeechSettings& line) { ShowLine(line); });
  subscriptions_ +=
      model_.OnDialogEnd.Subscribe([this](bool instantHide) { Dismiss(instantHide); });
  subscriptions_ += model_.OnDialogClose.Subscribe([this] { Hide(); });
}

bool CompanionController::IsShown() const {
  // Asks whether the view exists before touching it. Calling Value() here would create it, and
  // View() would then find it created and never connect its buttons.
  return view_.IsValueCreated() && view_.Value()->IsEnabled();
}

CompanionUIView& CompanionController::View() {
  // The buttons are connected in the same call that creates the view, so this happens once however
  // often View() is called.
  if (!view_.IsValueCreated()) {
    const CompanionUIView& view = *view_.Value();
    subscriptions_ += view.OnClick().Subscribe([this] { HandleClick(); });
    subscriptions_ += view.OnSkipClick().Subscribe([this] { model_.SkipDialog(false); });
  }
  return *view_.Value();
}

void CompanionController::Open() {
  // Drops the wait for an exit that may still be playing; its end would otherwise close the new
  // conversation.
  dismissed_ = {};
  // The view is reset before the first line is asked for, because the reset hides the portraits
  // and empties the text.
  View().StartDialog(model_.IsSkippable());
  model_.TryShowNextDialog();
}

void CompanionController::ShowLine(const CompanionSpeechSettings& line) {
  // Start of the time in which taps are ignored, taken anew for each line.
  showTime_ = clock_.Time();
  clickDelay_ = line.initialDelay.value_or(GameGlobalSettings::Companion::DEFAULT_CLICK_DELAY);
  typewriter_.Enable(View(), texts_.GetTranslation(line.speechTerm));
  // A line without characters leaves the tail where it was. With characters, an absent
  // flagPosition removes it.
  if (!line.characters.empty()) View().SetFlag(line.flagPosition);
  for (const CompanionCharacterSettings& character : line.characters) {
    ShowCharacter(character, line.isCharacterUnknown);
  }
}

void CompanionController::ShowCharacter(const CompanionCharacterSettings& settings,
                                        bool isUnknown) {
  const CharacterId& character = characters_.Get(settings.character);
  CompanionSprite& sprite = View().SpriteAt(settings.Position());
  sprite.Show(portraits_.Get(character.name, settings.portrait));
  sprite.SetHighlightActive(settings.highlighted);
  // Only the speaker goes on to the title and the bounce; the others are done here.
  if (!settings.highlighted) return;

  // An unknown speaker gets the alias of the special character but keeps his own colour, and his
  // own id is what is remembered below.
  const CharacterId& named =
      isUnknown ? characters_.GetSpecialCharacter(CharacterType::Unknown) : character;
  View().SetTitle(settings.Position(), texts_.GetTranslation(named.alias), character.color);
  const std::optional<int> previous = std::exchange(previousSpeaker_, character.id);
  // Bounces when the speaker changes. With speakers 3, 3, 7 only 7 bounces, and the very first
  // speaker does not, since there is nobody before him.
  if (previous && previous != character.id) sprite.PlayBounceAnimation();
}

void CompanionController::HandleClick() {
  // The limit itself still counts as too early: with a line shown at 10 and a delay of 0.5, a tap
  // at 10.5 is ignored and one at 10.75 is taken.
  if (clock_.Time() - showTime_ <= clickDelay_) return;
  if (typewriter_.IsRunning()) {
    // A line's own initialDelay holds back only the tap that completes it. From here the default
    // applies, still counted from showTime_ and not from this tap.
    clickDelay_ = GameGlobalSettings::Companion::DEFAULT_CLICK_DELAY;
    typewriter_.MoveToEnd();  // first: it silences the source that both sounds share
    sounds_.PlayNextDialog();
  } else {
    sounds_.PlayNextDialog();
    model_.TryShowNextDialog();
  }
}

void CompanionController::Dismiss(bool instantHide) {
  typewriter_.Disable();
  // Closing comes back through OnDialogClose to Hide, so the view needs no direct call here.
  if (instantHide) return model_.CloseDialog();
  // The exit is already playing; a second request must not start it again.
  if (dismissed_.IsActive()) return;
  dismissed_ = View().Dismiss().OnOver().Subscribe([this] { model_.CloseDialog(); });
}

void CompanionController::Hide() {
  // The model can also be closed from outside, without Dismiss or in the middle of the exit, so
  // both the wait and the typewriter are stopped here again.
  dismissed_ = {};
  typewriter_.Disable();
  View().Hide();
}
