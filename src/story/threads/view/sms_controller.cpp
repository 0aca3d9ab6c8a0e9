/*
 * Ties the thread model to its screen: events of the model fill the view, and clicks on the view
 * drive the model. A started thread runs Open, which fades in, waits and asks for the first
 * bubble; each tap asks for the next, until the model reports the end and the continue button
 * appears. Continue and skip both run Close, which tells the model only after the screen is
 * hidden.
 */
#include "story/threads/view/sms_controller.h"

#include <fmt/core.h>

#include "catalog/characters/characters_sprite_database.h"
#include "options/game_global_settings.h"
#include "sound/sound_effects_model.h"
#include "story/threads/sms_manager_model.h"
#include "story/threads/view/sms_background_database.h"
#include "story/threads/view/sms_view.h"

SMSController::SMSController(SMSManagerModel& model, const ILazy<Ref<SMSView>>& view,
                             const CharactersSpriteDatabase& portraits,
                             const SMSBackgroundDatabase& backgrounds, ISoundEffectsModel& sounds,
                             ICoroutineRunner& runner)
    : model_(model),
      view_(view),
      portraits_(portraits),
      backgrounds_(backgrounds),
      sounds_(sounds),
      fade_(runner) {}

void SMSController::Initialize() {
  subscriptions_ += model_.OnDialogStart.Subscribe([this](int) { fade_.Start(Open()); });
  subscriptions_ += model_.OnDialogUpdated.Subscribe([this](const SMSBubbleConfig& bubble) {
    sounds_.PlayNextDialog();
    std::visit([this](const auto& config) { Show(config); }, bubble);
  });
  subscriptions_ += model_.OnDialogEnd.Subscribe([this] { View().ShowContinue(); });
}

// Asks whether the view exists before touching it, so that the question itself doesn't create the
// screen.
bool SMSController::IsShown() const { return view_.IsValueCreated() && view_.Value()->IsEnabled(); }

SMSView& SMSController::View() {
  // The clicks are subscribed along with the creation of the view, so later calls don't add a
  // second listener that would move two bubbles a tap.
  if (!view_.IsValueCreated()) {
    const SMSView& view = *view_.Value();
    subscriptions_ += view.OnClick().Subscribe([this] { model_.ShowNext(); });
    subscriptions_ += view.OnSkipClick().Subscribe([this] { fade_.Start(Close(true)); });
    subscriptions_ += view.OnContinueClick().Subscribe([this] { fade_.Start(Close(false)); });
  }
  return *view_.Value();
}

Routine SMSController::Open() {
  View().FadeIn();
  co_await Seconds(GameGlobalSettings::SMS::OPEN_SMS_INTERVAL);
  // Must come before ShowNext: a thread without lines ends at once, and its continue button would
  // be hidden again by a later StartDialog.
  View().StartDialog();
  model_.ShowNext();
}

void SMSController::Show(const SMSMessageConfig& line) {
  const bool isThought = line.bubbleType == SMSBubbleType::ThoughtLeft ||
                         line.bubbleType == SMSBubbleType::ThoughtRight;
  // The row is filled while it is still hidden, since Reveal lays out the column with the size
  // that Setup gives it.
  SMSBubbleView& bubble = View().TakeBubble(line.bubbleType);
  bubble.Setup(line, portraits_.Get(line.character.id, line.reaction.id),
               backgrounds_.SkinOf(line.character.id, isThought));
  View().Reveal(bubble);
}

void SMSController::Show(const SMSImageConfig& picture) {
  SMSBubbleView& bubble = View().TakeBubble(SMSBubbleType::Image);
  bubble.SetupSprite(fmt::format(GameGlobalSettings::SMS::IMAGES_FOLDER_PATH, picture.imagePath));
  View().Reveal(bubble);
}

Routine SMSController::Close(bool isSkipped) {
  View().FadeOut();
  co_await Seconds(GameGlobalSettings::SMS::CLOSE_SMS_INTERVAL);
  // Hidden before the model is told, so that a listener which opens the next thread doesn't have
  // its screen hidden by this call.
  View().Hide();
  isSkipped ? model_.TriggerDialogSkip() : model_.TriggerDialogClose();
}
