/*
 * Types a line into a dialog view by letting a coroutine raise the number of visible letters.
 * Enable resets the view, starts the sound and counts the letters; Type climbs to that count and
 * ends in MoveToEnd, which callers may also use to skip ahead. isRunning_ lets the end happen at
 * most once a line.
 */
#include "story/view/typewriter_controller.h"

#include <cctype>

#include "sound/sound_effects_model.h"

namespace {

constexpr double kTypingStepSeconds = 1.0 / 60 - 1e-6;  // one frame, whatever the rounding
constexpr int kLettersInAStep = 2;

bool IsWordByte(unsigned char byte) { return std::isalnum(byte) || byte == '_' || byte >= 0x80; }

// Of the tag with which the text begins; 0 when that is none that is left out.
size_t UncountedTagLength(std::string_view text) {
  if (!text.starts_with('<')) return 0;
  const bool isClosing = text.starts_with("</");
  const size_t name = isClosing ? 2 : 1;
  size_t end = name;
  // Blanks are accepted only after a first word byte, so "<sprite name=" is scanned through to its
  // "=".
  const auto isBlankAfterWord = [&] {
    return !isClosing && end > name && std::isspace(static_cast<unsigned char>(text[end]));
  };
  while (end < text.size() && (IsWordByte(text[end]) || isBlankAfterWord())) ++end;

  const std::string_view rest = text.substr(end);
  if (isClosing) return end > name && rest.starts_with('>') ? end + 1 : 0;
  // Without a ">" the tag takes the whole rest: "1 <2 = true" counts 2 letters.
  return rest.starts_with('=') ? std::min(text.find('>', end), text.size()) : 0;
}

}  // namespace

void BaseDialogView::SetMaxVisibleCharacters(int count) {
  maxVisibleCharacters_ = count;
  speechText_->SetVisibleGlyphs(count);
}

int CountTypedLetters(std::string_view speech) {
  int letters = 0;
  while (!speech.empty()) {
    const size_t tag = UncountedTagLength(speech);
    // UTF-8 continuation bytes are 10xxxxxx, so "ô" counts once.
    const bool beginsLetter = (speech.front() & 0xC0) != 0x80;
    if (tag == 0 && beginsLetter) ++letters;
    speech.remove_prefix(std::max<size_t>(tag, 1));
  }
  return letters;
}

void TypewriterController::Enable(BaseDialogView& view, std::string_view speech) {
  activeView_ = view;
  view.SetText(speech);
  view.SetDialogueEndIndicatorActive(false);
  view.SetMaxVisibleCharacters(0);
  isRunning_ = true;
  sounds_.PlayDialogTyping();
  typing_.Start(Type(CountTypedLetters(speech)));
}

void TypewriterController::MoveToEnd() {
  if (!isRunning_) return;
  Disable();
  activeView_->SetMaxVisibleCharacters(-1);
  activeView_->SetDialogueEndIndicatorActive(true);
  OnEndReached.Raise();
}

void TypewriterController::Disable() {
  // The exchange makes a second call harmless, also the destructor's.
  if (!std::exchange(isRunning_, false)) return;
  typing_.Stop();
  sounds_.Stop();
}

Routine TypewriterController::Type(int letters) {
  // Four letters show as 1, then 3, then all through MoveToEnd.
  for (int visible = 1; visible <= letters; visible += kLettersInAStep) {
    activeView_->SetMaxVisibleCharacters(visible);
    co_await Seconds(kTypingStepSeconds);
  }
  MoveToEnd();
}
