/*
 * Gives fixed answers in place of a real application: it has the focus, its texts are empty, and
 * commands such as quitting or opening a URL return without effect.
 */
#pragma once

#include <string>

#include "toolkit/application.h"

// Knows nothing about its machine, and does nothing.
class QuietApplication : public IApplication {
 public:
  bool IsFocused() const override { return true; }
  std::string PersistentDataPath() const override { return ""; }
  std::string TemporaryCachePath() const override { return ""; }
  std::string AbsoluteURL() const override { return ""; }
  std::string Version() const override { return ""; }
  void Quit() override {}
  void MoveToBackground() override {}
  void OpenURL(const std::string&) override {}
};
