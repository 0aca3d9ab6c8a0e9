#pragma once

#include <string>
#include <vector>

#include "ui/view/popup_ui.h"
#include "ui/view/widgets/colored_button_ui.h"

struct LanguageInfo;

// One sign of the signpost.
class LanguageSelectionEntryUI : public View {
 public:
  using View::View;

  Event<std::string> OnClick;  // with the code of its language

  void Setup(const LanguageInfo& language);
  void PointRight();  // stands lower, and hangs on its other end
  const std::string& Code() const { return code_; }
  void SetActiveLanguage(bool isActive);

  void OnCreated() override;

 private:
  Part<Object> sign_{*this, "sign"};
  Part<ColoredButtonUI> button_{*this, "button"};
  Part<Object> nail_{*this, "nail"};
  std::string code_;
};

// The signpost of the road, with all languages.
class LanguageSelectionUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;
  std::string UIId() const override { return "language_selection"; }

  Event<std::string> OnLanguageButtonClick;

  void Fill(const std::vector<const LanguageInfo*>& languages);
  void SetActiveLanguage(std::string_view code);

 private:
  Part<Object> container_{*this, "container"};
  std::vector<Ref<LanguageSelectionEntryUI>> entries_;
};
