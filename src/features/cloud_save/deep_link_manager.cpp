/*
 * Turns a link's text into an action and a map of arguments, for the link the game was launched
 * with as well as for those that come while it runs. Initialize subscribes first and then sends
 * the launch link through the same Handle. The event carries nothing, so its listeners read the
 * manager's state, which is complete by then; it is raised after a failed parse, too.
 */
#include "features/cloud_save/deep_link_manager.h"

#include <string_view>
#include <vector>

#include "base/error.h"
#include "base/log.h"
#include "base/parse.h"
#include "toolkit/application.h"

namespace {

constexpr std::string_view kActions[] = {"none", "main", "cloudSave"};

// An empty text gives one empty piece, so the result has at least one and Parse may read parts[0].
// The pieces are views: the owner of text must outlive them.
std::vector<std::string_view> Split(std::string_view text, char separator) {
  std::vector<std::string_view> pieces;
  while (true) {
    const size_t end = text.find(separator);
    pieces.push_back(text.substr(0, end));
    if (end == text.npos) return pieces;
    text.remove_prefix(end + 1);
  }
}

DeepLinkAction ActionNamed(std::string_view text) {
  for (size_t i = 0; i < std::size(kActions); ++i) {
    if (text == kActions[i]) return static_cast<DeepLinkAction>(i);
  }
  // Names must match exactly: "Main" is no name and no number either, and throws.
  const std::optional<int> number = ParseInt(text);
  if (!number) throw FormatError("there is no action " + std::string(text));
  return static_cast<DeepLinkAction>(*number);
}

}  // namespace

void DeepLinkManager::Initialize() {
  links_ =
      application_.DeepLinkActivated.Subscribe([this](const std::string& url) { Handle(url); });
  const std::string launch = application_.AbsoluteURL();
  if (!Trim(launch).empty()) Handle(launch);
}

void DeepLinkManager::Handle(const std::string& url) {
  url_ = url;
  isAnswered = false;
  try {
    Parse();
  } catch (const FormatError&) {
    action_ = DeepLinkAction::none;
    arguments_.clear();
    LogException(std::current_exception(), "Failed to parse deep link: " + url);
  }
  LogInfo("DeepLink received: {}", url);
  OnDeepLinkReceived.Raise();
}

void DeepLinkManager::Parse() {
  action_ = DeepLinkAction::none;
  arguments_.clear();
  const size_t scheme = url_.find("://");
  if (scheme == std::string::npos) throw FormatError("the link has no scheme");
  const std::vector<std::string_view> parts = Split(std::string_view(url_).substr(scheme + 3), '?');
  const DeepLinkAction action = ActionNamed(parts[0]);
  if (parts.size() > 1) {
    // Only parts[1] is read, so a second '?' ends the arguments.
    for (const std::string_view pair : Split(parts[1], '&')) {
      const std::vector<std::string_view> sides = Split(pair, '=');
      if (sides.size() < 2) throw FormatError("an argument has no value");
      if (!arguments_.emplace(sides[0], sides[1]).second) throw FormatError("an argument is twice");
    }
  }
  action_ = action;
}
