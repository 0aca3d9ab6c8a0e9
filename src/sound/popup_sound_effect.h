#pragma once

class SoundSource;

// What a popup plays when it opens. False: nothing was played.
class IPopupSoundEffect {
 public:
  virtual ~IPopupSoundEffect() = default;
  virtual bool PlayPopup(SoundSource* source = nullptr) = 0;
};

// For popups that come before there is sound.
class NullPopupSoundEffect : public IPopupSoundEffect {
 public:
  bool PlayPopup(SoundSource*) override { return true; }
};
