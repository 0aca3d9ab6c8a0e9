/*
 * Builds a button for each language and passes clicks upwards: an entry raises its code, and the
 * view raises it again for its own listeners. Fill only adds entries, so a second call would
 * repeat them.
 */
#include "features/settings/view/language_selection_ui_view.h"

#include "base/scope.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/languages.h"

static constexpr float kRightSignsDrop = 72;

void LanguageSelectionEntryUI::OnCreated() {
  Listen(button_->OnClick.Subscribe([this] { OnClick.Raise(code_); }));
}

void LanguageSelectionEntryUI::Setup(const LanguageInfo& language) {
  code_ = language.code;
  GetObject().name = code_;
  button_->SetPriceText(language.displayName);
}

void LanguageSelectionEntryUI::PointRight() {
  sign_->at.y += kRightSignsDrop;
  // Mirrors the nail: on a sign 300 wide, 40 becomes 260.
  nail_->at.x = GetObject().size.x - nail_->at.x;
}

void LanguageSelectionEntryUI::SetActiveLanguage(bool isActive) {
  button_->SetButtonColor(isActive ? ButtonColors::Green : ButtonColors::Blue);
}

void LanguageSelectionUIView::Fill(const std::vector<const LanguageInfo*>& languages) {
  for (const LanguageInfo* language : languages) {
    auto& entry = Service<Templates>().Create<LanguageSelectionEntryUI>(
        "Options/LanguageSelectionEntryUI", *container_);
    entry.Setup(*language);
    // The size is read before this entry is added, so the first sign stays, the second is turned,
    // the third stays.
    if (entries_.size() % 2 == 1) entry.PointRight();
    Listen(entry.OnClick.Subscribe(
        [this](const std::string& code) { OnLanguageButtonClick.Raise(code); }));
    entries_.emplace_back(entry);
  }
}

void LanguageSelectionUIView::SetActiveLanguage(std::string_view code) {
  for (const auto& entry : entries_) entry->SetActiveLanguage(entry->Code() == code);
}
