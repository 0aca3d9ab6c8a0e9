/*
 * Declares the popup for a newly given source. The controller sets the contents first and calls
 * Open last, which starts the delay. OnCreated ties the ok button to Close.
 */
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/coroutine_runner.h"
#include "ui/view/popup_ui.h"
#include "ui/view/widgets/colored_button_ui.h"

// Presents a new generator. For its first second it cannot be closed: the finger that has brought
// it up may still be tapping.
class SourceRewardUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;
  std::string UIId() const override { return "source_reward"; }
  bool CloseEverythingOnTop() const override { return false; }

  void SetTitle(std::string_view text) { title_->SetText(text); }
  void SetDescription(std::string_view text) { description_->SetText(text); }
  void SetItemIcon(std::string_view sprite) { icon_->SetSprite(sprite); }
  // Reuses the pictures of earlier calls and hides those left over.
  void SetExamples(const std::vector<std::string>& sprites);

  using OverlayedCloseableUI::Open;
  // Declaring this override hides the base class's other Open overloads, hence the using line
  // above; SourceRewardController calls Open with no argument.
  void Open(bool enableOverlayClose) override;
  void OnCreated() override;

 private:
  // Static, with the view passed by value as a Ref, so the coroutine keeps its own handle in its
  // frame across the wait.
  static Routine AllowClosingLater(Ref<SourceRewardUIView> self);

  Part<Text> title_{*this, "title"};
  Part<Text> description_{*this, "description"};
  Part<Image> icon_{*this, "icon"};
  Part<Object> examples_{*this, "examples"};
  Part<ClipPlayer> footer_{*this, "footer"};
  Part<ColoredButtonUI> ok_{*this, "ok"};
  UniqueCoroutine closeDelay_{*this};
};
