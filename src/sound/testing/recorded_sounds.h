/*
 * Lets a test see which sounds were asked for, in the order of the calls. Merges leave their level
 * and the calls that go through Play leave their field; the others leave no trace.
 */
#pragma once

#include <vector>

#include "sound/sound_effects_model.h"

// Plays nothing, and remembers what it was asked for.
class RecordedSounds : public ISoundEffectsModel {
 public:
  std::vector<std::string MapAudioDatabase::*> effects;
  std::vector<int> mergeLevels;

  bool PlayMerge(int itemLevel, Source) override {
    mergeLevels.push_back(itemLevel);
    return true;
  }
  bool PlayFootstep(Source) override { return true; }
  bool PlayNamed(const std::string&) override { return true; }
  bool PlayDialogTyping(Source) override { return true; }
  void Stop() override {}
  bool IsActive() const override { return true; }
  void SetActive(bool) override {}

 private:
  // Private here, yet the named calls of the base class reach it, since they call it as a virtual
  // function.
  bool Play(Effect effect, Source) override {
    effects.push_back(effect);
    return true;
  }
};
