#pragma once

#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"
#include "toolkit/view/term_text.h"

class IPlayerCounters;

// What lies over the map: the player's counters, and the buttons. A button that has no screen yet
// says why, in a line that fades away.
class MapHud : public View {
 public:
  using View::View;
  void OnCreated() override;

 private:
  void ShowCounters(const IPlayerCounters& player);
  void ExplainButton(const char* button, const char* term);

  Part<Text> energy_{*this, "energy"};
  Part<Text> coins_{*this, "coins"};
  Part<Text> gems_{*this, "gems"};
  Part<Text> level_{*this, "level"};
  Part<ClipPlayer> toast_{*this, "toast"};
  Part<TermText> toastText_{*this, "toastText"};
};
