#pragma once

#include "platform/engine/drawing/image.h"
#include "platform/engine/text/text.h"
#include "ui/view/popup_ui.h"

struct LiveOpsVisualsDatabaseEntry;

// The window of an event: a stage with its colours, its title and who comes, and room for states.
class LiveOpsUIView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;

  std::string UIId() const override { return "live-ops-ui-view"; }
  bool CloseEverythingOnTop() const override { return false; }  // another event may refuse

  Object& InteractionContainer() const { return *interactionContainer_; }
  void SetTitleText(std::string_view text) { titleText_->SetText(text); }
  void SetLook(const LiveOpsVisualsDatabaseEntry& look);
  // While an event is played, parts of its look make way for its own state.
  void SyncLook(const LiveOpsVisualsDatabaseEntry& look, bool isInProgress);

 private:
  Part<Object> interactionContainer_{*this, "interactionContainer"};
  Part<Text> titleText_{*this, "titleText"};
  Part<Image> background_{*this, "background"};
  Part<Image> foreground_{*this, "foreground"};
  OptionalPart<Image> header_{*this, "header"};
  OptionalPart<Image> character_{*this, "character"};
  Part<Image> characterGradient_{*this, "characterGradient"};
  Part<Object> characterEffectPivot_{*this, "characterEffectPivot"};
};
