#pragma once

#include <string_view>

#include "base/coroutine_runner.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

class ISoundEffectsModel;

// A box or bubble whose line is typed.
class BaseDialogView : public View {
 public:
  using View::View;

  virtual void SetText(std::string_view speech) { speechText_->SetText(speech); }
  int MaxVisibleCharacters() const { return maxVisibleCharacters_; }  // -1: all
  void SetMaxVisibleCharacters(int count);
  virtual void SetDialogueEndIndicatorActive(bool isActive) = 0;

 protected:
  Part<Text> speechText_{*this, "speechText"};

 private:
  int maxVisibleCharacters_ = -1;
};

// How many letters the typewriter counts in a line: all but closing tags, and tags with a value up
// to their ">".
int CountTypedLetters(std::string_view speech);

// Shows a line letter by letter. One for the whole map, so one line at a time.
class TypewriterController {
 public:
  TypewriterController(ICoroutineRunner& runner, ISoundEffectsModel& sounds)
      : sounds_(sounds), typing_(runner) {}
  ~TypewriterController() { Disable(); }

  void Enable(BaseDialogView& view, std::string_view speech);
  void MoveToEnd();  // nothing when the line is complete
  void Disable();    // the line stays as it is
  bool IsRunning() const { return isRunning_; }

  Event<> OnEndReached;

 private:
  Routine Type(int letters);

  ISoundEffectsModel& sounds_;
  Ref<BaseDialogView> activeView_;
  bool isRunning_ = false;
  UniqueCoroutine typing_;
};
