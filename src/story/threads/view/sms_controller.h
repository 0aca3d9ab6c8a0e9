/*
 * Declares the link between the thread model and its screen. The constructor subscribes to
 * nothing, so Initialize has to run before a thread starts, or its events go unheard. The
 * references are kept, so what they refer to must outlive the controller.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "toolkit/lazy.h"

class CharactersSpriteDatabase;
class ISoundEffectsModel;
class SMSManagerModel;
class SMSView;
struct SMSBackgroundDatabase;
struct SMSImageConfig;
struct SMSMessageConfig;

// Shows a thread, one bubble a tap. The tap after the last one brings the button that closes it.
class SMSController {
 public:
  SMSController(SMSManagerModel& model, const ILazy<Ref<SMSView>>& view,
                const CharactersSpriteDatabase& portraits, const SMSBackgroundDatabase& backgrounds,
                ISoundEffectsModel& sounds, ICoroutineRunner& runner);

  void Initialize();
  bool IsShown() const;

 private:
  // Creates the screen at its first use and connects the buttons.
  SMSView& View();
  Routine Open();
  void Show(const SMSMessageConfig& line);
  void Show(const SMSImageConfig& picture);
  Routine Close(bool isSkipped);

  SMSManagerModel& model_;
  const ILazy<Ref<SMSView>>& view_;
  const CharactersSpriteDatabase& portraits_;
  const SMSBackgroundDatabase& backgrounds_;
  ISoundEffectsModel& sounds_;
  // Shared by Open and Close.
  UniqueCoroutine fade_;
  Subscriptions subscriptions_;
};
