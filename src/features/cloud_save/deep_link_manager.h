#pragma once

#include <map>
#include <string>

#include "base/event.h"

class IApplication;

// The numbers count too: x://2 asks for the choice between two saves.
enum class DeepLinkAction : int { none, main, cloudSave };

// Reads the links that open the game, or lead to the running one: scheme://action?key=value&key=…
// Whatever is wrong with one, it is an action `none` without arguments.
class DeepLinkManager {
 public:
  explicit DeepLinkManager(IApplication& application) : application_(application) {}
  void Initialize();

  const std::string& DeepLinkURL() const { return url_; }  // of the last one, as it came
  DeepLinkAction Action() const { return action_; }
  const std::map<std::string, std::string>& Arguments() const { return arguments_; }

  // Whoever does what it asks for says so: a game that begins anew finds the same link here.
  bool isAnswered = false;

  Event<> OnDeepLinkReceived;

 private:
  void Handle(const std::string& url);
  void Parse();

  IApplication& application_;
  std::string url_;
  DeepLinkAction action_ = DeepLinkAction::none;
  std::map<std::string, std::string> arguments_;
  Subscription links_;
};
