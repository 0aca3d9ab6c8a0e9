#pragma once

#include <functional>
#include <optional>
#include <string>

#include "ui/view/widgets/colored_button_ui.h"

// The kinds of things that the panel tells apart, in the order in which it asks.
enum class InfoPanelKind {
  Empty,
  UndoSale,
  Cobweb,
  Bubble,
  Chest,
  Collectible,
  Backpack,
  Scissor,
  Mirror,
  Accelerator,
  Source,
  Rare,
  Common,
};

// A button of the panel, from top to bottom; what is empty is left out.
struct InfoPanelAction {
  ButtonColors color = {};
  std::string icon = {};
  std::string label = {};
  std::string amount = {};
  std::string currency = {};  // the small picture behind the amount
  bool needsAd = {};          // it waits for an ad to be ready
  bool costs = {};            // gems, or the item itself
  std::function<void()> act = {};
};

// What the panel says about one item.
struct InfoPanelContent {
  InfoPanelKind kind = {};
  std::string icon = {};
  std::string cover = {};  // the picture over it: a cobweb, a bubble
  std::string title = {};
  std::string description = {};
  std::optional<InfoPanelAction> primary = {};
  std::optional<InfoPanelAction> secondary = {};  // only beside a primary one
};
