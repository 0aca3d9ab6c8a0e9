/*
 * Ties the dialog model to the box on the screen. When the model starts a line, its texts,
 * portrait and side go to the view, the box is placed, and the typewriter gets the speech; the
 * typewriter's end is reported back to the model. Nothing happens until Initialize has subscribed
 * to these events. The view is created lazily by the first line, and the last speech and name are
 * kept to tell a repeated line from a new one.
 */
#include "story/dialogs/view/dialog_controller.h"

#include "catalog/characters/characters_database.h"
#include "catalog/characters/characters_sprite_database.h"
#include "story/dialogs/dialog_manager_model.h"
#include "story/dialogs/view/dialog_view.h"
#include "toolkit/localization_provider.h"
#include "toolkit/localized_text.h"

DialogController::DialogController(DialogManagerModel& model, const ILazy<Ref<DialogView>>& view,
                                   TypewriterController& typewriter,
                                   const CharactersDatabase& characters,
                                   const CharactersSpriteDatabase& portraits,
                                   const ILocalizationProvider& texts)
    : model_(model),
      view_(view),
      typewriter_(typewriter),
      characters_(characters),
      portraits_(portraits),
      texts_(texts) {}

void DialogController::Initialize() {
  // The optional is read unchecked, so the model must hold a line whenever it raises
  // OnDialogStart.
  subscriptions_ += model_.OnDialogStart.Subscribe([this] { Show(*model_.CurrentSettings()); });
  subscriptions_ += model_.OnDialogEnd.Subscribe([this] { Hide(); });
  subscriptions_ += typewriter_.OnEndReached.Subscribe([this] { model_.RaiseTypewriterEnded(); });
}

DialogView& DialogController::View() {
  // The tap is subscribed just before Value() first creates the view, so later calls add no second
  // subscription. Code here must get the view through this method, or a tap would not complete the
  // line.
  if (!view_.IsValueCreated()) {
    subscriptions_ += view_.Value()->OnClick().Subscribe([this] { typewriter_.MoveToEnd(); });
  }
  return *view_.Value();
}

void DialogController::Show(DialogMessageSettings message) {
  const std::string speech = SpeechOf(message);
  const std::string name = texts_.GetTranslation(message.alias);
  const CharacterId& speaker = characters_.Get(message.character);
  const bool isMainCharacter =
      speaker == characters_.GetSpecialCharacter(CharacterType::MainCharacter);

  DialogView& view = View();
  view.Setup(name, portraits_.Get(speaker.name, message.reaction), speaker.color);
  view.Enable(isMainCharacter ? DialogView::PortraitSide::Left : DialogView::PortraitSide::Right);

  // Compares the finished texts, not the terms: the same term with other arguments counts as a new
  // line and is placed and popped up again.
  const bool isRepeated = speech == lastText_ && name == lastName_;
  lastText_ = speech;
  lastName_ = name;
  Object& box = view.DialogContainer();
  if (!isRepeated) {
    box.at = model_.PlaceOfBox(box.Size(), view.GetObject().Size());
    view.PopUp();
  }
  typewriter_.Enable(view, speech);
  if (isRepeated) typewriter_.MoveToEnd();
}

void DialogController::Hide() {
  // The end is also told when nothing was shown; asking IsValueCreated first keeps View() from
  // creating a box just to hide it.
  if (!view_.IsValueCreated() || !View().GetObject().IsActive()) return;
  typewriter_.Disable();
  View().Disable();
}

std::string DialogController::SpeechOf(const DialogMessageSettings& message) const {
  const std::string speech = texts_.GetTranslation(message.term);
  if (message.termArgs.empty()) return speech;
  // If the places cannot be filled, the line is shown with its marks, such as {0}, left in.
  return FillPlaces(speech, message.termArgs).value_or(speech);
}
